#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Graphic.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// For a transparent picture in front of a window that opens during a fight. In the first moments it takes all touches, because a finger may
// still be tapping a button of the fight that the window has just covered.
class LateTouches : public Component {
public:
    void OnEnabled() override {
        openedAt_ = Time::UnscaledNow();
        Get<Graphic>()->hits = InputPromptService::LastHandWasFinger();
    }

    void OnFrame() override {
        constexpr double seconds = 0.8;
        if (Time::UnscaledNow() > openedAt_ + seconds) Get<Graphic>()->hits = false;
    }

private:
    double openedAt_ = 0;
};
REGISTER(LateTouches);

}  // namespace tallivar
