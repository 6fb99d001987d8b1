#pragma once

#include <memory>

#include "engine/core/scene/Component.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/ui/battle/cards/windows/CardInfoHold.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/HubWindow.h"

namespace tallivar {

class Button;
class ComAgentSkillChoice;
class ComEnhanceDes;
class IStuffData;
class Label;
class Picture;
class UIController;

// The card of a token or a fodder item.
class ComGoodsDetailShow final : public Component {
public:
    static void Describe(Fields<ComGoodsDetailShow>& f);

    Ref<Picture> icon;
    Ref<Label> txtName, txtDes;

    void Show(StuffType type, int id) const;
};

struct GeneralRewardDetialShowUIParam : IUIParam {
    StuffType stuffType{};
    int id = 0;
};

class KeshGeneralRewardDetailShowParam final : public KeshWindowParam {
public:
    static void Describe(Fields<KeshGeneralRewardDetailShowParam>& f);

    Ref<UIController> ctrlType;  // pages: token, special attack, enhancement, fodder
    Ref<ComGoodsDetailShow> comGoodsDetail;
    Ref<ComEnhanceDes> comEnhanceDes;
    Ref<ComAgentSkillChoice> comAgentSkillChoice;
    Ref<Button> btnClose;

    void OnFrame() override;
    void OnDisabled() override { cardInfo_.Release(); }

private:
    CardInfoHold cardInfo_;
};

// Shows the card of a single item. For a hero, it shows the hero's first special attack.
class UI_Win_GeneralRewardDetialShow final : public HubWindow<KeshGeneralRewardDetailShowParam> {
public:
    static std::shared_ptr<UI_Win_GeneralRewardDetialShow> Instance();

    // Battle passes and packages have no card. For these and for null, the window isn't opened
    static bool SupportsStuffType(StuffType type) { return type <= StuffType::HeroSkill; }
    static void Show(StuffType type, int id);
    static void Show(const IStuffData* stuff);

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    FocusPage Page() const override;
    bool ConfirmsEntryAtOnce() const override { return true; }
};

}  // namespace tallivar
