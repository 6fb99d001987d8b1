// Requests to move an object to another layer for a while. If there are several, the one with the highest order applies. For example, a
// dodge has order 0, and a death order 9.
#pragma once

#include "game/common/ObjectLayers.h"

namespace tallivar {

class AddLayerHandle final : public LayerHandle {
public:
    using LayerHandle::LayerHandle;
    int LayerHandling(int layer) const override { return layer + Value(); }
};

class CoverLayerHandle final : public LayerHandle {
public:
    using LayerHandle::LayerHandle;
    int LayerHandling(int) const override { return Value(); }
};

// A handle that updates the layer of its object by itself. Call Add first and then SetValue, because Add and Remove reset the value to 0.
class AutoLayerHandle : public LayerHandle {
public:
    AutoLayerHandle(Ref<SceneObject> object, int order) : LayerHandle(order), object_(object) {}

    const Ref<SceneObject>& BindGameObject() const { return object_; }
    void Add();
    void Remove();
    void SetValue(int value) override;

private:
    Ref<SceneObject> object_;
};

class AutoAddLayerHandle final : public AutoLayerHandle {
public:
    using AutoLayerHandle::AutoLayerHandle;
    int LayerHandling(int layer) const override { return layer + Value(); }
};

class AutoCoverLayerHandle final : public AutoLayerHandle {
public:
    using AutoLayerHandle::AutoLayerHandle;
    int LayerHandling(int) const override { return Value(); }
};

}  // namespace tallivar
