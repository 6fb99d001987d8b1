#pragma once

#include <span>

#include "engine/core/scene/Component.h"
#include "engine/render/materials/Material.h"

namespace tallivar {

// Does something to the finished picture of each camera that allows it, before the vignette. Its shader reads that picture as "tile".
class ScreenPass : public Component {
public:
    static void Describe(Fields<ScreenPass>& f);
    // The enabled ones, lowest number first.
    static std::span<ScreenPass* const> All();

    int number = 0;

    // A pass that would change nothing costs nothing.
    virtual bool IsActive() const = 0;
    // Its material, with the values of this frame.
    virtual const Material& Prepare() = 0;

    void OnEnabled() override;
    void OnDisabled() override;
};

// Drains the colours from the stage, as after a defeat.
class Grey : public ScreenPass {
public:
    static void Describe(Fields<Grey>& f);

    float amount = 0;  // 0 to 1

    bool IsActive() const override { return amount > 0; }
    const Material& Prepare() override;

private:
    AssetRef<Material> material_;
};

}  // namespace tallivar
