/*
 * Describes the named entries and looks them up by searching `data` from the front, so the order
 * of entries decides between equal keys.
 */
#include "game/spare/Framework/screens/ReferenceCollector.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void ReferenceCollector::Entry::Describe(Fields<Entry>& f) {
    f("key", &Entry::key);
    f("gameObject", &Entry::gameObject);
}

void ReferenceCollector::Describe(Fields<ReferenceCollector>& f) { f("data", &ReferenceCollector::data); }
REGISTER(ReferenceCollector);

SceneObject* ReferenceCollector::GetObject(std::string_view key) const {
    const auto found = std::ranges::find(data, key, &Entry::key);
    // Null can also mean that the key exists but its reference is empty.
    return found == data.end() ? nullptr : found->gameObject.Get();
}

}  // namespace tallivar
