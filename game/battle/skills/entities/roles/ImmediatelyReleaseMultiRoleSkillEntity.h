#pragma once

#include <functional>
#include <vector>

#include "game/assets/Loan.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/entities/roles/RoleSource.h"

namespace tallivar {

class CharacterTotalController;
class Collider;
class SceneObject;
class SkillAbility;

// A skill entity with a set of positions, at which its ability creates characters.
class ImmediatelyReleaseMultiRoleSkillEntity final : public SkillEntityBase, public RoleSource {
public:
    static void Describe(Fields<ImmediatelyReleaseMultiRoleSkillEntity>& f);

    std::vector<Ref<SceneObject>> releasePoint;

    // Creates `count` characters, one at each position, and starts again with the first position if there are too few. If one can't be
    // created, the result is empty, but those created before stay in the world.
    std::vector<Loan<CharacterTotalController>> ReleaseEntity(int count, const std::function<void(CharacterTotalController&)>& onDead);

    void Init(SkillAbility* owner, bool needCopyTag = true) override;

private:
    void ReleaseUpdate() override {}
    void ReleaseBombBotEntity(Ref<Collider> hit) { ReleaseEffects(*this, hit.Get()); }
};

}  // namespace tallivar
