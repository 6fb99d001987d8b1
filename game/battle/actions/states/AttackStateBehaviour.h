#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"

namespace tallivar {

class BattleObjectTrigger;
struct BattleDamageObject;

// One attack volume of a state, and when it is open.
class BattleCmd {
public:
    static void Describe(Fields<BattleCmd>& f);

    std::string key;
    // By default from "hit" for `attackTime` seconds
    std::vector<StateRange> attackRange;
    float attackTime = 0.1f;
    // Cuts each range into 1 + the character's `multiDamageNum` openings, each of which hits anew.
    bool allowMultiDamage = false;

    // When others can see the blow coming: by default the 0.35 s before each range. With `needRangeOver` a time above 1 counts as 1
    std::vector<StateRange> checkAttackRange;
    bool needRangeOver = false;
    bool IsAttackCheck(float normalisedTime) const;

    // The volume, from the first time that the state is entered. Null for a key that the character lacks.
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

// An attack: it is announced to the character's combat hub, and opens attack volumes at their times.
class AttackStateBehaviour : public BaseStateBehaviour {
public:
    static void Describe(Fields<AttackStateBehaviour>& f);

    std::vector<BattleCmd> battleArr;
    bool faceTarget = false;  // turns the character to the aim on entering

    // Whether any of its blows can be seen coming now.
    bool IsAttackCheck() const;

protected:
    void Enter() override;
    void Update() override;
    void Leave() override;

private:
    void FollowCommands();
};

}  // namespace tallivar
