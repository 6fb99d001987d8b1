/*
 * Moves a card's face by two progress values, which OnFrame advances and Show turns into position,
 * angle and opacity. Deal and Change request the frame hook. OnFrame gives it up once both values
 * have arrived, so a card at rest needs no updates.
 */
#include "game/ui/battle/cards/CardMotion.h"

#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/pointers/FirstLook.h"

namespace tallivar {
namespace {

constexpr float cardRise = 16, cardRiseSeconds = 0.08f;
constexpr float cardDealSeconds = 0.15f, cardDealTurn = 6;
constexpr Vec2 cardDealOffset{-90, -24};

}  // namespace

void CardMotion::Describe(Fields<CardMotion>& f) { f("face", &CardMotion::face); }
REGISTER(CardMotion);

void CardMotion::Deal(float delay) {
    // A delay of 0.3 seconds starts at -2. It takes 0.3 seconds to reach 0 and 0.15 more to reach
    // 1.
    dealt_ = -delay / cardDealSeconds;
    WantHook(Hook::Frame, true);
    Show();
    FirstLook::Begin(GetObject());
}

void CardMotion::Change(bool& flag, bool on) {
    flag = on;
    WantHook(Hook::Frame, true);
}

void CardMotion::OnFrame() {
    const float wanted = isPointedAt_ || isFocused_ ? 1 : 0;
    risen_ = MoveTowards(risen_, wanted, Time::UnscaledDelta() / cardRiseSeconds);
    dealt_ = std::min(dealt_ + Time::UnscaledDelta() / cardDealSeconds, 1.f);
    Show();
    if (risen_ == wanted && dealt_ == 1) WantHook(Hook::Frame, false);
}

void CardMotion::OnDisabled() {
    // A disabled card jumps to its resting state, so no half-finished movement is left when it is
    // enabled again.
    isPointedAt_ = isFocused_ = false;
    risen_ = 0;
    dealt_ = 1;
    if (face) Show();
}

void CardMotion::Show() const {
    const float toGo = 1 - Eased(Ease::CubicOut, dealt_);
    face->SetAnchoredPosition(cardDealOffset * toGo + Vec2(0, cardRise * Eased(Ease::QuadOut, risen_)));
    face->GetObject().SetLocalAngles({0, 0, cardDealTurn * toGo});
    // The face is fully opaque after half of the slide.
    face->Need<Group>().SetAlpha(2 * dealt_);
}

}  // namespace tallivar
