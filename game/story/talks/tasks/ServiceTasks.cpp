// The tasks and the condition with which dialogues access the game's services.
#include <algorithm>
#include <exception>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/text/Text.h"
#include "game/config/unlock/UnlockContext.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/state/Needs.h"
#include "game/state/progress/TokenManager.h"
#include "game/story/ScreenClass.h"
#include "game/story/talks/tasks/ActorTask.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/world/hub/BaseMapInitter.h"

namespace tallivar {

// Adds `num` of one token to the player's tokens. Both values are read when the task runs, so a
// dialogue variable can supply them, and the task ends as a success in the same call.
class AddTokenAction final : public TalkTask {
public:
    static void Describe(Fields<AddTokenAction>& f) {
        f("offset", &AddTokenAction::offset);
        f("num", &AddTokenAction::num);
    }

    // Stored as a plain int and turned back into a `TokenType` in `OnExecute`. No range check is
    // made there, so the number has to be a valid token id.
    TalkValue<int> offset = static_cast<int>(TokenType::Coin);  // the token's id
    TalkValue<int> num = 100;

    void OnExecute() override {
        TokenManager::Instance()->Add(TokenType{offset.Get(Variables())}, num.Get(Variables()));
        End(true);
    }
};
REGISTER(AddTokenAction);

// Opens a window by its name and ends at once, without waiting for the window to close. Every
// failure goes through `Fail`, so the dialogue sees a false result instead of an exception derived
// from `std::exception`.
class OpenUIAction final : public TalkTask {
public:
    static void Describe(Fields<OpenUIAction>& f) {
        f("offset", &OpenUIAction::offset).Mark(ScreenClass);
        f("useAnimation", &OpenUIAction::useAnimation);
        f("logError", &OpenUIAction::logError);
    }

    TalkValue<std::string> offset;  // the window's class, with or without its namespace, in any letter case
    TalkValue<bool> useAnimation = true, logError = true;

    void OnExecute() override {
        const std::string className = offset.Get(Variables());
        // Trimming comes before the empty check, so a name made only of spaces is also reported as
        // empty.
        const std::string name(Trimmed(className));
        if (name.empty()) return Fail("UI window type name is empty.");
        // The block covers the lookup, the reading of `useAnimation` and the opening itself. An
        // error thrown by the window while it opens therefore ends the task with false and doesn't
        // reach the dialogue's runner.
        try {
            const std::shared_ptr<KeshWindow> window = FindWindow(name);
            if (!window) return Fail("Cannot find KeshWindow type: " + name);
            Visitor::Window()->Open(window, useAnimation.Get(Variables()) ? std::make_shared<AnimationMotion>() : nullptr);
        } catch (const std::exception& error) {
            return Fail("Open UI failed: " + name + ". " + error.what());
        }
        End(true);
    }

private:
    // Compares the name with each registered screen name, once bare and once with the namespace in
    // front. For a screen registered as "ShopWindow", both "shopwindow" and "Tallivar::SHOPWINDOW"
    // match. The result is null if nothing matches, and also if the screen that matches isn't a
    // `KeshWindow`.
    static std::shared_ptr<KeshWindow> FindWindow(std::string_view name) {
        const std::vector<std::string> known = NamedScreens::Names();
        const auto isMeant = [&](const std::string& screen) {
            return EqualsIgnoringCase(name, screen) || EqualsIgnoringCase(name, "tallivar::" + screen);
        };
        const auto found = std::ranges::find_if(known, isMeant);
        // The lookup uses the registered spelling and not the given one, which may differ in case
        // or carry the namespace.
        return found == known.end() ? nullptr : std::dynamic_pointer_cast<KeshWindow>(NamedScreens::Find(*found));
    }

    // `logError` only mutes the message. The task ends with false either way.
    void Fail(const std::string& reason) {
        if (logError.Get(Variables())) Log::Error("[OpenUIAction] {0}", reason);
        End(false);
    }
};
REGISTER(OpenUIAction);

// Presses the performer's button for one skill and ends in the same call, without waiting for the
// skill to play out. The result tells whether the button was found. `RequestGamblingAction`
// derives from this class to reuse the lookup and the press.
class ReleaseSkillAction : public ActorTask {
public:
    static void Describe(Fields<ReleaseSkillAction>& f) {
        f("actor", &ReleaseSkillAction::actor);
        f("releaseSkillName", &ReleaseSkillAction::releaseSkillName);
    }

