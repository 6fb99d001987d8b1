/*
 * Runs a chest from its first use until it disappears. That use goes to the base class and then
 * starts a routine, which plays the opening animation on the character found among the parents,
 * waits for it, creates the rewards and sets the status to Clear. Each reward is sent off from the
 * release point by a callback. Last, the character dissolves, or is hidden at once if it has no
 * dissolve action.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/Needs.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/conditions/AlphaAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/config/enums/RunKinds.h"
#include "game/run/loot/RewardData.h"
#include "game/world/interaction/reactions/BeInteractiveForOpen.h"
#include "game/world/pickups/BeInteractiveForTake.h"
#include "game/world/pickups/InteractObjectLoadManager.h"

namespace tallivar {

// A chest, which is a character of its own. It opens once, throws out its rewards and dissolves.
class BeInteractiveForRewardBox final : public BeInteractiveForOpen {
public:
    static void Describe(Fields<BeInteractiveForRewardBox>& f) {
        f.Base<BeInteractiveForOpen>();
        f("releasePoint", &BeInteractiveForRewardBox::releasePoint_);
        f("releaseObjectSpeed", &BeInteractiveForRewardBox::releaseObjectSpeed_);
        f("rewards", &BeInteractiveForRewardBox::rewards_);
        f("openAnimationName", &BeInteractiveForRewardBox::openAnimationName_);
        f("animationOffsetTime", &BeInteractiveForRewardBox::animationOffsetTime_);
    }

    void InteractiveAction(RayHandle3DToInteractive& handle) override {
        // The exchange sets the flag and returns its old value, so a second use ends here and
        // can't create the rewards again.
        if (std::exchange(isOpened_, true)) return;
        BeInteractiveForOpen::InteractiveAction(handle);
        Start(Open());
    }

private:
    Routine Open() {
        const Ref<CharacterTotalController> total = GetObject().InParents<CharacterTotalController>();
        if (total && total->Animator()) {
            total->Animator()->Play(openAnimationName_);
            co_await NextFrame();
            // The length is read a frame after Play, to give the animator time to enter the new
            // state. A length of 2 with an offset of 0.5 leaves a wait of 1.5 seconds.
            co_await Seconds(total->Animator()->Current().length - animationOffsetTime_);
        }
        InteractObjectLoadManager::instance()->CreateInteractObjectByRewardData(rewards_, [this](SceneObject& pickup) { Spill(pickup); });
        SetStatus(BeinteractiveOpenStatus::Clear);
        Vanish(total.Get());
    }

    void Spill(SceneObject& object) const {
        const Vec3 from = (releasePoint_ ? *releasePoint_ : GetObject()).Position();
        auto* pickup = object.Get<BeInteractiveForTake>();
        // An object that can't be taken is only placed, without a launch or a pointer to it.
        if (!pickup) return object.SetPosition(from);
        pickup->Launch(from, GetObject().Up(), releaseObjectSpeed_);
        PointAt(object, TargetInstructionType::RewardBox);
    }

    void Vanish(const CharacterTotalController* total) const {
        constexpr float dissolveSpeed = 2;
        // Holds a Ref because the object may be gone by the time the dissolve calls this.
        const auto hide = [object = Ref(total ? total->GetObject() : GetObject())] {
            if (object) object->SetActive(false);
        };
        DissolveAction* dissolve = total && total->actionManager ? total->actionManager->FindAction<DissolveAction>() : nullptr;
        if (!dissolve) return hide();
        dissolve->Dissolve(dissolveSpeed, false, hide);
    }

    Ref<SceneObject> releasePoint_;
    float releaseObjectSpeed_ = 10, animationOffsetTime_ = 0;
    std::vector<RewardData> rewards_;
    std::string openAnimationName_;
    bool isOpened_ = false;
};
REGISTER(BeInteractiveForRewardBox);

}  // namespace tallivar
