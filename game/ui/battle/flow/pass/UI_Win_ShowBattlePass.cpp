/*
 * Plays the experience gained in a run, one pass after the other. ShowEachPass collects the passes
 * with a gain and opens the window with a callback that moves on to the next pass or closes. For
 * each pass, RefreshBattlePass borrows a panel, draws the state from before the run and starts
 * Play, which shows the amount, flies stamps to the level bar and lets the panel add the
 * experience. The end of the animation and a skip by the player both lead to ContinueSettlement,
 * which calls the callback once per pass.
 */
#include "game/ui/battle/flow/pass/UI_Win_ShowBattlePass.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Wait.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/pass/ComBattlePassInstance.h"
#include "game/ui/hub/pass/ComLevelBar.h"

namespace tallivar {
namespace {

constexpr float gainStampedFromScale = 1.6f, gainStampSeconds = 0.18f;

// The experience that the pass has gained in this run, or null.
const BattlePassExpPreview* GainOf(const BattlePassData& pass) {
    const BattleSession* run = VSBattleManager::CurrentSession();
    if (!run) return nullptr;
    const auto gain = run->BattlePassController->gains.find(pass.battlePassID);
    return gain == run->BattlePassController->gains.end() ? nullptr : &gain->second;
}

}  // namespace

void KeshShowBattlePassParam::Describe(Fields<KeshShowBattlePassParam>& f) {
    f.Base<KeshWindowParam>();
    f("parentInstance", &KeshShowBattlePassParam::parentInstance);
    f("clickMask", &KeshShowBattlePassParam::clickMask);
    f("startFlyPos", &KeshShowBattlePassParam::startFlyPos);
    f("txtAddExp", &KeshShowBattlePassParam::txtAddExp);
    f("autoCloseTime", &KeshShowBattlePassParam::autoCloseTime);
}
REGISTER(KeshShowBattlePassParam);

std::shared_ptr<UI_Win_ShowBattlePass> UI_Win_ShowBattlePass::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_ShowBattlePass>("UI_Win_ShowBattlePass");
}
REGISTER_SCREEN(UI_Win_ShowBattlePass);

void UI_Win_ShowBattlePass::ShowEachPass() {
    std::vector<BattlePassData*> passes;
    for (BattlePassData& pass : BattlePassManager::Instance()->Passes()) {
        if (GainOf(pass)) passes.push_back(&pass);
    }
    if (passes.empty()) return;

    const auto opening = std::make_shared<KeshShowBattlePassUIParam>();
    opening->battlePassID = passes.front()->battlePassID;
    // The counter is shared, so copies of the callback count together. With two passes, the first
    // call raises it to 1 and shows passes[1], and the second raises it to 2 and closes. The
    // passes are held by pointer and must stay in place until then.
    opening->onClose = [passes, shown = std::make_shared<size_t>(0)] {
        ++*shown < passes.size() ? Instance()->RefreshBattlePass(passes[*shown]) : Instance()->CloseSelf();
    };
    OpenDealt(Instance(), opening);
}

void UI_Win_ShowBattlePass::OnInitialize() {
    Bind(Parts().clickMask, [this] { AbortPlayAndComplete(); });
}

void UI_Win_ShowBattlePass::OnShowing(const UIParam& param) {
    const auto opening = ParamAs<KeshShowBattlePassUIParam>(param);
    // Without a parameter an empty one is stored, so the callback of an earlier opening can't run.
    opening_ = opening ? *opening : KeshShowBattlePassUIParam();
    isClosingSettlement_ = false;
    if (opening) RefreshBattlePass(BattlePassManager::Instance()->GetBattlePassData(opening->battlePassID));
}

void UI_Win_ShowBattlePass::OnClosed() { ReturnPassTemplate(panel_); }

void UI_Win_ShowBattlePass::RefreshBattlePass(BattlePassData* pass) {
    // The animation works on the panel, so it must stop before the panel is given back.
    StopPlaying();
    ReturnPassTemplate(panel_);
    SetText(Parts().txtAddExp, "");
    // Opens the way for ContinueSettlement again, which lets just one call through per pass.
    isClosingSettlement_ = false;

    const BattlePassExpPreview* gain = pass ? GainOf(*pass) : nullptr;
    // A pass without a gain or a usable panel is passed over at once, so the sequence doesn't get
    // stuck on it.
    if (!gain) return ContinueSettlement();
    panel_ =
        dynamic_cast<ComBattlePassInstance*>(BorrowPassTemplate(pass->Define()->battlePassComponentPath, Parts(), *Parts().parentInstance));
    if (!panel_) return ContinueSettlement();

    // The animation starts with the level and experience before the run.
    shown_ = *pass;
    shown_.CurrentLevel = gain->StartLevel;
    shown_.CurrentExp = gain->StartExp;
    panel_->RefreshByBattlePassData(shown_, false);
    // The start values were needed only for the first drawing. From here shown_ holds the pass's
    // own values again.
    shown_ = *pass;
    playing_ =
        UICoroutineManager::instance()->StartManagedCoroutine(Play(*gain, IconOfStuff(StuffType::Token, pass->Define()->needTokenID)));
}

