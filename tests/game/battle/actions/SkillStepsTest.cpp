// The order of a skill's steps for all ways in which its states can start and end, and the functions of the SkillManager.
#include <functional>

#include "engine/core/fields/Fields.h"
#include "game/battle/actions/buttons/SkillAction.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/skills/PassiveSkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/SkillManager.h"
#include "game/battle/skills/SkillStateBehaviour.h"
#include "tests/game/battle/actions/ActionTest.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

// States without an animation last one second.
constexpr const char* skillMachine = R"({ "include": "hero",
  "values": { "Release": 0, "Plain": 0, "Brief": 0, "Early": 0, "Three": 0, "Wait": 0, "Late": 0 },
  "states": {
    "Free": { "to": [{ "state": "Plain", "if": "Plain == 1" }, { "state": "Brief", "if": "Brief == 1" }, { "state": "Early", "if": "Early == 1" },
                     { "state": "First", "if": "Three == 1" }, { "state": "Typed", "if": "Release == 1" }, { "state": "Wait", "if": "Wait == 1" }] },
    "Plain": { "tag": "Plain", "does": { "SkillStateBehaviour": { "releaseRange": [0.3, 0.6] } },
               "to": [{ "state": "idle", "if": "Plain == 3" }, { "state": "idle", "after": 1, "over": 0.3 }] },
    "Brief": { "tag": "Brief", "does": { "SkillStateBehaviour": { "releaseRange": [0.501, 0.502] } }, "to": [{ "state": "idle", "after": 1 }] },
    "Early": { "tag": "Early", "does": { "SkillStateBehaviour": { "releaseRange": [0.5, 1] } }, "to": [{ "state": "idle", "after": 0.2 }] },
    "Typed": { "tag": "Release", "does": { "SkillStateBehaviour": {} }, "to": [{ "state": "idle", "after": 1, "over": 0.3 }] },
    "First": { "tag": "Three", "does": { "SkillStateBehaviour": { "releaseRange": [0.5, 0.6], "needKeepReleaseState": true } },
               "to": [{ "state": "Second", "if": "Three == 2" }, { "state": "Second", "after": 1, "over": 0.1 }] },
    "Second": { "tag": "Three", "does": { "SkillReleaseKeepStateBehaviour": {} },
                "to": [{ "state": "idle", "if": "Three == 3" }, { "state": "Third", "after": 1 }] },
    "Third": { "tag": "Three", "does": { "SkillReleaseStateBehaviour": { "releaseRange": [0, 0.5] } }, "to": [{ "state": "idle", "after": 1 }] },
    "Wait": { "tag": "Wait", "does": { "SkillWaitBehaviour": { "releaseRange": [0.2, 1] } }, "to": [{ "state": "idle", "if": "Wait == 2" }] },
    "Aim": { "tag": "Late", "does": { "SkillStateBehaviour": { "releaseRange": [0.9, 1] } }, "to": [{ "state": "Hold", "after": 0.2 }] },
    "Hold": { "tag": "Late", "does": { "SkillPrepareKeepStateBehaviour": {} }, "to": [{ "state": "Loose", "after": 1 }] },
    "Loose": { "tag": "Late", "does": { "SkillReleaseStateBehaviour": { "needKeepReleaseState": true } }, "to": [{ "state": "Await", "after": 0.2 }] },
    "Await": { "tag": "Late", "does": { "SkillWaitOnlyUpdateBehaviour": {} }, "to": [{ "state": "idle", "if": "Late == 2" }] },
    "Simple": { "does": { "SkillSimpleReleaseBehaviour": { "skillID": "Nameless", "normalizedTime": 0.5 } } } } })";

// Adds its steps to a trace, but only the first of several updates in a row. "!" marks an interrupted step. `answer` is called in the step
// `answered`.
class RecordingAbility final : public ReleaseSkillAbility, public ISimpleReleasable, public IEXSkillAbility {
public:
    Trace trace;
    std::string answered;
    std::function<void(const SkillArgs&)> answer;
    bool accepts = true;

