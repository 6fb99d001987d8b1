/*
 * Plays named animations on one track of an interface figure and turns the end of one into
 * PlayOver. Play checks the number, starts the track and hands the new entry to Watch, which keeps
 * at most one entry subscribed. Stopping or disabling lets go of that entry first, so neither
 * counts as an end.
 */
#include "game/presentation/clips/SkeletonGraphicAnimationController.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/FigureImage.h"
#include "game/common/Logger.h"

namespace tallivar {

void SkeletonGraphicAnimationController::Describe(Fields<SkeletonGraphicAnimationController>& f) {
    using Self = SkeletonGraphicAnimationController;
    f.Base<NumberedPlayer>();
    f("graphic", &Self::graphic);
    f("clips", &Self::clips);
    f("trackIndex", &Self::trackIndex);
    f("autoPlayIndex", &Self::autoPlayIndex);
    f("autoPlayLoop", &Self::autoPlayLoop);
    f.Operation("Play", static_cast<void (Self::*)(int)>(&Self::Play));
    f.Operation("StopCurrent", &Self::StopCurrent);
}
REGISTER(SkeletonGraphicAnimationController);

void SkeletonGraphicAnimationController::OnCreated() {
    if (!graphic) graphic = Get<FigureImage>();
}

void SkeletonGraphicAnimationController::OnEnabled() {
    NumberedPlayer::OnEnabled();
    // Keeps CurrentIndex within the list, even before the first play: with 3 clips, 5 becomes 2;
    // with none, the -1 becomes 0.
    if (autoPlay) currentIndex_ = std::max(std::min(autoPlayIndex, static_cast<int>(clips.size()) - 1), 0);
}

void SkeletonGraphicAnimationController::OnDisabled() {
    Watch(nullptr);
    // Otherwise the callback would run at the end of an unrelated animation after the next
    // enabling.
    afterPlay_ = nullptr;
    NumberedPlayer::OnDisabled();
}

std::string_view SkeletonGraphicAnimationController::GetClipName(int index) const {
    return index >= 0 && index < std::ssize(clips) ? std::string_view(clips[index]) : "";
}

std::string SkeletonGraphicAnimationController::WhyNot(int index) const {
    if (!graphic) return Format("{0} has no figure to play on", ObjectName());
    if (clips.empty()) return "想要播放Skeleton动画但 clips 为空";
    if (index < 0 || index >= std::ssize(clips)) return "想要播放Skeleton动画不过动画的长度不够";
    return Format("clips[{0}] 的 Animation 名称无效", index);
}

void SkeletonGraphicAnimationController::Play(int index, bool loop) {
    if (!graphic || GetClipName(index).empty()) {
        if (const Logger* logger = Logger::Instance()) logger->Log(WhyNot(index));
        return;
    }
    currentIndex_ = index;
    Watch(graphic->GetTracks().Play(trackIndex, clips[index], loop));
    PlayEvent();
    // Comes after PlayEvent, so a speed that a listener sets there is replaced by 1.
    SetCurrentSpeed(1);
}

void SkeletonGraphicAnimationController::Play(int index, bool loop, std::function<void()> onOver) {
    // Stored before playing, so that it can't overwrite the callback of an animation which a
    // listener of onPlayEvent starts.
    afterPlay_ = std::move(onOver);
    Play(index, loop);
}

void SkeletonGraphicAnimationController::Stop(int index) {
    if (index == currentIndex_ && !GetClipName(index).empty()) StopCurrent();
}

void SkeletonGraphicAnimationController::StopCurrent() {
    Watch(nullptr);
    if (graphic) graphic->GetTracks().Clear(trackIndex);
}

void SkeletonGraphicAnimationController::Watch(TrackEntry* entry) {
    if (currentEntry_) currentEntry_->onComplete.RemoveAllOf(this);
    currentEntry_ = entry;
    if (entry) entry->onComplete.Add(this, &SkeletonGraphicAnimationController::OnComplete);
}

void SkeletonGraphicAnimationController::OnComplete(TrackEntry& entry) {
    // A loop completes on each round, and would use up the callback after the first.
    if (!entry.Loop()) PlayOver();
}

void SkeletonGraphicAnimationController::ApplySpeed() {
    if (graphic) graphic->timeScale = GetStateSpeed();
}

}  // namespace tallivar
