/*
 * Carries a hit from character to character in timed jumps. `StartBounce` sets up the flight and
 * reaches the first character. After that `Fly` only counts down to the next `Jump`, which looks
 * for the nearest permitted target and passes it to `Reach`. `Reach` adds it to the end of
 * `visited_`, where the next `Jump` finds its starting point. The projectile clears itself when it
 * has no jumps or no targets left.
 */
#include "game/battle/hit/projectiles/kinds/BounceProjectile.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/ProjectileUtility.h"
#include "game/battle/hit/volumes/Countdown.h"
#include "game/common/Marks.h"
#include "game/common/RandomValues.h"
#include "game/presentation/effects/FXBase.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

namespace {

SceneObject& CommonPointOf(const CharacterTotalController& total) {
    return total.pointManager ? total.pointManager->CommonPoint() : total.GetObject();
}

}  // namespace

REGISTER(BounceProjectile);

void BounceProjectile::Describe(Fields<BounceProjectile>& f) {
    f.Base<ProjectileBase>();
    f("maxBounceCount", &BounceProjectile::maxBounceCount);
    f("bounceInterval", &BounceProjectile::bounceInterval);
    f("bounceRange", &BounceProjectile::bounceRange);
    f("repeatable", &BounceProjectile::repeatable);
    f("bounceFXName", &BounceProjectile::bounceFXName).Mark(EffectId);
    f("lineFXName", &BounceProjectile::lineFXName).Mark(EffectId);
    f("lineLifeTime", &BounceProjectile::lineLifeTime);
    f("bounceAudioId", &BounceProjectile::bounceAudioId).Mark(AudioId);
}

void BounceProjectile::StartBounce(CharacterTotalController* start) {
    visited_.clear();
    bouncesLeft_ = maxBounceCount;
    untilJump_ = bounceInterval;
    isBouncing_ = true;
    extraTaken_ = false;
    if (start) Reach(*start);
}

void BounceProjectile::Fly(float deltaTime) {
    if (!isBouncing_) return;
    untilJump_ -= deltaTime;
    if (!HasRunOut(untilJump_)) return;
    // The overshoot is dropped, so a long step makes one jump, not several.
    untilJump_ = bounceInterval;
    Jump();
}

void BounceProjectile::Jump() {
    // Extra jumps are requested once per flight, when the normal ones are used up. With
    // `maxBounceCount` 3, the fourth call finds 0 left. If it gets 2 more, calls four and five
    // jump and call six ends the projectile. If it gets none, call four ends it, one interval
    // after its last jump.
    if (bouncesLeft_ <= 0 && !std::exchange(extraTaken_, true)) bouncesLeft_ = TakeExtraBounces();
    if (bouncesLeft_-- <= 0) return Clear();

    // If the last character is gone, the search starts at the projectile's own position, no line
    // is drawn, and a repeatable projectile may pick any target in range.
    const CharacterTotalController* present = visited_.empty() ? nullptr : visited_.back().Get();
    const Vec3 from = present ? present->Position() : GetObject().Position();
    CharacterTotalController* next = ProjectileUtility::NearestTarget(*this, from, bounceRange, [&](const CharacterTotalController& total) {
        return repeatable ? &total != present : std::ranges::none_of(visited_, [&](const auto& visited) { return visited == &total; });
    });
    if (!next) return Clear();

    if (FXBase* line = present ? FXManager::CreateAssetFX(lineFXName, FXManager::instance()) : nullptr) {
        line->Release({}, Vec3(1), {}, {Ref(CommonPointOf(*present)), Ref(CommonPointOf(*next)), lineLifeTime});
    }
    if (!bounceAudioId.empty()) PlaySound(bounceAudioId);
    SetMoveDir(next->Position() - from);
    Reach(*next);
}

void BounceProjectile::Reach(CharacterTotalController& total) {
    visited_.push_back(total);
    GetObject().SetPosition(CommonPointOf(total).Position());
    FXManager::Play(bounceFXName, GetObject().Position());
    // The owner is marked as visited too, but takes no damage.
    if (damageComponent && ownerTotal != &total) damageComponent->ManualDamage(total);
}

void BounceProjectile::OnClearing(bool) {
    visited_.clear();
    isBouncing_ = false;
}

REGISTER(ChainProjectile);

void ChainProjectile::Describe(Fields<ChainProjectile>& f) {
    f.Base<BounceProjectile>();
    f("extraBounce", &ChainProjectile::extraBounce);
    f("extraBounceCount", &ChainProjectile::extraBounceCount);
    f("extraBounceChance", &ChainProjectile::extraBounceChance);
}

// A value of 25 gives a chance of 0.25. Without `extraBounce`, no random number is drawn.
int ChainProjectile::TakeExtraBounces() { return extraBounce && The<Random>().Chance(extraBounceChance / 100) ? extraBounceCount : 0; }

}  // namespace tallivar
