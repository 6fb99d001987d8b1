// The kinds of claim on an object's layer. A dodge adds 1 at order 0, a death covers with the dead layer at order 9.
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

// A handle that knows its object and keeps that one's layer up to date. Add it, then set its value: adding and removing make that 0.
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
