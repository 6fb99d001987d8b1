#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/The.h"
#include "engine/input/InputControl.h"

namespace tallivar {

// A finger on the touch screen. It is listed in every frame from its beginning to its end.
struct Touch {
    // Cancelled means that the player didn't lift the finger: the window lost the focus.
    enum class Phase { Began, Moved, Resting, Ended, Cancelled };

    int finger = 0;  // the smallest number that was free when the touch began
    Phase phase = Phase::Began;
    Vec2 landedAt, position, delta;
    float pressure = 1;

    bool IsOver() const { return phase == Phase::Ended || phase == Phase::Cancelled; }
};

// One step of text input: typed letters, or a key that was pressed or repeats.
struct KeyStroke {
    std::string text;
    Key key = Key::None;
    bool shift = false, control = false, alt = false;  // the command key counts as control
};

// The state of keyboard, mouse and touch screen: The<Devices>(). It stays the same for the whole frame. Positions are in pixels from the
// lower left. Gamepads are in Pads.h. Game code normally uses an ActionSet instead.
class Devices {
public:
    // Keys and mouse buttons. One that was pressed and released between two frames is pressed in the first and released in the second.
    bool Held(Key key) const { return keys_[key].Held(); }
    bool WentDown(Key key) const { return keys_[key].Pressed(); }
    bool WentUp(Key key) const { return keys_[key].Released(); }
    bool AnyKeyWentDown() const { return anyKeyWentDown_; }
    bool Held(MouseControl button) const { return buttons_[button].Held(); }
    bool WentDown(MouseControl button) const { return buttons_[button].Pressed(); }
    bool WentUp(MouseControl button) const { return buttons_[button].Released(); }
    bool AnyMouseButtonWentDown() const { return anyButtonWentDown_; }
    // True if no key, button or finger is down or about to change.
    bool AreAtRest() const { return keys_.AreAtRest() && buttons_.AreAtRest() && touches_.empty(); }

    // There is a mouse once it has sent an event. The wheel is measured in notches: y positive away from the player, x to the right.
    bool HasMouse() const { return mouse_.present; }
    Vec2 MousePosition() const { return mouse_.position; }
    Vec2 MouseDelta() const { return mouseDelta_; }
    Vec2 Wheel() const { return mouse_.wheel; }

    // All fingers on the touch screen, in the order in which they touched it.
    std::span<const Touch> Touches() const { return touches_; }

    // Switches text input on while a text is edited. Meanwhile keys press no actions, but can still be read here.
    void BeginTyping() { typing_ = true; }
    void EndTyping();
    bool IsTyping() const { return typing_; }
    // The text input of this frame in order, and the letters that an input method is still composing.
    std::span<const KeyStroke> Strokes() const { return strokes_; }
    const std::string& Composition() const { return composition_; }
    // The position of the text cursor in pixels from the lower left, so that an input method can show its window beside it.
    Vec2 caretPosition;

    // Called by the window and by tests. The new state is visible from the next frame on.
    void ReportKey(Key key, bool down);
    void ReportButton(MouseControl button, bool down);
    void ReportMouse(Vec2 position);
    void ReportWheel(Vec2 notches) { reportedMouse_.wheel += notches; }
    // Sets a finger's position in pixels from the lower left. The id can be any number that distinguishes this finger from the others that
    // are down.
    void ReportFinger(int64_t id, Vec2 position, bool down, float pressure = 1);
    void ReportStroke(KeyStroke stroke);
    void ReportComposition(std::string_view text);
    void ReleaseEverything();
    void Renew();

private:
    struct Mouse {
        Vec2 position, wheel;
        bool present = false;
    };
    struct Finger {
        int64_t id;
        Vec2 landedAt, position;
        float pressure;
        bool lifted = false, cancelled = false;
    };

    void RenewTouches();
    int FreeFingerNumber() const;

    InputControls<Key> keys_;
    InputControls<MouseControl> buttons_;
    bool anyKeyWentDown_ = false, anyButtonWentDown_ = false;
    Mouse mouse_, reportedMouse_;
    Vec2 mouseDelta_;

    // Parallel lists: the finger of each touch has the same index. Fingers beyond the touches have only just been reported.
    std::vector<Touch> touches_;
    std::vector<Finger> fingers_;

    bool typing_ = false;
    std::vector<KeyStroke> strokes_, reportedStrokes_;
    std::string composition_, reportedComposition_;
};

}  // namespace tallivar
