/*
 * Keeps the enabled screen effects in a roster, from which All returns them sorted by number, and
 * implements the effect that removes colour.
 */
#include "engine/render/materials/ScreenPass.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void ScreenPass::Describe(Fields<ScreenPass>& f) { f("number", &ScreenPass::number); }

std::span<ScreenPass* const> ScreenPass::All() { return The<Roster<ScreenPass>>().SortedBy(&ScreenPass::number); }

void ScreenPass::OnEnabled() { The<Roster<ScreenPass>>().Add(*this); }
void ScreenPass::OnDisabled() { The<Roster<ScreenPass>>().Remove(*this); }

void Grey::Describe(Fields<Grey>& f) {
    f.Base<ScreenPass>();
    f("amount", &Grey::amount);
}
REGISTER(Grey);

// The amount is set on a copy, made on the first call, because the plain material is shared. An
// amount of 1.5 counts as 1.
const Material& Grey::Prepare() {
    constexpr ValueName grey = "_Grey";
    if (!material_) material_ = Material::CopyOf(Material::Plain("grey"));
    material_->Set(grey, Clamp01(amount));
    return *material_;
}

}  // namespace tallivar
