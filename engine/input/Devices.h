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

// A finger on the screen. It is there in every frame from the one in which it began to a later one in which it ended.
struct Touch {
    // Cancelled is an end that the player didn't mean: the window lost the focus.
    enum class Phase { Began, Moved, Resting, Ended, Cancelled };

    int finger = 0;  // The smallest number that was free when it landed.
    Phase phase = Phase::Began;
    Vec2 position, delta;
    float pressure = 1;

    bool IsOver() const { return phase == Phase::Ended || phase == Phase::Cancelled; }
};

// One thing done to a text: letters that were typed, or else a key that went down or repeats.
struct KeyStroke {
    std::string text;
    Key key = Key::None;
    bool shift = false, control = false, alt = false;  // The command key counts as control.
};

// What hands do with keyboard, mouse and touch screen: The<Devices>(). All of it stays fixed for the frame.
// Positions are the screen's pixels from the lower left. Gamepads are in Pads.h; the game itself mostly asks an ActionSet.
class Devices {
public:
    // Keys and mouse buttons. One that goes down and up between two frames went down in one and up in the next.
    bool Held(Key key) const { return keys_[key].Held(); }
    bool WentDown(Key key) const { return keys_[key].Pressed(); }
    bool WentUp(Key key) const { return keys_[key].Released(); }
    bool AnyKeyWentDown() const { return anyKeyWentDown_; }
    bool Held(MouseControl button) const { return buttons_[button].Held(); }
    bool WentDown(MouseControl button) const { return buttons_[button].Pressed(); }
    bool WentUp(MouseControl button) const { return buttons_[button].Released(); }
    bool AnyMouseButtonWentDown() const { return anyButtonWentDown_; }
    // No key, button or finger is down or on its way.
    bool AreAtRest() const { return keys_.AreAtRest() && buttons_.AreAtRest() && touches_.empty(); }

    // The mouse is there once it has been heard of. The wheel counts notches: y away from the player, x to the right.
    bool HasMouse() const { return mouse_.present; }
    Vec2 MousePosition() const { return mouse_.position; }
    Vec2 MouseDelta() const { return mouseDelta_; }
    Vec2 Wheel() const { return mouse_.wheel; }

    // Fingers, in the order of landing.
    std::span<const Touch> Touches() const { return touches_; }

    // Typing is off until a text is edited. Meanwhile keys press no actions, but can still be read here.
    void BeginTyping() { typing_ = true; }
    void EndTyping();
    bool IsTyping() const { return typing_; }
    // This frame's strokes in their order, and what an input method has gathered but not yet handed over.
    std::span<const KeyStroke> Strokes() const { return strokes_; }
    const std::string& Composition() const { return composition_; }
    // The input method keeps its window beside this place.
    Vec2 caretPosition;

    // For the window and for tests. What is reported shows from the next frame on.
    void ReportKey(Key key, bool down);
    void ReportButton(MouseControl button, bool down);
    void ReportMouse(Vec2 position);
    void ReportWheel(Vec2 notches) { reportedMouse_.wheel += notches; }
    // The id is any number that tells this finger from the others that are down.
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

    // Side by side: each touch has its finger at the same index; fingers beyond those have only just landed.
    std::vector<Touch> touches_;
    std::vector<Finger> fingers_;

    bool typing_ = false;
    std::vector<KeyStroke> strokes_, reportedStrokes_;
    std::string composition_, reportedComposition_;
};

}  // namespace tallivar
