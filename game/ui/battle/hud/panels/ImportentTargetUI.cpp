/*
 * Writes the wave's number and its whole seconds into two labels and signals the final countdown.
 * SetTime can be called for every small change of the time, since it acts only when the whole
 * second differs. The wave is remembered so that its text can be written again in another
 * language.
 */
#include "game/ui/battle/hud/panels/ImportentTargetUI.h"

#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ImportentTargetUI::Describe(Fields<ImportentTargetUI>& f) {
    f("txtNextSupport", &ImportentTargetUI::txtNextSupport);
    f("textTime", &ImportentTargetUI::textTime);
    f("normalColor", &ImportentTargetUI::normalColor);
    f("lastSecondsColor", &ImportentTargetUI::lastSecondsColor);
    f("onTick", &ImportentTargetUI::onTick);
}
REGISTER(ImportentTargetUI);

void ImportentTargetUI::OnCreated() {
    Visitor::Localization()->AddListener(CHANGED, this, [this] { SetWaveText(wave_); });
}

void ImportentTargetUI::ChangeAllVisibleState(bool visible, bool timeTextVisible) {
    GetObject().SetActive(visible);
    SetTimeTextVisible(timeTextVisible);
}

bool ImportentTargetUI::TimeTextVisible() const { return textTime->IsActiveAndEnabled(); }
void ImportentTargetUI::SetTimeTextVisible(bool visible) { textTime->GetObject().SetActive(visible); }

void ImportentTargetUI::SetTime(float seconds) {
    const int whole = static_cast<int>(seconds);
    const int before = std::exchange(currentTime_, whole);
    if (whole == before) return;

    SetText(textTime, "{0}", whole);
    textTime->SetColour(whole <= LastSeconds ? lastSecondsColor : normalColor);
    // Only a step down by one second ticks: 6 to 5 raises the event, but a jump from 9 to 3, the
    // first call and the step to 0 don't. A hidden time stays silent.
    if (whole > 0 && whole <= LastSeconds && whole == before - 1 && TimeTextVisible()) onTick.Raise();
}

void ImportentTargetUI::SetWaveText(int wave) {
    wave_ = wave;
    RefreshByCustomData(txtNextSupport, wave);
}

}  // namespace tallivar
