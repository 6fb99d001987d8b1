#include "game/story/tutorial/UI_Win_BattleMessageMask.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/SceneObjects.h"
#include "game/story/windows/UI_Win_BattleMessage.h"
#include "game/ui/focus/SelectFormsManager.h"

namespace tallivar {

namespace {

constexpr ValueName holeValues[KeshBattleMessageMaskParam::MaxHoles] = {"_Hole0", "_Hole1", "_Hole2", "_Hole3",
                                                                        "_Hole4", "_Hole5", "_Hole6", "_Hole7"};
constexpr float inkWithHole = 0.76f, inkWithoutHole = 0.58f;
constexpr float holeMargin = 12;

// Completes the line that is being typed, or else runs the action. The action is a copy, because it may replace the mask.
void PressMask(std::function<void()> action) {
    if (!UI_Win_BattleMessage::TryHandleClick() && action) action();
}

}  // namespace

void KeshBattleMessageMaskParam::Describe(Fields<KeshBattleMessageMaskParam>& f) {
    f.Base<KeshWindowParam>();
    f("maskImage", &KeshBattleMessageMaskParam::maskImage);
    f("clickButton", &KeshBattleMessageMaskParam::clickButton);
    f("holeFrame", &KeshBattleMessageMaskParam::holeFrame);
    f("hand", &KeshBattleMessageMaskParam::hand);
}
REGISTER(KeshBattleMessageMaskParam);
REGISTER_SCREEN(UI_Win_BattleMessageMask);

void KeshBattleMessageMaskParam::UpdateHoles() {
    holes_.clear();
    if (shown.getHoles) shown.getHoles(holes_);
    std::erase_if(holes_, [](const Area& hole) { return hole.max.x <= hole.min.x || hole.max.y <= hole.min.y; });
    if (holes_.size() > MaxHoles) holes_.resize(MaxHoles);

    const Rect& mask = maskImage->GetRect();
    if (frames_.size() < holes_.size()) SetInstancesNumber(frames_, holeFrame.Get(), static_cast<int>(holes_.size()), &mask.GetObject());
    for (size_t i = 0; i < frames_.size(); ++i) frames_[i]->GetObject().SetActive(i < holes_.size());
    for (size_t i = 0; i < holes_.size(); ++i) {
        UI_Win_BattleMessage::KeepClearOf(holes_[i]);
        const Vec2 low = mask.FromScreen(holes_[i].min).value_or(Vec2()) - holeMargin;
        const Vec2 high = mask.FromScreen(holes_[i].max).value_or(Vec2()) + holeMargin;
        maskImage->values.Set(holeValues[i], Vec4(low, high));
        frames_[i]->SetAnchoredPosition((low + high) / 2.f);
        frames_[i]->SetSize(high - low);
        if (i == 0) hand->SetAnchoredPosition({high.x - holeMargin, low.y + holeMargin});
    }
    maskImage->values.Set("_HoleCount", static_cast<float>(holes_.size()));
    maskImage->values.Set("_Feather", shown.featherPixels);
    maskImage->SetAlpha(holes_.empty() ? inkWithoutHole : inkWithHole);

    // The focus shows a hand of its own.
    hand->GetObject().SetActive(shown.allowHolePassThrough && !holes_.empty() && !SelectFormsManager::CheckSelectShow());
    UI_Win_BattleMessage::ShowPrompt(!shown.allowHolePassThrough && !UI_Win_BattleMessage::IsTyping());
}

bool KeshBattleMessageMaskParam::CatchesAt(Vec2 screenPoint) const {
    if (!shown.allowHolePassThrough) return true;
    return std::ranges::none_of(holes_, [&](const Area& hole) { return hole.Contains(screenPoint); });
}

void UI_Win_BattleMessageMask::StartupOrRefreshMask(BattleMessageMaskUIParam mask) {
    const std::shared_ptr<UI_Win_BattleMessageMask> window = Instance();
    window->wanted_ = std::move(mask);
    window->IsOpen() ? window->OnShowing(nullptr) : Visitor::Window()->Open(window);
}

void UI_Win_BattleMessageMask::OnInitialize() {
    Parts().clickButton->clicked.Add(this, [this] { PressMask(wanted_.onClick); });
}

void UI_Win_BattleMessageMask::OnShowing(const UIParam& param) {
    if (const auto mask = ParamAs<BattleMessageMaskUIParam>(param)) wanted_ = *mask;
    Parts().shown = wanted_;
    Parts().UpdateHoles();
}

bool UI_Win_BattleMessageMask::TryHandleConfirm() {
    PressMask(wanted_.onConfirm);
    return true;
}

}  // namespace tallivar
