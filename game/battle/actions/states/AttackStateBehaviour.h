#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/battle/actions/states/BaseStateBehaviour.h"
#include "game/battle/actions/states/StateRange.h"

namespace tallivar {

class BattleObjectTrigger;
struct BattleDamageObject;

// An attack volume that is activated during a state, with the times for that.
class BattleCmd {
public:
    static void Describe(Fields<BattleCmd>& f);

    std::string key;
    // The time ranges in which the volume is active. By default there is one, which starts at the event "hit" of the state's animation and
    // lasts for `attackTime` seconds
    std::vector<StateRange> attackRange;
    float attackTime = 0.1f;
    // If true, each time range of `attackRange` is split into 1 + the character's `multiDamageNum` parts, and each part can hit the same
    // target again.
    bool allowMultiDamage = false;

    // The time ranges in which other characters can see the attack coming. By default these are the last 0.35 s before the volume becomes
    // active. With `needRangeOver`, a range that reaches to the end of the animation lasts until the state is left, even if that is later
    std::vector<StateRange> checkAttackRange;
    bool needRangeOver = false;
    bool IsAttackCheck(float normalisedTime) const;

    // The character's attack volume with the name `key`. It is set when the state is first entered, and null if there is no such volume.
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

// The attack of a character during a state. It activates the character's attack volumes at the given times, and is listed in its
// BattleObjectManager meanwhile.
class AttackStateBehaviour : public BaseStateBehaviour {
public:
    static void Describe(Fields<AttackStateBehaviour>& f);

    std::vector<BattleCmd> battleArr;
    bool faceTarget = false;  // turns the character towards its aim when the state is entered

    // Returns whether other characters can currently see one of this attack's hits coming.
    bool IsAttackCheck() const;

protected:
    void Enter() override;
    void Update() override;
    void Leave() override;

private:
    void FollowCommands();
};

}  // namespace tallivar
