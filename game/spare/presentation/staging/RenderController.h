#pragma once

#include "engine/render/Visual.h"

namespace tallivar {

// Tints and lights the first visual at or below its object, copies the shader's pivot from the visual above, and updates a stencil mask. It
// only works while its visual is seen.
class RenderController : public Component, public Watched {
public:
    // On creation, if there is a parent: copies the parent's pivot, and also the colour if `needSetColor` is set
    bool initGet = true, needSetColor = true;
    Colour color = Colour::black;

    // Each value is written while both of its flags are set
    bool hasLightIntensity = true, intensityNeedUpdate = true;
    float lightIntensity = 1, intensityRate = 1;
    bool hasLightEffect = false, effectNeedUpdate = true;
    float lightEffect = 0.1f;
    float LightIntensity() const { return lightIntensity * intensityRate; }

    // After `UpdateStencil` the visual is only visible where the mask was drawn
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
