#pragma once

#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class Button;

struct KeshSkipTimelineUIParam : IUIParam {
    Ref<Component> timelineManager;
    int skipIndex = 0;  // the timeline of that manager with which it goes on

    static void Describe(Fields<KeshSkipTimelineUIParam>& f);
};

class KeshSkipTimelineParam : public KeshViewParam {
public:
    Ref<Button> skipButton;

    static void Describe(Fields<KeshSkipTimelineParam>& f);
};

// The button that skips a cutscene. Opened without an argument, it skips as it did before.
class UI_Top_SkipTimeline : public Overlay<UI_Top_SkipTimeline, KeshSkipTimelineParam> {
public:
    void Skip();

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;

    KeshSkipTimelineUIParam target_;
};

}  // namespace tallivar
