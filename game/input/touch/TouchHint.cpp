#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Group.h"
#include "game/common/Phone.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// Fades out a group of touch controls while the player uses keyboard, mouse or gamepad. The controls still react to touches. With
// `forFingers` below `forOthers` it hides a group from fingers instead.
class TouchHint : public Component {
public:
    float forFingers = 1, forOthers = 0;  // alphas

    void OnEnabled() override {
        group_ = Get<Group>();
        group_->SetAlpha(Wanted());
    }

    void OnFrame() override {
        constexpr float alphaASecond = 2;
        const float wanted = Wanted();
        // Keys disappear at once for a finger, because after a gamepad they would already be those of the keyboard.
        const float step = wanted < forOthers ? 1 : alphaASecond * Time::UnscaledDelta();
        group_->SetAlpha(MoveTowards(group_->Alpha(), wanted, step));
    }

    static void Describe(Fields<TouchHint>& f) {
        f("forFingers", &TouchHint::forFingers);
        f("forOthers", &TouchHint::forOthers);
    }

private:
    float Wanted() const { return isPhone || InputPromptService::LastHandWasFinger() ? forFingers : forOthers; }

    Ref<Group> group_;
};
REGISTER(TouchHint);

}  // namespace tallivar
