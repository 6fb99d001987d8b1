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

// An entity with a character of its own inside it, which it ticks.
class CompanionSkillEntity : public SkillEntity {
public:
    void OnStep() override;

protected:
    // Its clock runs only while the character is dead or missing.
    void ReleaseUpdate() override;
    void Clear() override;
    void ReviveCompanion();
    void TickCompanion();

    Ref<CharacterTotalController> companion_;
};

// A frightened creature that runs about until it dies.
class AutoFearSkillEntity final : public CompanionSkillEntity {
public:
    static void Describe(Fields<AutoFearSkillEntity>& f);

    // Abilities release none while this is off.
    static bool& Generable();

    void ReleaseEnter() override;
};

// A burning creature that leaps out of another, and fights for the caster.
class AutoFireSkillEntity final : public CompanionSkillEntity, public IEntityEnhanceAssociation {
public:
    static void Describe(Fields<AutoFireSkillEntity>& f);

    std::string infectFireSkillName = "DeadReleaseInfectFire";
    Vec3 releaseForce{5, 20, 0};  // x counts against the parent's facing

    // Revives the companion, makes it `own`'s, and throws it out of `parent`.
    void InfectDataInit(CharacterTotalController& parent, CharacterTotalController& own);
    void ReleaseInfectTotal();
    // Of a companion; null for any other character
    static CharacterTotalController* GetParentTotal(const CharacterTotalController& infected);
    static CharacterTotalController* GetCasterTotal(const CharacterTotalController& infected);

    void GetEnhanceInfo(BaseEnhanceTemplate* enhance) override;

private:
    static const AutoFireSkillEntity* Carrying(const CharacterTotalController& infected);
    void Clear() override;

    Ref<CharacterTotalController> parentTotal_, ownTotal_;
};

// A copy of the caster, with its attributes and enhancements, for a fixed time.
class AutoPuppetSkillEntity final : public CompanionSkillEntity {
public:
    static void Describe(Fields<AutoPuppetSkillEntity>& f);

    std::map<CharacterStatusType, float> statusInherit;  // 1 for what isn't listed

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    void PuppetDataInit(const CharacterTotalController& parent, CharacterTotalController& puppet) const;
    void ReleaseEnter() override;

private:
    void ReleaseUpdate() override;
};

}  // namespace tallivar
