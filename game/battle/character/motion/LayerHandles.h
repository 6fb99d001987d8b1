// Requests to move an object to another layer for a while, so that it collides with other things. If there are several, the one with the
// highest order applies. For example, a dodge has order 0, and a death order 9.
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

// A request to move an object to another collision layer. Add makes the request and resets its value to 0, so call SetValue afterwards:
// with the new layer, or for an AutoAddLayerHandle with the number of layers to add. Remove ends the request.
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
