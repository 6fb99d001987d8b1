// monkey PRESSES: presses at random with keys, mouse, gamepad and fingers, several at a time, what is visible and what isn't.
// Its dice come from the game's, so --seed makes another monkey and the same seed the same one.
#include <functional>
#include <map>

#include "engine/app/ScriptInput.h"
#include "engine/core/Random.h"
#include "engine/core/Screen.h"
#include "engine/core/System.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/script/Script.h"
#include "engine/input/ScriptPad.h"
#include "engine/input/SdlEvents.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {
namespace {

// Among all keys these would hardly ever come up, and nothing would happen.
constexpr Key favouriteKeys[] = {Key::W, Key::A, Key::S, Key::D, Key::E, Key::E, Key::Escape};
constexpr PadControl favouriteButtons[] = {PadControl::Action1, PadControl::Action1,  PadControl::Action4,  PadControl::RightBumper,
                                           PadControl::DPadUp,  PadControl::DPadDown, PadControl::DPadLeft, PadControl::DPadRight};
constexpr int fingerCount = 3, longestHold = 40, longestRest = 30;  // the last two in frames

class Monkey {
public:
    explicit Monkey(Script& script) : script_(script) {}

    void PressSomething() {
        switch (dice_.Range(0, 4)) {
            case 0: PressKey(); break;
            case 1: UseMouse(); break;
            case 2: UsePad(); break;
            default: UseFinger();
        }
        Rest(SomeFrames(longestRest));
    }

    void LetGo() {
        while (!grips_.empty()) Rest(1);
    }

private:
    // Which device, and which of its controls.
    using Control = std::pair<InputKind, int>;
    struct Grip {
        int framesLeft;
        std::function<void()> release;
    };

    void PressKey() {
        const Key key = dice_.Chance(0.8f) ? OneOf(favouriteKeys) : Any<Key>();
        if (SdlScancodeOf(key) == 0) return;
        Hold({InputKind::Key, static_cast<int>(key)}, [key](bool down) { The<ScriptInput>().SetKey(key, down); });
    }

    // While a button is still held, this is a drag.
    void UseMouse() {
        The<ScriptInput>().MoveMouse(SomePlace());
        const MouseControl button = dice_.Chance(0.85f) ? MouseControl::LeftButton : Any<MouseControl>();
        if (SdlButtonOf(button) == 0) return;
        Hold({InputKind::Mouse, static_cast<int>(button)}, [button](bool down) { The<ScriptInput>().SetButton(button, down); });
    }

    void UsePad() {
        ScriptPad& pad = The<ScriptPad>();
        if (!pad.IsPluggedIn()) return pad.PlugIn();
        if (dice_.Chance(0.02f)) return PullOutPad();
        dice_.Chance(0.25f) ? PushStick() : PressPadButton();
    }

    void PullOutPad() {
        std::erase_if(grips_, [](const auto& grip) { return grip.first.first == InputKind::Pad; });
        The<ScriptPad>().Unplug();
    }

    void PushStick() {
        const PadStick stick = Any<PadStick>();
        const PadControl control = stick == PadStick::LeftStick ? PadControl::LeftStickX : PadControl::RightStickX;
        const Vec2 push = dice_.InsideUnitCircle() * 1.5f;
        Hold({InputKind::Pad, static_cast<int>(control)}, [=](bool down) { The<ScriptPad>().Push(stick, down ? push : Vec2(0)); });
    }

    void PressPadButton() {
        PadControl button = dice_.Chance(0.6f) ? OneOf(favouriteButtons) : PadControl::None;
        while (!ScriptPad::Has(button)) button = Any<PadControl>();
        Hold({InputKind::Pad, static_cast<int>(button)}, [button](bool down) { The<ScriptPad>().Set(button, down); });
    }

    // A finger that is still down slides there.
    void UseFinger() {
        const int finger = dice_.Range(0, fingerCount);
        const Vec2 place = SomePlace();
        const auto set = [=](bool down) { The<ScriptInput>().SetFinger(finger, place, down); };
        if (!Hold({InputKind::Touch, finger}, set)) set(true);
    }

    // On a control that is there, on one that is hidden, or anywhere.
    Vec2 SomePlace() {
        const Area screen{{0, 0}, The<Screen>().Size()};
        const std::vector<Selectable*> controls = Scenes::FindAll<Selectable>(dice_.Chance(0.2f) ? Inactive::Too : Inactive::No);
        const Area box = controls.empty() || dice_.Chance(0.2f) ? screen : OneOf(controls)->GetRect().ScreenBox();
        return {dice_.Range(box.min.x, box.max.x), dice_.Range(box.min.y, box.max.y)};
    }

    // False if it is held already.
    bool Hold(Control control, const std::function<void(bool)>& set) {
        if (grips_.contains(control)) return false;
        set(true);
        grips_[control] = {1 + SomeFrames(longestHold), [set] { set(false); }};
        return true;
    }

    void Rest(int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            script_.PlayFrame();
            for (auto& [control, grip] : grips_) {
                if (--grip.framesLeft == 0) grip.release();
            }
            std::erase_if(grips_, [](const auto& grip) { return grip.second.framesLeft == 0; });
        }
    }

    // Mostly few: faults hide in the frames right after a press.
    int SomeFrames(int most) { return RoundToInt(std::pow(dice_.Value(), 3.f) * most); }

    template <class Items>
    std::ranges::range_value_t<Items> OneOf(const Items& items) {
        return items[dice_.Range(0, static_cast<int>(std::size(items)))];
    }
    template <class Enum>
    Enum Any() {
        return static_cast<Enum>(dice_.Range(0, controlCount<Enum>));
    }

    Script& script_;
    Random dice_{The<Random>().Next()};
    std::map<Control, Grip> grips_;
};

void LetMonkeyLoose(Script& script) {
    const bool wantedToQuit = The<System>().WantsToQuit();
    Monkey monkey(script);
    for (int presses = RoundToInt(script.Number()); presses > 0; --presses) monkey.PressSomething();
    monkey.LetGo();
    script.PlayFrame();
    if (!wantedToQuit && The<System>().WantsToQuit()) script.Print("The monkey wanted to quit.");
}
SCRIPT_LINE("monkey", LetMonkeyLoose);

}  // namespace
}  // namespace tallivar
