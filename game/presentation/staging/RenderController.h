#pragma once

#include "engine/render/Visual.h"

namespace tallivar {

// Tints and lights the first visual at or below it, hands the shader's pivot down from the visual above, and feeds a stencil mask.
// It works only while its visual is seen.
class RenderController : public Component, public Watched {
public:
    // When it is made, if it has a parent: takes the parent's pivot, and the colour too if `needSetColor`
    bool initGet = true, needSetColor = true;
    Colour color = Colour::black;

    // Each value is written while both of its switches are on
    bool hasLightIntensity = true, intensityNeedUpdate = true;
    float lightIntensity = 1, intensityRate = 1;
    bool hasLightEffect = false, effectNeedUpdate = true;
    float lightEffect = 0.1f;
    float LightIntensity() const { return lightIntensity * intensityRate; }

    // After `UpdateStencil` its visual shows only where the mask has been drawn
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
