#include "game/Framework/screens/CameraFade.h"

#include "engine/ui/UiTweens.h"
#include "engine/ui/drawing/Group.h"

namespace tallivar {

void CameraFade::Play(bool toDark, float seconds, std::function<void()> complete) {
    isShow_ = toDark;
    complete_ = std::move(complete);
    Group* curtain = GetComponent<Group>();
    // Without a curtain the callback is still called, otherwise its caller would wait forever.
    if (!curtain) return OnFaded();

    SetActive(true);
    KillTweens(*curtain);
    curtain->SetAlpha(toDark ? 0 : 1);
    fade_ = Fade(*curtain, toDark ? 1 : 0, seconds).Then(this, &CameraFade::OnFaded);
}

void CameraFade::OnFaded() {
    fade_ = {};
    SetActive(isShow_);
    if (const std::function<void()> complete = std::exchange(complete_, nullptr)) complete();
}

}  // namespace tallivar
