#include "game/ui/battle/shop/UI_Win_Shop.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/Skin.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointers/FirstLook.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/rules/events/AffixEvents.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/VSBattleManager.h"
#include "game/run/loot/RewardUIParams.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/messages/BattleMessages.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/ui/battle/cards/CardMotion.h"
#include "game/ui/battle/cards/ComEnhanceExtraInfoList.h"
#include "game/ui/battle/cards/ComMainAttribute.h"
#include "game/ui/battle/cards/windows/OwnedModules.h"
#include "game/ui/battle/hud/KeshBattleParam.h"
#include "game/ui/battle/shop/ComShopCommodityEnhance.h"
#include "game/ui/battle/shop/ShopWidgets.h"
#include "game/ui/battle/status/UI_Win_CharacterStatus.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

constexpr float shopDealInterval = 0.05f;

bool IsShopWindowOpen() { return Visitor::Window() && Visitor::Window()->IsOpened<UI_Win_Shop>(); }

Routine CallNextFrame(std::function<void()> action) {
    co_await NextFrame();
    if (action) action();
}

}  // namespace

void KeshShopParam::Describe(Fields<KeshShopParam>& f) {
    f.Base<KeshWindowParam>();
    f("listCommodity", &KeshShopParam::listCommodity);
    f("comTokenBar", &KeshShopParam::comTokenBar);
    f("btnRefresh", &KeshShopParam::btnRefresh);
    f("btnContinueBattle", &KeshShopParam::btnContinueBattle);
    f("chooseHint", &KeshShopParam::chooseHint);
    f("buyHint", &KeshShopParam::buyHint);
    f("reserveHint", &KeshShopParam::reserveHint);
    f("lookHint", &KeshShopParam::lookHint);
    f("holdHint", &KeshShopParam::holdHint);
    f("roleInfoButton", &KeshShopParam::roleInfoButton);
    f("txtRefreshCost", &KeshShopParam::txtRefreshCost);
    f("txtShopLv", &KeshShopParam::txtShopLv);
    f("txtNextWave", &KeshShopParam::txtNextWave);
    f("comCharacterHPAndExpState", &KeshShopParam::comCharacterHPAndExpState);
    f("comChracterMainAttribute", &KeshShopParam::comChracterMainAttribute);
    f("survivalTideWaveWarningLabel", &KeshShopParam::survivalTideWaveWarningLabel);
    f("normalWaveWarningLabel", &KeshShopParam::normalWaveWarningLabel);
    f.Operation("TestShop", &KeshShopParam::TestShop);
}
REGISTER(KeshShopParam);

void KeshShopParam::TestShop() {
    if (const BattleSession* run = VSBattleManager::CurrentSession()) run->Shop->CalculateTokenValue();
    RefreshShopWindow();
}

std::shared_ptr<UI_Win_Shop> UI_Win_Shop::Instance() { return Visitor::Logic()->Singleton<UI_Win_Shop>("UI_Win_Shop"); }
REGISTER_SCREEN(UI_Win_Shop);

void OpenShopWindow(std::function<void()> onClosed) {
    const std::shared_ptr<UI_Win_Shop> window = UI_Win_Shop::Instance();
    if (window->IsDistroyed()) {
        // The window's template can't be read. The run continues without the shop.
        CoroutineManager::instance()->StartManagedCoroutine(CallNextFrame(std::move(onClosed)), ManagedCoroutineGroup::Battle);
        return;
    }
    const auto param = std::make_shared<KeshShopUIParam>();
    param->onClosed = std::move(onClosed);
    Visitor::Window()->Open(window, std::make_shared<AnimationMotion>(), param);
}

void RefreshShopWindow() {
    if (IsShopWindowOpen()) UI_Win_Shop::Instance()->Refresh();
}

void EnterShopReplaceMode(const std::shared_ptr<CommodityData>& offer) {
    if (IsShopWindowOpen()) UI_Win_Shop::Instance()->OnPurchaseMax(offer);
}

// ---- Opening and closing

void UI_Win_Shop::OnInitialize() {
    CardWindow::OnInitialize();
    parts_ = NeedComponent<KeshShopParam>();
    parts_->btnRefresh->clicked.Add(this, &UI_Win_Shop::Reroll);
    parts_->btnContinueBattle->clicked.Add(this, &UI_Win_Shop::ContinueBattle);
    parts_->roleInfoButton->clicked.Add(this, [] { UI_Win_CharacterStatus::Open(); });
    Owned().onReplace.Add(this, [this](const Enhancement&, const Enhancement& owned) { Replace(owned); });
}

void UI_Win_Shop::OnOpening(const UIParam& param) {
    if (const auto visit = ParamAs<KeshShopUIParam>(param)) onClose_ = visit->onClosed;
    Owned().Reset(false);
    parts_->comTokenBar->Initialize();
    const KeshBattleParam* view = CurrentBattleViewParam();
    parts_->roleInfoButton->GetObject().SetActive(!view || view->offersStatus);
    Refresh();
    parts_->comChracterMainAttribute->SnapAllToTarget();
    PlaySound("UIOpen");
}

void UI_Win_Shop::OnShowed() {
    Visitor::EventCenter()->PostEvent(ON_OPEN_SHOPWINDOW);
    TriggerBattleMessage(BattleMessageTriggerType::OpenWinShop);
    RaiseAffixEvent(AffixesEffectTriggerType::OnEnterShop);
    Refresh();
}

void UI_Win_Shop::OnCmd(const UIEvent& command) {
    if (command.cmd == UICMD::OnClickSelectedModuleMaskBG && IsOpen()) Owned().CloseOverlay();
    if (command.cmd == UICMD::OnClickSelectedModuleMaskBG || command.cmd == UICMD::RefreshShopWindow) Refresh();
}

