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
    float scale = 1;       // if negative, it plays backwards from its end
    int track = 0;
    bool loop = false;

    static void Describe(Fields<AnimData>& f);
};

// Plays a template's list of animations on a figure and on its followers. An animation that is still playing isn't restarted unless
// `isReset` is set. Unknown numbers, names and animations are ignored.
class AnimController : public Component {
public:
    std::vector<AnimData> anims;
    std::vector<Ref<AnimController>> followAnims;
    // The figure's object. The default is this object.
    Ref<SceneObject> trans;

    // Entries of the list
    void PlayAnim(int index, bool isReset = false);
    void PlayAnim(std::string_view playName, bool isReset = false);
    void PlayAnim(const AnimData& data, bool isReset = false);
    void StopAnim();
    void StopAnim(std::string_view playName);
    void StopAnim(const AnimData& data);
    const std::optional<AnimData>& CurrentAnim() const { return currentAnim_; }
    void ClearCurrentAnim() { currentAnim_.reset(); }

    // Direct access to the tracks. The current entry stays the same. Only stopping affects the followers
    void PlayAnim(int track, std::string_view name, bool loop, float scale, bool isReset = false);
    void StopAnim(int track);

    // Progress. Whether an entry is still playing depends on track 0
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
