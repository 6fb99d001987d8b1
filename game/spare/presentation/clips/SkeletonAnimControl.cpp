/*
 * Keeps one `SkeletonEntity` for each figure in a shared table and forwards requests to it, so
 * that callers only need the figure's component. An entity is created by the first request of
 * whatever kind, even a query for the mix time, and stays until it is removed, the table is
 * cleared, or its figure is found to be gone. Without a figure, requests do nothing and queries
 * return 0 or nothing. The functions that take a `Skeleton` only read the asset and don't touch
 * the table.
 */
#include "game/spare/presentation/clips/SkeletonAnimControl.h"

#include "engine/animation/figures/Puppet.h"
#include "engine/core/The.h"

namespace tallivar {
namespace {

// A named type gives `The` a table of its own, apart from other maps with the same key and value.
struct AnimCtlTable : std::map<Ref<Component>, SkeletonEntity> {};

template <class Things>
std::vector<std::string> NamesOf(const Things& things) {
    std::vector<std::string> names;
    for (const auto& thing : things) names.push_back(thing.name);
    return names;
}

}  // namespace

SkeletonEntity* SkeletonAnimControl::GetOrCreateAnimCtl(Component* skeleton) {
    if (!skeleton) return nullptr;
    std::map<Ref<Component>, SkeletonEntity>& table = The<AnimCtlTable>();
    // Entries of destroyed figures are dropped only when a new figure arrives, so requests for
    // known figures don't pay for the search. With three entries, one of them dead, two remain
    // before the new one is added.
    if (!table.contains(skeleton)) std::erase_if(table, [](const auto& entry) { return !entry.first; });
    // Creates the entity only if there is none yet. Entries of a map don't move, so the pointer
    // stays valid until this entry is erased.
    return &table.try_emplace(skeleton, skeleton).first->second;
}

void SkeletonAnimControl::Remove(Component* skeleton) { The<AnimCtlTable>().erase(skeleton); }

void SkeletonAnimControl::Clear() { The<AnimCtlTable>().clear(); }

bool SkeletonAnimControl::PlayAnimation(Component* skeleton, std::string_view animName, bool isLoop, SkeletonEntity::Callback complete) {
    SkeletonEntity* entity = GetOrCreateAnimCtl(skeleton);
    // The name only counts while track 0 holds an animation, so a cleared figure accepts the same
    // name again. If the request is refused, `complete` is discarded and never runs.
    if (!entity || !entity->GetFigure() || (entity->GetAnimation(0) && entity->AnimationName() == animName)) return false;
    entity->PlayAnimation(animName, isLoop, std::move(complete));
    return true;
}

void SkeletonAnimControl::ReloadAnimation(Component* skeleton, const AssetRef<Skeleton>& asset) {
    // This check is enough here and in the functions below, because `GetOrCreateAnimCtl` returns
    // null only for a null figure.
    if (skeleton) GetOrCreateAnimCtl(skeleton)->Reset(asset);
}

void SkeletonAnimControl::UpdateAnimationImmediately(Component* skeleton) {
    if (skeleton) GetOrCreateAnimCtl(skeleton)->UpdateImmediately();
}

void SkeletonAnimControl::ClearTrack(Component* skeleton, int trackIndex) {
    if (skeleton) GetOrCreateAnimCtl(skeleton)->ClearTrack(trackIndex);
}

void SkeletonAnimControl::ClearTracks(Component* skeleton) {
    if (skeleton) GetOrCreateAnimCtl(skeleton)->ClearTracks();
}

float SkeletonAnimControl::GetDefaultMix(Component* skeleton) { return skeleton ? GetOrCreateAnimCtl(skeleton)->DefaultMix() : 0; }

void SkeletonAnimControl::SetDefaultMix(Component* skeleton, float duration) {
    if (skeleton) GetOrCreateAnimCtl(skeleton)->SetDefaultMix(duration);
}

void SkeletonAnimControl::SetMix(Component* skeleton, std::string_view fromName, std::string_view toName, float duration) {
    if (skeleton) GetOrCreateAnimCtl(skeleton)->SetMix(fromName, toName, duration);
}

void SkeletonAnimControl::ChangeSkin(Component* skeleton, std::string_view skinName) {
    if (skeleton) GetOrCreateAnimCtl(skeleton)->ChangeSkin(skinName);
}

void SkeletonAnimControl::UpdateAnimationSorting(Component* skeleton, DrawLayer layer, std::optional<int> order) {
    if (skeleton) GetOrCreateAnimCtl(skeleton)->UpdateSorting(layer, order);
}

const Skeleton* SkeletonAnimControl::AssetOf(Component* skeleton) {
    // Other kinds of components give null, which the functions below accept as an asset without
    // contents.
    const Puppet* puppet = dynamic_cast<Puppet*>(skeleton);
    return puppet ? puppet->skeleton.Get() : nullptr;
}

bool SkeletonAnimControl::HasSkeletonAnimation(const Skeleton* asset, std::string_view name) {
    return asset && !name.empty() && asset->FindAnimation(name);
}

std::vector<std::string> SkeletonAnimControl::GetSkeletonAnimations(const Skeleton* asset) {
    return asset ? NamesOf(asset->Animations()) : std::vector<std::string>();
}

std::vector<std::string> SkeletonAnimControl::GetSkeletonSkinNames(const Skeleton* asset) {
    return asset ? NamesOf(asset->Skins()) : std::vector<std::string>();
}

std::vector<KeyedEvent> SkeletonAnimControl::GetEventDatas(const Skeleton* asset, std::string_view animationName,
                                                           std::string_view eventName) {
    if (!HasSkeletonAnimation(asset, animationName)) return {};
    // This is a copy, so the filter leaves the asset untouched. From the events step, hit, step,
    // the name "step" keeps two, in their order.
    std::vector<KeyedEvent> events = asset->FindAnimation(animationName)->events;
    std::erase_if(events, [&](const KeyedEvent& event) { return event.name != eventName; });
    return events;
}

}  // namespace tallivar
