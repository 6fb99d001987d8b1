#pragma once

#include "engine/core/Event.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

class BeDamagedExtra;

// Lets a hurt body take hits: it works out what a blow costs, takes it from its character's health, and shows it.
class BeDamagedBattleComponent : public BattleComponentBase {
public:
    static void Describe(Fields<BeDamagedBattleComponent>& f);

    // Every hit is `NoHurt`, and skips both amend stages.
    bool isInvincible = false;

    // Only a blow whose `hitRate` is above this makes the character flinch.
    float superArmor = 0;
    bool hasPush = true;  // whether the other blows still push it
    float pushShare = 1;
    // How many seconds the last flinch is to last.
    float hurtTime = 0;

    // Its feedback: the first on its object or below it, if any.
    Ref<BeDamagedExtra> beDamagedExtra;

    // Before anything is computed; and after health is written and the hit is shown
    Event<DamageBattleComponent&, BeDamagedBattleComponent&> onHurting;
    Event<DamageBattleComponent&, BeHurtInfo&> onHurted;

    // The target's side of a hit, for `ManualDamage`, which has filled in who hits whom.
    void BeHurted(BeHurtInfo& info);

    void Init(BattleObjectTrigger& trigger) override;

protected:
    // The floating number of a hit that took health.
    virtual void ShowDamage(const BeHurtInfo& info, Vec3 position);

private:
    void Fill(BeHurtInfo& info) const;
    void Amend(BeHurtInfo& info);
    static void TakeHealth(BeHurtInfo& info);
    void ChooseType(BeHurtInfo& info);
    void Show(const BeHurtInfo& info);
    void Push(const BeHurtInfo& info) const;
};

// The character's first hurt body; null if it has none.
BeDamagedBattleComponent* FirstHurtBody(const CharacterTotalController& total);

}  // namespace tallivar