    bool PrepareSkill(const SkillArgs& args) override { return Note("prepare", args), accepts; }
    void ReleaseEnter(const SkillArgs& args) override { Note("enter", args); }
    void ReleaseUpdate(const SkillArgs& args) override { Note("update", args); }
    void ReleaseExit(const SkillArgs& args) override { Note("exit", args); }
    void AnimExit(const SkillArgs& args) override {
        Note("end", args);
        SkillAbility::AnimExit(args);
    }
    void SimpleRelease() override { ReleaseAtOnce(); }
    void OnEXSkillExit() override { trace("over"); }

private:
    void Note(const std::string& step, const SkillArgs& args) {
        if (std::exchange(last_, step) != "update" || step != "update") trace(args.interrupted ? step + "!" : step);
        if (step == answered) answer(args);
    }

    std::string last_;
};

class Skills : public ActionTest {
protected:
    Skills() : ActionTest({{"machines/skill_test.json", skillMachine}}) {
        BeginWith();
        UseMachine(Hero(), "skill_test");
    }

    static SkillManager& Manager() { return *Hero().skillManager; }

    template <class T = RecordingAbility>
    static T& Add(std::string id) {
        T& ability = SceneObject::Make(id).Add<T>();
        ability.skillID = std::move(id);
        Manager().AddSkill(ability);
        return ability;
    }
    static SkillAbility& AddByName(std::string_view className, std::string id) {
        auto& ability = static_cast<SkillAbility&>(SceneObject::Make(id).Attach(ClassType::Find(className)->GetComponentMaker()()));
        ability.skillID = std::move(id);
        ability.hasCD = true;
        ability.skillCD.SetBaseValue(100);
        Manager().AddSkill(ability);
        return ability;
    }
};

TEST_F(Skills, CallTheirStepsInOrderAndInPairs) {
    const auto interrupt = [] { SkillStateBehaviour::OnSkillInterrupts(Hero()); };
    const auto stun = [] { Action<PassiveStateAction>().EnterState(PassiveStateType::Shock, 0.1f, false, true); };
    const auto next = SkillStateBehaviour::TransToNextState, leave = SkillStateBehaviour::TransToExitState;
    const struct {
        std::string name, skill, expected;
        float at = 0;
        std::function<void()> event;
        std::string answered;
        std::function<void(const SkillArgs&)> answer;
    } cases[] = {{"plain", "Plain", "prepare enter update exit end"},
                 {"range jumped over", "Brief", "prepare enter update exit end"},
                 {"left before the range", "Early", "prepare end"},
                 {"by its type", "Nameless", "prepare enter update exit end"},
                 {"three states", "Three", "prepare enter update exit end"},
                 {"3 from the prepare", "Plain", "prepare end", 0, {}, "prepare", leave},
                 {"3 from the enter", "Plain", "prepare enter exit end", 0, {}, "enter", leave},
                 {"3 from an update", "Plain", "prepare enter update exit end", 0, {}, "update", leave},
                 {"3 from the exit", "Plain", "prepare enter update exit end", 0, {}, "exit", leave},
                 {"2 from the enter", "Three", "prepare enter update exit end", 0, {}, "enter", next},
                 {"2 before the range, and the third state releases", "Three", "prepare enter update exit end", 0, {}, "prepare", next},
                 {"interrupted before", "Plain", "prepare over end!", 0.1f, interrupt},
                 {"interrupted in", "Plain", "prepare enter update exit! over end!", 0.4f, interrupt},
                 {"interrupted after", "Plain", "prepare enter update exit over end!", 0.8f, interrupt},
                 {"interrupted in the second state", "Three", "prepare enter update exit! over end!", 1.5f, interrupt},
                 {"stunned in", "Plain", "prepare enter update exit! end!", 0.4f, stun}};

    for (const auto& tried : cases) {
        SCOPED_TRACE(tried.name);
        RecordingAbility& ability = Add(tried.skill);
        ability.answered = tried.answered;
        ability.answer = tried.answer;
        const std::optional<std::uint32_t> hash = Manager().ReleaseSkill(&ability);
        ASSERT_TRUE(hash);
        Pass(tried.at);
        if (tried.event) tried.event();
        Pass(3.5f);
        EXPECT_EQ(ability.trace.Take(), tried.expected);
        EXPECT_TRUE(IsIn("idle"));
        EXPECT_EQ(Hero().Animator()->GetInt(*hash), 0);
        EXPECT_FALSE(Manager().IsReleasing(*hash));
        Manager().RemoveSkill(ability);
    }
}

