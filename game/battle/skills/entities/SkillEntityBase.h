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

// An object that a skill puts into the world, such as a thrown bottle, a pool or a bullet. The ability takes it from a pool and binds it
// with `Init`, which deactivates it. `SetTrans` sets its position and `ReleaseEnter` activates it. After that it acts independently until
// it returns to its pool. Store references to it as `Loan`.
class SkillEntityBase : public Component, public IAssetCache, public IGameEntity {
public:
    static void Describe(Fields<SkillEntityBase>& f);

    // The parts of the entity. All of them can be null
    Ref<SceneObject> art;
    Ref<FXBase> fx;                           // the first effect below `art`
    Ref<BattleObjectTrigger> validTrigger;    // the volume with which the entity hits others
    Ref<BattleObjectTrigger> inValidTrigger;  // a second volume, with its own reactions, usually to walls and the ground
    Ref<BattleObjectTrigger> bodyTrigger;
    Ref<MultiBattleObjectTrigger> multiBattleTirgger;
    BattleObjectTrigger* ValidTrigger() const { return validTrigger.Get(); }
    BattleObjectTrigger* InValidTrigger() const { return inValidTrigger.Get(); }
    BattleObjectTrigger* GetValidTrigger(std::string_view name) const;

    EntityTagList entityTags;
    const EntityTagList& EntityTags() const override { return entityTags; }

    // The ability that has created this entity, and the character with that ability. `Caster` stays set if the ability is removed, so that
    // thrown objects still take effect
    Ref<SkillAbility> ability;
    CharacterTotalController* Caster() const { return caster_.Get(); }
    virtual void Init(SkillAbility* owner, bool needCopyTag = true);

    // Release the entity. ReleaseFrom makes its volume hit the character's enemies, sets the position and activates the entity
    void ReleaseFrom(CharacterTotalController* caster, SceneObject& point);
    void Arm(CharacterTotalController* caster);
    virtual void SetTrans(SceneObject& point);
    virtual void ReleaseEnter();
    bool Releasing() const { return releasing_; }
    // Attaches the entity to a part of its caster. It then returns to its pool together with the caster.
    void AttachToCaster(SceneObject& parent);

    // Ends the activity of the entity, so that it isn't updated any more, and raises `onReleaseEnd`. Most entities then return to their
    // pool
    virtual void ReleaseEnd();
    Event<> onReleaseEnd;
    // Fades the entity out within `disapperTime` seconds and then returns it to its pool. An inactive entity returns at once. Further calls
    // do nothing.
    virtual void RecoverAsset();
    float disapperTime = 0;

    void OnCreated() override;
    // Updates the entity. Does nothing while the run is paused.
    void OnFrame() final;

protected:
    // Called each frame from `ReleaseEnter` to `ReleaseEnd`.
    virtual void ReleaseUpdate() = 0;
    // Resets the entity for its next use.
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
