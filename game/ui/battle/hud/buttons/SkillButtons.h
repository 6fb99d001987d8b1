// Buttons for the special attack and the props.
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

// Base of the buttons for the special attack and for props. It shows the icon, cooldown, charges, cost and a text with the current values
// of the skill's rules, and reports when the skill becomes ready. Any of the parts may be missing.
class ChargedButton : public Component {
public:
    static void Describe(Fields<ChargedButton>& f);

    Ref<Picture> image_Icon;
    Ref<Picture> fillBar;  // the progress of the cooldown
    Ref<CooldownFace> cooldown;
    Ref<Label> txtTimes, txtExtra;
    Ref<TxtShopCommodityPrice> cost;
    Ref<SceneObject> fxParent;
    Event<> onReady;

    bool Shows(const RefBase& skillOrProp) const { return last_.source && skillOrProp == Ref(last_.source); }
    // Shakes the button and shows beside it why it can't be used now.
    void Refuse(std::string reason);

    void OnDisabled() override;

protected:
    struct Charge {
        const Object* source = nullptr;
        int charges = 0, maxCharges = 0, cost = 0;
        bool canAfford = false, isCoolingDown = false;
        float remainingShare = 0, length = 0;
    };

    // Shows the state of a special attack or a prop. If it is another one than before, `onReady` isn't raised for its first state.
    void Show(const Charge& charge, const AssetRef<Sprite>& icon);
    void Forget() { last_ = {}; }

    // Returns true five times per second, when `txtExtra` should be updated: the text with the current values of the special attack's or
    // the prop's rules.
    bool IsTipDue();
    void ShowTip(const std::vector<std::string>& lines);
    void PlayEffect(const std::string& effectId);

private:
    Charge last_;
    double nextTipTime_ = 0;
    std::vector<Loan<FXBase>> effects_;
};

// Shows the hero's special attack and updates itself.
class HAtkButton final : public ChargedButton {
public:
    // Shows another special attack. Must be called when the hero's special attack has been chosen or replaced.
    void Init();

    void OnEnabled() override;
    void OnFrame() override;
};

// Shows a prop and uses it when clicked. The text beside it appears for some seconds when the prop is new or ready again.
class ActivePropButton final : public ChargedButton {
public:
    static void TryUseProp(ActivePropBase* prop);

    void SetActionId(InputActionId actionId);
    // Shows the current state of this prop. Must be called in every frame.
    void Refresh(ActivePropBase& prop);

    void OnCreated() override;
    void OnEnabled() override;

private:
    Ref<ActivePropBase> activeProp_;
    float tipTime_ = 0;  // for how many more seconds of the run the text is visible
};

// Shows a button for each of the hero's props and hides the others.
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
