#pragma once

#include "engine/tween/Tween.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/ui/battle/cards/windows/CardInfoHold.h"
#include "game/ui/battle/inventory/EnhanceChoiceForm.h"

namespace tallivar {

class EnhanceManager;
class Group;

struct EnhanceChoiceUIParam : IUIParam {
    struct Entry {
        std::shared_ptr<BaseEnhanceTemplate> offered;
        std::shared_ptr<BaseEnhanceTemplate> owned;  // the enhancement that the offer would change, or null
    };

    Ref<EnhanceManager> enhanceManager;
    std::vector<Entry> enhanceInfos;
    EnhanceChoiceType choiceType = EnhanceChoiceType::Select;
    std::function<void(EnhanceChoiceType)> onExecute;
};

class KeshEnhanceChoiceParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshEnhanceChoiceParam>& f);

    Ref<UIListComponent> list;
    Ref<Group> enhanceSelectCanvasGroup, enhanceReplaceCanvasGroup;
    // The cards that are compared before an owned enhancement is replaced by a new one
    Ref<EnhanceChoiceForm> newEnhanceChoiceForm, oldEnhanceChoiceForm;
    std::string confirmClickAudioId, otherClickAudioId;
};

// Lets the player choose or sell one of several enhancements. If an offer would replace an owned enhancement of another series, such as
// fire instead of ice, both are first shown side by side. Nothing in the game opens this window.
class UI_Win_EnhanceChoice final : public KeshExtendWindow<KeshEnhanceChoiceParam>, public IUIInputControl, public IUpdateable {
public:
    static std::shared_ptr<UI_Win_EnhanceChoice> Instance();

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
    void HandleUpdate(float deltaTime) override;

private:
    using Entry = EnhanceChoiceUIParam::Entry;

    void OnShowing(const UIParam& param) override;
    void OnClosing() override;

    void Choose(const Entry& entry, EnhanceChoiceForm& card);
    void Join(const Entry& entry);
    void Sell(const Entry& entry);
    void ShowReplacement(const Entry& entry, EnhanceChoiceForm& card);
    void GoBack(Vec3 listPosition);
    void ShowPanel(bool replacement) const;

    std::shared_ptr<EnhanceChoiceUIParam> choice_;
    Tween motion_;
    CardInfoHold cardInfo_;
};

}  // namespace tallivar
