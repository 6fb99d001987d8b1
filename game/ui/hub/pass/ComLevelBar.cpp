/*
 * Draws experience as a filled bar with text, and animates it by calling SetProgress with rising
 * values, so that the fill and the numbers always agree. The filling and the punch are separate
 * tweens, and StopAddExpTween ends both.
 */
#include "game/ui/hub/pass/ComLevelBar.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

bool IsNearlyWhole(float value) { return std::abs(value - std::nearbyint(value)) < 0.01f; }

}  // namespace

void ComLevelBar::Describe(Fields<ComLevelBar>& f) {
    f("icon", &ComLevelBar::icon);
    f("comExpBar", &ComLevelBar::comExpBar);
    f("txtExp", &ComLevelBar::txtExp);
    f("txtNextLevel", &ComLevelBar::txtNextLevel);
}
REGISTER(ComLevelBar);

void ComLevelBar::SetProgress(float current, float max) {
    // A maximum of 0 or less gives an empty bar instead of a division by zero.
    comExpBar->SetFill(max <= 0 ? 0 : current / std::max(max, 1.f));
    // Rounding the current value down and the maximum up keeps the text from looking full too
    // early: 99.6 of 100 is shown as 99/100.
    SetText(txtExp, "{0}/{1}", FormatBarExpValue(current, true), FormatBarExpValue(max, false));
}

void ComLevelBar::SetNextLevel(int level) { SetText(txtNextLevel, "{0}", level); }

void ComLevelBar::SetMaxState() {
    comExpBar->SetFill(1);
    SetText(txtExp, "MAX");
    SetText(txtNextLevel, "MAX");
}

void ComLevelBar::PlayAddExp(float from, float to, float max) {
    // Two tweens at once would overwrite each other's progress.
    filling_.Kill();
    SetProgress(from, max);
    const auto show = [max](ComLevelBar& bar, float exp) { bar.SetProgress(exp, max); };
    filling_ = TweenTo(
                   *this, [from](ComLevelBar&) { return from; }, show, to, AddExpAnimDuration)
                   .Ease(Ease::Linear)
                   .Unscaled();
}

void ComLevelBar::PlayLevelUpPunch() {
    // The previous punch is completed, not cut off, so the next one doesn't start from a label
    // that is still enlarged.
    punch_.Kill(true);
    punch_ = Punch(txtNextLevel->GetObject(), Jolted::Scale, Vec3(0.25f), 0.25f).Unscaled();
    PlaySound("PassLevel");
}

void ComLevelBar::StopAddExpTween() {
    filling_.Kill();
    punch_.Kill(true);
}

std::string ComLevelBar::FormatBarExpValue(float value, bool roundDown) {
    const float whole = IsNearlyWhole(value) ? std::nearbyint(value) : roundDown ? std::floor(value) : std::ceil(value);
    return std::to_string(static_cast<int>(whole));
}

std::string ComLevelBar::FormatExpValue(float value) {
    // For example, 12.995 gives 13, and 12.5 stays 12.5.
    return IsNearlyWhole(value) ? FormatBarExpValue(value, true) : Format("{0:0.##}", value);
}

}  // namespace tallivar
