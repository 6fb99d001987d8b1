#include "engine/input/ActionSet.h"
#include "engine/render/Camera.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/input/receivers/ReceiverAdapters.h"
#include "game/spare/input/receivers/TalkExchange.h"
#include "game/state/settings/UserData.h"
#include "tests/game/input/InputTest.h"

namespace tallivar {
namespace {

using Kind = ActionTraits::Kind;

struct TracedAction : ButtonAction {
    bool Down(float) override {
        trace("Down");
        if (onDown) onDown();
        return true;
    }
    bool Press(float) override { return ++presses > 0; }
    bool Up(float) override {
        trace("Up");
        return true;
    }
    bool CanInteract() const override { return somethingIsNear; }
    ActionTraits Traits() const override { return traits; }

    Trace trace;
    int presses = 0;
    bool somethingIsNear = false;
    ActionTraits traits;
    std::function<void()> onDown;
};

struct Legs : JointAction, Steered {
    bool Push(Vec2 stick, float) override {
        pushed = stick;
        return true;
    }
    float Radius() const override { return radius; }
    Vec3 ToMotorFrame(Vec3 direction) const override { return direction; }

    Vec2 pushed;
    float radius = 1;
};

// A hero with a receiver and one button for dodging.
struct Hero {
    Hero() { AddButton(InputActionId::Dodge, ButtonType::A, dodge); }

    ReceiveButtonForAction& AddButton(InputActionId actionId, ButtonType type, TracedAction& action) {
        auto& button = object.Add<ReceiveButtonForAction>();
        button.actionId = actionId;
        button.type = type;
        button.SetAction(action);
        receiver.buttonList.emplace_back(button);
        return button;
    }

    SceneObject& object = SceneObject::Make("Hero");
    InputReceiver& receiver = object.Add<InputReceiver>();
    TracedAction& dodge = object.Add<TracedAction>();
};

class HeroBinding : public InputTest {
protected:
    HeroBinding() { Find<InputReceiver>("Keel").SetEnabled(false); }

