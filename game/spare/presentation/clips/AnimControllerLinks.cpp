// Components that connect an `AnimController` with a figure in another template, and with a template's events.

#include <map>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/spare/presentation/clips/AnimController.h"

namespace tallivar {
namespace {

struct FiguresByKey : std::map<std::string, Ref<SceneObject>> {};

// Registers its object's figure under a key, for controllers in other templates. The first one keeps the key until it is destroyed.
class SkeletonTransForm : public Component {
public:
    std::string animKey;

    void OnCreated() override {
        Ref<SceneObject>& holder = The<FiguresByKey>()[animKey];
        if (!holder) holder = GetObject();
    }
    void OnDestroyed() override {
        if (The<FiguresByKey>()[animKey].Id() == GetObject().Id()) The<FiguresByKey>().erase(animKey);
    }

    static void Describe(Fields<SkeletonTransForm>& f) { f("animKey", &SkeletonTransForm::animKey); }
};
REGISTER(SkeletonTransForm);

// Connects the controller on its object to the figure that was registered under its key.
class AnimTransGetter : public Component {
public:
    std::string animKey;

    void OnCreated() override {
        AnimController* anim = Get<AnimController>();
        const auto offered = The<FiguresByKey>().find(animKey);
        if (anim && offered != The<FiguresByKey>().end() && offered->second) anim->trans = offered->second;
    }

    static void Describe(Fields<AnimTransGetter>& f) { f("animKey", &AnimTransGetter::animKey); }
};
REGISTER(AnimTransGetter);

// Three entries of a controller that a template's events can call.
class SkeletonAnimationController : public Component {
public:
    Ref<AnimController> animController;
    int onPlayAnimIndex = 0, onNormalAnimIndex = 0, onStopAnimIndex = 0;

    void OnPlay() { animController->PlayAnim(onPlayAnimIndex); }
    void OnNormal() { animController->PlayAnim(onNormalAnimIndex); }
    void OnStop() { animController->PlayAnim(onStopAnimIndex); }

    static void Describe(Fields<SkeletonAnimationController>& f) {
        f("animController", &SkeletonAnimationController::animController);
        f("onPlayAnimIndex", &SkeletonAnimationController::onPlayAnimIndex);
        f("onNormalAnimIndex", &SkeletonAnimationController::onNormalAnimIndex);
        f("onStopAnimIndex", &SkeletonAnimationController::onStopAnimIndex);
        f.Operation("OnPlay", &SkeletonAnimationController::OnPlay);
        f.Operation("OnNormal", &SkeletonAnimationController::OnNormal);
        f.Operation("OnStop", &SkeletonAnimationController::OnStop);
    }
};
REGISTER(SkeletonAnimationController);

}  // namespace
}  // namespace tallivar
