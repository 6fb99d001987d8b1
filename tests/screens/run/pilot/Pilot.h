#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Random.h"
#include "tests/screens/run/pilot/Glance.h"
#include "tests/screens/run/pilot/PilotCharacter.h"
#include "tests/screens/run/pilot/PilotHands.h"

namespace tallivar {

class Script;

// A test player who plays a run by gamepad, and knows only what a player would see: The<Pilot>().
//
// It needs a routine for each window that takes the controls, in a source of this folder:
//
//     void EatDish(Pilot& pilot) { pilot.Hold(pad::A); }
//     PILOT_WINDOW("UI_Win_LevelUPReward", EatDish);
//
// A routine begins after a second's look, and runs again for as long as its window stays. It is broken off, in whichever step it is,
// as soon as another window has the controls or none has. What it needs to see beyond names and texts goes into `Glance` and Eyes.cpp.
class Pilot {
public:
    using WindowRoutine = void (*)(Pilot&);
    static constexpr float pressInterval = 0.6f;

    Pilot();
    static bool Knows(std::string_view windowName, WindowRoutine routine);

    // Plays until the question, which is asked before each frame, says that it is enough. An alarm fails the script.
    void Play(Script& script, const PilotCharacter& character, std::function<bool()> isEnough);
    const PilotHands& Hands() const { return hands_; }

    // For routines. What it sees is renewed by every step that takes time: keep no pointer into it
    const PilotCharacter& Character() const { return *character_; }
    const Glance& Sees() const { return glances_.back(); }
    const Glance::Window& Window() const { return *Sees().window; }
    void Wait(float seconds);
    void Tap(PadControl button);
    void Hold(PadControl button, float seconds = 0.6f);
    // By the direction pad, checking each step. False if the element isn't there, or the focus doesn't get to it.
    bool FocusOn(std::string_view elementName);

private:
    struct Enough {};
    struct OtherWindow {};

    void PlayFrame();
    void Look();
    void CheckAlarms();
    void ServeWindow();

    void Fight();
    void Steer(const Glance& seen, float age);
    bool WantsSpecial(const Glance& seen);
    const Glance* GlanceOneReactionAgo() const;

    Script* script_ = nullptr;
    const PilotCharacter* character_ = nullptr;
    std::function<bool()> isEnough_;
    Random dice_;
    PilotHands hands_;
    std::deque<Glance> glances_;  // the latest last

    // Moments are numbers of frames
    Vec2 heading_;
    float stickError_ = 0;
    std::int64_t stickErrorDrawnAt_ = 0, dodgeConsideredAt_ = 0, lastProgressAt_ = 0;
    std::optional<std::int64_t> specialSeenReadyAt_;
};

#define PILOT_WINDOW_JOIN_(a, b) a##b
#define PILOT_WINDOW_NAME_(number) PILOT_WINDOW_JOIN_(pilotKnowsWindow, number)
#define PILOT_WINDOW(name, routine) \
    [[maybe_unused]] static const bool PILOT_WINDOW_NAME_(__COUNTER__) = ::tallivar::Pilot::Knows(name, routine)

}  // namespace tallivar
