#pragma once

#include "game/ui/components/overlays/Overlay.h"

namespace tallivar {

class Button;

struct KeshSkipTimelineUIParam : IUIParam {
    Ref<Component> timelineManager;
    int skipIndex = 0;  // which of the timelines in `timelineManager` is played after skipping, by its index

    static void Describe(Fields<KeshSkipTimelineUIParam>& f);
};

class KeshSkipTimelineParam : public KeshViewParam {
public:
    Ref<Button> skipButton;

    static void Describe(Fields<KeshSkipTimelineParam>& f);
};

// A button that skips a cutscene. If opened without an argument, it uses the previous one.
class UI_Top_SkipTimeline : public Overlay<UI_Top_SkipTimeline, KeshSkipTimelineParam> {
public:
    void Skip();

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;

    KeshSkipTimelineUIParam target_;
};

}  // namespace tallivar
