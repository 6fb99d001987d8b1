// Clips that keep a character in a state, show or hide it, or place it.
#include "engine/core/NameHash.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/conditions/EmoStateAction.h"
#include "game/battle/actions/conditions/ParameterStateAction.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/actions/motion/KinematicAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/common/Transforms.h"
#include "game/story/timeline/acting/PlayActionBehaviour.h"

namespace tallivar {

// Puts the character in an emotional state for the length of the clip. Begin and Finish each look
// up the action anew, so a character without it is simply left alone.
class PlayEmoStateActionBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlayEmoStateActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("passiveType", &PlayEmoStateActionBehaviour::passiveType);
        f("openInterval", &PlayEmoStateActionBehaviour::openInterval);
        f("intervalTime", &PlayEmoStateActionBehaviour::intervalTime);
        f("flag", &PlayEmoStateActionBehaviour::flag);
    }

    PassiveStateType passiveType = PassiveStateType::Fear;
    bool openInterval = false;
    // Used only with `openInterval`. Otherwise EnterState gets no interval at all, which differs
    // from an interval of 0.
    float intervalTime = 0;
    UIShowFlag flag = UIShowFlag::none;

private:
    void Begin() override {
        if (auto* emotion = Action<EmoStateAction>())
            emotion->EnterState(passiveType, flag, openInterval ? std::optional(intervalTime) : std::nullopt);
    }
    void Finish() override {
        if (auto* emotion = Action<EmoStateAction>()) emotion->ExitState();
    }
};
REGISTER(PlayEmoStateActionBehaviour);

// Turns the character's kinematic mode on or off for the clip and then restores the mode it had
// before. A character that was already kinematic thus stays so after a clip with `isOn`.
class PlayKinematicActionBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlayKinematicActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("isOn", &PlayKinematicActionBehaviour::isOn);
    }

    bool isOn = false;

private:
    void Begin() override {
        auto* kinematic = Action<KinematicAction>();
        if (!kinematic) return;
        // Must be read before SetIsOn, or Finish would restore the clip's own value.
        wasOn_ = kinematic->IsOn();
        kinematic->SetIsOn(isOn);
    }
    void Finish() override {
        if (auto* kinematic = Action<KinematicAction>()) kinematic->SetIsOn(wasOn_);
    }

    bool wasOn_ = false;
};
REGISTER(PlayKinematicActionBehaviour);

// Holds one parameter of the character's state machine at a value during the clip. The action
// itself does the recovery at the end, so this clip doesn't store the earlier value.
class PlayParameterStateActionBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlayParameterStateActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("parameterID", &PlayParameterStateActionBehaviour::parameterID);
        f("state", &PlayParameterStateActionBehaviour::state);
    }

    std::string parameterID;  // the name of a value of the state machine
    int state = 1;

private:
    void Begin() override {
        // The action takes the hash of the name, so the text must match the parameter's name
        // exactly.
        if (auto* action = Action<ParameterStateAction>()) action->EnterParameterState(NameHash(parameterID), state);
    }
    void Finish() override {
        if (auto* action = Action<ParameterStateAction>()) action->RecoveryParameterState();
    }
};
REGISTER(PlayParameterStateActionBehaviour);

// Renews the state in each frame for one more frame, so that it ends by itself after the clip.
class PlayPassiveStateActionBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlayPassiveStateActionBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("passiveStateType", &PlayPassiveStateActionBehaviour::passiveStateType);
        f("showEmo", &PlayPassiveStateActionBehaviour::showEmo);
    }

    PassiveStateType passiveStateType = PassiveStateType::Fear;
    bool showEmo = true;

    void OnUpdate(const Playhead& playhead) override {
        // The duration is this frame's time, so the state has to be entered again in each update
        // to last. There is no Begin or Finish, and nothing needs to be undone at the end.
        if (auto* action = Action<PassiveStateAction>()) action->EnterState(passiveStateType, playhead.deltaTime, showEmo, false);
    }
};
REGISTER(PlayPassiveStateActionBehaviour);

// Switches all body colliders of the character for the clip. The end sets the opposite of
// `switchStatus`, not the earlier state: with false, the colliders are off during the clip and on
// after it, whatever they were before.
class PlaySwitchBodyColliderBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<PlaySwitchBodyColliderBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("switchStatus", &PlaySwitchBodyColliderBehaviour::switchStatus);
    }

    bool switchStatus = true;

private:
    void Begin() override { Switch(switchStatus); }
    void Finish() override { Switch(!switchStatus); }
    void Switch(bool on) const {
        // The character or its battle object manager may be missing, and the clip then has no
        // effect.
        if (Total() && Total()->battleObjectManager) Total()->battleObjectManager->SwitchAllBodyCollider(on);
    }
};
REGISTER(PlaySwitchBodyColliderBehaviour);

// Shows or hides the character's object for the clip. With the defaults it is hidden at the start
// and shown at the end.
class SetActiveBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<SetActiveBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("active", &SetActiveBehaviour::active);
        f("endRecover", &SetActiveBehaviour::endRecover);
    }

    bool active = false, endRecover = true;

    // If the director is destroyed together with its scene, the character isn't changed.
    void OnDestroyed() override {}

private:
    void Begin() override {
        if (Body()) Body()->SetActive(active);
    }
    void Finish() override {
        // Sets the opposite of `active` rather than a remembered state, so an object that was
        // already hidden before a hiding clip is shown after it. Without `endRecover` the clip's
        // state remains.
        if (Body() && endRecover) Body()->SetActive(!active);
    }
};
REGISTER(SetActiveBehaviour);

// Places the character once, when the clip begins. Later movement during the clip isn't
// overridden, and the end doesn't move the character back.
class SetTransformBehaviour final : public PlayActionBehaviour {
public:
    static void Describe(Fields<SetTransformBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("position", &SetTransformBehaviour::position);
    }

    Vec3 position{};

private:
    void Begin() override {
        if (Body()) SetPosition(*Body(), position);
    }
};
REGISTER(SetTransformBehaviour);

}  // namespace tallivar
