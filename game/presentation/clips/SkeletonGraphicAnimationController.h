#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/presentation/clips/NumberedPlayer.h"

namespace tallivar {

class FigureImage;
class TrackEntry;

// A numbered list of animations for a figure in the interface, on one of its tracks. A loop never ends.
class SkeletonGraphicAnimationController : public NumberedPlayer {
public:
    // The default is the one on this object.
    Ref<FigureImage> graphic;
    std::vector<std::string> clips;
    int trackIndex = 0;
    int autoPlayIndex = 0;
    // The default for `Play` without a loop argument.
    bool autoPlayLoop = true;

    // A number without an animation changes nothing. The default is animation 1
    void Play(int index, bool loop);
    void Play(int index, bool loop, std::function<void()> onOver);
    void Play(int index = 1) { Play(index, autoPlayLoop); }
    // Does nothing if another animation is current.
    void Stop(int index);
    void StopCurrent();

    // Empty if there is none
    std::string_view GetClipName(int index) const;
    std::string_view CurrentAnimName() const { return GetClipName(currentIndex_); }

    TimeScaleTag Tag() const override { return TimeScaleTag::UI; }
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<SkeletonGraphicAnimationController>& f);

private:
    std::string WhyNot(int index) const;
    void Watch(TrackEntry* entry);
    void OnComplete(TrackEntry& entry);
    void PlayAutomatically() override { Play(autoPlayIndex); }
    void ApplySpeed() override;

    Ref<TrackEntry> currentEntry_;
};

}  // namespace tallivar
