#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"

namespace tallivar {

class BattleObjectTrigger;
struct BattleDamageObject;

// An attack volume of a state, with the times at which it is active.
class BattleCmd {
public:
    static void Describe(Fields<BattleCmd>& f);

    std::string key;
    // The times at which the volume is active. Default: from "hit" for `attackTime` seconds
    std::vector<StateRange> attackRange;
    float attackTime = 0.1f;
    // Splits each range into 1 + the character's `multiDamageNum` parts, each of which can hit a target again.
    bool allowMultiDamage = false;

    // The times at which other characters can see the attack coming. Default: the last 0.35 s before each range. With `needRangeOver` a
    // time above 1 is treated as 1
    std::vector<StateRange> checkAttackRange;
    bool needRangeOver = false;
    bool IsAttackCheck(float normalisedTime) const;

    // The volume, set when the state is first entered. Null if the character has no volume with this key.
    const BattleDamageObject* battleObject = nullptr;

private:
    friend class AttackStateBehaviour;

    void Start(CharacterTotalController& total, const StateMachine& machine, int layer);
    void Follow(const StateInfo& state, bool isHitStopped);
    bool IsOpen() const;
    void Close();
    void SwitchVolume(bool on) const;

    Ref<BattleObjectTrigger> trigger_;
    std::vector<RangeWatch> openings_;
    std::vector<ValidRange> checkRanges_;
};

// An attack. It registers with the character's BattleObjectManager, and activates its attack volumes at the given times.
class AttackStateBehaviour : public BaseStateBehaviour {
public:
    static void Describe(Fields<AttackStateBehaviour>& f);

    std::vector<BattleCmd> battleArr;
    bool faceTarget = false;  // turns the character towards its aim when the state is entered

    // True while other characters can see one of its hits coming.
    bool IsAttackCheck() const;

protected:
    void Enter() override;
    void Update() override;
    void Leave() override;

private:
    void FollowCommands();
};

}  // namespace tallivar
