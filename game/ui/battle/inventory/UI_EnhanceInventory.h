/*
 * Declares the inventory window and the component with the references to its views. While it is
 * shown, the window asks for input and for the game to be paused.
 */
#pragma once

#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

class EnhanceInfoView;
class ExtraEnhanceView;
class SeriesEnhanceView;

class KeshEnhanceInventoryParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshEnhanceInventoryParam>& f);

    // Registered as an operation under its name in Describe, so keep both in step.
    void CloseSelf();

    Ref<SeriesEnhanceView> seriesEnhanceView;
    Ref<ExtraEnhanceView> extraEnhanceView;
    Ref<EnhanceInfoView> enhanceInfoView;
};

// Shows the enhancements that the hero owns. Nothing in the game opens this window.
class UI_EnhanceInventory final : public KeshExtendWindow<KeshEnhanceInventoryParam>, public IUIInputControl {
public:
    static std::shared_ptr<UI_EnhanceInventory> Instance();

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

private:
    // Reads the hero's enhancements itself and ignores the parameter.
    void OnShowing(const UIParam& param) override;
};

}  // namespace tallivar