    TalkValue<std::string> releaseSkillName;

    void OnExecute() override { End(PressSkill()); }

protected:
    // Searched anew on each call and null if the performer has no such controller among its
    // children, so callers must test it.
    const CharacterTotalController* Total() const { return Performer().InChildren<CharacterTotalController>(); }

    // Returns false without pressing if the controller, its action manager or a skill with this id
    // is missing. True means that the button received a press, not that the skill really started.
    // No `Up` follows from here.
    bool PressSkill() const {
        const std::string skillId = releaseSkillName.Get(Variables());
        const auto fits = [&](const SkillAction& action) { return action.skillID == skillId; };
        SkillAction* button = Total() && Total()->actionManager ? Total()->actionManager->FindAction<SkillAction>(fits) : nullptr;
        if (!button) return false;
        button->Down(Time::Delta());
        Log::Info("成功释放技能 ：{0}", skillId);  // the skill has been released
        return true;
    }
};
REGISTER(ReleaseSkillAction);

// Draws at the slot machine, while the character plays the skill. The task lasts until the machine is reset.
class RequestGamblingAction final : public ReleaseSkillAction {
public:
    static void Describe(Fields<RequestGamblingAction>& f) {
        // Brings in the actor and the skill name from the base, which this task needs for the
        // press.
        f.Base<ReleaseSkillAction>();
        f("isAd", &RequestGamblingAction::isAd);
    }

    TalkValue<bool> isAd = false;  // uses the free draw of the day

    void OnExecute() override {
        // Checked before the draw is requested, so a performer without a controller can't use up a
        // draw.
        if (!Total()) return End(false);
        GamblingManager& machine = *GamblingManager::Instance();
        const bool isFree = isAd.Get(Variables());
        // Being unable to draw counts as a success, so the dialogue goes on as if the draw were
        // done.
        if (!machine.CanGambling(isFree)) return End(true);

        // Wraps a callback for the machine, which may call it long after this method has returned.
        // The callback holds a `Ref` and does nothing if the task is gone or no longer has a
        // runner.
        const auto whileHere = [self = Ref(this)](auto action) {
            return [self, action] {
                if (self && self->runner_) action(*self);
            };
        };
        const auto end = whileHere([](RequestGamblingAction& task) { task.End(true); });
        // The result of `PressSkill` is ignored, so a missing skill doesn't stop the draw. This
        // method doesn't end the task once the request is made; that is left to the `end`
        // callback.
        machine.RequestGambling(isFree, whileHere([](RequestGamblingAction& task) { task.PressSkill(); }), end, end, false, false);
    }
};
REGISTER(RequestGamblingAction);

// Switches the player's hero on the current map. Where there is no `BaseMapInitter` nothing is
// switched, yet the task still ends as a success, so the dialogue isn't held up.
class SwitchHeroActionNode final : public TalkTask {
public:
    static void Describe(Fields<SwitchHeroActionNode>& f) { f("switchHeroID", &SwitchHeroActionNode::switchHeroID); }

    TalkValue<int> switchHeroID;

    void OnExecute() override {
        if (BaseMapInitter* square = BaseMapInitter::CurrentInstance()) square->SetCurrentPlayer(switchHeroID.Get(Variables()));
        End(true);
    }
};
REGISTER(SwitchHeroActionNode);

class IsAgentUnlockedCondition final : public TalkCondition {
public:
    static void Describe(Fields<IsAgentUnlockedCondition>& f) { f("agentId", &IsAgentUnlockedCondition::agentId); }

    TalkValue<int> agentId;

    // False while there is no agent service, so an agent counts as locked until the service
    // exists.
    bool Holds() override { return AgentService() && AgentService()->IsAgentUsable(agentId.Get(Variables())); }
};
REGISTER(IsAgentUnlockedCondition);

}  // namespace tallivar
