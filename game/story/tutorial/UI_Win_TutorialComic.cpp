#include "game/story/tutorial/UI_Win_TutorialComic.h"

#include <algorithm>

#include "engine/animation/clips/ClipPlayer.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

void TutorialComicUIParam::Describe(Fields<TutorialComicUIParam>& f) {
    f("startIndex", &TutorialComicUIParam::startIndex);
    f("endIndex", &TutorialComicUIParam::endIndex);
}
REGISTER(TutorialComicUIParam);

void KeshTutorialComicParam::Describe(Fields<KeshTutorialComicParam>& f) {
    f.Base<KeshWindowParam>();
    f("animationController", &KeshTutorialComicParam::animationController);
    f("btnNext", &KeshTutorialComicParam::btnNext);
}
REGISTER(KeshTutorialComicParam);
REGISTER_SCREEN(UI_Win_TutorialComic);

void UI_Win_TutorialComic::Show(int startIndex, int endIndex, std::function<void()> onClose) {
    const auto panels = std::make_shared<TutorialComicUIParam>();
    panels->startIndex = startIndex;
    panels->endIndex = endIndex;
    panels->onClose = std::move(onClose);
    Visitor::Window()->Open(Instance(), nullptr, panels);
}

std::optional<std::pair<int, int>> UI_Win_TutorialComic::PanelsOf(int startIndex, int endIndex, int clipCount) {
    if (clipCount < 1) return std::nullopt;
    const int start = std::clamp(startIndex, 0, clipCount - 1);
    const int end = endIndex < start ? clipCount - 1 : endIndex;
    const int first = start / 2 * 2, last = std::min(end / 2, std::max(clipCount / 2, 1) - 1) * 2;
    return last >= first ? std::optional(std::pair(first, last)) : std::nullopt;
}

void UI_Win_TutorialComic::OnInitialize() {
    Parts().btnNext->clicked.Add(this, &UI_Win_TutorialComic::OnClick);
    Parts().animationController->onPlayOver.Add(this, &UI_Win_TutorialComic::PlayLoop);
}

void UI_Win_TutorialComic::OnShowing(const UIParam& param) {
    const auto given = ParamAs<TutorialComicUIParam>(param);
    const TutorialComicUIParam wish = given ? *given : TutorialComicUIParam();
    onClose_ = wish.onClose;
    const auto panels = PanelsOf(wish.startIndex, wish.endIndex, static_cast<int>(Parts().animationController->clips.size()));
    if (!panels) return CloseSelf();
    lastPairStart_ = panels->second;
    PlayEntrance(panels->first);
}

void UI_Win_TutorialComic::OnClosing() {
    if (const std::function<void()> onClose = std::exchange(onClose_, nullptr)) onClose();
}

void UI_Win_TutorialComic::OnClick() {
    if (!isLooping_) return PlayLoop();
    currentPairStart_ < lastPairStart_ ? PlayEntrance(currentPairStart_ + 2) : CloseSelf();
}

void UI_Win_TutorialComic::PlayEntrance(int pairStart) {
    currentPairStart_ = pairStart;
    isLooping_ = false;
    Parts().animationController->Play(pairStart);
    Parts().animationController->Anim().Sample();
    PlaySound("UIOpen");
}

// Starts the panel's loop from the last pose of its entrance, even if the entrance was interrupted. Also called at the end of a loop whose
// clip doesn't repeat by itself. If there is only one clip, it is both entrance and loop.
void UI_Win_TutorialComic::PlayLoop() {
    AnimationController& panels = *Parts().animationController;
    ClipState* entrance = std::exchange(isLooping_, true) ? nullptr : panels.CurrentState();
    if (entrance && entrance->IsPlaying()) {
        entrance->SetTime(entrance->Length());
        panels.Anim().Sample();
    }
    panels.Play(std::min(currentPairStart_ + 1, static_cast<int>(panels.clips.size()) - 1));
}

}  // namespace tallivar
