// Clips that press a character's buttons and move its stick.
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/timeline/Director.h"
#include "game/battle/actions/buttons/AttackAction.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/ai/AIDriver.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/story/timeline/acting/PlayActionBehaviour.h"

namespace tallivar {

// Holds one button for the length of the clip; subclasses only choose which one. In click mode
// `Down` is sent at the start and again in every update. In press mode there is one `Down` at the
// start, a `Press` in every update and an `Up` at the finish.
class PlayParameterButtonActionBehaviour : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlayParameterButtonActionBehaviour>& f) {
        // Names `BaseTimelineBehaviour` directly, as the two classes between them describe no
        // fields of their own.
        f.Base<BaseTimelineBehaviour>();
        f("mode", &PlayParameterButtonActionBehaviour::mode);
    }

    AIUpdateMode mode = AIUpdateMode::click;

    void OnUpdate(const Playhead& playhead) override {
        if (button_) mode == AIUpdateMode::click ? button_->Down(playhead.deltaTime) : button_->Press(playhead.deltaTime);
    }

private:
    // Called once per run of the clip, from `Begin`. Null is allowed and makes the clip idle.
    virtual ButtonAction* FindButton() const = 0;

    void Begin() override {
        button_ = FindButton();
        if (button_) button_->Down(Time::Delta());
    }
    void Finish() override {
        // The reference is cleared before `Up` is sent, so an update that arrives later can't
        // press the button again. Click mode sends no `Up`.
        if (const Ref<ButtonAction> button = std::exchange(button_, nullptr); button && mode == AIUpdateMode::press)
            button->Up(Time::Delta());
    }

    Ref<ButtonAction> button_;
};

// Presses the attack button whose `parameter` equals the chosen one.
class PlayAttackActionBehaviour final : public PlayParameterButtonActionBehaviour {
public:
    static void Describe(Fields<PlayAttackActionBehaviour>& f) {
        f.Base<PlayParameterButtonActionBehaviour>();
        f("parameter", &PlayAttackActionBehaviour::parameter);
    }

    ActionParameters parameter = ActionParameters::Action1;

private:
    ButtonAction* FindButton() const override {
        return Action<AttackAction>([&](const AttackAction& action) { return action.parameter == parameter; });
    }
};
REGISTER(PlayAttackActionBehaviour);

class PlayExtraActionBehaviour final : public PlayParameterButtonActionBehaviour {
public:
    static void Describe(Fields<PlayExtraActionBehaviour>& f) {
        f.Base<PlayParameterButtonActionBehaviour>();
        f("parameterID", &PlayExtraActionBehaviour::parameterID);
    }

    std::string parameterID;  // the name of a value of the state machine

private:
    ButtonAction* FindButton() const override {
        return Action<ExtraAction>([&](const ExtraAction& action) { return action.parameter == parameterID; });
    }
};
REGISTER(PlayExtraActionBehaviour);

// `mode` isn't among the described fields here, so it stays at click unless code sets it, and the
// skill gets a new `Down` in every update.
class PlaySkillActionBehaviour final : public PlayParameterButtonActionBehaviour {
public:
    static void Describe(Fields<PlaySkillActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("skillID", &PlaySkillActionBehaviour::skillID);
    }

    std::string skillID;

private:
    ButtonAction* FindButton() const override {
        return Action<SkillAction>([&](const SkillAction& action) { return action.skillID == skillID; });
    }
};
REGISTER(PlaySkillActionBehaviour);

// Walks towards a target, or straight on if there is none. With `needArriveTarget` the clip lasts exactly until the character has arrived.
class PlayMoveActionBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlayMoveActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("targetTransform", &PlayMoveActionBehaviour::targetTransform);
        f("lockPositionX", &PlayMoveActionBehaviour::lockPositionX);
        f("lockPositionZ", &PlayMoveActionBehaviour::lockPositionZ);
        f("intensity", &PlayMoveActionBehaviour::intensity);
        f("needArriveTarget", &PlayMoveActionBehaviour::needArriveTarget);
        f("arriveRadius", &PlayMoveActionBehaviour::arriveRadius);
    }

    std::string targetTransform;  // the name of a reference in the director
    bool lockPositionX = false, lockPositionZ = false, needArriveTarget = false;
    float intensity = 1, arriveRadius = 0.2f;

    void OnUpdate(const Playhead& playhead) override {
        MoveAction* move = Action<MoveAction>();
        if (!move) return;
        // An empty name and a name that the director can't resolve are treated alike: both give no
        // target.
        const SceneObject* target = targetTransform.empty() ? nullptr : director->Reference(targetTransform);
        if (!target) {
            // Only the x part of the current direction is used, so the character keeps going the
            // way it faces. The early return also skips the arrival check, so `needArriveTarget`
            // has no effect without a target.
            move->PushAction({Total()->Motor()->CurrentDir().x, 0}, playhead.deltaTime);
            return;
        }

        const Vec3 offset = target->Position() - Total()->Position();
        // A locked axis counts as zero for both direction and distance. With an offset of 3 in x
        // and 4 in z the distance is 5 and the push is (0.6, 0.8) times `intensity`. With z locked
        // the distance is 3 and the push is (1, 0) times `intensity`. With both locked the
        // distance is 0, which counts as arrived.
        const Vec2 way(lockPositionX ? 0 : offset.x, lockPositionZ ? 0 : offset.z);
        const float distance = glm::length(way);
        // Avoids dividing by zero when the character stands on the target.
        if (distance > 1e-5f) move->PushAction(way / distance * intensity, playhead.deltaTime);

        if (!needArriveTarget) return;
        // Arrival jumps to the clip's end, however much of it is left. Until then, reaching the
        // middle jumps back to the first quarter. A clip that starts at 10 and lasts 4 returns
        // from 12 to 11, again and again, so the timeline waits for as long as the target stays
        // out of reach.
        if (distance <= arriveRadius) {
            director->SetTime(timelineClip.End());
        } else if (timelineClip.ProgressAt(director->Time()) >= 0.5) {
            director->SetTime(timelineClip.start + timelineClip.duration / 4);
        }
    }
};
REGISTER(PlayMoveActionBehaviour);

}  // namespace tallivar
