#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/pointers/PointerEvent.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshExtendView.h"

namespace tallivar {

class Label;
class LoadingProcess;
class Picture;
class Sprite;

class KeshLoadingViewParam : public KeshViewParam, public ClickHandler {
public:
    static void Describe(Fields<KeshLoadingViewParam>& f);
    void OnClick(const PointerEvent& event) override;

    // Raised by clicks and touches anywhere on the view.
    Event<> onClickLoadingView;

    Ref<LoadingProcess> startGameProcess;
    Ref<Picture> imageBg;
    Ref<Label> txtTip;
    std::vector<AssetRef<Sprite>> LoadingImage;
};

// The view during a scene change, with a picture, a tip that changes when clicked, and ten lamps. Each time it starts with a new picture, a
// new tip and no lit lamps.
class UI_View_Loading : public KeshExtendView<KeshLoadingViewParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_View_Loading> Instance();

    // Set the progress from 0 to 1. The lamps change at once, so `speed` has no effect. Both do nothing unless this is the current view
    static void InitTargetProcess() { SetTargetProcess(0); }
    static void SetTargetProcess(float targetProcess, float speed = 0);
    // Called once when the progress of loading reaches 1.
    std::function<void()> onLoadOver;

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void SwitchPicture();
    void SwitchTip();
    void LoadOverHandle();

    int currentTipIndex_ = -1;
};

}  // namespace tallivar
