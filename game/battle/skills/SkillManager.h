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

// Manages the abilities of a character. To start an ability, it sets a parameter of the character's state machine to 1, which leads to a
// state whose tag is the parameter's name. It records which ability that state belongs to, and updates cooldowns and passive skills in each
// physics step. A "hash" here is the NameHash of the parameter's name.
class SkillManager final : public ManagerBase {
public:
    static void Describe(Fields<SkillManager>& f);

    // The manager is only updated while `hasUpdate` and `Enable()` are both true. The skill buttons only work while it is enabled.
    // Disabling it resets all state machine parameters that no state has consumed yet
    bool hasUpdate = true;
    bool Enable() const { return enable_; }
    void SetEnable(bool enable);
    FloatNumeric timeScale{1};  // speed at which cooldowns and passive skills progress

    // The abilities: first those that the template lists, then the others below this object. Only change the list with AddSkill and
    // RemoveSkill
    std::vector<Ref<SkillAbility>> skillList;
    bool AddSkill(SkillAbility& ability);
    bool RemoveSkill(SkillAbility& ability);
    Event<SkillAbility&> onSkillAdd, onSkillRemove;
    // Resets all abilities with Remove and Init, and forgets which ones are being released. Called when the character is revived.
    void ResetSkill();

    // Find an ability by its id. HasSkill returns its index or -1, the others return null if there is none. `GetSkillAbility` caches its
    // last result
    int HasSkill(std::string_view skillID) const;
    SkillAbility* FindSkillAbilty(std::string_view skillID) const;
    SkillAbility* GetSkillAbility(std::string_view skillID);

    // Starts an ability and returns the hash of its state machine parameter. Returns nothing if the ability is null, has no such parameter
    // or can't be released now.
    std::optional<std::uint32_t> ReleaseSkill(SkillAbility* ability);
    // Returns the name of the state machine parameter that starts this ability: the ability's id, otherwise its type. Empty if the state
    // machine has neither.
    std::string_view GetSkillParameter(const SkillAbility* ability) const;

    // Record which ability each state belongs to. AddSkillToCache is called when an ability is started by a state machine parameter, and
    // returns the hash of that parameter's name. TransCacheToRelease is called when the ability's state is entered. The ability's AnimExit
    // removes the record
    std::uint32_t AddSkillToCache(std::string_view parameter, SkillAbility& ability);
    SkillAbility* TransCacheToRelease(std::uint32_t hash);
    SkillAbility* GetReleaseSkill(std::uint32_t hash) const;
    bool RemoveSkillInRelease(std::uint32_t hash);
    // Returns whether an ability was started and hasn't ended yet. Pass the name of the state machine parameter that starts it, usually the
    // skill's id, or the hash of that name. The result may also be true if no state followed the start. To find out what a character is
    // doing, check the tag of its state instead.
    bool IsReleasing(std::uint32_t hash) const;
    bool IsReleasing(std::string_view skillID) const;

    // Resets a state machine parameter to 0 in the third update from now, unless a state has consumed it before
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
        IPassiveSkill* passive;  // `ability` as a passive skill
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
