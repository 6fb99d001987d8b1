#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/presentation/clips/NumberedPlayer.h"

namespace tallivar {

class FigureImage;
class TrackEntry;

// A numbered list of animations for a figure in the interface, on one of its tracks. An animation that loops never reports its end.
class SkeletonGraphicAnimationController : public NumberedPlayer {
public:
    // The figure to animate. If none is set, the one on this object is used.
    Ref<FigureImage> graphic;
    std::vector<std::string> clips;
    int trackIndex = 0;
    int autoPlayIndex = 0;
    // Whether animations loop if `Play` is called without `loop`.
    bool autoPlayLoop = true;

    // Play an animation by its index in `clips`, which counts from 0. If there is none with this index, nothing changes. Without an index,
    // the second animation is played
    void Play(int index, bool loop);
    void Play(int index, bool loop, std::function<void()> onOver);
    void Play(int index = 1) { Play(index, autoPlayLoop); }
    // Stops the animation with this index in `clips`. Does nothing if another one is current.
    void Stop(int index);
    void StopCurrent();

    // Return the name of an animation in `clips`, or an empty text if there is none with this index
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
