#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/focus/FocusRoles.h"
#include "game/ui/focus/SelectFormsManager.h"

namespace tallivar {
namespace {

// Stands beside a button of the menu, which wears a frame of its own while it has the focus, on every device. Pointing at it gives it the
// focus, so there are never two frames.
class MenuButton : public Component, public EnterHandler, public IEnterCurrent, public IExitCurrent {
public:
    Ref<SceneObject> frame;
    std::string focusAudioId;  // when the frame comes over from another button

    void OnEnabled() override { shownAt_ = Time::UnscaledNow(); }

    // A pointer that only rests where the button glides in doesn't count: the first confirm must start the game, not quit it.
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
