#include "game/ui/components/overlays/UI_Top_SkipTimeline.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/ui/components/Needs.h"

namespace tallivar {

REGISTER_SCREEN(UI_Top_SkipTimeline);

void KeshSkipTimelineUIParam::Describe(Fields<KeshSkipTimelineUIParam>& f) { f("skipIndex", &KeshSkipTimelineUIParam::skipIndex); }
REGISTER(KeshSkipTimelineUIParam);

void KeshSkipTimelineParam::Describe(Fields<KeshSkipTimelineParam>& f) {
    f.Base<KeshViewParam>();
    f("skipButton", &KeshSkipTimelineParam::skipButton);
}
REGISTER(KeshSkipTimelineParam);

void UI_Top_SkipTimeline::OnInitialize() {
    Overlay::OnInitialize();
    ViewParam()->skipButton->clicked.Add(this, &UI_Top_SkipTimeline::Skip);
}

void UI_Top_SkipTimeline::OnShowing(const UIParam& param) {
    if (const auto target = ParamAs<KeshSkipTimelineUIParam>(param)) target_ = *target;
}

void UI_Top_SkipTimeline::Skip() {
    if (target_.timelineManager) SkipToTimeline(*target_.timelineManager, target_.skipIndex);
}

}  // namespace tallivar
