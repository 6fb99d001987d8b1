#include "engine/render/Camera.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/input/receivers/InputReceiver.h"
#include "game/input/receivers/ReceiverAdapters.h"
#include "game/input/touch/TouchManagerExtra.h"
#include "game/input/touch/TouchUIStickControl.h"
#include "game/state/settings/UserData.h"
#include "tests/game/input/InputTest.h"

namespace tallivar {
namespace {

using enum InputActionId;
using Kind = ActionTraits::Kind;

struct TracedAction : ButtonAction {
    bool Down(float) override {
        trace("Down");
        if (onDown) onDown();
        return true;
    }
    bool Press(float) override { return ++presses; }
    bool Up(float) override { return trace("Up"), true; }
    bool CanInteract() const override { return somethingIsNear; }
    ActionTraits Traits() const override { return traits; }

    Trace trace;
    int presses = 0;
    bool somethingIsNear = false;
    ActionTraits traits;
    std::function<void()> onDown;
};

struct Legs : JointAction, Steered {
    bool Push(Vec2 stick, float) override { return pushed = stick, true; }
    float Radius() const override { return radius; }
    Vec3 ToMotorFrame(Vec3 direction) const override { return direction; }

    Vec2 pushed;
    float radius = 1;
};

// A receiver with one button for dodging.
struct Hero {
    Hero() { AddButton(Dodge, ButtonType::A, dodge); }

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

TEST_F(HeroBinding, AHeldActionClicksAgainButAPlainButtonDoesNot) {
    TracedAction& plain = hero.object.Add<TracedAction>();
    hero.AddButton(None, ButtonType::A, plain);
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
    hero.AddButton(Interact, ButtonType::Interact, interact);
    InputBindingManager::TrySetKeyboardBinding(0, Interact, Key::Space);

    Play("press Space");
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up");
    interact.trace.Take();
    interact.somethingIsNear = true;
    Play("hold Space 1s");
    EXPECT_EQ(hero.dodge.trace.Take(), "");
    EXPECT_EQ(interact.trace.Take(), "Down Up");
}

TEST_F(HeroBinding, NoUpIsLost) {
    TracedAction& interact = hero.object.Add<TracedAction>();
    hero.AddButton(Interact, ButtonType::Interact, interact);
    InputBindingManager::TrySetKeyboardBinding(0, Interact, Key::Space);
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

TEST_F(HeroBinding, APressThatSwitchesItsReceiverOffEndsAtOnce) {
    hero.dodge.onDown = [&] { hero.object.SetActive(false); };
    SetKey(Key::Space, true);
    EXPECT_EQ(hero.dodge.trace.Take(), "Down Up");
}

TEST_F(HeroBinding, AnActionHearsAReleaseWithoutItsPressButTheEventsDoNot) {
    hero.receiver.buttonList[0]->onUpEvent.Add(&hero.object, [this] { trace("event"); });
    InputReceiver::SetInputBlocker(Ref(hero.object), true);
    InputReceiver::SetInputBlocker(Ref(hero.object), true);
    SetKey(Key::Space, true);
    InputReceiver::SetInputBlocker(Ref(hero.object), false);
    SetKey(Key::Space, false);
    EXPECT_EQ(hero.dodge.trace.Take(), "Up");
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(HeroBinding, HeWalksToThePointerUnlessSomethingElseLeadsHim) {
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
}

TEST_F(HeroBinding, ButtonsOfThePadLayoutGetTheirActions) {
    const auto add = [&](ButtonType type, ActionTraits traits) {
        TracedAction& action = hero.object.Add<TracedAction>();
        action.traits = traits;
        hero.AddButton(None, type, action);
    };
    const auto ids = [&] {
        for (const Ref<ReceiveButtonBase>& button : hero.receiver.buttonList) trace(NameOfMember(button->actionId));
        return trace.Take();
    };
    hero.dodge.traits = {Kind::Skill, "QuickDODGE"};
    hero.receiver.buttonList[0]->actionId = Special;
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

    hero.receiver.buttonList[0]->actionId = Special;
    InputReceiverActionMigrationAdapter::Ensure(&hero.receiver, false);
    EXPECT_EQ(hero.receiver.buttonList[0]->actionId, Special);
}

class Thumb : public InputTest {
protected:
    void Put(int finger, Vec2 place, bool down = true) {
        The<Devices>().ReportFinger(finger, place, down);
        app.Step();
    }
    static Vec2Int Walk() { return glm::round(InputCenter::GetMoveVector(0) * 10.f); }

    TouchUIStickControl& stick = Find<TouchUIStickControl>("TouchControls");
};

TEST_F(Thumb, HoldsTheStickUntilItLiftsAndCountsAsPointing) {
    Play("pad X");
    const Vec2 home = stick.RingPosition();
    const float range = 0.104f * 1080;
    Put(0, {1000, 300});
    EXPECT_FALSE(stick.IsActive());

    Put(1, {400, 400});
    Put(1, {400 + 2 * range, 400});
    Put(2, {300, 600});
    app.Run(1);
    EXPECT_EQ(Walk(), Vec2Int(10, 0));
    EXPECT_NEAR(stick.RingPosition().x, 400 + range, 0.1);
    EXPECT_TRUE(Equal(Find<Rect>("Thumb").GetObject().Up(), Vec3(1, 0, 0)));
    EXPECT_TRUE(Scenes::FindNamed("Rim") && !Scenes::FindNamed("AtRest"));
    EXPECT_EQ(InputPromptService::CurrentDeviceType(), InputPromptDeviceType::KeyboardMouse);

    Put(1, {400 + 2 * range, 400}, false);
    EXPECT_EQ(Walk(), Vec2Int(0, 0));
    app.Run(0.17);
    EXPECT_EQ(stick.RingPosition(), home);
}

TEST_F(Thumb, IsLetGoByAWindow) {
    Put(0, {400, 400});
    Put(0, {400, 600});
    const auto window = Open("");
    Visitor::Window()->Close(window);
    Put(0, {400, 610});
    EXPECT_EQ(Walk(), Vec2Int(0, 0));
}

TEST_F(Thumb, PressesAButtonAnywhereInItsRectangle) {
    const Json json = Json::Parse(R"({ "name": "Pad A", "anchor": "bottom right", "size": [200, 200], "Picture": {}, "Button": {} })");
    const SelectableData entry{PadControl::Action1, Scenes::Adopt(ReadTree(json), UI_View_Hands::Instance()->Asset()).Get<Selectable>()};
    TouchManagerExtra::instance()->SetTouchButton({&entry, 1});

    Put(0, {1730, 190});
    EXPECT_TRUE(InputCenter::IsActionDown(0, Dodge));
    Put(1, {1800, 100});
    Put(1, {1800, 100}, false);
    EXPECT_TRUE(InputCenter::IsActionPressed(0, Dodge));
    TouchManagerExtra::instance()->SetTouchButton({});
    app.Step();
    EXPECT_TRUE(InputCenter::IsActionUp(0, Dodge));
}

}  // namespace
}  // namespace tallivar
