#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/focus/FocusRoles.h"
#include "game/ui/focus/SelectFormsManager.h"

namespace tallivar {
namespace {

// On the object of a menu button. The focused button has a frame on every device. Hovering also sets the focus, so there is never more than
// one frame.
class MenuButton : public Component, public EnterHandler, public IEnterCurrent, public IExitCurrent {
public:
    Ref<SceneObject> frame;
    std::string focusAudioId;  // played when the frame moves here from another button

    void OnEnabled() override { shownAt_ = Time::UnscaledNow(); }

    // Ignores a resting pointer while the button slides in. Otherwise the first confirm could quit the game instead of starting it.
    void OnEnter(const PointerEvent& event) override {
        constexpr float glideSeconds = 0.5f;
        if (event.movement == Vec2(0) && Time::UnscaledNow() < shownAt_ + glideSeconds) return;
        SelectFormsManager::SetCurrentSelect(Get<Button>());
    }

    void Enter() override {
        frame->SetActive(true);
        const Selectable* before = SelectFormsManager::LastSelect();
        if (before && before->Get<MenuButton>()) PlaySound(focusAudioId);
    }
    void Exit() override { frame->SetActive(false); }

    static void Describe(Fields<MenuButton>& f) {
        f("frame", &MenuButton::frame);
        f("focusAudioId", &MenuButton::focusAudioId).Mark(AudioId);
    }

private:
    double shownAt_ = 0;
};
REGISTER(MenuButton);

}  // namespace
}  // namespace tallivar
