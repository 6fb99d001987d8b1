#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// The heading and name under which tools list this template. The game doesn't use it.
class PrefabMark : public Component {
public:
    std::string catalog, displayName;

    static void Describe(Fields<PrefabMark>& f) {
        f("catalog", &PrefabMark::catalog);
        f("displayName", &PrefabMark::displayName);
    }
};
REGISTER(PrefabMark);

}  // namespace tallivar
