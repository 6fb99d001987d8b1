#include "game/battle/feedback/tips/TipShowManagerBase.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/input/Devices.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/Layout.h"
#include "engine/ui/pointers/Hits.h"
#include "game/assets/UILoadManager.h"
#include "game/common/geometry/Shapes.h"
#include "game/ui/components/press/UIComponentEventAdapter.h"

namespace tallivar {

void TipShowManagerBase::Describe(Fields<TipShowManagerBase>& f) {
    f.Base<EffectShowManagerBase>();
    f("prefabKey", &TipShowManagerBase::prefabKey);
}

UIComponent* TipShowManagerBase::Open(SceneObject& anchor, SceneObject& parent) {
    Hide();
    SceneObject* object = UILoadManager::instance()->CreateAsset(prefabKey, this);
    if (!object) return nullptr;

    object->SetParent(&parent, Keep::LocalValues);
    object->SetLocalScale(Vec3(1));
    popup_ = object->Need<UIComponent>();
    anchor_ = anchor;
    return Popup();
}

void TipShowManagerBase::Hide() {
    presses_.clear();
    if (UIComponent* popup = std::exchange(popup_, nullptr).Get()) popup->onDespawn.Raise();
}

void TipShowManagerBase::OnLate() {
    if (!popup_) return;
    if (!anchor_ || !anchor_->IsActive()) return Hide();
    Refresh();
    UpdateTipsUIPos();
    TryHideOnPointerRelease();
}

// ---- Position

void TipShowManagerBase::UpdateTipsUIPos() {
    Rect& popup = popup_->GetRect();
    Layout::UpdateNow();
    popup.GetObject().SetPosition(anchor_->Position());
    if (const Canvas* canvas = Canvas::RootOf(popup.GetObject())) AdjustPopupPosition(popup, canvas->GetRect());
}

void TipShowManagerBase::ShiftInside(Rect& popup, const Rect& canvas) {
    constexpr float margin = 12;
    const Area screen = canvas.ScreenBox();
    const Vec2 inset = margin * Vec2(canvas.GetObject().Scale());
    SceneObject& object = popup.GetObject();
    object.SetPosition(object.Position() + Vec3(ConstrainRect(popup.ScreenBox(), {screen.min + inset, screen.max - inset}), 0));
}

// ---- Closing on a tap

void TipShowManagerBase::TryHideOnPointerRelease() {
    constexpr int mouse = -1;
    const Devices& devices = The<Devices>();
    bool closes = false;

    for (const Touch& touch : devices.Touches()) {
        if (touch.phase == Touch::Phase::Began) presses_.push_back({touch.finger, touch.position});
        if (touch.IsOver()) closes |= EndsAsTapElsewhere(touch.finger, touch.position) && touch.phase == Touch::Phase::Ended;
    }
    if (devices.WentDown(MouseControl::LeftButton)) presses_.push_back({mouse, devices.MousePosition()});
    if (devices.WentUp(MouseControl::LeftButton)) closes |= EndsAsTapElsewhere(mouse, devices.MousePosition());
    if (closes) Hide();
}

bool TipShowManagerBase::EndsAsTapElsewhere(int pointer, Vec2 position) {
    const auto press = std::ranges::find(presses_, pointer, &Press::pointer);
    if (press == presses_.end()) return false;
    const Vec2 start = press->position;
    presses_.erase(press);
    return !IsDrag(start, position) && !IsPointerOnCurrentPopup(position);
}

bool TipShowManagerBase::IsDrag(Vec2 start, Vec2 end) {
    return glm::distance(start, end) > UIComponentEventAdapter::GetPixelDragThreshold();
}

// Checks the popup's rectangle, because the popup itself doesn't receive pointer events.
bool TipShowManagerBase::IsPointerOnCurrentPopup(Vec2 screenPoint) const {
    if (!Anchor()) return false;
    const auto isOnAnchor = [&](const Hit& hit) { return hit.object && hit.object->IsWithin(*anchor_); };
    return popup_->GetRect().ContainsScreenPoint(screenPoint) || std::ranges::any_of(HitsAt(screenPoint), isOnAnchor);
}

}  // namespace tallivar
