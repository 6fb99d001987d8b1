#pragma once

#include <span>

#include "engine/core/scene/Component.h"
#include "engine/render/materials/Material.h"

namespace tallivar {

// An effect on the finished picture of each camera whose allowsPasses is set. It is applied before the vignette. Its shader reads the
// picture as "tile".
class ScreenPass : public Component {
public:
    static void Describe(Fields<ScreenPass>& f);
    // The enabled screen effects in the order in which they are applied: the one with the lowest number first.
    static std::span<ScreenPass* const> All();

    int number = 0;

    // Returns false if the effect would change nothing in this frame. It is skipped then.
    virtual bool IsActive() const = 0;
    // Returns the effect's material with the values for this frame.
    virtual const Material& Prepare() = 0;

    void OnEnabled() override;
    void OnDisabled() override;
};

// Removes the colours from the picture, as after a defeat.
class Grey : public ScreenPass {
public:
    static void Describe(Fields<Grey>& f);

    float amount = 0;  // how much of the colour is removed, from 0 to 1

    bool IsActive() const override { return amount > 0; }
    const Material& Prepare() override;

private:
    AssetRef<Material> material_;
};

}  // namespace tallivar
