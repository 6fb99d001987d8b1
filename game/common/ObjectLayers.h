#pragma once

// The layer of a scene object, which says what it meets and who sees it:
//   several may change it   ChangeLayer, LayerHandle, AddLayerHandleTo, RemoveLayerHandleFrom, RefreshLayer
//   masks                   IsInLayerMask, AddToLayerMask, RemoveFromLayerMask

#include <array>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// One claim on an object's layer: a dodge, a death. Its owner keeps it; one that is gone no longer counts.
class LayerHandle : public Object {
public:
    // The order is 0 to 9.
    explicit LayerHandle(int order) : order_(order) {}

    int Order() const { return order_; }
    int Value() const { return value_; }
    virtual void SetValue(int value) { value_ = value; }

    // The layer that it wants, given the object's default.
    virtual int LayerHandling(int layer) const = 0;

private:
    int order_, value_ = 0;
};

// Lets several claim an object's layer without undoing each other. The highest order wins, within an order the newest handle; handles
// are never combined, and without any the object is on its default layer.
class ChangeLayer final : public Component {
public:
    static constexpr int LayerHandleOrder = 10;

    // Unless it is a custom one, the default is the layer that the object was created on.
    bool isCustomDefaultLayer = false;
    int defaultLayer = 0;
    int deadLayer = 13;
    int DefaultLayer();

    // Adding and removing leave the layer as it is until the next refresh. A handle may be added twice.
    void Add(LayerHandle& handle);
    void Remove(const LayerHandle& handle);
    void Refresh();

    void OnCreated() override { DefaultLayer(); }
    static void Describe(Fields<ChangeLayer>& f);

private:
    std::optional<int> default_;
    std::array<std::vector<Ref<LayerHandle>>, LayerHandleOrder> handles_;
};

// The same through the object. One without a ChangeLayer is logged, and stays as it is.
void AddLayerHandleTo(SceneObject& object, LayerHandle& handle);
void RemoveLayerHandleFrom(SceneObject& object, const LayerHandle& handle);
void RefreshLayer(SceneObject& object);

inline bool IsInLayerMask(int layer, LayerMask mask) { return mask.Has(layer % layerCount); }
bool IsInLayerMask(const SceneObject& object, LayerMask mask);
bool IsInLayerMask(int layer, std::string_view layerName);
bool IsInLayerMask(const SceneObject& object, std::string_view layerName);
inline LayerMask AddToLayerMask(LayerMask mask, int layer) { return mask | LayerMask::Of(layer); }
inline LayerMask RemoveFromLayerMask(LayerMask mask, int layer) { return mask & ~LayerMask::Of(layer); }

}  // namespace tallivar
