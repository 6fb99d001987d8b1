/*
 * Fills a page that lists input actions with lamps beside them, and floats a boat that the player
 * steers. OnInitialize builds the rows and connects the controls, while OnResume hands over the
 * touch stick each time the page is shown or resumed. The boat collects pushes in Push, adds its
 * own drift in OnFrame and is kept inside its parent; its keel follows on the ground below. The
 * window opened from here answers through onSettled, and its sentence ends up in the Line label.
 */
#include "tests/screens/hands/UI_View_Hands.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/input/prompts/UIActionPromptDisplay.h"
#include "game/input/receivers/ReceiveComponents.h"
#include "game/input/touch/TouchManagerExtra.h"
#include "game/input/touch/TouchUIStickImage.h"
#include "game/state/settings/UserData.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "tests/screens/hands/UI_Win_LostProperty.h"

namespace tallivar {
namespace {

// Drifts round its basin, and goes where it is pushed. It is a motor, so a window that pauses the game holds it.
class BasinBoat : public JointAction, public ITimeScaleObj {
public:
    static void Describe(Fields<BasinBoat>& f) { f.Operation("Hop", &BasinBoat::Hop); }

    // Changes only the stored place; OnFrame clamps it and moves the rectangle. A stick at 0.5 for
    // 0.1 seconds adds 0.5 * 260 * 0.1 = 13.
    bool Push(Vec2 stick, float dt) override {
        place_ += stick * speed * dt;
        return true;
    }
    // A hop during a hop starts the arc again from the bottom, as the time left is set and not
    // added to.
    void Hop() { hopLeft_ = hopSeconds; }

    TimeScaleTag Tag() const override { return TimeScaleTag::Motor; }
    void OnEnabled() override { TimeScaleInit(); }
    void OnDisabled() override { TimeScaleRemove(); }

    void OnFrame() override {
        // At a rate of 0 the age, the hop and the drift all stand still together.
        const float dt = Time::Delta() * TimeScaleRate();
        age_ += dt;
        hopLeft_ = std::max(0.f, hopLeft_ - dt);

        Rect& rect = *Get<Rect>();
        // Half of the free space, for each side of the middle: a parent 400 wide and a boat 100
        // wide allow -150 to 150.
        const Vec2 room = (rect.ParentRect()->Size() - rect.Size()) * 0.5f;
        // The drift turns full circle in about 12.6 seconds (2 pi / 0.5). The clamped place is
        // stored, so pushing on against the edge builds up nothing that would have to be undone.
        place_ = glm::clamp(place_ + Vec2(std::cos(age_ * 0.5f), std::sin(age_ * 0.5f)) * drift * dt, -room, room);
        // The hop is added after the clamp and isn't stored, so it leaves no trace in place_. With
        // 0.14 of 0.28 seconds left the sine is 1 and the boat is 60 up; with none left it is 0.
        rect.SetAnchoredPosition(place_ + Vec2(0, std::sin(hopLeft_ / hopSeconds * pi) * hopHeight));
        GetObject().SetLocalAngles({0, 0, std::sin(age_ * 2) * 3});
    }

private:
    static constexpr float speed = 260, drift = 20, hopSeconds = 0.28f, hopHeight = 60;

    Vec2 place_;
    float age_ = 0, hopLeft_ = 0;
};
REGISTER(BasinBoat);

// What the mouse leads: the place on the ground that is seen where the boat is.
class BasinKeel : public Component, public Steered {
public:
    float Radius() const override { return 0.5f; }
    Vec3 ToMotorFrame(Vec3 direction) const override { return direction; }

    void OnFrame() override {
        // The keel hangs below the boat and is carried along with it, so its place on the ground
        // is worked out anew each frame. Where the camera finds no ground, it isn't set.
        const std::optional<Vec3> ground = Camera::Main()->ScreenToGround(GetObject().Parent()->Position());
        if (ground) GetObject().SetPosition(*ground);
    }
};
REGISTER(BasinKeel);

// The graphic beside it glows while an action is held.
class ActionLamp : public Component {
public:
    void OnFrame() override {
        const bool held = InputCenter::IsActionPressed(0, actionId);
        Get<Graphic>()->SetColour(held ? Colour::Hex(0xb08538) : Colour::Hex(0x222b49));
    }

    InputActionId actionId = InputActionId::None;
};

}  // namespace

void UI_View_Hands::OnInitialize() {
    ListActions();
    Toggle& mouseLeads = *GetComponent<Toggle>("MouseLeads");
    // Set quietly, and before the listener is added, so that showing the stored setting doesn't
    // write it back.
    mouseLeads.SetQuietly(Visitor::UserData()->GetUseMouseMove());
    mouseLeads.changed.Add(Visitor::UserData(), &UserData::SetUseMouseMove);
    GetComponent<Button>("Office")->clicked.Add(this, &UI_View_Hands::OpenLostProperty);
    GetComponent<ReceiveButtonBase>("Basin/Boat/Keel/Interact")->onDownEvent.Add(this, &UI_View_Hands::OpenLostProperty);
}

void UI_View_Hands::OnResume() { TouchManagerExtra::instance()->SetJoint(GetComponent<TouchUIStickImage>("TouchStick")); }

void UI_View_Hands::ListActions() {
    for (const InputActionDefinition& action : InputActionDefinition::All()) {
        // An action without a key for its display name gets no row.
        if (InputActionPresentation::GetDisplayNameKey(action.actionId).empty()) continue;
        SceneObject& row = Copy(*GetChild("Action"), GetChild(action.IsFixedAction() ? "Menus/Body" : "Hero/Body"));
        row.Add<ActionLamp>().actionId = action.actionId;
        row.Child("Name")->Get<Label>()->SetText(InputActionPresentation::GetDisplayName(action.actionId));
        // The row is switched on only afterwards, so the search has to take in inactive objects,
        // and the prompt knows its action by then.
        row.InChildren<UIActionPromptDisplay>(Inactive::Too)->actionId = action.actionId;
        row.SetActive(true);
    }
}

void UI_View_Hands::OpenLostProperty() {
    const auto office = UI_Win_LostProperty::Instance();
    // The window is a singleton that keeps its listeners. Without this, a second visit would leave
    // two of them, and each would set the line.
    office->onSettled.RemoveAllOf(this);
    office->onSettled.Add(this, [this](const std::string& line) { GetComponent<Label>("Line")->SetText(line); });
    Visitor::Window()->Open(office, std::make_shared<AnimationMotion>());
}
REGISTER_SCREEN(UI_View_Hands);

}  // namespace tallivar
