#pragma once

#include <string>

#include "game/battle/feedback/tips/TipShowManagerBase.h"

namespace tallivar {

class Label;
class UIController;

// The data of a buff that is shown in its tip.
struct BuffTip {
    int id = 0;  // id in the table of buffs
    bool isEternal = false, isWaveLifeTime = false;
    float minCurLifeTime = 0, maxLifeTime = 0;
    int totalLayer = 0;
    std::string describe;
};

// The interface of a UI component that displays a buff and can show a tip for it.
class BuffTipSlot {
public:
    virtual BuffTip Tip() const = 0;
    // The remaining time of the buff, in waves if `BuffTip::isWaveLifeTime` is true, otherwise in seconds.
    virtual float RemainingLifeTime() const = 0;

protected:
    virtual ~BuffTipSlot() = default;
};

class BuffInfoPopupComponent : public UIComponent {
public:
    Ref<Label> nameText, descText, durationText, waveDurationText, layerText;
    Ref<UIController> ctrlEternal;

    void Fill(const BuffTip& buff);
    void ShowRemaining(float lifeTime);

    static void Describe(Fields<BuffInfoPopupComponent>& f);
};

// Shows a tip for a buff of the hero when its slot is tapped, and updates the remaining time.
class BuffInfoTipsShowManager : public TipShowManagerBase {
public:
    // Shows the tip of the buff in this slot. Does nothing if it is already open.
    void Show(BuffTipSlot* slot);

private:
    void Refresh() override;
    void AdjustPopupPosition(Rect& popup, const Rect& canvas) override;

    Ref<BuffTipSlot> slot_;
};

}  // namespace tallivar
