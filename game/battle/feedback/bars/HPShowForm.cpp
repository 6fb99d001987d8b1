/*
 * Keeps and paints the state of one health bar. `Show` starts or prolongs it, `Update` advances
 * its timers and values once per frame, and `Paint` only reads the results. `hpRate` is the real
 * health, while `currentHPRate` lags behind it after a hit, and the strip between the two shows
 * the lost health. `Show` needs a character with a status, because it reads the health without a
 * check.
 */
#include "game/battle/feedback/bars/HPShowForm.h"

#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Painter.h"
#include "engine/ui/drawing/Slices.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/feedback/bars/ExtraHPShowManager.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/passives/defence/ExtraHPSkillAbility.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {
namespace {

// Paints a box without its upper right and lower left corners, in the style of the UI. Only the part up to `share` of the width is painted.
void PaintCutBox(Painter& painter, const Area& box, float share, Colour colour) {
    constexpr float cutShare = 0.4f, leastCut = 5;
    if (share <= 0) return;
    painter.SetColour(colour);
    const float end = box.At(Vec2(Clamp01(share))).x, cut = box.Size().y * cutShare;
    // Small boxes stay rectangular: a height of 8 gives a cut of 3.2, which is below 5. A height
    // of 20 gives a cut of 8.
    if (cut < leastCut) return painter.Add(Patch{.box = {box.min, {end, box.max.y}}});

    const auto bottom = [&](float x) { return Vertex{{x, box.min.y + std::max(box.min.x + cut - x, 0.f)}}; };
    const auto top = [&](float x) { return Vertex{{x, box.max.y - std::max(x - box.max.x + cut, 0.f)}}; };
    float from = box.min.x;
    // Splits the box where its slanted corners begin and end. With a width of 100, a cut of 8 and
    // a share of 0.5, it paints 0 to 8 and 8 to 50, and the last piece is empty.
    for (const float edge : {box.min.x + cut, box.max.x - cut, box.max.x}) {
        const float to = std::min(edge, end);
        if (to > from) painter.Add(Quad{bottom(from), top(from), top(to), bottom(to)});
        from = to;
    }
}

}  // namespace

void HPShowForm::Look::Describe(Fields<Look>& f) {
    f("size", &Look::size);
    f("line", &Look::line);
    f("ink", &Look::ink);
    f("back", &Look::back);
    f("health", &Look::health);
    f("lost", &Look::lost);
    f("icon", &Look::icon);
}

void HPShowForm::Show(CharacterTotalController& character, const BeHurtInfo* hit, const TallivarGameConfigSetting& setting) {
    constexpr float hiddenAlpha = 0.1f;
    const bool isNew = !(showTotal == &character);
    // Resets every value for a new character, including `alpha`, so the bar fades in from nothing.
    if (isNew) *this = {.characterId = character.Id(), .showTotal = character, .isElite = character.HasTag(EntityTag::Elite)};
    if (isNew || hit) extraHPSkill = ShieldOf(character);
    showTime = setting.hpShowTime;
    isDeadShowTiming = false;

    const CharacterStatus& status = *character.status;
    hpRate = status.HPRATE();
    if (hit && alpha <= hiddenAlpha) {
        // If there are several hits before the bar is visible, uses the health before the first one.
        const float before = InverseLerp(0, status.MaxHP(), hit->oriHp);
        // With a maximum of 100, hits from 80 to 60 and then to 50 keep 0.8 here while the timer
        // runs, so the strip covers both.
        currentHPRate = delayReduceTimer > 0 ? std::max(currentHPRate, before) : before;
        currentExtraHPRate = extraHPSkill ? extraHPSkill->ExtraHPRate() : 0;
        delayReduceTimer = delayReduceWaitTime;
    } else if (alpha <= hiddenAlpha || hpRate > currentHPRate) {
        // Nothing was lost that should be shown, so both values are equal and no strip appears.
        currentHPRate = hpRate;
        delayReduceTimer = 0;
    } else if (hit && hpRate < currentHPRate) {
        // The bar is already visible, so `currentHPRate` stays and only the wait starts again.
        delayReduceTimer = delayReduceWaitTime;
    }
}

bool HPShowForm::Update(float deltaTime, const TallivarGameConfigSetting& setting) {
    const CharacterTotalController* character = showTotal.Get();
    if (!character || !character->GetObject().IsActive() || !character->status) return false;
    // `std::exchange` lets this happen only once per showing, so the time after death isn't
    // restarted in each frame. It comes before the check for expiry, so a bar whose time has just
    // run out still gets it.
    if (character->IsDead() && !std::exchange(isDeadShowTiming, true)) showTime = setting.deadHpShowTime;
    if (showTime <= 0) return false;

    // With a fade speed of 4, the last 0.5 s fade out. That leaves roughly 14 percent of the
    // opacity when the bar is removed.
    const bool fadesOut = showTime <= 2 / setting.hpShowFadeSpeed;
    alpha = Lerp(alpha, fadesOut ? 0.f : 1.f, deltaTime * setting.hpShowFadeSpeed);
    showTime -= deltaTime;

    hpRate = character->status->HPRATE();
    if (hpRate > currentHPRate) {
        currentHPRate = hpRate;
        delayReduceTimer = 0;
    } else if (delayReduceTimer > 0) {
        delayReduceTimer -= deltaTime;
    } else {
        currentHPRate = Lerp(currentHPRate, hpRate, deltaTime * changeSpeed);
    }

    const ExtraHPSkillAbility* shield = extraHPSkill.Get();
    currentExtraHPRate = shield ? Lerp(currentExtraHPRate, shield->ExtraHPRate(), deltaTime * changeSpeed) : 0;
    extraHPColor = shield && shield->CurrentExtraHP() <= 0 ? setting.extraHPRecoverColor : setting.extraHPNormalColor;

    worldPos = character->Position() + Vec3(0, character->Height(), 0) + setting.hpShowOffset;
    return true;
}

void HPShowForm::Paint(Painter& painter, Vec2 centre, const Look& look, float opacity) const {
    const auto faded = [&](Colour colour) { return colour.WithAlpha(colour.a * alpha * opacity); };
    const Area box{centre - look.size / 2.f, centre + look.size / 2.f};
    PaintCutBox(painter, {box.min - look.line, box.max + look.line}, 1, faded(look.ink));
    if (currentHPRate < 1) PaintCutBox(painter, box, 1, faded(look.back));
    // The layers overlap from the left end, so their order matters. With 0.5 health and a
    // `currentHPRate` of 0.8, only the part from 0.5 to 0.8 keeps this colour.
    if (currentHPRate > hpRate) PaintCutBox(painter, box, currentHPRate, faded(look.lost));
    PaintCutBox(painter, box, hpRate, faded(look.health));
    PaintCutBox(painter, box, currentExtraHPRate, faded(extraHPColor));
    if (!look.icon) return;

    painter.SetColour(faded(Colour::white));
    for (const Quad& quad : look.icon->Quads()) painter.AddPiece(quad, {box.min.x, centre.y});
}

}  // namespace tallivar
