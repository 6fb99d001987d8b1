/*
 * Decides which material a visual is drawn with and keeps track of whether it is seen. The
 * visual's own copy comes before a given material, and that before a plain one for its shader; the
 * result is cached in a raw pointer, which the functions that change the material must refresh.
 * While enabled, the visual is registered with Culling, and changes of visibility are passed on to
 * the listeners on its object.
 */
#include "engine/render/Visual.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/stage/Culling.h"

namespace tallivar {

void Visual::Describe(Fields<Visual>& f) {
    f("layer", &Visual::layer);
    f("order", &Visual::ownOrder_);
    f("colour", &Visual::colour);
    f("material", &Visual::GivenMaterial, &Visual::SetSharedMaterial);
}

// Leaves out the visual's own copy, because Material() makes that copy from this result.
const AssetRef<Material>& Visual::Shared() const {
    if (given_) return given_;
    if (!plain_) plain_ = Material::Plain(plainShader_);
    return plain_;
}

// The cache is set at once, because it may still point to the shared material used before the copy
// existed.
Material& Visual::Material() {
    if (!own_) own_ = Material::CopyOf(Shared());
    drawn_ = own_.Get();
    return *own_;
}

// Discards the visual's own copy together with its changes, while values overridden with Set stay.
void Visual::SetSharedMaterial(AssetRef<tallivar::Material> material) {
    given_ = std::move(material);
    own_ = nullptr;
    drawn_ = nullptr;
}

Visual::Shade Visual::ShadeOfMaterial() const {
    const tallivar::Material& material = DrawnMaterial();
    return {material.Value(values::colour, &covered_).AsColour(), material.Value(values::lightIntensity, &covered_).AsNumber()};
}

void Visual::BeginInPixels(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    const DrawRow look = Begin(list, tint);
    DrawRow row = DrawRow::Pixels(view.pixels);
    row.colour = look.colour;
    row.light = look.light;
    list.UseRow(row);
}

void Visual::OnEnabled() {
    OnAncestryChanged();
    The<Culling>().Add(*this);
}

void Visual::OnDisabled() {
    The<Culling>().Remove(*this);
    SetSeen(false);
}

void Visual::OnAncestryChanged() {
    sorter_ = GetObject().InParents<DepthOrder>(Inactive::Too);
    const VisualHost* host = GetObject().InParents<VisualHost>(Inactive::Too);
    hosted_ = host != nullptr;
    unitsPerMetre_ = host ? host->UnitsPerMetre() : 1;
}

void Visual::SetSeen(bool seen) {
    if (std::exchange(seen_, seen) == seen || !TellsWatchers()) return;

    // A listener may reverse the change or remove components. Their memory exists until the end of the frame.
    const SceneObject& object = GetObject();
    for (size_t i = 0; i < object.Components().size() && seen_ == seen;) {
        Component* const component = object.Components()[i].get();
        if (auto* watcher = RememberedCast<Watched>(*component); watcher && !component->IsGone())
            Guarded(object.Name(), [&] { seen ? watcher->OnSeen() : watcher->OnUnseen(); });
        // If the listener removed its component, the next one has moved to this index, so i must
        // stay. With A, B and C, removing B at i = 1 puts C there.
        if (i < object.Components().size() && object.Components()[i].get() == component) ++i;
    }
}

}  // namespace tallivar
