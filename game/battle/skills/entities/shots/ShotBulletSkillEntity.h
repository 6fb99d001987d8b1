#pragma once

#include "game/battle/skills/entities/FlyingPropSkillEntity.h"

namespace tallivar {

class CharacterTotalController;
class Collider;
class SceneObject;
class SkillAbility;

// A projectile that isn't affected by gravity. It can contain a character with a body that can be hit.
class SteeredPropSkillEntity : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<SteeredPropSkillEntity>& f);

    Ref<SceneObject> artAsset;
    Ref<CharacterTotalController> selfTotal;

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    void ReleaseEnter() override;

protected:
    // Called at the end of the lifetime. The projectile fades out, and can still hit meanwhile.
    void OnTimeUp() override { RecoverAsset(); }
};

// A projectile that flies straight.
class ShotBulletSkillEntity : public SteeredPropSkillEntity {
public:
    static void Describe(Fields<ShotBulletSkillEntity>& f);

    // Called by the `SkillEntityEndBattleComponent` of this projectile when it hits something that can't be damaged. Plays the sound and
    // the effect of that.
    virtual void OnHit(Ref<Collider> hit);

protected:
    void Fly() override;
};

}  // namespace tallivar
