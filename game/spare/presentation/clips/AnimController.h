#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class TrackedPuppet;
class TrackEntry;

// An animation with its settings, under its own name.
struct AnimData {
    std::string playName;
    std::string animName;  // an empty name clears the track
    float scale = 1;       // the speed; if negative, it plays backwards from its end
    int track = 0;
    bool loop = false;

    static void Describe(Fields<AnimData>& f);
};

// Plays the animations of the list `anims` on a figure, and the same ones on the figures of `followAnims`. An animation that is still
// playing isn't restarted unless `isReset` is set. Indices, names and animations that don't exist are ignored.
class AnimController : public Component {
public:
    std::vector<AnimData> anims;
    std::vector<Ref<AnimController>> followAnims;
    // The figure's object. The default is this object.
    Ref<SceneObject> trans;

    // Play and stop entries of `anims`. With `isReset`, an animation that is already playing starts again. `CurrentAnim` is the one that
    // was played last
    void PlayAnim(int index, bool isReset = false);
    void PlayAnim(std::string_view playName, bool isReset = false);
    void PlayAnim(const AnimData& data, bool isReset = false);
    void StopAnim();
    void StopAnim(std::string_view playName);
    void StopAnim(const AnimData& data);
    const std::optional<AnimData>& CurrentAnim() const { return currentAnim_; }
    void ClearCurrentAnim() { currentAnim_.reset(); }

    // Direct access to the figure's tracks. `scale` is the speed, and `isReset` restarts an animation that is already playing.
    // `CurrentAnim` stays the same. Only `StopAnim` also affects the figures of `followAnims`
    void PlayAnim(int track, std::string_view name, bool loop, float scale, bool isReset = false);
    void StopAnim(int track);

    // The progress of an entry of `anims`. `IsKeepPlay` returns whether its animation hasn't reached its end yet, in a loop for the first
    // time. It only looks at track 0, whatever the entry's own track
    bool IsKeepPlay() const { return currentAnim_ && IsKeepPlay(*currentAnim_); }
    bool IsKeepPlay(const AnimData& data) const;
    TrackEntry* AnimTrack(const AnimData& data) const { return EntryOn(data.track); }
    TrackEntry* AnimTrack(int index) const { return HasAnim(index) ? AnimTrack(anims[index]) : nullptr; }
    float AnimTime(const AnimData& data) const;
    float CurrentAnimTime() const { return currentAnim_ ? AnimTime(*currentAnim_) : 0; }

    // Appearance
    void SetSkin(int index);
    void SetSkin(std::string_view skinName);
    bool GetAnimFlipX() const;
    void SetAnimFlipX(bool on);

    void OnStarted() override;
    static void Describe(Fields<AnimController>& f);

private:
    bool HasAnim(int index) const { return index >= 0 && index < std::ssize(anims); }
    TrackedPuppet* GetFigure() const;
    TrackEntry* EntryOn(int track) const;
    const AnimData* Named(std::string_view playName) const;
    void PlayNamed(std::string_view playName) { PlayAnim(playName); }
    template <class Order>
    void TellFollowers(Order order);

    std::optional<AnimData> currentAnim_;
    bool tellingFollowers_ = false;
};

}  // namespace tallivar
