// Two simple windows that can be opened by timelines. No current timeline does.
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/battle/timeline/GameTimelines.h"
#include "game/ui/battle/flow/RunWindow.h"

namespace tallivar {

class ZeduZuduOverParam : public KeshWindowParam {
public:
    static void Describe(Fields<ZeduZuduOverParam>& f);

    Ref<Button> closeButton;
};

void ZeduZuduOverParam::Describe(Fields<ZeduZuduOverParam>& f) {
    f.Base<KeshWindowParam>();
    f("closeButton", &ZeduZuduOverParam::closeButton);
}
REGISTER(ZeduZuduOverParam);

// Holding controls and time makes the window ask for the hero's controls to stop and for the run
// to pause while it is open. Its button closes the window and starts nothing else.
class UI_GameOver final : public RunWindow<UI_GameOver, ZeduZuduOverParam, WindowHolds::ControlsAndTime> {
    void OnInitialize() override { Parts().closeButton->clicked.Add(this, &UI_GameOver::CloseSelf); }
};
REGISTER_SCREEN(UI_GameOver);

class ZeduZuduResetParam : public KeshWindowParam {
public:
    static void Describe(Fields<ZeduZuduResetParam>& f);

    Ref<Button> returnButton;
};

void ZeduZuduResetParam::Describe(Fields<ZeduZuduResetParam>& f) {
    f.Base<KeshWindowParam>();
    f("returnButton", &ZeduZuduResetParam::returnButton);
}
REGISTER(ZeduZuduResetParam);

// Holds the run in the same way as UI_GameOver, but its button also starts a timeline.
class UI_GameReset final : public RunWindow<UI_GameReset, ZeduZuduResetParam, WindowHolds::ControlsAndTime> {
    void OnInitialize() override {
        Parts().returnButton->clicked.Add(this, [this] {
            // The timeline is requested before the window closes itself, so the request is made
            // while the window still holds the controls and the run.
            PlayGameTimeline(GameTimelineType::GameReset);
            CloseSelf();
        });
    }
};
REGISTER_SCREEN(UI_GameReset);

}  // namespace tallivar