TEST_F(Skills, CanBeReleasedAgainWhileTheLastStateFadesOut) {
    RecordingAbility &first = Add("Nameless"), &second = Add("Other");
    Manager().ReleaseSkill(&first);
    Pass(1.1f);
    Manager().ReleaseSkill(&second);
    Pass(1.1f);
    Manager().ReleaseSkill(&second);
    Pass(1.5f);
    EXPECT_EQ(first.trace.Take(), "prepare enter update exit end");
    EXPECT_EQ(second.trace.Take(), "prepare enter update exit end prepare enter update exit end");
}

TEST_F(Skills, EndWhenTheirOwnerDiesAndLeaveItsHurtBodiesOff) {
    for (const auto& [at, expected] : {std::pair(0.1f, "prepare over end!"),
                                       {0.4f, "prepare enter update exit! over end!"},
                                       {0.8f, "prepare enter update exit over end!"}}) {
        Character& sigh = Puppet("sigh", 4, 0);
        sigh.skillManager = SceneObject::Make("Skills", &sigh.GetObject()).GetOrAdd<SkillManager>();
        sigh.skillManager->Init(sigh);
        UseMachine(sigh, "skill_test");
        auto& ability = SceneObject::Make("Plain").Add<RecordingAbility>();
        ability.skillID = "Plain";
        ability.answered = "prepare";
        ability.answer = [&](const SkillArgs&) { ability.InInvincible(); };
        sigh.skillManager->AddSkill(ability);

        sigh.skillManager->ReleaseSkill(&ability);
        Pass(at);
        sigh.Eliminate();
        Pass(0.2f);
        EXPECT_EQ(ability.trace.Take(), expected);
        EXPECT_FALSE(CanBeHit(sigh));
    }
}

TEST_F(Skills, CanRefuseWaitForATriggerOrRunInOneCall) {
    RecordingAbility& refusing = Add("Plain");
    refusing.accepts = false;
    Manager().ReleaseSkill(&refusing);
    Pass(1.5f);
    EXPECT_EQ(refusing.trace.Take(), "prepare end");

    RecordingAbility& waiting = Add("Wait");
    Manager().ReleaseSkill(&waiting);
    Pass(0.1f);
    EXPECT_FALSE(waiting.skillTrigger1);
    Pass(2);
    std::function<void()>(waiting.skillTrigger1)();
    EXPECT_EQ(waiting.trace.Take(), "prepare enter update exit end");
    EXPECT_FALSE(waiting.skillTrigger1);

    RecordingAbility& simple = Add("Nameless");
    Hero().Animator()->Play("Simple");
    Pass(2);
    EXPECT_EQ(simple.trace.Take(), "prepare enter exit");
}

TEST_F(Skills, CanSpreadTheirStepsOverFourStates) {
    RecordingAbility& ability = Add("Late");
    ability.blockControlBuffOnRelease = true;
    Hero().Animator()->Play("Aim");
    Pass(1.1f);
    EXPECT_EQ(ability.trace.Take(), "prepare");
    Pass(2);
    EXPECT_EQ(ability.trace.Take(), "enter update");
    EXPECT_TRUE(Hero().battleObjectManager->IsAllBlockControlBuff());
    std::function<void()>(ability.skillTrigger1)();
    EXPECT_EQ(ability.trace.Take(), "exit end");
    EXPECT_FALSE(Hero().battleObjectManager->IsAllBlockControlBuff());
}

TEST_F(Skills, SlowTheEnemiesInTheirRadius) {
    const Character &near = Puppet("sigh", 2, 0), &far = Puppet("sigh", 6, 0);
    SkillAbility& ability = AddByName("ReleaseActionSkillAbility", "Plain");
    ability.isTimeScaleEnemy = true;
    ability.timeScaleRadius = 4;
    Manager().ReleaseSkill(&ability);
    Frames(2);
    EXPECT_TRUE(near.Extra()->IsTimeScale());
    EXPECT_FALSE(far.Extra()->IsTimeScale() || Hero().Extra()->IsTimeScale());
}

