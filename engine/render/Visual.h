#pragma once

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"
#include "engine/render/DepthOrder.h"
#include "engine/render/DrawList.h"
#include "engine/render/Viewpoint.h"
#include "engine/render/materials/Material.h"

namespace tallivar {

// From back to front. These are not the layers of scene objects, which say what meets what and which camera sees it.
enum class DrawLayer { Back, Floor, Ground, Stage, Air };
ENUM_NAMES(DrawLayer, Back, Floor, Ground, Stage, Air);

// For a component beside a visual, switched on or not. It is told once for each change, over all cameras together, also in frames that
// aren't drawn. It may switch off or destroy anything.
class Watched {
public:
    virtual void OnSeen() = 0;
    virtual void OnUnseen() = 0;

protected:
    ~Watched() = default;
};

// For a component that draws the visuals below it itself, through Visual::WriteTo, as a canvas does. No camera draws those, and they count
// as seen.
class VisualHost {
public:
    virtual float UnitsPerMetre() const { return 100; }

protected:
    ~VisualHost() = default;
};

// Anything in the scene that can be seen. Visuals are drawn by layer, then by order, then by how far their point on the ground lies from
// the camera, far first, then by age.
class Visual : public Component, public HasBounds, public TreeListener {
public:
    static void Describe(Fields<Visual>& f);

    // Where it lies among the others. The nearest DepthOrder at or above it adds to its own order, unless it lies on Floor or Ground.
    DrawLayer layer = DrawLayer::Stage;
    int Order() const {
        const DepthOrder* sorter = layer == DrawLayer::Floor || layer == DrawLayer::Ground ? nullptr : sorter_.Get();
        return sorter ? ownOrder_ + sorter->Order() : ownOrder_;
    }
    int OwnOrder() const { return ownOrder_; }
    void SetOrder(int ownOrder) { ownOrder_ = ownOrder; }

    // Multiplies the picture, as _Color does, but is the owner's own: a flash leaves it alone.
    Colour colour;

    // Material() makes a copy of its own at the first call; SharedMaterial() is everybody's.
    tallivar::Material& Material();
    tallivar::Material& SharedMaterial() const { return *Shared(); }
    void SetSharedMaterial(AssetRef<tallivar::Material> material);

    // Single values that it covers for itself. Flash, light and sign can each set theirs without wiping the others'.
    void Set(ValueName name, ShaderValue value) { covered_.Set(name, value); }
    void SetBaseMap(AssetRef<Sprite> sprite) { covered_.SetBaseMap(std::move(sprite)); }
    void Clear(ValueName name) { covered_.Clear(name); }
    bool Has(ValueName name) const { return covered_.Has(name); }
    void TakeOverValues(const Visual& other) { covered_ = other.covered_; }
    // What is drawn: the covered value, else that of its own material, the shared one, the shader's default.
    ShaderValue Value(ValueName name) const { return DrawnMaterial().Value(name, &covered_); }

    // Whether a camera saw it in the last frame. Its WorldBounds() hold also while it is switched off.
    bool IsSeen() const { return seen_; }

    // Adds it to a list, whose material and row it leaves changed.
    virtual void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const = 0;
    // What stands shows on wet stones; all else adds nothing.
    virtual bool HasMirrorImage() const { return false; }
    virtual void WriteMirrorImage(DrawList& list, const Viewpoint& view) const {}

    // A kind of visual that overrides one of these calls it too.
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAncestryChanged() override;

protected:
    // The shader that it uses unless it is given a material.
    explicit Visual(const char* shader = "picture") : plainShader_(shader) {}

    // For writing: sets the list's material, and answers a row with colour and light but no place.
    [[gnu::always_inline]] DrawRow Begin(DrawList& list, const Colour& tint, const Texture* tile = nullptr) const {
        const tallivar::Material& material = DrawnMaterial();
        list.Use(material, &covered_, tile);
        if (material.shader && material.IsBare(&covered_)) return {.colour = colour * tint};
        const Shade shade = ShadeOfMaterial();
        return {.light = shade.light, .colour = shade.colour * colour * tint};
    }
    // For quads that are worked out in the picture's pixels: sets material and row.
    void BeginInPixels(DrawList& list, const Viewpoint& view, const Colour& tint) const;
    bool HasValues() const { return !DrawnMaterial().IsBare(&covered_); }
    const Sprite* BaseMap() const { return DrawnMaterial().BaseMap(&covered_); }
    // 1, unless it has a host.
    float UnitsPerMetre() const { return unitsPerMetre_; }
    bool IsHosted() const { return hosted_; }
    // A shadow or a light beside a picture doesn't speak for their object.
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
    mutable const tallivar::Material* drawn_ = nullptr;  // one of these three; null until it is asked for
    Values covered_;

    int ownOrder_ = 0;
    Ref<DepthOrder> sorter_;
    float unitsPerMetre_ = 1;
    bool hosted_ = false;

    int placeInCulling_ = -1;
    bool seen_ = false, inSight_ = false;
};

}  // namespace tallivar
