// Some tests save screenshots for manual inspection.
#include "engine/app/Snapshot.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/Visible.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Layout.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/config/enums/LanguageId.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/spare/ui/battle/inventory/ChoiceForms.h"
#include "game/state/Needs.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/battle/cards/ComEnhanceSlot.h"
#include "game/ui/battle/cards/ComMainAttribute.h"
#include "game/ui/battle/cards/ListModule.h"
#include "game/ui/battle/hud/KeshBattleParam.h"
#include "game/ui/battle/hud/rows/ListBattleModule.h"
#include "game/ui/battle/inventory/EnhanceViews.h"
#include "game/ui/battle/inventory/UI_EnhanceInventory.h"
#include "game/ui/battle/inventory/UI_Win_EnhanceChoice.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "tests/screens/run/LootTest.h"
#include "tests/support/KeptPictures.h"

namespace tallivar {
namespace {

class Cards : public LootTest {
protected:
    using LootTest::LootTest;

    template <class T>
    static T& Widget(std::string_view name) {
        return CopyTemplate(name, Scenes::FindNamed("WindowLayer"))->Need<T>();
    }
    static Enhancement Instance(int id) { return EnhanceTemplateManager::instance()->CreateEnhanceInstance(id); }
};

class DrawnCards : public Cards {
protected:
    DrawnCards() : Cards(Display::Offscreen) {}
};

TEST_F(DrawnCards, NoTextIsCutInAnyLanguage) {
    for (const auto& [language, sheet] : {std::pair(LanguageId::English, "cards_en"), std::pair(LanguageId::Chinese, "cards_zh")}) {
        SwitchLanguage(language);
        std::vector<Ref<SceneObject>> shown;
        for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) {
            auto& card = Widget<ComEnhanceDes>("enhance_card");
            card.Refresh(Instance(row->id));
            Layout::UpdateNow();
            const SceneObject& face = *card.GetObject().Child("Face");
            const Label &name = *card.txtEnhanceName, &flavour = face.Child("Text")->Need<Label>();
            EXPECT_LE(name.PreferredSize().x, name.GetRect().Width()) << name.Text();
            EXPECT_LE(face.Child("Effects/Effect")->Need<Label>().LineCount(), 4) << name.Text();
            EXPECT_LE(flavour.LineCount(), 2) << name.Text();

            const auto place = static_cast<int>(shown.size());
            card.GetObject().SetLocalScale(Vec3(0.48f));
            card.GetRect().SetAnchoredPosition(Vec2(place % 11 - 5, 1.5f - place / 11) * Vec2(172, 268));
            shown.push_back(card.GetObject());
        }
        app.Shoot().Save(KeptPicture(sheet));
        for (const Ref<SceneObject>& card : shown) DestroyNow(card);
    }
}

TEST_F(Cards, ShowTheLevelThatTakingOneWouldGive) {
    auto& card = Widget<ComEnhanceDes>("enhance_card");
    for (const std::string ribbon : {"", "Yours: level up", "Yours: last level"}) {
        card.Refresh(Instance(103));
        EXPECT_EQ(FindVisible(ribbon.empty() ? "Yours" : ribbon) != nullptr, !ribbon.empty()) << ribbon;
        Own({103});
    }
    Own({1302});
    card.Refresh(Instance(1302));
    EXPECT_FALSE(FindVisible("Yours") || FindVisible("Anger"));
    EXPECT_TRUE(FindVisible("Food"));
}

TEST_F(Cards, ShowTheirExtraInformationOnTheScreen) {
    auto& card = Widget<ComEnhanceDes>("enhance_card");
    card.Refresh(Instance(105));
    for (const Vec2& place : {Vec2(-700, 530), Vec2(700, -530)}) {
        card.GetRect().SetAnchoredPosition(place);
        UIEventClickContext context = card.CreateEventContext();
        card.InvokeLongPress(context);
        EXPECT_EQ(card.Popup()->rows->Items().size(), 2);
        const Area popup = card.Popup()->GetRect().ScreenBox(), own = card.GetRect().ScreenBox();
        EXPECT_NEAR(place.x < 0 ? popup.min.x - own.max.x : own.min.x - popup.max.x, 12, 0.1);
        EXPECT_TRUE(popup.min.y > -0.1f && popup.max.y < 1080.1f);
    }
    card.GetObject().SetActive(false);
    EXPECT_FALSE(card.Popup());
}

TEST_F(Cards, TheRowFollowsTheHeroAndShrinksToFit) {
    auto& row = Widget<ListModule>("module_row");
    row.Refresh(false, nullptr);
    Own({101, 201});
    EXPECT_EQ(std::pair(row.FilledSlots().size(), row.listComponent->Items().size()), std::pair(size_t(2), size_t(6)));
    Own({102, 202, 301, 302, 401, 402});
    Layout::UpdateNow();
    EXPECT_EQ(row.listComponent->Items().size(), 8);
    EXPECT_NEAR(row.FilledSlots().back()->Need<Rect>().ScreenBox().max.x, row.GetRect().ScreenBox().max.x, 0.5);
}

TEST_F(Cards, ASlotThatSwellsWhileItsWindowClosesIsNormalAgainInTheNext) {
    auto& row = Widget<ListModule>("module_row");
    row.Refresh(false, nullptr);
    Own({101, 101});
    app.Run(0.1);
    const auto size = [&] { return row.FilledSlots()[0]->comEnhanceSlot->plate->GetRect().ScreenBox().Size(); };
    const Vec2 swollen = size();
    row.GetObject().SetActive(false);
    row.GetObject().SetActive(true);
    EXPECT_NEAR(swollen.x / size().x, 1.3, 0.05);
}

TEST_F(Cards, TheBattleViewHidesItsRowWhileAWindowShowsOne) {
    const auto isShown = [&] {
        app.Run(0.5);
        return CurrentBattleViewParam()->listBattleModule->Need<Group>().Alpha() == 1;
    };
    EXPECT_TRUE(isShown());
    OpenShopWindow({});
    app.RunWhileLoading();
    EXPECT_FALSE(isShown());
    Visitor::Window()->CloseAll(false);
    EXPECT_TRUE(isShown());
}

TEST_F(Cards, AttributesCountUpToTheLatestValue) {
    auto& panel = Widget<ComMainAttribute>("main_attributes");
    const Label& strength = *panel.comStr->attributeValueText;
    panel.SetStrValue(10);
    panel.SnapAllToTarget();
    panel.SetStrValue(20);
    app.Run(0.1);
    EXPECT_EQ(strength.Text(), "17");
    panel.SetStrValue(17);
    app.Run(0.3);
    EXPECT_EQ(strength.Text(), "17");
}

// ---- Windows that aren't opened in runs

TEST_F(DrawnCards, TheChoiceWindowLevelsReplacesAndSells) {
    Own({101, 201});
    const EnhanceManager::List owned = HeroEnhancements()->ModuleList();
    int told = 0;
    const auto open = [&](std::vector<EnhanceChoiceUIParam::Entry> entries, EnhanceChoiceType type) {
        const auto param = std::make_shared<EnhanceChoiceUIParam>();
        param->enhanceManager = HeroEnhancements();
        param->enhanceInfos = std::move(entries);
        param->choiceType = type;
        param->onExecute = [&](EnhanceChoiceType) { ++told; };
        Visitor::Window()->Open(UI_Win_EnhanceChoice::Instance(), nullptr, param);
    };

    open({{Instance(101), owned[0]}}, EnhanceChoiceType::Select);
    Play("expect \"Level 1 to 2\"\nclick Take");
    open({{Instance(1302), nullptr}, {Instance(301), owned[1]}}, EnhanceChoiceType::Select);
    Play("click Swap\nrun 1s");
    app.Shoot().Save(KeptPicture("enhance_choice"));
    Play("click Back\nrun 0.5s\nclick Swap\nrun 1s\nclick Confirm");
    EXPECT_THAT(Modules(), testing::ElementsAre(101, 301));
    EXPECT_EQ(std::pair(told, owned[0]->CurrentEnhanceLevel()), std::pair(2, 2));

    const int coin = BattleViewCoinNum();
    open({{owned[0], nullptr}}, EnhanceChoiceType::Sell);
    Play("click \"Sell: +1\"");
    EXPECT_THAT(Modules(), testing::ElementsAre(301));
    EXPECT_EQ(BattleViewCoinNum(), coin + 1);
}

TEST_F(DrawnCards, TheInventoryShowsOtherEnhancementsOnPages) {
    Own({101, 1301, 1302, 1302, 1303, 1304, 1305, 1306, 1307, 2001, 2002});
    Play("open UI_EnhanceInventory\nexpect \"Short Fuse\"");
    ExtraEnhanceView& extras = *UI_EnhanceInventory::Instance()->WindowParam()->extraEnhanceView;
    EXPECT_EQ(extras.PageNum(), 2);
    Play("click Extra2\nexpect \"Salt Plum\"");
    app.Shoot().Save(KeptPicture("enhance_inventory"));
    Play("drag Extra4 Module 0.3s\nrun 1s\nexpect \"Nothing here.\"\nclick Extra1\nexpect \"Brass Thumb\"");
    extras.EnhanceRemove(HeroEnhancements()->EnhanceList().back());
    EXPECT_EQ(extras.PageNum(), 1);
    Play("press Escape");
    EXPECT_EQ(TopWindow(), "");
}

TEST_F(Cards, TheChoiceFormsShowTheirOffer) {
    SceneObject& forms = Scenes::Adopt(ReadTree(Json::Parse(R"({ "Canvas": {}, "children": [
        { "include": "enhance_card", "ComBossRewardChoice": { "comEnhanceDes": ".", "button": ".", "txtEquiped": "../Free" } },
        { "include": "caption", "name": "Free" }, { "include": "caption", "name": "Price", "key": "121_11" },
        { "include": "caption", "name": "Name", "key": "81_1" },
        { "include": "button", "SeriesChoiceForm": { "image_Icon": ".", "local_Name": "../Name", "local_VoiceOver": "../Name",
          "local_Buy_Content": "../Price", "button_Choose": ".", "button_Choose_Content": "../Free" } } ] })")));
    auto& holder = forms.NeedInChildren<ComBossRewardChoice>();
    holder.Refresh(Instance(101), &ComBossRewardChoice::OnSelect);
    EXPECT_FALSE(holder.txtEquiped->IsActive());
    for (int clicks = 0; clicks < 2; ++clicks) holder.button->clicked.Raise();
    EXPECT_EQ(holder.GetObject().LocalScale().x, 1.2f);
    holder.DeSelect();
    EXPECT_EQ(holder.GetObject().LocalScale().x, 1);

    forms.NeedInChildren<SeriesChoiceForm>().SetButtonText(true, 7);
    EXPECT_TRUE(FindVisible("Sell: +7"));
}

}  // namespace
}  // namespace tallivar
