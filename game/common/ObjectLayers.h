#pragma once

// Layers of scene objects, which decide what an object collides with and which cameras show it:
//   changing by several owners   ChangeLayer, LayerHandle, AddLayerHandleTo, RemoveLayerHandleFrom, RefreshLayer
//   masks                        IsInLayerMask, AddToLayerMask, RemoveFromLayerMask

#include <array>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/assets/Layers.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// A request to move an object to another layer, for instance during a dodge or after death. Whoever makes the request must keep it alive:
// it ends when it is destroyed.
class LayerHandle : public Object {
public:
    // Creates a request with a priority from 0 to 9. The highest one wins.
    explicit LayerHandle(int order) : order_(order) {}

    int Order() const { return order_; }
    int Value() const { return value_; }
    virtual void SetValue(int value) { value_ = value; }

    // Returns the layer that the object gets if this request wins. `layer` is the object's default layer.
    virtual int LayerHandling(int layer) const = 0;

private:
    int order_, value_ = 0;
};

// Lets several owners request another layer for an object. The request with the highest priority wins, and among equals the newest. Without
// any, the object is on its default layer.
class ChangeLayer final : public Component {
public:
    static constexpr int LayerHandleOrder = 10;

    // The layer of the object while nobody requests another one: `defaultLayer` if `isCustomDefaultLayer` is set, otherwise the one that
    // the object was created on.
    bool isCustomDefaultLayer = false;
    int defaultLayer = 0;
    int deadLayer = 13;
    int DefaultLayer();

    // Add or remove a request for another layer. The highest priority wins, and among equals the newest. The object's layer only changes at
    // the next `Refresh`. A request that was added twice must be removed twice.
    void Add(LayerHandle& handle);
    void Remove(const LayerHandle& handle);
    void Refresh();

    void OnCreated() override { DefaultLayer(); }
    static void Describe(Fields<ChangeLayer>& f);

private:
    std::optional<int> default_;
    std::array<std::vector<Ref<LayerHandle>>, LayerHandleOrder> handles_;
};

// Call the function of the same purpose of the object's `ChangeLayer` component. If it has none, an error is logged and the layer doesn't
// change.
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
