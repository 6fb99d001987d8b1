/*
 * Runs a tween over a whole number and sends each value through `SetValue`, which formats it and
 * writes it to the label.
 */
#include "game/ui/components/motion/CountUpText.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "engine/ui/drawing/Label.h"

namespace tallivar {

void CountUpText::Describe(Fields<CountUpText>& f) {
    f.Base<InspectorTweenBase>();
    f("tmp", &CountUpText::tmp);
    f("useStartValue", &CountUpText::useStartValue);
    f("startValue", &CountUpText::startValue);
    f("endValue", &CountUpText::endValue);
    f("useExtraStr", &CountUpText::useExtraStr);
    f("extraStr", &CountUpText::extraStr);
}
REGISTER(CountUpText);

Tween CountUpText::CreateTween() { return Aimed(TweenTo(*this, &CountUpText::CurrentValue, &CountUpText::SetValue, endValue, duration)); }

Tween CountUpText::Play() {
    // The ends are set again on the tween, because the fields may have changed since `CreateTween`
    // read them.
    Aimed(GetTween());
    return InspectorTweenBase::Play();
}

void CountUpText::SetValue(int value) {
    if (!tmp) tmp = Get<Label>();
    if (!tmp) return;
    // `extraStr` takes precedence, so a `SetHandler` is not called while `useExtraStr` is set.
    if (useExtraStr) return tmp->SetText(Format(extraStr, value));
    tmp->SetText(SetHandler ? SetHandler(value) : std::to_string(value));
}

}  // namespace tallivar
