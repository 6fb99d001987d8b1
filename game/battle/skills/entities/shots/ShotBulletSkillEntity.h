#pragma once

#include "game/battle/skills/entities/FlyingPropSkillEntity.h"

namespace tallivar {

class CharacterTotalController;
class Collider;
class SceneObject;
class SkillAbility;

// A prop that flies on a path of its own and doesn't fall. It may have a body that can be hit.
class SteeredPropSkillEntity : public FlyingPropSkillEntity {
public:
    static void Describe(Fields<SteeredPropSkillEntity>& f);

    Ref<SceneObject> artAsset;
    Ref<CharacterTotalController> selfTotal;

    void Init(SkillAbility* owner, bool needCopyTag = true) override;
    void ReleaseEnter() override;

protected:
    // Its volumes stay on while it fades.
    void OnTimeUp() override { RecoverAsset(); }
};

// Flies straight.
class ShotBulletSkillEntity : public SteeredPropSkillEntity {
public:
    static void Describe(Fields<ShotBulletSkillEntity>& f);

    // For the end component on its volume: the sound and the effect of meeting something that can't be hurt.
    virtual void OnHit(Ref<Collider> hit);

protected:
    void Fly() override;
};

}  // namespace tallivar
