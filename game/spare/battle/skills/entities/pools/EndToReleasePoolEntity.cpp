/*
 * Chains two entities: when the animation of this one completes, `ReleaseEnd` releases the second
 * and then ends this one. The second is loaded in `Init` and given back in `RecoverAsset`, so it
 * is held for as long as this entity is in use.
 */
#include "engine/animation/figures/Figure.h"
#include "engine/animation/figures/Tracks.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/skills/entities/SecondEntity.h"
#include "game/battle/skills/entities/SkillEntity.h"
#include "game/common/Marks.h"

namespace tallivar {
namespace {

// An area that releases another entity when its animation has ended.
class EndToReleasePoolEntity final : public SkillEntity {
public:
    static void Describe(Fields<EndToReleasePoolEntity>& f) {
        f.Base<SkillEntity>();
        f("entityID", &EndToReleasePoolEntity::entityID_).Mark(SkillEntityId);
    }

    void Init(SkillAbility* owner, bool needCopyTag) override {
        SkillEntity::Init(owner, needCopyTag);
        releaseEntity_.Load(entityID_, *this);
    }

    void ReleaseEnter() override {
        SkillEntity::ReleaseEnter();
        auto* figure = art ? art->InChildren<Figure>() : nullptr;
        if (!figure) return;
        // The figure outlives a single release, so the old handler is removed first. Otherwise
        // each reuse would add another call of `ReleaseEnd`.
        figure->GetTracks().onComplete.RemoveAllOf(this);
        figure->GetTracks().onComplete.Add(this, &EndToReleasePoolEntity::ReleaseEnd);
    }

    void ReleaseEnd() override {
        // The end can be reported by the animation and by other callers. This check keeps a later
        // report from releasing the second entity again.
        if (!Releasing()) return;
        releaseEntity_.Release(*this);
        SkillEntity::ReleaseEnd();
    }

    void RecoverAsset() override {
        releaseEntity_.GiveBack();
        SkillEntity::RecoverAsset();
    }

private:
    std::string entityID_;
    SecondEntity releaseEntity_;
};
REGISTER(EndToReleasePoolEntity);

}  // namespace
}  // namespace tallivar
