#include "game/battle/character/motion/LayerHandles.h"

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void AutoLayerHandle::Add() {
    if (object_) AddLayerHandleTo(*object_, *this);
    SetValue(0);
}

void AutoLayerHandle::Remove() {
    if (object_) RemoveLayerHandleFrom(*object_, *this);
    SetValue(0);
}

void AutoLayerHandle::SetValue(int value) {
    LayerHandle::SetValue(value);
    if (object_) RefreshLayer(*object_);
}

}  // namespace tallivar