    Hero hero;
};

TEST_F(HeroBinding, AHeldActionRepeatsButAPlainButtonDoesNot) {
    TracedAction& plain = hero.object.Add<TracedAction>();
    hero.AddButton(InputActionId::None, ButtonType::A, plain);
    Play("hold Space 1s");
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up Down Up Down Up Down Up");
    EXPECT_EQ(plain.trace.Take(), "Down Up");
    EXPECT_EQ(hero.dodge.presses, plain.presses - 3);
}

TEST_F(HeroBinding, OnlyTheHighestLayerReceives) {
    Hero upper, equal;
    upper.receiver.layer = equal.receiver.layer = 5;
    Play("press Space");
    EXPECT_EQ(hero.dodge.trace.Take() + "|" + upper.dodge.trace.Take() + "|" + equal.dodge.trace.Take(), "|Down Up|Down Up");

    upper.receiver.SetEnabled(false);
    equal.receiver.inputIndex = 1;
    Play("press Space");
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up");
}

TEST_F(HeroBinding, ASharedKeyInteractsWhenSomethingIsNear) {
    TracedAction& interact = hero.object.Add<TracedAction>();
    hero.AddButton(InputActionId::Interact, ButtonType::Interact, interact);
    InputBindingManager::TrySetKeyboardBinding(0, InputActionId::Interact, Key::Space);

    Play("press Space");
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up");
    interact.trace.Take();
    interact.somethingIsNear = true;
    Play("hold Space 1s");
    EXPECT_EQ(hero.dodge.trace.Take(), "");
    EXPECT_EQ(interact.trace.Take(), "Down Up");
}

TEST_F(HeroBinding, EveryDownIsFollowedByOneUp) {
    TracedAction& interact = hero.object.Add<TracedAction>();
    hero.AddButton(InputActionId::Interact, ButtonType::Interact, interact);
    InputBindingManager::TrySetKeyboardBinding(0, InputActionId::Interact, Key::Space);
    const auto window = MakeWindow("");
    Hero upper;
    upper.receiver.layer = 5;
    upper.receiver.SetEnabled(false);

    const std::pair<std::string, std::function<void(bool)>> interruptions[] = {
        {"a window", [&](bool on) { on ? Visitor::Window()->Open(window) : Visitor::Window()->Close(window); }},
        {"a blocker", [&](bool on) { InputReceiver::SetInputBlocker(Ref(hero.object), on); }},
        {"the global switch", [&](bool on) { InputReceiver::SetInputEnable(!on); }},
        {"a higher layer", [&](bool on) { upper.receiver.SetEnabled(on); }},
        {"a disabled component", [&](bool on) { hero.receiver.ChangeButtonIsEnable(ButtonType::A, !on); }},
        {"something to use", [&](bool on) { interact.somethingIsNear = on; }},
        {"a disabled receiver", [&](bool on) { hero.receiver.SetEnabled(!on); }},
        {"the receiver's own switch", [&](bool on) { hero.receiver.SetSelfEnable(!on); }},
    };
    for (const auto& [what, interrupt] : interruptions) {
        for (const bool releasedMeanwhile : {true, false}) {
            SetKey(Key::Space, true);
            interrupt(true);
            SetKey(Key::Space, !releasedMeanwhile);
            interrupt(false);
            app.Step();
            SetKey(Key::Space, false);
            app.Step();
            EXPECT_EQ(hero.dodge.trace.Take(), "Down Up") << what << (releasedMeanwhile ? ", released meanwhile" : "");
        }
    }
}

TEST_F(HeroBinding, AnExchangedActionStillReceivesItsUp) {
    TracedAction& talk = hero.object.Add<TracedAction>();
    auto& exchange = hero.object.Add<ReceiveActionExchangeExtra>();
    exchange.oriAction = hero.dodge;
    exchange.tempAction = talk;

    SetKey(Key::Space, true);
    exchange.ExchangeAction();
    app.Step();
    SetKey(Key::Space, false);
    EXPECT_EQ(hero.dodge.trace.Take() + "|" + talk.trace.Take(), "Down Up|");
    EXPECT_EQ(talk.presses, 0);

    Play("press Space");
    exchange.ResetAction();
    Play("press Space");
    EXPECT_EQ(hero.dodge.trace.Take() + "|" + talk.trace.Take(), "Down Up|Down Up");
}

TEST_F(HeroBinding, AButtonTalksWhileSomebodyIsNear) {
    TracedAction& talk = hero.object.Add<TracedAction>();
    talk.traits = {Kind::Talk};
    auto& exchange = hero.object.Add<ReceiveActionExchangeTalkExtra>();
    exchange.oriAction = hero.dodge;
    exchange.tempAction = talk;
    const auto pressed = [&] {
        app.Step();
        Play("press Space");
        return hero.dodge.trace.Take() + "|" + talk.trace.Take();
    };

    EXPECT_EQ(pressed(), "Down Up|");
    talk.somethingIsNear = true;
    EXPECT_EQ(pressed(), "|Down Up");
    hero.AddButton(InputActionId::Interact, ButtonType::Interact, talk);
    EXPECT_EQ(pressed(), "Down Up|") << "There is a button for that now.";
}

TEST_F(HeroBinding, APressIsReceivedOnceWhenActionsAreUpdatedInPhysicsSteps) {
    The<ActionSets>().SetUpdateMode(InputUpdateMode::PhysicsStep);
    for (const float dt : {1 / 240.f, 1 / 20.f}) {
        for (const bool down : {true, false}) {
            The<Devices>().ReportKey(Key::Space, down);
            for (int frame = 0; frame < 5; ++frame) app.Step(dt);
        }
        EXPECT_EQ(hero.dodge.trace.Take(), "Down Up") << dt;
    }
}

TEST_F(HeroBinding, ButtonsCanBeDisabledOrInterceptedForAnUpdate) {
    hero.receiver.RegisterEnableChangeEventToButton(ButtonType::A, &hero.object, [this](bool on) { trace(on ? "allowed" : "forbidden"); });
    hero.receiver.EnableButton(true, {ButtonType::Y});
    Play("press Space");
    hero.receiver.EnableButton(true, {ButtonType::A});
    hero.receiver.currentButtonEvent = {{ButtonType::A}, {ButtonStatusType::Down}, [this] { trace("caught"); }};
    SetKey(Key::Space, true);
    EXPECT_EQ(trace.Take(), "forbidden allowed caught");
    EXPECT_EQ(hero.dodge.trace.Take(), "");
    EXPECT_FALSE(hero.receiver.currentButtonEvent);
}

TEST_F(HeroBinding, APressThatDisablesItsReceiverIsReleasedAtOnce) {
    hero.dodge.onDown = [&] { hero.object.SetActive(false); };
    SetKey(Key::Space, true);
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up");
}

TEST_F(HeroBinding, ActionsReceiveAReleaseWithoutAPressButEventsDoNot) {
    hero.receiver.buttonList[0]->onUpEvent.Add(&hero.object, [this] { trace("event"); });
    InputReceiver::SetInputBlocker(Ref(hero.object), true);
    InputReceiver::SetInputBlocker(Ref(hero.object), true);
    SetKey(Key::Space, true);
    InputReceiver::SetInputBlocker(Ref(hero.object), false);
    SetKey(Key::Space, false);
    EXPECT_EQ(hero.dodge.trace.Take(), "Up");
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(HeroBinding, AComponentCanKeepTheInputEnabled) {
    InputReceiver::SetInputEnable(false);
    Scenes::Adopt(ReadTree(Json::Parse(R"({ "InputControllerForUI": {}, "InputReceiver": {},
        "InputControllerForRound": { "receiver": ".", "isUIInput": true } })")));
    app.Step();
    Play("press Space");
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up");
}

TEST_F(HeroBinding, TheHeroWalksToThePointerUnlessAnotherInputIsUsed) {
    Legs& legs = hero.object.Add<Legs>();
    auto& joint = hero.object.Add<ReceiveJointForAction>();
    joint.action = legs;
    hero.receiver.jointList.emplace_back(joint);
    Find<Camera>("Gull").SetEnabled(false);
    Camera& camera = SceneObject::Make("Camera").Add<Camera>();
    camera.GetObject().SetPosition({0, 10, -10});
    camera.GetObject().SetAngles({45, 0, 0});
    const auto pushTowards = [&](float z) {
        legs.pushed = Vec2(0);
        The<Devices>().ReportMouse(camera.WorldToScreen({0, 0, z}));
        app.Step();
        return Vec2Int(glm::round(legs.pushed * 10.f));
    };

    EXPECT_EQ(pushTowards(2), Vec2Int(0, 0));
    Visitor::UserData()->SetUseMouseMove(true);
    EXPECT_EQ(pushTowards(2), Vec2Int(0, 10));
    EXPECT_EQ(pushTowards(0.7f), Vec2Int(0, 0));
    legs.radius = 0.2f;
    EXPECT_EQ(pushTowards(-0.4f), Vec2Int(0, -10));
    EXPECT_EQ(pushTowards(0.3f), Vec2Int(0, 0));
    SetKey(Key::LeftAlt, true);
    EXPECT_EQ(pushTowards(2), Vec2Int(0, 0));
    SetKey(Key::LeftAlt, false);
    SetKey(Key::D, true);
    SetKey(Key::S, true);
    EXPECT_EQ(pushTowards(2), Vec2Int(7, -7));

    SetKey(Key::D, false);
    SetKey(Key::S, false);
    EXPECT_EQ(pushTowards(2), Vec2Int(0, 0)) << "the pointer was left there";
    EXPECT_EQ(pushTowards(3), Vec2Int(0, 10));
}

TEST_F(HeroBinding, AClickOnAControlBelongsToItAlone) {
    InputBindingManager::TrySetMouseBinding(0, InputActionId::Dodge, MouseControl::LeftButton);
    Play("click MouseLeads");
    EXPECT_EQ(hero.dodge.trace.Take(), "");
    EXPECT_TRUE(Visitor::UserData()->GetUseMouseMove());
    Play("click 900 100");
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up");
}

TEST_F(HeroBinding, ButtonsOfTheGamepadLayoutAreAssignedTheirActions) {
    const auto add = [&](ButtonType type, ActionTraits traits) {
        TracedAction& action = hero.object.Add<TracedAction>();
        action.traits = traits;
        hero.AddButton(InputActionId::None, type, action);
    };
    const auto ids = [&] {
        for (const Ref<ReceiveButtonBase>& button : hero.receiver.buttonList) trace(NameOfMember(button->actionId));
        return trace.Take();
    };
    hero.dodge.traits = {Kind::Skill, "QuickDODGE"};
    hero.receiver.buttonList[0]->actionId = InputActionId::Special;
    add(ButtonType::X, {.kind = Kind::Attack, .attackNumber = 2});
    add(ButtonType::R, {Kind::Skill, "Anchor"});
    add(ButtonType::ZL, {.kind = Kind::ActiveProp, .activePropIndex = 1});
    add(ButtonType::UICancel, {});
    hero.object.Add<TracedAction>().traits = {Kind::Interact};

    PlayerInteractInputRuntimeAdapter::Ensure(&hero.object);
    PlayerInteractInputRuntimeAdapter::Ensure(&hero.object);
    InputReceiverActionMigrationAdapter::Ensure(&hero.receiver, true);
    EXPECT_EQ(ids(), "Dodge None Special ActiveProp2 UICancel Interact");
    InputReceiverActionMigrationAdapter::Ensure(&hero.receiver, false);
    EXPECT_EQ(ids(), "Dodge None Special ActiveProp2 UICancel Interact");

    hero.receiver.buttonList[0]->actionId = InputActionId::Special;
    InputReceiverActionMigrationAdapter::Ensure(&hero.receiver, false);
    EXPECT_EQ(hero.receiver.buttonList[0]->actionId, InputActionId::Special);
}

}  // namespace
}  // namespace tallivar
