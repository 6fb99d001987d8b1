/*
 * Plays the game in a loop of frames, glances and decisions. Play hands control to a window's
 * routine or to the fight, and every step that takes time comes down to PlayFrame, which takes a
 * new glance every third frame. When the window in charge changes, or the caller has enough, an
 * exception thrown from there breaks off whatever is under way and brings control back to Play.
 * Fighting decides by a glance as old as the character's reaction time, but measures from where
 * the hero is now.
 */
#include "tests/screens/run/pilot/Pilot.h"

#include <algorithm>
#include <map>

#include "engine/core/The.h"
#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"
#include "engine/input/ScriptPad.h"
#include "game/common/AtExit.h"
#include "tests/screens/run/pilot/Steering.h"

namespace tallivar {

namespace {

constexpr int framesPerGlance = 3;
// Sixteen glances, 3 frames apart, reach back 45 frames or 0.75 seconds. A reaction time well
// beyond that would never find a glance old enough, and the pilot wouldn't act in a fight.
constexpr size_t glancesRemembered = 16;
constexpr float firstLook = 1, tapSeconds = 0.1f, secondThoughts = 0.5f;
constexpr float patienceWithUnknownWindow = 5, patienceWithStandstill = 45, longestRun = 30 * 60;

std::map<std::string, Pilot::WindowRoutine, std::less<>>& KnownWindows() {
    // Local to the function, so that it exists as soon as the first PILOT_WINDOW of any source
    // registers, whatever order the sources are initialised in.
    static std::map<std::string, Pilot::WindowRoutine, std::less<>> routines;
    return routines;
}

float SecondsSince(std::int64_t frame) { return static_cast<float>(Time::Frame() - frame) / 60; }

std::string WindowNameIn(const Glance& glance) { return glance.window ? glance.window->name : ""; }

template <class Mover>
void WorkOutVelocities(std::vector<Mover>& now, const std::vector<Mover>& before, float seconds) {
    for (Mover& mover : now) {
        // A mover that wasn't in the glance before keeps a velocity of 0. One that went 0.2 metres
        // in 3 frames, or 0.05 seconds, gets 4 metres a second.
        const auto earlier = std::ranges::find(before, mover.id, &Mover::id);
        if (earlier != before.end()) mover.velocity = (mover.place - earlier->place) / seconds;
    }
}

PadControl DirectionButton(Vec2 way) {
    // Up or down first, unless the two are in one row.
    constexpr float sameRow = 60;
    // Screen places count upwards, so a positive y is up. A way of (200, 50) goes right, and (200,
    // -80) goes down.
    if (std::abs(way.y) > sameRow) return way.y > 0 ? PadControl::DPadUp : PadControl::DPadDown;
    return way.x > 0 ? PadControl::DPadRight : PadControl::DPadLeft;
}

}  // namespace

// Seeded from a copy of the game's dice, which stay as they are.
Pilot::Pilot() : dice_(Random(The<Random>()).Next()) {}

// The first routine for a name stays; a second one isn't stored, and the answer is false.
bool Pilot::Knows(std::string_view windowName, WindowRoutine routine) { return KnownWindows().emplace(windowName, routine).second; }

void Pilot::Play(Script& script, const PilotCharacter& character, std::function<bool()> isEnough) {
    script_ = &script;
    character_ = &character;
    isEnough_ = std::move(isEnough);
    if (!The<ScriptPad>().IsPluggedIn()) The<ScriptPad>().PlugIn();
    // After a pause between two plays the old glances would give false velocities and reactions,
    // so those more than 6 frames old are dropped.
    if (!glances_.empty() && Time::Frame() - Sees().frame > 2 * framesPerGlance) glances_.clear();
    if (glances_.empty()) glances_.push_back(TakeGlance());
    lastProgressAt_ = Time::Frame();

    for (;;) {
        // Made anew for each turn of the loop, so the hands let go after every broken-off routine
        // and on the way out, even when a button was down in the middle of a Hold.
        const AtExit lettingGo([this] { hands_.LetGo(); });
        try {
            PlayFrame();
            // Fight has no end of its own and a known window's routine is repeated for ever, so
            // both are left by exception.
            Sees().window ? ServeWindow() : Fight();
        } catch (const OtherWindow&) {
        } catch (const Enough&) {
            return;
        }
    }
}

void Pilot::PlayFrame() {
    // Asked before the frame, so a play that has enough from the start plays none.
    if (isEnough_()) throw Enough();
    script_->PlayFrame();
    if (Time::Frame() - Sees().frame >= framesPerGlance) Look();
}

void Pilot::Look() {
    Glance now = TakeGlance();
    const Glance& before = Sees();
    WorkOutVelocities(now.creatures, before.creatures, SecondsSince(before.frame));
    WorkOutVelocities(now.shots, before.shots, SecondsSince(before.frame));
    // Either a moving run clock or a change of the top window counts as progress and puts off the
    // standstill alarm.
    if (now.runClock != before.runClock || now.topWindowName != before.topWindowName) lastProgressAt_ = now.frame;
    const bool isOtherWindow = WindowNameIn(now) != WindowNameIn(before);

    glances_.push_back(std::move(now));
    if (glances_.size() > glancesRemembered) glances_.pop_front();
    CheckAlarms();
    // Thrown last, when the new glance is already stored, since Play chooses what to do next by
    // it.
    if (isOtherWindow) throw OtherWindow();
}

void Pilot::CheckAlarms() {
    if (SecondsSince(lastProgressAt_) > patienceWithStandstill) script_->Fail("the run's clock stands, and no window opens or closes");
    if (Sees().runClock > longestRun) script_->Fail("the run has lasted 30 minutes");
}

// Windows

void Pilot::ServeWindow() {
    const auto known = KnownWindows().find(Window().name);
    if (known == KnownWindows().end()) {
        // A window that closes by itself within 5 seconds breaks off this wait, and the failure
        // isn't reached.
        Wait(patienceWithUnknownWindow);
        script_->Fail(Format("the pilot doesn't know the window {0}", Window().name));
    }
    Wait(firstLook);
    // The frame between two runs lets time pass even if the routine itself takes none.
    for (;; PlayFrame()) known->second(*this);
}

void Pilot::Wait(float seconds) {
    for (int frames = Script::FramesIn(seconds); frames > 0; --frames) PlayFrame();
}

void Pilot::Tap(PadControl button) { Hold(button, tapSeconds); }

void Pilot::Hold(PadControl button, float seconds) {
    hands_.Set(button, true);
    Wait(seconds);
    hands_.Set(button, false);
    // Presses begin at least 0.6 seconds apart: a tap of 0.1 is followed by 0.5 of rest. A hold of
    // 0.6 or more still gets 0.1, so that the release is noticed.
    Wait(std::max(pressInterval - seconds, tapSeconds));
}

bool Pilot::FocusOn(std::string_view elementName) {
    constexpr int mostSteps = 12;
    for (int steps = 0; steps < mostSteps; ++steps) {
        // Goal and focus are looked up again at each step, because the tap renews the glances and
        // old pointers may not last.
        const Glance::Element* goal = Window().Find(elementName);
        if (!goal || goal->hasFocus) return goal != nullptr;
        const Glance::Element* focus = Window().Focus();
        // With no focus yet, a press to the right is tried to bring one up.
        Tap(focus ? DirectionButton(goal->place - focus->place) : PadControl::DPadRight);
    }
    return false;
}

// Fighting

// A button that one decision presses is released by the next.
void Pilot::Fight() {
    for (;; PlayFrame()) {
        const Glance* seen = GlanceOneReactionAgo();
        // Decides only on a frame that has a fresh glance, so every third one, and only if the
        // hero is in both the new glance and the old.
        if (Sees().frame != Time::Frame() || !Sees().hero || !seen || !seen->hero) continue;
        Steer(*seen, SecondsSince(seen->frame));

        // A lasting wish thus becomes repeated presses, 3 frames down and 3 up, instead of one
        // long hold.
        const auto tapIf = [this](PadControl button, bool wanted) { hands_.Set(button, wanted && !hands_.Holds(button)); };
        const bool wantsSpecial = WantsSpecial(*seen);
        tapIf(pad::X, wantsSpecial && seen->hero->hasSpecial);
        for (size_t prop = 0; prop < std::size(pad::props); ++prop) tapIf(pad::props[prop], wantsSpecial && seen->hero->hasProp[prop]);

        const auto isGiftInReach = [&](const Glance::Pickup& pickup) {
            return pickup.isGift && glm::distance(pickup.place, Sees().hero->place) < 1.5f;
        };
        const bool mayLeave = seen->tideClock && !character_->staysInTides;
        if (mayLeave && (*seen->tideClock >= character_->tideSeconds || seen->hero->health < character_->tideHealth)) {
            // Leaving a tide holds the button down from one decision to the next, where taking a
            // gift only taps it.
            hands_.Set(pad::Y, true);
        } else {
            tapIf(pad::Y, std::ranges::any_of(seen->pickups, isGiftInReach));
        }
    }
}

const Glance* Pilot::GlanceOneReactionAgo() const {
    // The small allowance keeps rounding from costing a glance, as when 12 / 60 is compared with
    // 0.2.
    const auto isOldEnough = [&](const Glance& glance) { return SecondsSince(glance.frame) >= character_->reactionTime - 0.001f; };
    // Searched from the latest back, so the newest glance that is old enough is taken.
    const auto found = std::find_if(glances_.rbegin(), glances_.rend(), isOldEnough);
    return found == glances_.rend() ? nullptr : &*found;
}

void Pilot::Steer(const Glance& seen, float age) {
    if (character_->standsStill) return hands_.Push({});
    if (character_->runsRoundTheWall) return hands_.Push(heading_ = AlongTheWall(seen, Sees().hero->place));
    const Course course = ChooseCourse(seen, age, Sees().hero->place, heading_, character_->threatsMinded);
    heading_ = course.direction;

    if (SecondsSince(stickErrorDrawnAt_) >= secondThoughts) {
        stickErrorDrawnAt_ = Time::Frame();
        stickError_ = Radians(dice_.Range(-character_->stickError, character_->stickError));
    }
    const float cosine = std::cos(stickError_), sine = std::sin(stickError_);
    // Turns the heading by the error, so 10 degrees make (1, 0) into about (0.98, 0.17). heading_
    // itself stays exact, or the errors would add up from one decision to the next.
    hands_.Push({heading_.x * cosine - heading_.y * sine, heading_.x * sine + heading_.y * cosine});

    // One danger gets one throw of the dice.
    const bool considersDodge = course.isHit && seen.hero->canDodge && SecondsSince(dodgeConsideredAt_) >= secondThoughts;
    // Noted before the dice are thrown, so a failed throw also rules out another for half a
    // second.
    if (considersDodge) dodgeConsideredAt_ = Time::Frame();
    hands_.Set(pad::A, considersDodge && dice_.Chance(character_->dodgeChance));
}

// Fight asks this for the props as well, so a Late character uses them only once the special has
// been seen ready for 3 seconds.
bool Pilot::WantsSpecial(const Glance& seen) {
    if (character_->runsRoundTheWall) return false;
    const auto countWithin = [&](float distance, bool onlyBig) {
        return std::ranges::count_if(seen.creatures, [&](const Glance::Creature& creature) {
            // Measured to the creature's edge: one of radius 1 with its centre 3.5 metres away is
            // within 3.
            return (creature.isEliteOrBoss || !onlyBig) && glm::distance(creature.place, Sees().hero->place) - creature.radius < distance;
        });
    };
    // Seeing the special not ready starts the wait afresh.
    if (!seen.hero->hasSpecial) specialSeenReadyAt_.reset();
    if (seen.hero->hasSpecial && !specialSeenReadyAt_) specialSeenReadyAt_ = Time::Frame();

    switch (character_->special) {
        case PilotCharacter::Special::Late: return specialSeenReadyAt_ && SecondsSince(*specialSeenReadyAt_) >= 3;
        case PilotCharacter::Special::WhenNear: return countWithin(4, false) > 0;
        case PilotCharacter::Special::WhenWorthIt: return countWithin(3, false) >= 3 || countWithin(3, true) > 0;
    }
    return false;
}

}  // namespace tallivar
