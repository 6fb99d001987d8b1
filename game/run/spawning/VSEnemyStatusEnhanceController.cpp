/*
 * Raises the strength of a new creature in two separate steps. The wave step overwrites the base
 * attack and health with values from a table, while the tide step puts modifiers on top of the
 * base values. Those modifiers belong to an object held by the creature's death callback, so their
 * lifetime follows that callback. Both steps end by filling the health, because the maximum has
 * just changed.
 */
#include "game/run/spawning/VSEnemyStatusEnhanceController.h"

#include <cmath>
#include <memory>

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/status/CharacterExtraStatus.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/waves/SurvivalTide.h"
#include "game/run/waves/VSBattleWaveController.h"
#include "game/world/rooms/RoomCreateForm.h"

namespace tallivar {

namespace {

// The bonus that the tide gives to one creature, as long as this object exists.
class TideBoost {
public:
    TideBoost(CharacterTotalController& enemy, const SurvivalTide::Strength& strength)
        : status_(enemy.status), speed_(strength.row->speedAddRate) {
        const auto& rows = SurvivalTide::Rows();
        // The rates of all rows up to the current one are multiplied, and extra steps repeat the
        // current row. With index 2 and an extra count of 1, rows 0, 1, 2 and 2 are used. A
        // negative extra count adds nothing.
        for (int step = 0; step <= strength.index + std::max(strength.extraEnhanceCount, 0); ++step) {
            const SurviveTideVO& row = *rows[std::min(step, strength.index)];
            attack_.rate *= row.attackAddRate;
            health_.rate *= row.hpAddRate;
        }
        if (enemy.extraStatus && strength.row->effectAddValue != 0) {
            effectHitRate_ = enemy.extraStatus->Modify(ExtraAttrType::EffectHitRate, ModifierType::Add, strength.row->effectAddValue);
        }
        Switch(true);
    }
    // A copy would remove the modifiers in its own destructor, while the first object still counts
    // on them.
    TideBoost(const TideBoost&) = delete;
    ~TideBoost() { Switch(false); }

private:
    void Switch(bool on) {
        using enum CharacterStatusType;
        for (const auto& [type, modifier] :
             {std::pair(attackValue, &attack_), std::pair(maxHP, &health_), std::pair(speedValue, &speed_)}) {
            // The status is looked up again on each switch, because it may be gone when the boost
            // ends.
            FloatNumeric* numeric = status_ ? status_->GetStatusByType(type) : nullptr;
            if (!numeric) continue;
            on ? numeric->AddModifier(*modifier) : void(numeric->RemoveModifier(*modifier));
            numeric->Calculation();
        }
    }

    Ref<CharacterStatus> status_;
    FloatModifierMulti attack_{1}, health_{1}, speed_;
    ExtraHandle effectHitRate_;
};

void SetBase(CharacterStatus& status, CharacterStatusType type, float value) {
    FloatNumeric* numeric = status.GetStatusByType(type);
    if (!numeric) return;
    numeric->SetBaseValue(value);
    numeric->Calculation();
}

}  // namespace

void VSEnemyStatusEnhanceController::EnhanceEnemyWithWave(CharacterTotalController& enemy) const {
    CharacterStatus& status = *enemy.status;
    // The wave counter starts one lower than the table, so wave 0 reads the row for 1.
    const auto* row =
        waveToAttributeCfg::Instance().GetDataOrLastByRole(session_.Data->hardLevel, session_.Wave->CurrentWave + 1, status.statusID);
    // Without a row the creature keeps the values that it already has.
    if (!row) return;
    SetBase(status, CharacterStatusType::attackValue, row->attackValue);
    SetBase(status, CharacterStatusType::maxHP, row->maxHP);
    status.SetHP(status.MaxHP());
}

void VSEnemyStatusEnhanceController::EnhanceEnemyWithTideTime(CharacterTotalController& enemy) const {
    const RoomCreateForm* room = VSBattleManager::currentRoom();
    if (!room || !room->survivalTide || !room->survivalTide->running) return;
    const SurvivalTide::Strength strength = room->survivalTide->GetVO();
    if (!strength.row) return;

    // The callback only holds the boost. The boost ends when the callback has been called or removed.
    enemy.onDeadAction1.Once([boost = std::make_shared<TideBoost>(enemy, strength)] {});
    // Must follow the boost, or the creature would start with less than its raised maximum.
    enemy.status->SetHP(enemy.status->MaxHP());
}

}  // namespace tallivar
