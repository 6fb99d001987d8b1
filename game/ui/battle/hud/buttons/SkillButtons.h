// The buttons of the special attack and of the props.
#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "game/assets/Loan.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

class ActivePropBase;
class CooldownFace;
class FXBase;
class Label;
class Picture;
class SceneObject;
class Sprite;
class TxtShopCommodityPrice;

// What both show: icon, cooldown, charges, cost, a live line, and the moment at which they become ready. Any part may be missing.
class ChargedButton : public Component {
public:
    static void Describe(Fields<ChargedButton>& f);

    Ref<Picture> image_Icon;
    Ref<Picture> fillBar;  // how ready it is
    Ref<CooldownFace> cooldown;
    Ref<Label> txtTimes, txtExtra;
    Ref<TxtShopCommodityPrice> cost;
    Ref<SceneObject> fxParent;
    Event<> onReady;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    struct Charge {
        const Object* source = nullptr;
        int charges = 0, maxCharges = 0, cost = 0;
        bool canAfford = false, isCoolingDown = false;
        float remainingShare = 0, length = 0;
    };

    // Nothing is raised for the state in which a source is first seen.
    void Show(const Charge& charge, const AssetRef<Sprite>& icon);
    void Forget() { last_ = {}; }

    // The live line is renewed five times a second.
    bool IsTipDue();
    void ShowTip(const std::vector<std::string>& lines);
    void PlayEffect(const std::string& effectId);

private:
    Charge last_;
    double nextTipTime_ = 0;
    std::vector<Loan<FXBase>> effects_;
};

// Follows the hero's special attack by itself.
class HAtkButton final : public ChargedButton {
public:
    // The special attack has been chosen or replaced.
    void Init();

    void OnEnabled() override;
    void OnFrame() override;
};

// Shows one prop, and uses it on a tap or a click.
class ActivePropButton final : public ChargedButton {
public:
    static void TryUseProp(ActivePropBase* prop);

    void SetActionId(InputActionId actionId);
    // Called in every frame.
    void Refresh(ActivePropBase& prop);

    void OnCreated() override;
    void OnEnabled() override;

private:
    Ref<ActivePropBase> activeProp_;
};

// Gives each of the hero's props a button, and hides the others.
class UIActivePropList final : public Component {
public:
    static void Describe(Fields<UIActivePropList>& f);

    std::vector<Ref<ActivePropButton>> ActivePropButtons;

    static InputActionId GetActionIdByIndex(int index);
    void RefreshActivePropList();

    void OnEnabled() override { RefreshActivePropList(); }
    void OnFrame() override { RefreshActivePropList(); }
};

}  // namespace tallivar
