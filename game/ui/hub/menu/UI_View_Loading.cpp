/*
 * Runs the loading view and gives callers free functions to show it and set its progress. Each
 * showing picks a picture and a tip and sets the progress to 0. Later progress passes through the
 * static `SetTargetProcess` to the bar of the current loading view, and when that bar raises
 * `OnLoadFinish`, the callback in `onLoadOver` runs. The view has to be shown before its progress
 * is set, because values that arrive while another view is current are dropped and not kept for
 * later.
 */
#include "game/ui/hub/menu/UI_View_Loading.h"

#include <utility>

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/battle/Needs.h"
#include "game/config/rows/NoticeTables.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/menu/LoadingBars.h"

namespace tallivar {

void KeshLoadingViewParam::Describe(Fields<KeshLoadingViewParam>& f) {
    f.Base<KeshViewParam>();
    f("onClickLoadingView", &KeshLoadingViewParam::onClickLoadingView);
    f("startGameProcess", &KeshLoadingViewParam::startGameProcess);
    f("imageBg", &KeshLoadingViewParam::imageBg);
    f("txtTip", &KeshLoadingViewParam::txtTip);
    f("LoadingImage", &KeshLoadingViewParam::LoadingImage);
}
REGISTER(KeshLoadingViewParam);

void KeshLoadingViewParam::OnClick(const PointerEvent& event) {
    if (event.button == PointerButton::Left) onClickLoadingView.Raise();
}

std::shared_ptr<UI_View_Loading> UI_View_Loading::Instance() { return Visitor::Logic()->Singleton<UI_View_Loading>("LoadingView"); }
REGISTER_SCREEN(UI_View_Loading);

// The view is already the current one while its template is loading.
void UI_View_Loading::SetTargetProcess(float targetProcess, float) {
    const UI_View_Loading* view = Visitor::View() ? Visitor::View()->CurrentViewAs<UI_View_Loading>() : nullptr;
    if (view && view->ViewParam()) view->ViewParam()->startGameProcess->UpdateProgress(targetProcess);
}

void ShowLoadingView() {
    // A repeated call changes nothing, so the picture, the tip and the progress stay as they are.
    if (!IsLoadingViewShown()) Visitor::View()->ChangeView(UI_View_Loading::Instance());
}
bool IsLoadingViewShown() { return Visitor::View()->IsCurrentView<UI_View_Loading>(); }
void ResetLoadingBar() { UI_View_Loading::InitTargetProcess(); }

void SetLoadingBar(float target) { UI_View_Loading::SetTargetProcess(target, 1); }

void UI_View_Loading::OnInitialize() {
    ViewParam()->startGameProcess->OnLoadFinish.Add(this, &UI_View_Loading::LoadOverHandle);
    ViewParam()->onClickLoadingView.Add(this, &UI_View_Loading::SwitchTip);
}

void UI_View_Loading::OnShowing(const UIParam&) {
    SwitchPicture();
    SwitchTip();
    // This finds the view through the view manager, not through `this`, so it only has an effect
    // if this view already counts as current here.
    InitTargetProcess();
}

void UI_View_Loading::SwitchPicture() {
    const std::vector<AssetRef<Sprite>>& pictures = ViewParam()->LoadingImage;
    Picture& image = *ViewParam()->imageBg;
    // The number is used directly as an index, so `Range` has to leave out its upper bound.
    image.SetSprite(pictures.empty() ? AssetRef<Sprite>() : pictures[The<CosmeticRandom>().Range(0, static_cast<int>(pictures.size()))]);
    // Without a sprite the picture would be a white rectangle.
    image.SetEnabled(static_cast<bool>(image.GetSprite()));
}

// Chooses a random tip, but never the same one twice in a row.
void UI_View_Loading::SwitchTip() {
    const auto& tips = BattleTipsCfg::Instance().ConfigList();
    if (tips.empty()) return;
    const int count = static_cast<int>(tips.size()), drawn = The<CosmeticRandom>().Range(0, count);
    // If the draw repeats the current tip, the next one is taken, and the last wraps to the first:
    // with 5 tips, drawing 4 again gives (4 + 1) % 5 = 0. A single tip stays, since 1 % 1 is 0.
    // The initial -1 matches no draw.
    currentTipIndex_ = drawn == currentTipIndex_ ? (drawn + 1) % count : drawn;
    SetText(ViewParam()->txtTip, tips[currentTipIndex_]->tip.ToLocalization());
}

void UI_View_Loading::LoadOverHandle() {
    // The callback is taken out before it runs. A second finish therefore doesn't repeat it, and a
    // callback that stores a new one doesn't lose it.
    if (const auto loadOver = std::exchange(onLoadOver, nullptr)) loadOver();
}

}  // namespace tallivar
