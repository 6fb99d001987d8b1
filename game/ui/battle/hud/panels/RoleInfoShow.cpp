/*
 * Shows the hero's health as a text and two bars, one for the health that is left and one that
 * trails behind it after a loss. SetHPNum only stores the numbers; UpdateHPShow writes the text
 * and moves the bars step by step, so it has to be called repeatedly. InitShow and
 * ForceShowPlayerDeadHP skip the movement by setting the bars directly.
 */
#include "game/ui/battle/hud/panels/RoleInfoShow.h"

#include <algorithm>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/ui/battle/controls/Gauges.h"
#include "game/ui/battle/controls/HeroAgent.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void RoleInfoShow::Describe(Fields<RoleInfoShow>& f) {
    f("changeSpeed", &RoleInfoShow::changeSpeed);
    f("image_HPShow", &RoleInfoShow::image_HPShow);
    f("image_HPLost", &RoleInfoShow::image_HPLost);
    f("image_RoleIcon", &RoleInfoShow::image_RoleIcon);
    f("txt_HPShow", &RoleInfoShow::txt_HPShow);
}
REGISTER(RoleInfoShow);

void RoleInfoShow::InitShow(const CharacterStatus& status) {
    // This has to come first, or SetHPNum would still store a health of 0.
    ClearForceShowDeadHP();
    SetHPNum(status);
    image_HPShow->SetFill(Share());
    image_HPLost->SetFill(Share());
    UpdateHPShow(0);
    if (AssetRef<Sprite> portrait = HeroPortrait()) image_RoleIcon->SetSprite(std::move(portrait));
}

void RoleInfoShow::SetHPNum(const CharacterStatus& status) {
    maxHP_ = std::max(1, ShownHealth(status.MaxHP()));
    const int hp = isForceShowDeadHP_ ? 0 : std::max(0, ShownHealth(status.HP()));
    if (hp < std::exchange(hp_, hp)) lostHold_ = LostHoldSeconds;
}

void RoleInfoShow::UpdateHPShow(float deltaTime) {
    SetText(txt_HPShow, "{0}/{1}", hp_, maxHP_);
    const float fill = Lerp(image_HPShow->Fill(), Share(), deltaTime * changeSpeed);
    image_HPShow->SetFill(fill);

    lostHold_ -= deltaTime;
    // The lost part stands still while the hold lasts and then follows the other bar. The maximum
    // lifts it along when healing raises that bar, so it never ends below it.
    image_HPLost->SetFill(std::max(fill, Lerp(image_HPLost->Fill(), fill, lostHold_ > 0 ? 0 : deltaTime * changeSpeed)));
}

void RoleInfoShow::ForceShowPlayerDeadHP(const CharacterStatus& status) {
    isForceShowDeadHP_ = true;
    SetHPNum(status);
    image_HPShow->SetFill(0);
    image_HPLost->SetFill(0);
    UpdateHPShow(0);
}

}  // namespace tallivar
