#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/assets/IAssetCache.h"
#include "game/assets/Loan.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

class BattleObjectTrigger;
class CharacterTotalController;
class FXBase;
class MultiBattleObjectTrigger;
class SceneObject;
class SkillAbility;
class Visual;

// What a skill puts into the world: a thrown bottle, a pool, a bullet. Its ability loads it from a pool and binds it with `Init`, which
// hides it. `SetTrans` places it and `ReleaseEnter` shows it; from then on it lives by itself until it returns to its pool.
// Keep one as a `Loan`.
class SkillEntityBase : public Component, public IAssetCache, public IGameEntity {
public:
    static void Describe(Fields<SkillEntityBase>& f);

    // Its parts. Any may be none
    Ref<SceneObject> art;
    Ref<FXBase> fx;                           // the first effect below `art`
    Ref<BattleObjectTrigger> validTrigger;    // the volume that hits
    Ref<BattleObjectTrigger> inValidTrigger;  // a second one, usually for walls and the ground
    Ref<BattleObjectTrigger> bodyTrigger;
    Ref<MultiBattleObjectTrigger> multiBattleTirgger;
    BattleObjectTrigger* ValidTrigger() const { return validTrigger.Get(); }
    BattleObjectTrigger* InValidTrigger() const { return inValidTrigger.Get(); }
    BattleObjectTrigger* GetValidTrigger(std::string_view name) const;

    EntityTagList entityTags;
    const EntityTagList& EntityTags() const override { return entityTags; }

    // Whose it is. The caster stays when its ability is removed, so that what was thrown still lands
    Ref<SkillAbility> ability;
    CharacterTotalController* Caster() const { return caster_.Get(); }
    virtual void Init(SkillAbility* owner, bool needCopyTag = true);

    // Releasing. The first arms the hit volume for that character, places the entity and releases it
    void ReleaseFrom(CharacterTotalController* caster, SceneObject& point);
    void Arm(CharacterTotalController* caster);
    virtual void SetTrans(SceneObject& point);
    virtual void ReleaseEnter();
    bool Releasing() const { return releasing_; }
    // Hangs it on a part of its caster. It returns to its pool when the caster does.
    void AttachToCaster(SceneObject& parent);

    // Ending
    virtual void ReleaseEnd();
    Event<> onReleaseEnd;
    // Fades it out over `disapperTime` and returns it to its pool; one that is hidden returns at once. Further calls do nothing.
    virtual void RecoverAsset();
    float disapperTime = 0;

    void OnCreated() override;
    // Entities stand still while a run is paused.
    void OnFrame() final;

protected:
    // One frame of a released entity.
    virtual void ReleaseUpdate() = 0;
    // Forgets this life.
    virtual void Clear();

    void Despawn();
    void SwitchVolumes(bool isOn);

private:
    void Fade();

    Ref<CharacterTotalController> caster_;
    Vec3 authoredScale_{1};
    Quat authoredRotation_;
    std::vector<std::pair<Ref<Visual>, float>> fadedAlphas_;
    std::optional<float> fadeTime_;
    bool releasing_ = false;
};

}  // namespace tallivar
