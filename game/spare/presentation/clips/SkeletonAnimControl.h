#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/spare/presentation/clips/SkeletonEntity.h"

namespace tallivar {

// Plays animations on any `Figure` or `FigureImage`, for code without its own SkeletonEntity. It keeps one entity for each figure that was
// used, until that is removed or destroyed. Without a figure nothing happens.
class SkeletonAnimControl {
public:
    static SkeletonEntity* GetOrCreateAnimCtl(Component* skeleton);
    static void Remove(Component* skeleton);
    static void Clear();

    // Plays an animation on track 0. Returns false and changes nothing if that animation is already there, even if it has ended. An empty
    // name clears the track.
    static bool PlayAnimation(Component* skeleton, std::string_view animName, bool isLoop, SkeletonEntity::Callback complete = {});

    // The same functions as those of SkeletonEntity
    static void ReloadAnimation(Component* skeleton, const AssetRef<Skeleton>& asset = {});
    static void UpdateAnimationImmediately(Component* skeleton);
    static void ClearTrack(Component* skeleton, int trackIndex);
    static void ClearTracks(Component* skeleton);
    static float GetDefaultMix(Component* skeleton);
    static void SetDefaultMix(Component* skeleton, float duration);
    static void SetMix(Component* skeleton, std::string_view fromName, std::string_view toName, float duration);
    static void ChangeSkin(Component* skeleton, std::string_view skinName);
    static void UpdateAnimationSorting(Component* skeleton, DrawLayer layer, std::optional<int> order = {});

    // The skeleton of a `Figure` or `FigureImage`, and what it contains, in the order of its file
    static const Skeleton* AssetOf(Component* skeleton);
    static bool HasSkeletonAnimation(const Skeleton* asset, std::string_view name);
    static std::vector<std::string> GetSkeletonAnimations(const Skeleton* asset);
    static std::vector<std::string> GetSkeletonSkinNames(const Skeleton* asset);
    static std::vector<KeyedEvent> GetEventDatas(const Skeleton* asset, std::string_view animationName, std::string_view eventName);
};

}  // namespace tallivar
