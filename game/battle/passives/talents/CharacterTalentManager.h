#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/battle/character/ManagerBase.h"

namespace tallivar {

class CharacterTalentManager;
class EmotionCharacterTotalController;
class SkillAbility;
class TalentDataBase;
class Template;

// A talent that a character has.
class TalentEntityBase {
public:
    explicit TalentEntityBase(const TalentDataBase& prototype);
    virtual ~TalentEntityBase() = default;

    const TalentDataBase& Prototype() const { return *prototype_; }
    unsigned CurrentLevel = 0;

    // Values for the two descriptions, at the current and at the next level
    virtual std::vector<std::string> DescribeExrtaStrs() const { return {}; }
    virtual std::vector<std::string> DescribeNExrtaStrs() const { return {}; }
    virtual std::vector<std::string> Describe2ExrtaStrs() const { return {}; }
    virtual std::vector<std::string> Describe2NExrtaStrs() const { return {}; }
    virtual void ShapeSwitchAction(EmotionCharacterTotalController& total) {}

    virtual void AddTalent(CharacterTotalController& total) = 0;
    // Raises the level within the range from 1 to the limit. Returns whether the level has changed.
    virtual bool LevelUpTalent(unsigned levels);
    virtual void EliminateTalent() {}

private:
    Ref<const TalentDataBase> prototype_;
};

// Adds copies of the one or two abilities of its definition to the character, as long as the character has the talent.
class PassivitySkillTalentEntity : public TalentEntityBase {
public:
    using TalentEntityBase::TalentEntityBase;

    void AddTalent(CharacterTotalController& total) override;
    bool LevelUpTalent(unsigned levels) override;
    void EliminateTalent() override;

protected:
    // Applies the new level to the abilities.
    virtual void SetSkillValue() = 0;

    std::vector<Ref<SkillAbility>> abilities_;

private:
    Ref<CharacterTotalController> total_;
};

// An effect of a talent that is only applied once, even if it has several sources.
class BaseUniqueForm {
public:
    virtual ~BaseUniqueForm() = default;
    virtual void Init(float given) { value = given; }
    virtual void AddUniqueDispose() = 0;
    virtual void RemoveUniqueDispose() = 0;

    Ref<const TalentDataBase> correspondTalent;
    float value = 0;
};

// Manages the talents that a character has from a talent tree. `Init` removes all of them.
class CharacterTalentManager final : public ManagerBase {
public:
    // Adds the talent at this level. If the character already has it, its level is raised by that number.
    void AddTalent(const TalentDataBase& talent, unsigned level);
    bool RemoveTalent(const std::string& talentID);
    void RemoveTalents();
    TalentEntityBase* GetTalentEntity(const std::string& talentID) const;

    using ManagerBase::Init;
    void Init() override { RemoveTalents(); }

private:
    std::map<std::string, std::unique_ptr<TalentEntityBase>> talentDic_;
};

}  // namespace tallivar