void UI_Win_Shop::ContinueBattle() {
    if (!IsOpen()) return;
    if (const VSShopController* shop = Shop(); shop && shop->CanContinue && !shop->CanContinue()) {
        PlaySound("UIRefuse");
        if (shop->onCantContinue) shop->onCantContinue();
        return;
    }
    // Cleared before the call, because it may open the shop again.
    const std::function<void()> onClose = std::exchange(onClose_, nullptr);
    PlaySound("UIClose");
    CloseSelf();
    RaiseAffixEvent(AffixesEffectTriggerType::OnExitShop);
    if (onClose) onClose();
}

void UI_Win_Shop::OnOpeningEnded() {
    onClose_ = nullptr;
    currentComparerCommodity_ = nullptr;
    Visitor::EventCenter()->PostEvent(ON_BATTLE_SHOP_CLOSED);
    // If the shop was opened again while it was closing, the event above has removed the new offers.
    if (IsOpen() && Shop()) Shop()->RefreshCommodity(0);
}

// ---- Updating the display

void UI_Win_Shop::Refresh() {
    const CharacterTotalController* hero = RoleAssetManager::Hero();
    if (!IsOpen() || !parts_ || !Shop() || !hero) return;

    RefreshCards();
    parts_->comTokenBar->Refresh(Shop()->CurrentTokenValue(), Shop()->MaxTokenValue());
    parts_->comCharacterHPAndExpState->Show(*hero);
    parts_->comChracterMainAttribute->ShowHero();
    RefreshTexts();
    EnsureFocus();
}

void UI_Win_Shop::RefreshCards() {
    const std::vector<VSShopController::Offer>& offers = Shop()->CurrentShopCommodityList();
    int dealt = 0;
    parts_->listCommodity->Rebuild(static_cast<int>(offers.size()), [&](int slot, SceneObject& item) {
        auto& card = item.Need<ComShopCommodityEnhance>();
        if (!card.onPurchase.Has(this, &UI_Win_Shop::Buy)) card.onPurchase.Add(this, &UI_Win_Shop::Buy);
        item.SetName(Format("Offer{0}", slot + 1));

        const bool isNew = offers[slot] && offers[slot] != card.Data();
        card.Refresh(offers[slot], Shop()->CurrentTokenValue());
        if (isNew) item.Need<CardMotion>().Deal(shopDealInterval * static_cast<float>(dealt++));
    });
}

bool UI_Win_Shop::OffersSmallPrint() const {
    return Shop() && std::ranges::any_of(Shop()->CurrentShopCommodityList(), [](const VSShopController::Offer& offer) {
               return offer && HasSmallPrint(offer->commodity.get());
           });
}

void UI_Win_Shop::RefreshTexts() {
    const int refreshCost = TallivarGameConfigSetting::instance()->refreshCostCount;
    const bool canRefresh = Shop()->CurrentTokenValue() >= refreshCost;
    SetText(parts_->txtRefreshCost, "{0}", refreshCost);
    parts_->txtRefreshCost->SetColour(Skin::Get().ColourNamed(canRefresh ? "paper" : "warning"));
    parts_->btnRefresh->SetLook(canRefresh ? "slate" : "dear");
    const ShopRefreshDataVO* level = Shop()->ShopRefreshDefine();
    SetText(parts_->txtShopLv, ToLocalizeStr("121_17", level ? level->tagRule : 0));

    const VSBattleWaveController& waves = *VSBattleManager::CurrentSession()->Wave;
    SetText(parts_->txtNextWave, waves.isBossWave ? ToLocalizeStr(parts_->survivalTideWaveWarningLabel)
                                                  : ToLocalizeStr(parts_->normalWaveWarningLabel, waves.CurrentWave + 2));
}

ComShopCommodityEnhance* UI_Win_Shop::GetCommodityBySlotIndex(int slotIndex) const {
    const SceneObject* item = parts_ ? parts_->listCommodity->GetItemGO(slotIndex) : nullptr;
    return item ? item->Get<ComShopCommodityEnhance>() : nullptr;
}

// ---- Buying, replacing, refreshing

void UI_Win_Shop::Buy(ComShopCommodityEnhance& card) {
    if (!IsOpen() || !Shop()) return;
    // A key can also buy the card under the mouse.
    if (!InputPromptService::LastHandPointed()) MoveFocusTo(card.GetPrimarySelectable());
    if (!Shop()->Purchase(card.Data())) return;
    PlaySound("ShopBuy");
    Refresh();
}

void UI_Win_Shop::OnPurchaseMax(std::shared_ptr<CommodityData> offer) {
    if (!IsOpen()) return;
    currentComparerCommodity_ = std::move(offer);
    Owned().BeginReplace(currentComparerCommodity_->commodity);
}

void UI_Win_Shop::Replace(const Enhancement& owned) {
    if (Shop() && Shop()->PurchaseAndReplace(std::exchange(currentComparerCommodity_, nullptr), owned)) PlaySound("ShopBuy");
    Owned().CloseOverlay();
    Refresh();
}

void UI_Win_Shop::Reroll() {
    if (!IsOpen() || !Shop()) return;
    const bool isRefreshed = Shop()->RefreshCommodity(TallivarGameConfigSetting::instance()->refreshCostCount);
    if (isRefreshed) PlaySound("ShopRefresh");
    if (isRefreshed) FirstLook::Begin(parts_->btnRefresh->GetObject());
    // The offer for which a module should be replaced may be gone.
    if (isRefreshed && Owned().State() != ShopNavigationState::ModuleInspect) Owned().CloseOverlay();
    Refresh();
}

}  // namespace tallivar
