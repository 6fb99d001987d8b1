#include "game/ui/hub/square/Slip.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Layout.h"
#include "engine/ui/places/LayoutElement.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/common/Marks.h"
#include "game/common/text/I18n.h"
#include "game/input/receivers/ReceiverBase.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/SetText.h"
#include "game/world/hub/Remark.h"
#include "game/world/interaction/InteractionManager.h"

namespace tallivar {
namespace {

constexpr float heightAboveThing = 2.6f;  // metres
constexpr float fadeTime = 0.12f, turnTime = 0.2f;

// In canvas units
constexpr float rise = 14;
constexpr float widestLine = 560;
constexpr float tailMargin = 36;

}  // namespace

void Slip::Describe(Fields<Slip>& f) {
    f("paper", &Slip::paper);
    f("group", &Slip::group);
    f("button", &Slip::button);
    f("tail", &Slip::tail);
    f("front", &Slip::front);
    f("back", &Slip::back);
    f("title", &Slip::title);
    f("line", &Slip::line);
    f("lineRoom", &Slip::lineRoom);
    f("turnAudioId", &Slip::turnAudioId).Mark(AudioId);
}
REGISTER(Slip);

void Slip::Follow(Ref<InteractionManager> search, Ref<ReceiveButtonBase> key) {
    search_ = search;
    key_ = key;
}

void Slip::OnCreated() {
    button->clicked.Add(this, &Slip::Use);
    Visitor::Localization()->AddListener(CHANGED, this, &Slip::WriteTexts);
}

void Slip::OnDisabled() {
    thing_ = nullptr;
    shown_ = 0;
    if (paper) paper->GetObject().SetActive(false);
}

void Slip::Use() {
    if (search_ && search_->HasCanInteractObject()) search_->HandleInteraction();
}

InteractableBase* Slip::FindUsable() const {
    const bool isKeyOn = ReceiverBase::IsGlobalInputEnabled() && (!key_ || key_->IsEnable());
    return isKeyOn && search_ && search_->IsActive() ? search_->CurrentTarget().As<InteractableBase>().Get() : nullptr;
}

void Slip::OnLate() {
    const Ref<InteractableBase> found = FindUsable();
    if (found && found != thing_) HangAbove(*found);

    shown_ = thing_ && Camera::Main() ? MoveTowards(shown_, found ? 1 : 0, Time::UnscaledDelta() / fadeTime) : 0;
    paper->GetObject().SetActive(shown_ > 0);
    if (shown_ == 0) {
        thing_ = nullptr;
        return;
    }

    const Ref<Remark> remark = thing_.As<Remark>();
    group->SetAlpha(shown_);
    Turn(remark && remark->IsBeingRead());
    Place();
}

void Slip::HangAbove(InteractableBase& thing) {
    thing_ = thing;
    shown_ = turned_ = 0;
    WriteTexts();
}

void Slip::WriteTexts() {
    if (!thing_) return;
    SetText(title, ToLocalizeStr(thing_->context));
    if (const Ref<Remark> remark = thing_.As<Remark>()) {
        SetText(line, ToLocalizeStr(remark->line));
        lineRoom->SetPreferred({std::ceil(line->PreferredSize(widestLine).x), -1});
    }
}

// Switches between front and back in the middle of the turn, when the paper is seen from the edge.
void Slip::Turn(bool toBack) {
    if (toBack && turned_ == 0) PlaySound(turnAudioId);
    turned_ = MoveTowards(turned_, toBack ? 1 : 0, Time::UnscaledDelta() / turnTime);

    const float facing = std::cos(turned_ * pi);
    front->SetActive(facing >= 0);
    back->SetActive(facing < 0);
    paper->GetObject().SetLocalScale({1, std::abs(facing), 1});
}

void Slip::Place() {
    const Vec3 hook = thing_->GetTransform().Position() + Vec3(0, heightAboveThing, 0);
    const std::optional<Vec2> point = GetRect().FromScreen(Camera::Main()->WorldToScreen(hook));
    if (!point) return;

    // The paper's size depends on the visible side.
    Layout::UpdateNow();
    const Vec2 half = paper->Size() / 2.f;
    const Vec2 wanted = *point + Vec2(0, half.y + tail->Height() - rise * (1 - shown_));
    const Area room = GetRect().Box();
    const Vec2 middle = glm::clamp(wanted, room.min + half, room.max - half);
    paper->SetAnchoredPosition(middle);

    // If the paper was moved because of an edge, the tail still points at the object.
    const float reach = half.x - tailMargin;
    tail->SetAnchoredPosition({Clamp(wanted.x - middle.x, -reach, reach), tail->AnchoredPosition().y});
}

}  // namespace tallivar
