/*
 * Chooses an object's layer from the handles registered with its `ChangeLayer`. Adding and
 * removing only edit the lists, one per order, and the object's layer stays as it is until
 * `Refresh` picks a winner. The free functions look up the component and log an error if the
 * object has none.
 */
#include "game/common/ObjectLayers.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Must be checked before the order is used as an index into `handles_`. A handle that fails is
// logged and then ignored.
bool HasSoundOrder(const LayerHandle& handle) {
    if (handle.Order() >= 0 && handle.Order() < ChangeLayer::LayerHandleOrder) return true;
    Log::Error("优先级值错误，应该为0~{0}", ChangeLayer::LayerHandleOrder - 1);  // the priority is out of range
    return false;
}

ChangeLayer* ChangerOf(const SceneObject& object) {
    ChangeLayer* changer = object.Get<ChangeLayer>();
    if (!changer) Log::Error("请为{0}游戏物体添加ChangeLayer组件", object.Name());  // the object needs a ChangeLayer
    return changer;
}

}  // namespace

void ChangeLayer::Describe(Fields<ChangeLayer>& f) {
    f("isCustomDefaultLayer", &ChangeLayer::isCustomDefaultLayer);
    f("defaultLayer", &ChangeLayer::defaultLayer);
    f("deadLayer", &ChangeLayer::deadLayer);
}
REGISTER(ChangeLayer);

// The first call fixes the result. `Refresh` calls this before it sets a layer, so the object's
// own layer is stored before it is replaced.
int ChangeLayer::DefaultLayer() {
    // The layer of a pooled object may be requested before the object was ever active.
    if (!default_) default_ = isCustomDefaultLayer ? defaultLayer : GetObject().Layer();
    return *default_;
}

void ChangeLayer::Add(LayerHandle& handle) {
    if (HasSoundOrder(handle)) handles_[handle.Order()].emplace_back(handle);
}

void ChangeLayer::Remove(const LayerHandle& handle) {
    if (!HasSoundOrder(handle)) return;
    // Looks only in the list of the handle's present order, so the order must be the same as when
    // the handle was added.
    std::vector<Ref<LayerHandle>>& peers = handles_[handle.Order()];
    if (const auto found = std::ranges::find(peers, &handle, &Ref<LayerHandle>::Get); found != peers.end()) peers.erase(found);
}

void ChangeLayer::Refresh() {
    const LayerHandle* winner = nullptr;
    // Goes up through the orders, so the highest one in use wins, and within it the handle added
    // last. With handles at orders 1 and 3, the one at 3 decides until it is removed and the layer
    // is refreshed.
    for (std::vector<Ref<LayerHandle>>& peers : handles_) {
        std::erase_if(peers, [](const Ref<LayerHandle>& handle) { return !handle; });
        if (!peers.empty()) winner = peers.back().Get();
    }
    GetObject().SetLayer(winner ? winner->LayerHandling(DefaultLayer()) : DefaultLayer());
}

void AddLayerHandleTo(SceneObject& object, LayerHandle& handle) {
    if (ChangeLayer* changer = ChangerOf(object)) changer->Add(handle);
}

void RemoveLayerHandleFrom(SceneObject& object, const LayerHandle& handle) {
    if (ChangeLayer* changer = ChangerOf(object)) changer->Remove(handle);
}

void RefreshLayer(SceneObject& object) {
    if (ChangeLayer* changer = ChangerOf(object)) changer->Refresh();
}

bool IsInLayerMask(const SceneObject& object, LayerMask mask) { return mask.Has(object.Layer()); }

bool IsInLayerMask(int layer, std::string_view layerName) { return LayerNamed(layerName) == layer; }

bool IsInLayerMask(const SceneObject& object, std::string_view layerName) { return IsInLayerMask(object.Layer(), layerName); }

}  // namespace tallivar
