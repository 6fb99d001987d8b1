#include "engine/ui/pointers/FirstLook.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointers/Pointers.h"

namespace tallivar {

void FirstLook::Describe(Fields<FirstLook>& f) {
    f("seconds", &FirstLook::seconds);
    f("fingerSeconds", &FirstLook::fingerSeconds);
}
REGISTER(FirstLook);
REGISTER(Harmless);

void FirstLook::Begin(SceneObject& shown) { shown.GetOrAdd<FirstLook>().OnEnabled(); }

void FirstLook::OnEnabled() { begunAt_ = The<Pointers>().SecondsSeen(); }

bool FirstLook::IsNeeded(const SceneObject* clicked) { return clicked && clicked->Get<Button>() && !clicked->Get<Harmless>(); }

bool FirstLook::IsOver(const SceneObject* clicked, bool byFinger) {
    if (!IsNeeded(clicked)) return true;
    for (const SceneObject* object = clicked; object; object = object->Parent()) {
        const auto* look = object->Get<FirstLook>();
        const double end = look ? look->begunAt_ + (byFinger ? look->fingerSeconds : look->seconds) : 0;
        if (The<Pointers>().SecondsSeen() + Time::tolerance < end) return false;
    }
    return true;
}

}  // namespace tallivar
