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

// Manages the abilities of a character. To start an ability, it sets a value of the state machine to 1, which leads to a state whose tag is
// the value's name. It records which ability that state belongs to, and updates cooldowns and passive skills in each physics step. A "hash"
// here is the NameHash of that name.
class SkillManager final : public ManagerBase {
public:
    static void Describe(Fields<SkillManager>& f);

    // The manager is updated while both are true. The skill buttons only work while it is enabled. Disabling it resets all parameters that
    // no state has consumed yet
    bool hasUpdate = true;
    bool Enable() const { return enable_; }
    void SetEnable(bool enable);
    FloatNumeric timeScale{1};  // for cooldowns and passive skills

    // The abilities: first those that the template lists, then the others below this object. Only change the list with these functions
    std::vector<Ref<SkillAbility>> skillList;
    bool AddSkill(SkillAbility& ability);
    bool RemoveSkill(SkillAbility& ability);
    Event<SkillAbility&> onSkillAdd, onSkillRemove;
    // Used for a revive. Clears all records of releases, and removes and initialises each ability.
    void ResetSkill();

    // Finding an ability by its id. HasSkill returns its index or -1, the others return null if there is none. `GetSkillAbility` caches its
    // last result
    int HasSkill(std::string_view skillID) const;
    SkillAbility* FindSkillAbilty(std::string_view skillID) const;
    SkillAbility* GetSkillAbility(std::string_view skillID);

    // Starts an ability and returns the hash. Returns nothing if the ability is null, has no parameter or can't be released now.
    std::optional<std::uint32_t> ReleaseSkill(SkillAbility* ability);
    // The name of the state machine's value for this ability: the ability's id, otherwise its type. Empty if there is no such value.
    std::string_view GetSkillParameter(const SkillAbility* ability) const;

    // Records of releases. An ability is cached when it is started and released when its state is entered. Its AnimExit removes the record
    std::uint32_t AddSkillToCache(std::string_view parameter, SkillAbility& ability);
    SkillAbility* TransCacheToRelease(std::uint32_t hash);
    SkillAbility* GetReleaseSkill(std::uint32_t hash) const;
    bool RemoveSkillInRelease(std::uint32_t hash);
    // May also be true if no state followed the start of the skill, or after abilities that keep their record. To find out what a character
    // is doing, check the tag of its state.
    bool IsReleasing(std::uint32_t hash) const;
    bool IsReleasing(std::string_view skillID) const;

    // Parameters that no state has consumed are reset to 0 in the third update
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
        IPassiveSkill* passive;  // the same object as `ability`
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
