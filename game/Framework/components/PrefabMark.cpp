#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Says under which heading and name a tool shall list this template. The game never looks at it.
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