TEST_F(Skills, AParameterThatNoStateUsesIsResetInTheThirdTick) {
    Hero().Animator()->Play("Invisible");
    Frames(1);
    RecordingAbility& ability = Add("Plain");
    EXPECT_EQ(Manager().GetSkillParameter(&ability), "Plain") << "though the type's value comes first";
    Manager().ReleaseSkill(&ability);
    Frames(2);
    Manager().ReleaseSkill(&ability);
    Frames(2);
    EXPECT_EQ(Hero().Animator()->GetInt("Plain"), 1);
    Frames(1);
    EXPECT_EQ(Hero().Animator()->GetInt("Plain"), 0);

    Manager().ReleaseSkill(&ability);
    Manager().SetEnable(false);
    EXPECT_EQ(Hero().Animator()->GetInt("Plain"), 0);
    EXPECT_TRUE(Manager().RemoveSkill(ability));
    EXPECT_FALSE(Manager().RemoveSkill(ability));
    EXPECT_TRUE(Manager().IsReleasing("Plain"));

    UseMachine(Hero(), "neva");
    EXPECT_FALSE(Manager().ReleaseSkill(&Add("Plain")));
}

class TickingPassive final : public PassiveSkillAbility {
public:
    float interval = 0;
    std::vector<float> ticks;
    std::function<void()> onTick;

    bool HasUpdate() const override { return true; }
    float PassiveUpdateInterval() const override { return interval; }
    void PassiveUpdate(float dt) override {
        ticks.push_back(dt);
        if (onTick) std::exchange(onTick, nullptr)();
    }
};

TEST_F(Skills, PassivesUpdateAtTheirIntervalAndCanChangeTheSkillList) {
    TickingPassive &changing = Add<TickingPassive>("A"), &removed = Add<TickingPassive>("B"), &slow = Add<TickingPassive>("C");
    TickingPassive* added = nullptr;
    slow.interval = 0.25f;
    changing.onTick = [&] {
        Manager().RemoveSkill(changing);
        Manager().RemoveSkill(removed);
        added = &Add<TickingPassive>("D");
    };
    for (int i = 0; i < 6; ++i) Manager().UpdateAction(0.1f);
    EXPECT_EQ(changing.ticks.size(), 1u);
    EXPECT_EQ(removed.ticks.size(), 0u);
    EXPECT_EQ(added->ticks.size(), 5u);
    EXPECT_THAT(slow.ticks, testing::ElementsAre(testing::FloatEq(0.3f), testing::FloatEq(0.3f)));
}

TEST_F(Skills, TheCooldownRestartsAtTheConfiguredStep) {
    // The state starts at 0, its release lasts from 0.3 to 0.6, and it has faded out at 1.3.
    for (const auto& [step, at] : {std::pair(CDStartType::InPrepare, 0.f),
                                   {CDStartType::InReleaseEnter, 0.3f},
                                   {CDStartType::InReleaseExit, 0.6f},
                                   {CDStartType::InAnimExit, 1.3f}}) {
        SkillAbility& ability = AddByName("ReleaseActionSkillAbility", "Plain");
        ability.cdType = step;
        ability.isInvincible = true;
        Manager().ReleaseSkill(&ability);
        Pass(0.5f);
        EXPECT_FALSE(CanBeHit() || Hero().buffManager->Enable());
        Pass(1.5f);
        EXPECT_TRUE(CanBeHit() && Hero().buffManager->Enable());
        EXPECT_NEAR(ability.currentCDTime, 2 - at, 0.04);
        EXPECT_FALSE(Manager().ReleaseSkill(&ability));
        Manager().RemoveSkill(ability);
    }
}

TEST_F(Skills, InvincibleAbilitiesProtectTheirOwnerDuringTheRelease) {
    for (const auto& [name, staysReleasing] :
         {std::pair("ReleaseToChangeMoveSpeedSkillAbility", false), {"ReleaseToInvincibleSkillAbility", true}}) {
        SkillAbility& ability = AddByName(name, "Plain");
        Manager().ReleaseSkill(&ability);
        Pass(0.5f);
        EXPECT_TRUE(FirstHurtBody(Hero())->isInvincible);
        Pass(1);
        EXPECT_FALSE(FirstHurtBody(Hero())->isInvincible);
        EXPECT_EQ(Manager().IsReleasing("Plain"), staysReleasing);
        Manager().RemoveSkill(ability);
    }
}

}  // namespace
}  // namespace tallivar
