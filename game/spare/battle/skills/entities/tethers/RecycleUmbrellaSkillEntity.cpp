#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/PointManager.h"
#include "game/battle/skills/entities/Aiming.h"
#include "game/battle/skills/entities/SkillEntityBase.h"
#include "game/battle/skills/entities/tethers/ScissorSkillEntity.h"
#include "game/common/geometry/Ground.h"
#include "game/spare/battle/skills/entities/tethers/ChainVariableBinding.h"

namespace tallivar {
namespace {

// A scissor on a chain. The entity stays in the owner's hand, and only the end of the chain moves.
class RecycleUmbrellaSkillEntity final : public ScissorSkillEntity {
public:
    static void Describe(Fields<RecycleUmbrellaSkillEntity>& f) {
        f.Base<ScissorSkillEntity>();
        f("chainBinding", &RecycleUmbrellaSkillEntity::chain_);
    }

    void SetTrans(SceneObject& point) override {
        if (Caster() && Caster()->pointManager && !GetObject().Parent()) AttachToCaster(Caster()->pointManager->GetObject());
        SkillEntityBase::SetTrans(point);
        chain_->GetObject().SetRotation(RotationWithRight(point.Right()));
        chain_->SetLength(0);
    }

private:
    SceneObject& MovingTrans() const override { return *chain_->umbrellaTrans; }
    Vec3 WayHome() const { return RemoveY(GetObject().Position() - MovingTrans().Position()); }
    void Lengthen(float metres) { chain_->SetLength(glm::length(WayHome()) + metres - chain_->extraLength); }

    void Halt() override { dropPos_ = MovingTrans().Position(); }

    void DropingUpdate() override {
        if (Status() == ScissorStatus::Drop) chain_->ReachTo(dropPos_);
    }

    void ScissorReleasingUpdate() override { Lengthen(StepTime() * speed.FinalValue()); }

    void ScissorBackUpdate() override {
        const Vec3 homewards = Normalised(WayHome());
        Lengthen(-StepTime() * speed.FinalValue());
        pull_.Drag(Caster(), homewards * speed.FinalValue());
        // The distance is checked here, because the entity is attached to its owner and so its recovery volume never detects the owner.
        if (glm::length(WayHome()) <= chain_->extraLength + 0.01f) ScissorRecovery();
    }

    Ref<ChainVariableBinding> chain_;
    Vec3 dropPos_;
};
REGISTER(RecycleUmbrellaSkillEntity);

}  // namespace
}  // namespace tallivar
