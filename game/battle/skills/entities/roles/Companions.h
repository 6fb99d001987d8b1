#pragma once

#include <map>
#include <string>

#include "engine/core/Math.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/entities/SkillEntity.h"
#include "game/config/enums/CharacterStatusType.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;
class SkillAbility;

// A skill entity that contains a character and updates it.
class CompanionSkillEntity : public SkillEntity {
public:
    void OnStep() override;

protected:
    // Updates the companion, which is the character that the entity contains. The entity's lifetime is only counted down while the
    // companion is dead or missing.
    void ReleaseUpdate() override;
    void Clear() override;
    void ReviveCompanion();
    void TickCompanion();

    Ref<CharacterTotalController> companion_;
};

// A frightened creature that runs around until it dies.
class AutoFearSkillEntity final : public CompanionSkillEntity {
public:
    static void Describe(Fields<AutoFearSkillEntity>& f);

    // Whether abilities may currently release entities of this class.
    static bool& Generable();

    void ReleaseEnter() override;
};

// Contains a burning creature, which spreads fire: it jumps out of another character and fights for the caster.
class AutoFireSkillEntity final : public CompanionSkillEntity, public IEntityEnhanceAssociation {
public:
    static void Describe(Fields<AutoFireSkillEntity>& f);

    std::string infectFireSkillName = "DeadReleaseInfectFire";
    Vec3 releaseForce{5, 20, 0};  // creature's velocity when InfectDataInit lets it jump out of `parent`; x leads to the back of `parent`

    // Revives the entity's burning creature, and lets it jump out of `parent` to spread the fire. It attacks the same targets as `own`, the
    // character for which it fights.
    void InfectDataInit(CharacterTotalController& parent, CharacterTotalController& own);
    void ReleaseInfectTotal();
    // If `infected` is the burning creature of an AutoFireSkillEntity, return the character out of which it has jumped, and the one for
    // which it fights. Otherwise null
    static CharacterTotalController* GetParentTotal(const CharacterTotalController& infected);
    static CharacterTotalController* GetCasterTotal(const CharacterTotalController& infected);

    void GetEnhanceInfo(BaseEnhanceTemplate* enhance) override;

private:
    static const AutoFireSkillEntity* Carrying(const CharacterTotalController& infected);
    void Clear() override;

    Ref<CharacterTotalController> parentTotal_, ownTotal_;
};

// A copy of the caster with the same attributes and enhancements, which exists for a fixed time.
class AutoPuppetSkillEntity final : public CompanionSkillEntity {
public:
    static void Describe(Fields<AutoPuppetSkillEntity>& f);

    std::map<CharacterStatusType, float> statusInherit;  // factors for the attributes that are copied from the caster; 1 if not listed

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    void PuppetDataInit(const CharacterTotalController& parent, CharacterTotalController& puppet) const;
    void ReleaseEnter() override;

private:
    void ReleaseUpdate() override;
};

}  // namespace tallivar
