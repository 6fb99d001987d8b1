#pragma once

#include "engine/core/Event.h"
#include "game/battle/hit/damage/BeHurtInfo.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

class BeDamagedExtra;

// Lets a hurt body take hits. It calculates the damage, reduces the character's health, and shows the hit.
class BeDamagedBattleComponent : public BattleComponentBase {
public:
    static void Describe(Fields<BeDamagedBattleComponent>& f);

    // If true, hits cause no damage. Their type is `NoHurt`, and listeners can't change that.
    bool isInvincible = false;

    // The character only flinches at hits with more force than this.
    float superArmor = 0;
    bool hasPush = true;  // whether hits without a flinch still push the character
    float pushShare = 1;
    // The whole length of the latest flinch, in seconds.
    float hurtTime = 0;

    // The sounds and effects of this body when it is hit: the first such component at or below this object, or null.
    Ref<BeDamagedExtra> beDamagedExtra;

    // onHurting is raised before the damage is calculated. onHurted is raised after the health was changed and the hit was shown
    Event<DamageBattleComponent&, BeDamagedBattleComponent&> onHurting;
    Event<DamageBattleComponent&, BeHurtInfo&> onHurted;

    // Processes a hit. Called by `ManualDamage`, which has set the attacker and the target.
    void BeHurted(BeHurtInfo& info);

    void Init(BattleObjectTrigger& trigger) override;

protected:
    // Shows the damage of a hit as a floating number.
    virtual void ShowDamage(const BeHurtInfo& info, Vec3 position);

private:
    void Fill(BeHurtInfo& info) const;
    void Amend(BeHurtInfo& info);
    static void TakeHealth(BeHurtInfo& info);
    void ChooseType(BeHurtInfo& info);
    void Show(const BeHurtInfo& info);
    void Push(const BeHurtInfo& info) const;
};

// Returns the first hurt body of a character, or null.
BeDamagedBattleComponent* FirstHurtBody(const CharacterTotalController& total);

}  // namespace tallivar
