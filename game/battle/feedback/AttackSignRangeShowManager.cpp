/*
 * Lends ground signs from one pool for each shape, gives each a position, a lifetime and a colour,
 * and starts a coroutine that counts the lifetime down. HideSign, the end of that time and the end
 * of the coroutine all remove a sign in the same way, by raising its `onDespawn`. A pool is
 * created with the first sign of its shape, so a null pool means that none was shown yet.
 */
#include "game/battle/feedback/AttackSignRangeShowManager.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/assets/AssetPool.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/effects/RenderWarmupUtility.h"
#include "game/presentation/signs/SectorMeshDrawer.h"

namespace tallivar {
namespace {

// Removes a warning when its coroutine ends for any reason.
struct SignReturn {
    ~SignReturn() {
        if (sign) sign->onDespawn.Raise();
    }

    Loan<RangeSign> sign;
};

// Counts each frame, because a wait for a number of seconds would continue during a pause.
Routine CountLifeOf(Loan<RangeSign> sign) {
    // Declared before the first wait, so that its destructor also runs if the coroutine is
    // destroyed while it waits for a frame. A line after the loop would be skipped then.
    const SignReturn atEnd{sign};
    // The loan is tested again after each wait, because the sign can be removed in between.
    // `lifeTime` is read in each round, so a change takes effect while the sign is visible.
    do {
        co_await NextFrame();
        // A battle that has started but isn't running is paused. Before the start of a battle the
        // timer continues, although `isRunning` may be false.
        const bool isPaused = BattleFlags::Now().isStartBattle && !BattleFlags::Now().isRunning;
        if (sign && !isPaused) sign->timer += Time::Delta();
    } while (sign && sign->timer + Time::tolerance < sign->lifeTime);
}

}  // namespace

REGISTER(AttackSignRangeShowManager);

AttackSignRangeShowManager::AttackSignRangeShowManager() = default;
AttackSignRangeShowManager::~AttackSignRangeShowManager() = default;

template <class Sign>
Sign* AttackSignRangeShowManager::Show(std::unique_ptr<AssetPool>& pool, const AssetRef<Template>& original, Vec3 position, float lifeTime,
                                       Colour colour) {
    // Tested before the pool is created, so a template without the requested component leaves
    // `pool` null.
    if (!original || !original->Root().Get<Sign>()) return nullptr;
    if (!pool) pool = std::make_unique<AssetPool>(original, EffectLayer());

    Sign& sign = pool->Lend(original->Name(), {})->template Need<Sign>();
    sign.GetObject().SetPosition(position);
    sign.Restart(lifeTime);
    sign.SetColor(colour);
    CoroutineManager::instance()->StartManagedCoroutine(CountLifeOf(&sign), ManagedCoroutineGroup::Battle);
    return &sign;
}

RangeSignLine* AttackSignRangeShowManager::ShowSignLine(Vec3 position, float length, float width, float lifeTime, Quat rotation,
                                                        Colour colour) {
    auto* sign = Show<RangeSignLine>(linePool_, TallivarGameConfigSetting::instance()->RangeShow_Line, position, lifeTime, colour);
    if (!sign) return nullptr;
    sign->SetLength(length, width);
    sign->GetObject().SetRotation(rotation);
    return sign;
}

RangeSignCircle* AttackSignRangeShowManager::ShowSignCircle(Vec3 centre, float radius, float lifeTime, Colour colour) {
    auto* sign = Show<RangeSignCircle>(circlePool_, TallivarGameConfigSetting::instance()->RangeShow_Circle, centre, lifeTime, colour);
    if (sign) sign->SetRadius(radius);
    return sign;
}

void AttackSignRangeShowManager::HideSign(RangeSign* sign) {
    if (sign) sign->onDespawn.Raise();
}

void AttackSignRangeShowManager::Restart() { SectorMeshDrawer::DisposeAll(); }

int AttackSignRangeShowManager::ShownCount() const {
    return (linePool_ ? linePool_->ActiveCount() : 0) + (circlePool_ ? circlePool_->ActiveCount() : 0);
}

void AttackSignRangeShowManager::WarmupVisualAssets() {
    if (const AssetRef<Template>& circle = TallivarGameConfigSetting::instance()->RangeShow_Circle)
        RenderWarmupUtility::TouchVisualDependencies(circle->Root());
}

}  // namespace tallivar
