/*
 * Draws a cooldown from the remaining time and the full length passed to each call, and counts
 * nothing down by itself. The mask follows every call, while the last shown second is kept so that
 * the text is set only when that number changes.
 */
#include "game/ui/battle/controls/CooldownFace.h"

#include <cmath>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void CooldownFace::Describe(Fields<CooldownFace>& f) {
    f("maskCooldown", &CooldownFace::maskCooldown);
    f("txtCooldown", &CooldownFace::txtCooldown);
}
REGISTER(CooldownFace);

void CooldownFace::Show(float remaining, float length) {
    if (remaining <= 0 || length <= 0) return Clear();
    SetSteppedFill(maskCooldown, remaining / length);

    const float seconds = std::ceil(remaining);
    if (std::exchange(shownSeconds_, seconds) != seconds) SetText(txtCooldown, "{0:0}", seconds);
}

void CooldownFace::Clear() {
    // The field starts at -1, so the first call empties both parts.
    if (std::exchange(shownSeconds_, 0.f) == 0) return;
    SetSteppedFill(maskCooldown, 0);
    SetText(txtCooldown, "");
}

void SetSteppedFill(const Ref<Picture>& picture, float fill, float steps) {
    // With 100 steps, a fill of 0.237 becomes 0.24.
    if (picture) picture->SetFill(Round(fill * steps) / steps);
}

}  // namespace tallivar
