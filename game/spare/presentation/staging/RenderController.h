#pragma once

#include "engine/render/Visual.h"

namespace tallivar {

// Tints and lights the first visual at or below its object, and updates a stencil mask. For the shader "wave", it copies the pivot, the
// height below which the wave stands still, from the nearest visual among the object's parents. It only works while its visual is seen.
class RenderController : public Component, public Watched {
public:
    // On creation, if the object has a parent and `initGet` is set: copies the shader's pivot from the parents' visual, and tints this
    // object's visual with `color` if `needSetColor` is set
    bool initGet = true, needSetColor = true;
    Colour color = Colour::black;

    // Light values of the visual. Each is written to it in every frame in which both `has…` and `…NeedUpdate` are set
    bool hasLightIntensity = true, intensityNeedUpdate = true;
    float lightIntensity = 1, intensityRate = 1;
    bool hasLightEffect = false, effectNeedUpdate = true;
    float lightEffect = 0.1f;
    float LightIntensity() const { return lightIntensity * intensityRate; }

    // A stencil mask, which `maskRender` draws. `UpdateStencil` makes the visual visible only where the mask was drawn, but does nothing
    // unless both flags are set
    bool hasStencil = false, stencilNeedUpdate = true;
    Ref<Visual> maskRender;
    int stencilID = 1;

    void Init();
    void PoivtPosUpdate();
    void MaskMeshUpdate();
    void UpdateLightIntensity();
    void UpdateStencil();

    void OnCreated() override { Init(); }
    void OnLate() override { UpdateLightIntensity(); }
    void OnSeen() override { SetEnabled(true); }
    void OnUnseen() override { SetEnabled(false); }
    static void Describe(Fields<RenderController>& f);

private:
    Ref<Visual> render_, parentMesh_;
};

}  // namespace tallivar
