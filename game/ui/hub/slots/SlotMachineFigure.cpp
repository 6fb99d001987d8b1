/*
 * Plays a spin as one timed routine: start, loop, reveal the reels one by one, pause, then report
 * through a callback. Spin and PlayReset both go through Rest first, which ends a running routine
 * and its sound, so two sequences don't overlap. The current clip of the body also serves as the
 * record of whether a spin was completed.
 */
#include "game/ui/hub/slots/SlotMachineFigure.h"

#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Wait.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/drawing/FigureImage.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/presentation/clips/SkeletonGraphicAnimationController.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {
namespace {

// The values are passed to the body as clip indices, so their order must match its clips.
enum MachineClip { IdleClip, StartClip, SpinClip, StopClip, WonClip, ResetClip };

// The clip for stopping reveals the next reel after each interval.
constexpr float reelInterval = 0.3f, readingSeconds = 0.6f, leverSeconds = 0.3f;

}  // namespace

void SlotMachineFigure::Describe(Fields<SlotMachineFigure>& f) {
    f("body", &SlotMachineFigure::body);
    f("reels", &SlotMachineFigure::reels);
    f("symbols", &SlotMachineFigure::symbols);
    f("loopTime", &SlotMachineFigure::loopTime);
}
REGISTER(SlotMachineFigure);

// If a spin is still running, Rest ends it, and its `onShown` isn't called.
void SlotMachineFigure::Spin(const LaohujiRewardVO& result, std::function<void()> onShown) {
    Rest();
    Start(PlaySpin({result.Number1, result.Number2, result.Number3}, std::move(onShown)));
}

Routine SlotMachineFigure::PlaySpin(std::array<int, 3> numbers, std::function<void()> onShown) {
    for (const Ref<Picture>& reel : reels) reel->SetEnabled(false);
    body->Play(StartClip, false);
    co_await RealSeconds(leverSeconds);

    body->Play(SpinClip, true);
    spinSound_ = Visitor::Audio()->Sound().Play("SlotSpin", true);
    co_await RealSeconds(loopTime);

    body->Play(StopClip, false);
    for (size_t i = 0; i < std::min(numbers.size(), reels.size()); ++i) {
        co_await RealSeconds(reelInterval);
        DropIn(*reels[i], numbers[i]);
    }
    spinSound_.Stop();
    co_await RealSeconds(readingSeconds);

    body->Play(WonClip, true);
    PlaySound("SlotWin");
    onShown();
}

void SlotMachineFigure::DropIn(Picture& reel, int number) const {
    constexpr float height = 60;
    // Symbols count from 1, so number 2 takes symbols[1]. For a number outside the list the reel
    // keeps its sprite.
    if (number >= 1 && number <= std::ssize(symbols)) reel.SetSprite(symbols[number - 1]);
    reel.SetEnabled(true);
    Move(reel.GetRect(), {0, 0}, 0.2f).StartAt(Vec2(0, height)).Ease(Ease::BackOut).Unscaled();
    PlaySound("SlotStop");
}

void SlotMachineFigure::PlayReset() {
    // Must be read before Rest, which switches to the idle clip.
    const bool hasSpun = body->CurrentIndex() == WonClip;
    Rest();
    if (hasSpun) Start(PlayClip(ResetClip));
}

Routine SlotMachineFigure::PlayClip(int index) {
    body->Play(index, false);
    co_await RealSeconds(leverSeconds);
    body->Play(IdleClip, true);
}

void SlotMachineFigure::Rest() {
    // The routine must end first, or it would go on to play clips. As it may be cut off anywhere,
    // the sound and the hidden reels are restored here.
    StopAllRoutines();
    spinSound_.Stop();
    for (const Ref<Picture>& reel : reels) reel->SetEnabled(true);
    body->graphic->Rest();
    body->Play(IdleClip, true);
}

}  // namespace tallivar
