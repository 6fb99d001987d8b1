#pragma once

#include <string>

#include "game/battle/feedback/tips/TipShowManagerBase.h"

namespace tallivar {

class Label;
class UIController;

// What a tip tells of a buff.
struct BuffTip {
    int id = 0;  // in the table of buffs
    bool isEternal = false, isWaveLifeTime = false;
    float minCurLifeTime = 0, maxLifeTime = 0;
    int totalLayer = 0;
    std::string describe;
};

// For a component that shows a buff and can have a tip.
class BuffTipSlot {
public:
    virtual BuffTip Tip() const = 0;
    // In seconds, or in waves.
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

// Explains a buff of the hero when its slot is tapped, and counts its time down.
class BuffInfoTipsShowManager : public TipShowManagerBase {
public:
    // Nothing happens if its tip is open already.
    void Show(BuffTipSlot* slot);

private:
    void Refresh() override;
    void AdjustPopupPosition(Rect& popup, const Rect& canvas) override;

    Ref<BuffTipSlot> slot_;
};

}  // namespace tallivar
