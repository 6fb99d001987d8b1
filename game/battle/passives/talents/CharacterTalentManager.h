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

// A talent that a character has, with its level.
class TalentEntityBase {
public:
    explicit TalentEntityBase(const TalentDataBase& prototype);
    virtual ~TalentEntityBase() = default;

    const TalentDataBase& Prototype() const { return *prototype_; }
    unsigned CurrentLevel = 0;

    // The numbers in the talent's two descriptions, for the current level and for the next one
    virtual std::vector<std::string> DescribeExrtaStrs() const { return {}; }
    virtual std::vector<std::string> DescribeNExrtaStrs() const { return {}; }
    virtual std::vector<std::string> Describe2ExrtaStrs() const { return {}; }
    virtual std::vector<std::string> Describe2NExrtaStrs() const { return {}; }
    virtual void ShapeSwitchAction(EmotionCharacterTotalController& total) {}

    virtual void AddTalent(CharacterTotalController& total) = 0;
    // Raises the level by this number, but not above the talent's limit. Returns whether the level has changed.
    virtual bool LevelUpTalent(unsigned levels);
    virtual void EliminateTalent() {}

private:
    Ref<const TalentDataBase> prototype_;
};

// A talent that consists of one or two abilities. The character has these as long as it has the talent.
class PassivitySkillTalentEntity : public TalentEntityBase {
public:
    using TalentEntityBase::TalentEntityBase;

    void AddTalent(CharacterTotalController& total) override;
    bool LevelUpTalent(unsigned levels) override;
    void EliminateTalent() override;

protected:
    // Called when the talent's level has changed. Sets the values of its abilities for that level.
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
    // Adds a talent with this level. If the character already has the talent, its level is raised by `level` instead.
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
