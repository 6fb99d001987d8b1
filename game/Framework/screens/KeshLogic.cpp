/*
 * Takes an interface object through its life: template, scene object, setup hooks, display and
 * destruction. Requests for activity or a parent that arrive before the setup hooks have run are
 * kept in `wishes_`, and `CompleteCreation` applies them. `isActive_` remembers which display hook
 * ran last, so that repeated requests don't call it again.
 */
#include "game/Framework/screens/KeshLogic.h"

#include "engine/core/Log.h"
#include "engine/core/fields/ClassType.h"

namespace tallivar {

void KeshLogic::SetPrefab(AssetRef<Template> prefab) {
    if (isDestroyed_) return;
    prefab_ = std::move(prefab);
    isPrefabComplete_ = true;
    DispatchEvent(UI_LOAD_COMPLETE);
}

// Any of the hooks may destroy this object.
void KeshLogic::SetAsset(SceneObject* asset) {
    if (!asset) return Log::Error("资源为空");
    if (isDestroyed_) return;
    const auto keepAlive = weak_from_this().lock();
    prefab_ = nullptr;
    asset_ = asset;
    isCreateComplete_ = true;

    OnAssetComplete();
    if (!isDestroyed_) OnBindAsset(*asset);
    if (!isDestroyed_) OnCreationComplete();
    if (!isDestroyed_) BindParam();
    if (!isDestroyed_) OnInitialize();
    // Must precede `CompleteCreation`, otherwise `SetActive` and `SetParent` would store the
    // wishes again instead of applying them.
    isInitComplete_ = true;
    if (!isDestroyed_) CompleteCreation();
}

void KeshLogic::CompleteCreation() {
    const EarlyWishes wishes = std::exchange(wishes_, {});
    // Comes before the wishes, so an active object with a wish for false is first reported as
    // activated and then as deactivated.
    if (asset_ && asset_->IsActive()) ActiveDisplay();
    if (wishes.active) SetActive(*wishes.active);
    if (wishes.parent) SetParent(wishes.parent->Get(), wishes.keep);
    DispatchEvent(UI_CREATE_COMPLETE);
}

void KeshLogic::Destroy() {
    if (std::exchange(isDestroyed_, true)) return;
    const auto keepAlive = weak_from_this().lock();
    // `asset_` is already null when the scene object is destroyed, so code called from there finds
    // none.
    tallivar::Destroy(std::exchange(asset_, nullptr));
    prefab_ = nullptr;
    isPrefabComplete_ = isCreateComplete_ = isActive_ = false;
    DispatchEvent(UI_DESTROY);
    // Only after `UI_DESTROY`, which the listeners still have to receive.
    RemoveAllEvent();
    OnDestroy();
}

void KeshLogic::SetActive(bool active) {
    if (!isInitComplete_) {
        wishes_.active = active;
        return;
    }
    if (active == isActive_ || !asset_) return;

    const auto keepAlive = weak_from_this().lock();
    asset_->SetActive(active);
    // A component's hook may have changed the flag again.
    if (!asset_ || asset_->IsActiveSelf() != active) return;
    if (active) return ActiveDisplay();
    DeactiveDisplay();
}

void KeshLogic::ActiveDisplay() {
    if (std::exchange(isActive_, true)) return;
    OnActiveDisplay();
    DispatchEvent(UI_ACTIVATE);
}

void KeshLogic::DeactiveDisplay() {
    if (!std::exchange(isActive_, false)) return;
    OnDeActiveDisplay();
    DispatchEvent(UI_DEACTIVATE);
}

void KeshLogic::SetParent(SceneObject* parent, std::optional<Keep> keep) {
    if (!isInitComplete_) {
        // The last parent wins, but a call without `keep` leaves an earlier `keep` in place.
        wishes_.parent = parent;
        if (keep) wishes_.keep = keep;
    } else if (asset_) {
        asset_->SetParent(parent, keep.value_or(Keep::WorldPose));
    }
}

// The first sibling also has depth 0, so this value doesn't show that an object exists.
int KeshLogic::Depth() const { return asset_ ? asset_->SiblingIndex() : 0; }

void KeshLogic::SetDepth(int depth) {
    if (asset_) asset_->SetSiblingIndex(depth);
}

Component* KeshComponent::GetComponent(std::string_view path, std::string_view className) const {
    const SceneObject* child = GetChild(path);
    const ClassType* wanted = ClassType::Find(className);
    if (!child || !wanted) return nullptr;
    for (const auto& component : child->Components()) {
        // The first match in the child's component order wins, and derived classes match too.
        if (IsKindOf(component->Kind().type, *wanted->id)) return component.get();
    }
    return nullptr;
}

}  // namespace tallivar
