#pragma once

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"
#include "engine/render/DepthOrder.h"
#include "engine/render/DrawList.h"
#include "engine/render/Viewpoint.h"
#include "engine/render/materials/Material.h"

namespace tallivar {

// Drawing layers from back to front. Not to be confused with the layers of scene objects, which are for collisions and camera masks.
enum class DrawLayer { Back, Floor, Ground, Stage, Air };
ENUM_NAMES(DrawLayer, Back, Floor, Ground, Stage, Air);

// An interface for components that are notified when a visual on the same object becomes visible or invisible, even if the component is
// disabled. Each change is reported once for all cameras together, also in frames that aren't drawn. The functions may disable or destroy
// anything.
class Watched {
public:
    virtual void OnSeen() = 0;
    virtual void OnUnseen() = 0;

protected:
    ~Watched() = default;
};

// An interface for a component that draws all visuals below its object itself, as a canvas does, by calling Visual::WriteTo. Cameras ignore
// those visuals, and they always count as visible.
class VisualHost {
public:
    virtual float UnitsPerMetre() const { return 100; }

protected:
    ~VisualHost() = default;
};

// Base of everything visible in a scene. Visuals are sorted by layer, then by order, then by the distance from the camera to their position
// on the ground (far ones first), then by age (old ones first).
class Visual : public Component, public HasBounds, public TreeListener {
public:
    static void Describe(Fields<Visual>& f);

    // The drawing order. The nearest DepthOrder at or above the visual adds its value, except on the layers Floor and Ground.
    DrawLayer layer = DrawLayer::Stage;
    int Order() const {
        const DepthOrder* sorter = layer == DrawLayer::Floor || layer == DrawLayer::Ground ? nullptr : sorter_.Get();
        return sorter ? ownOrder_ + sorter->Order() : ownOrder_;
    }
    int OwnOrder() const { return ownOrder_; }
    void SetOrder(int ownOrder) { ownOrder_ = ownOrder; }

    // The visual is multiplied by this colour and by the shader value _Color. Flashes change only _Color, so the visual's owner can set
    // this one.
    Colour colour;

    // The visual's material. Material() creates a copy for this visual alone on first use. SharedMaterial() returns the one that other
    // visuals may use too.
    tallivar::Material& Material();
    tallivar::Material& SharedMaterial() const { return *Shared(); }
    void SetSharedMaterial(AssetRef<tallivar::Material> material);

    // Overrides a single shader value for this visual. Flashes, light and signs can each set their own value without affecting the others.
    void Set(ValueName name, ShaderValue value) { covered_.Set(name, value); }
    void SetBaseMap(AssetRef<Sprite> sprite) { covered_.SetBaseMap(std::move(sprite)); }
    void Clear(ValueName name) { covered_.Clear(name); }
    bool Has(ValueName name) const { return covered_.Has(name); }
    void TakeOverValues(const Visual& other) { covered_ = other.covered_; }
    // The shader value that is used for drawing: the one overridden here, otherwise that of the material, otherwise the shader's default.
    ShaderValue Value(ValueName name) const { return DrawnMaterial().Value(name, &covered_); }

    // Whether a camera saw the visual in the last frame. WorldBounds() is valid even while the visual is disabled.
    bool IsSeen() const { return seen_; }

    // Adds the visual to a draw list. Afterwards the list has another current material and DrawRow.
    virtual void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const = 0;
    // Whether wet floors reflect the visual. Only upright visuals are reflected.
    virtual bool HasMirrorImage() const { return false; }
    virtual void WriteMirrorImage(DrawList& list, const Viewpoint& view) const {}

    // A subclass that overrides one of these three functions must call that of this class too.
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAncestryChanged() override;

protected:
    // The shader that is used without a material.
    explicit Visual(const char* shader = "picture") : plainShader_(shader) {}

    // For use in WriteTo: sets the draw list's material, and returns a DrawRow with colour and light, but without a position. "tile" is the
    // texture of a repeating drawing, or null for all others.
    [[gnu::always_inline]] DrawRow Begin(DrawList& list, const Colour& tint, const Texture* tile = nullptr) const {
        const tallivar::Material& material = DrawnMaterial();
        list.Use(material, &covered_, tile);
        if (material.shader && material.IsBare(&covered_)) return {.colour = colour * tint};
        const Shade shade = ShadeOfMaterial();
        return {.light = shade.light, .colour = shade.colour * colour * tint};
    }
    // For use in WriteTo, if the positions of the quads are pixels on the screen: sets the draw list's material and DrawRow.
    void BeginInPixels(DrawList& list, const Viewpoint& view, const Colour& tint) const;
    bool HasValues() const { return !DrawnMaterial().IsBare(&covered_); }
    const Sprite* BaseMap() const { return DrawnMaterial().BaseMap(&covered_); }
    // How many units of the surrounding space make one metre. This is 1 in the world, and usually 100 on a canvas.
    float UnitsPerMetre() const { return unitsPerMetre_; }
    bool IsHosted() const { return hosted_; }
    // Whether components that implement Watched are notified of this visual. Shadows and lights return false, because their visibility says
    // nothing about the object itself.
    virtual bool TellsWatchers() const { return true; }

private:
    friend class Culling;

    struct Shade {
        Colour colour;
        float light;
    };

    Shade ShadeOfMaterial() const;
    const AssetRef<tallivar::Material>& Shared() const;
    const tallivar::Material& DrawnMaterial() const {
        if (!drawn_) drawn_ = own_ ? own_.Get() : Shared().Get();
        return *drawn_;
    }
    const AssetRef<tallivar::Material>& GivenMaterial() const { return given_; }
    void SetSeen(bool seen);

    const char* plainShader_;
    mutable AssetRef<tallivar::Material> plain_;
    AssetRef<tallivar::Material> given_, own_;
    mutable const tallivar::Material* drawn_ = nullptr;  // the material that is drawn with; null until it is needed
    Values covered_;

    int ownOrder_ = 0;
    Ref<DepthOrder> sorter_;
    float unitsPerMetre_ = 1;
    bool hosted_ = false;

    int placeInCulling_ = -1;
    bool seen_ = false, inSight_ = false;
};

}  // namespace tallivar