// Takes the preview by value, because the coroutine outlives the call that started it.
Routine UI_Win_ShowBattlePass::Play(BattlePassExpPreview preview, std::string_view icon) {
    SetText(Parts().txtAddExp, "+" + ComLevelBar::FormatExpValue(preview.AddedExp));
    Scale(Parts().txtAddExp->GetObject(), Vec3(1), gainStampSeconds).StartAt(Vec3(gainStampedFromScale)).Ease(Ease::QuadIn).Unscaled();

    // Rounded up, so a gain of 0.4 still gets a stamp, and then capped. With a cap of 10, a gain
    // of 12.3 gives 13 and ends as 10.
    const int count = std::min(static_cast<int>(std::ceil(preview.AddedExp)), Visitor::TallivarSetting()->battlePassExpShowMaxCount);
    co_await FlyStamps(count, icon);
    co_await panel_->PlayAddExp(preview);
    co_await RealSeconds(Parts().autoCloseTime);
    // Cleared first, because ContinueSettlement can lead to RefreshBattlePass, and its StopPlaying
    // would otherwise stop the coroutine that is still running here.
    playing_ = {};
    ContinueSettlement();
}

// The stamps appear one after the other, and then fly to the next level together.
Routine UI_Win_ShowBattlePass::FlyStamps(int count, std::string_view icon) {
    const TallivarGameConfigSetting& settings = *Visitor::TallivarSetting();
    UIListComponent& stamps = *Parts().startFlyPos;
    stamps.Rebuild(count, [&](int index, SceneObject& stamp) {
        const Vec2 reach = settings.battlePassExpCreateRangeOffset;
        const Vec3 scattered{The<CosmeticRandom>().Range(-reach.x, reach.x), The<CosmeticRandom>().Range(-reach.y, reach.y), 0};
        // Spreads the starts over the creation time: 4 stamps in 1 second start at 0, 0.25, 0.5
        // and 0.75. The division is reached only if there is a stamp, so the count isn't 0.
        const float delay = settings.battlePassStartCreateTime * static_cast<float>(index) / static_cast<float>(count);
        ShowIconNamed(&stamp.Need<Picture>(), icon);
        stamp.SetLocalPosition(Vec3(0));
        MoveLocal(stamp, scattered, settings.battlePassStartFlyTime).Delay(delay).Ease(Ease::SineOut).Unscaled();
    });
    // The last stamp starts before the creation time is over and then needs the flying time, so
    // this sum outlasts all of them, with a small margin.
    co_await RealSeconds(settings.battlePassStartCreateTime + settings.battlePassStartFlyTime + 0.02f);

    const Vec3 target = panel_->comLevelBar->txtNextLevel->GetObject().Position();
    // The stamps scatter in local space, but the target lies in the panel, so this move uses world
    // positions.
    for (const Ref<SceneObject>& stamp : stamps.Items()) Move(*stamp, target, settings.battlePassEachFlyTime).Ease(Ease::QuadIn).Unscaled();
    co_await RealSeconds(settings.battlePassEachFlyTime);
    stamps.Clear();
}

void UI_Win_ShowBattlePass::StopPlaying() {
    playing_.Stop();
    // A stopped FlyStamps doesn't reach its own Clear, so the stamps are removed here.
    Parts().startFlyPos->Clear();
    if (panel_) panel_->StopAddExpAnimation();
}

void UI_Win_ShowBattlePass::AbortPlayAndComplete() {
    StopPlaying();
    if (panel_) panel_->Refresh();
    ContinueSettlement();
}

void UI_Win_ShowBattlePass::ContinueSettlement() {
    // A skip can come more than once, or after the animation has ended. The flag drops these calls
    // until the next pass clears it.
    if (std::exchange(isClosingSettlement_, true)) return;
    // Calls a copy, so the function stays alive even if opening_ is replaced while it runs.
    const std::function<void()> onClose = opening_.onClose;
    onClose ? onClose() : CloseSelf();
}

bool UI_Win_ShowBattlePass::TryHandleConfirm() {
    // Acts on the mask's button, so confirming takes the same path as a click.
    SelectInputManager::BaseAction1(*Parts().clickMask);
    return true;
}

bool UI_Win_ShowBattlePass::TryHandleCancelAction() {
    // Cancel skips the current pass, not the whole sequence. It counts as handled even if the
    // window isn't open.
    if (IsOpen()) AbortPlayAndComplete();
    return true;
}

}  // namespace tallivar
