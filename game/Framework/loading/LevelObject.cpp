#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Marks a scene as a level, and hides the placeholder that stands in for the game while the scene is being laid out.
class LevelObject : public Component {
public:
    static void Describe(Fields<LevelObject>& f) { f("fakeObj", &LevelObject::fakeObj); }

    void OnCreated() override {
        if (fakeObj) fakeObj->SetActive(false);
    }

    Ref<SceneObject> fakeObj;
};
REGISTER(LevelObject);

class MainSceneLevelObject : public LevelObject {};
REGISTER(MainSceneLevelObject);

}  // namespace
}  // namespace tallivar
