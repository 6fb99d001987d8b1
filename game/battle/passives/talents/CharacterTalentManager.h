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

// A talent that a character owns.
class TalentEntityBase {
public:
    explicit TalentEntityBase(const TalentDataBase& prototype);
    virtual ~TalentEntityBase() = default;

    const TalentDataBase& Prototype() const { return *prototype_; }
    unsigned CurrentLevel = 0;

    // The values for its two texts, at this level and at the next
    virtual std::vector<std::string> DescribeExrtaStrs() const { return {}; }
    virtual std::vector<std::string> DescribeNExrtaStrs() const { return {}; }
    virtual std::vector<std::string> Describe2ExrtaStrs() const { return {}; }
    virtual std::vector<std::string> Describe2NExrtaStrs() const { return {}; }
    virtual void ShapeSwitchAction(EmotionCharacterTotalController& total) {}

    virtual void AddTalent(CharacterTotalController& total) = 0;
    // Stays within 1 and the limit, and answers whether the level changed.
    virtual bool LevelUpTalent(unsigned levels);
    virtual void EliminateTalent() {}

private:
    Ref<const TalentDataBase> prototype_;
};

// Gives its character a copy of each ability of its definition, one or two, for as long as it is owned.
class PassivitySkillTalentEntity : public TalentEntityBase {
public:
    using TalentEntityBase::TalentEntityBase;

    void AddTalent(CharacterTotalController& total) override;
    bool LevelUpTalent(unsigned levels) override;
    void EliminateTalent() override;

protected:
    // Writes the new level into the abilities.
    virtual void SetSkillValue() = 0;

    std::vector<Ref<SkillAbility>> abilities_;

private:
    Ref<CharacterTotalController> total_;
};

// Something that a talent does only once, however it is come by.
class BaseUniqueForm {
public:
    virtual ~BaseUniqueForm() = default;
    virtual void Init(float given) { value = given; }
    virtual void AddUniqueDispose() = 0;
    virtual void RemoveUniqueDispose() = 0;

    Ref<const TalentDataBase> correspondTalent;
    float value = 0;
};

// The part of a character that owns talents of a tree. Each `Init` begins without any.
class CharacterTalentManager final : public ManagerBase {
public:
    // Adds it at that level, or raises the owned one by so many.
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
