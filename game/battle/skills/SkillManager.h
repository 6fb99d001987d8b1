#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/battle/character/ManagerBase.h"
#include "game/common/Numerics.h"

namespace tallivar {

class IPassiveSkill;
class SkillAbility;

// The part of a character that owns its abilities. It starts one by writing 1 into a value of the state machine, remembers which ability
// the state of that tag belongs to, and ticks cooldowns and passives in the physics step. A "hash" is the NameHash of that value and tag.
class SkillManager final : public ManagerBase {
public:
    static void Describe(Fields<SkillManager>& f);

    // The tick runs while both are set, the skill buttons work while it is enabled. Disabling closes all waiting parameters
    bool hasUpdate = true;
    bool Enable() const { return enable_; }
    void SetEnable(bool enable);
    FloatNumeric timeScale{1};  // of cooldowns and passives

    // Its abilities: those that the template lists, then all others below it. Change the list through the functions
    std::vector<Ref<SkillAbility>> skillList;
    bool AddSkill(SkillAbility& ability);
    bool RemoveSkill(SkillAbility& ability);
    Event<SkillAbility&> onSkillAdd, onSkillRemove;
    // For a revive: forgets all releases, and removes and initialises each ability.
    void ResetSkill();

    // Finding one by its id: the index or -1, the ability or null. `GetSkillAbility` remembers its last answer
    int HasSkill(std::string_view skillID) const;
    SkillAbility* FindSkillAbilty(std::string_view skillID) const;
    SkillAbility* GetSkillAbility(std::string_view skillID);

    // Starting one. It answers the hash, or none if the ability is null, has no parameter or fails its check.
    std::optional<std::uint32_t> ReleaseSkill(SkillAbility* ability);
    // The machine's value named after the ability's id, else after its type, else empty.
    std::string_view GetSkillParameter(const SkillAbility* ability) const;

    // The record of a release: cached from the press, released from the state's entry, until the ability's AnimExit removes it
    std::uint32_t AddSkillToCache(std::string_view parameter, SkillAbility& ability);
    SkillAbility* TransCacheToRelease(std::uint32_t hash);
    SkillAbility* GetReleaseSkill(std::uint32_t hash) const;
    bool RemoveSkillInRelease(std::uint32_t hash);
    // Stays true after a release that no state took, and after abilities that keep their record. To know what a character is doing,
    // ask its state's tag.
    bool IsReleasing(std::uint32_t hash) const;
    bool IsReleasing(std::string_view skillID) const;

    // A parameter that no state has set back returns to 0 in the third tick
    void AddCloseParameter(std::string_view parameter);
    void CloseParameter(std::string_view parameter);
    void ClearCloseParameter();

    void UpdateAction(float dt) override;

    using ManagerBase::Init;
    void Init() override;

private:
    struct Release {
        std::uint32_t hash;
        Ref<SkillAbility> cached, released;
    };
    struct Passive {
        Ref<SkillAbility> ability;
        IPassiveSkill* passive;  // the same object
        float elapsed = 0;
    };
    struct WaitingParameter {
        std::uint32_t hash;
        int ticksLeft;
    };

    void InitSkill(SkillAbility& ability);
    void CloseParameterUpdate();
    void SkillUpdate(float dt);
    int UpdatePassives(float dt);
    void WriteParameter(std::uint32_t hash, int value) const;

    bool enable_ = true;
    bool hasGathered_ = false;
    Ref<SkillAbility> cacheSkill_;
    std::vector<Ref<SkillAbility>> cdList_;
    std::vector<Passive> passiveList_;
    std::vector<Release> releases_;
    std::vector<WaitingParameter> waitingParameters_;
};

}  // namespace tallivar
