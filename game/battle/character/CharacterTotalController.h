#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/SelfChecking.h"
#include "engine/core/scene/Component.h"
#include "engine/graph/talks/TalkRequests.h"
#include "game/assets/IAssetCache.h"
#include "game/battle/actions/Actions.h"
#include "game/battle/character/EntityTag.h"
#include "game/common/Callbacks.h"

namespace tallivar {

class ActionManager;
class ActivePropManager;
class AffixesManager;
class AIDataController;
class AnimatorEventsController;
class AutoLayerHandle;
class BattleObjectManager;
class BuffManager;
class CharacterCameraManager;
class CharacterCastProjectileManager;
class CharacterExtraStatus;
class CharacterFXManager;
class CharacterMotor;
class CharacterStatus;
class CharacterTalentManager;
class CharacterTotalExtra;
class ClipPlayer;
class Collider;
class CustomAnimator;
class DodgeManager;
class EnhanceManager;
class GravityMotor;
class HAtkManager;
class IAITargetHolder;
class InteractionManager;
class ManagerBase;
class PointManager;
class RayController;
class SimpleAIController;
class SkillManager;
class Sprite;
class StateFigure;
class StateMachine;
class TimelineManager;
class TriggerManager;
enum class MachineClock;

// The root of every battle entity: heroes, creatures, followers, barriers. It holds the parts, initialises them in a fixed order, and
// runs death and revive. It has no per-frame hook: its owner calls `LogicUpdate` and `PhysicUpdate`.
//
// Nearly all of the fight includes this header, so it includes no part. Include the parts that you use.
class CharacterTotalController : public Component,
                                 public IGameEntity,
                                 public IAssetCache,
                                 public TalkActor,
                                 public Steered,
                                 public SelfChecking {
public:
    // After its parts, so that they are created before it initialises them.
    static constexpr int order = 20;

    CharacterTotalController();
    ~CharacterTotalController() override;
    static void Describe(Fields<CharacterTotalController>& f);

    // Settings
    MachineClock totalUpdateMode;
    bool needBoneFollow = true;  // off, the figure's followers are disabled
    bool needDeadAnim = true;    // off, a death doesn't wait for its animation
    bool defaultGround = false;  // always counts as standing on the ground
    bool triggerMove = false;    // reports its movement to the rules
    bool IsOriginTriggerMove() const { return isOriginTriggerMove_; }

    // The tags must not change while the character is registered. Its hurt bodies read this same list
    EntityTagList entityTags;
    const EntityTagList& EntityTags() const override { return entityTags; }
    bool HasTag(EntityTag tag) const { return entityTags.Has(tag); }

    // The parts. Any may be none; one that the template doesn't name is looked for at and below the root when that is created
    Ref<GravityMotor> gravityMotor;
    Ref<CharacterMotor> motor;
    Ref<CustomAnimator> customAnimator;
    Ref<StateFigure> skeletonAnimator;  // the model; its object's rotation is the facing
    Ref<CharacterStatus> status;
    Ref<CharacterExtraStatus> extraStatus;
    Ref<RayController> rayController;
    Ref<BuffManager> buffManager;
    Ref<EnhanceManager> enhanceManager;
    Ref<ActionManager> actionManager;
    Ref<SkillManager> skillManager;
    Ref<PointManager> pointManager;
    Ref<CharacterFXManager> fxManager;
    Ref<CharacterCameraManager> cameraManager;
    Ref<BattleObjectManager> battleObjectManager;
    Ref<AnimatorEventsController> animEventController;
    Ref<HAtkManager> hAtkManager;
    Ref<DodgeManager> dodgeManager;
    Ref<TimelineManager> timelineManager;
    Ref<AffixesManager> affixesManager;
    Ref<CharacterCastProjectileManager> castProjectileManager;
    Ref<InteractionManager> interactionManager;
    Ref<ActivePropManager> activePropManager;
    Ref<TriggerManager> triggerManager;
    Ref<CharacterTalentManager> talentManager;
    Ref<AIDataController> AIController;
    Ref<SimpleAIController> SimpleAI;
    Ref<IAITargetHolder> aiTargetHolder;
    Ref<CharacterTotalExtra> extra;  // always there after `Init`
    Ref<Collider> bodyCollider;      // read it through `BodyCollider`

    // Look-ups; null where the part is missing
    GravityMotor* Motor() const;
    StateMachine* Animator() const;
    CharacterTotalExtra* Extra() const { return extra.Get(); }
    Collider* GetCollider() const;   // the capsule on the root
    Collider* BodyCollider() const;  // the collider on the combat hub's object
    bool IsMainPlayer() const;
    bool IsDead() const;  // false without a status

    // Where it stands, and the size of its capsule in the world
    Vec3 Position() const;
    float Radius() const override;
    float Height() const;
    void SetRadius(float radius);
    void SetHeight(float height);

    // +1 if the model faces right or there is none, -1 if it faces left.
    float Facing() const;
    // Turns the model to the side that the motor is heading for.
    void SetFlip();

    // Initialisation. It happens at creation, unless a warm-up scope is open: then at the first revive
    void Init();
    void EnsureRuntimeInitialized();
    bool IsRuntimeInitialized() const { return isRuntimeInitialized_; }
    // Drops enhancements, rules and buffs, and reads the attributes anew from their row.
    void ResetStatus();

    class [[nodiscard]] WarmupInitSuppressScope {
    public:
        WarmupInitSuppressScope();
        WarmupInitSuppressScope(const WarmupInitSuppressScope&) = delete;
        ~WarmupInitSuppressScope() { Dispose(); }
        void Dispose();

    private:
        bool isOpen_ = true;
    };
    static WarmupInitSuppressScope EnterWarmupInitSuppressScope() { return {}; }
    static bool IsWarmupInitSuppressed();

    // Ticks, called by the owner. Without a custom animator only the AI runs
    void LogicUpdate();
    void PhysicUpdate();
    void HandleLateUpdate();
    bool CanRunTimedUpdate() const { return static_cast<bool>(customAnimator); }
    // The last physics step in the character's own time.
    float CurrentDelta() const { return currentDelta_; }
    Event<float> onUpdateAction;

    // Death and revive, with the events in the order they fire
    EventManager<CharacterTotalController&> onDeadAction1;        // the death has started
    EventManager<CharacterTotalController&> onDeadAction2Before;  // its animation is over, also after a revive
    EventManager<CharacterTotalController&> onDeadAction2;        // and the character is still dead; `onDespawn` follows
    EventManager<CharacterTotalController&> onReviveAction1;      // the last step of a revive
    bool DeadStart() const { return deadStart_; }
    void SetDeadStart(bool started) { deadStart_ = started; }
    // Starts the death if health is used up. Runs at the end of each tick.
    void HandleDeadStart();
    // Makes the body a corpse. The death state of the machine calls this.
    void DeadHandle();
    // Undoes a death at any point of it, and starts a pooled character's next life. `rate` is the share of full health.
    virtual void ReviveHandle(float rate = 1);
    virtual void ClearRevivePhysicsState();
    void Eliminate();
    void Despawn() { onDespawn.Raise(); }

    // Joining and leaving the registry, `FindTotalManager`, with notice to listeners
    static bool AddTotalDic(CharacterTotalController& total);
    static bool RemoveTotalDic(CharacterTotalController& total);
    static Event<CharacterTotalController&>& OnAddTotal();
    static Event<CharacterTotalController&>& OnRemoveTotal();

    // The targets that it found in this frame, by search kind. Use it through `TargetUtility`.
    struct TargetMemo {
        std::int64_t frame = -1;
        std::array<Ref<CharacterTotalController>, 4> found;
    } targetMemo;

    // As a speaker in dialogues
    AssetRef<Sprite> portrait;
    Colour dialogueColor;
    std::string ActorName() const override { return ObjectName(); }
    AnyAssetRef Portrait() const override { return portrait; }
    Colour DialogueColour() const override { return dialogueColor; }
    Vec3 DialoguePosition() const override;
    SceneObject* Body() const override { return &GetObject(); }

    // For developers: 50 more agility.
    void TestAddStrength();

    Vec3 ToMotorFrame(Vec3 direction) const override;
    void Check(std::vector<std::string>& faults) const override;
    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override;

protected:
    // Fills the part fields that are still empty.
    void FindParts();
    // Fills the tick lists from the part fields, without initialising anything.
    void ListParts();

private:
    template <class Visit>
    static void ForEachPart(Visit visit);
    static void DescribeParts(Fields<CharacterTotalController>& f);
    void InitParts();
    void ApplyDefaultGround();
    void BindInput();
    void RewindModelClip() const;

    void ThinkAI();
    void ReportMovement();
    void CheckFallOut();

    Routine DeadAction(int death);
    void FinishDeath();
    void EndLeftoversOfLastLife();
    void ResetReviveAnimatorState();

    std::vector<Ref<ManagerBase>> updateList_, frameUpdateList_, fixedUpdateList_;
    mutable Ref<Collider> roleCollider_;
    std::unique_ptr<AutoLayerHandle> layerHandle_;
    Vec3 lastPosition_;
    float checkTimer_ = 0, currentDelta_ = 0;
    int deaths_ = 0;  // counts deaths and revives, so that a death's routine knows when it is out of date
    bool isRuntimeInitialized_ = false, isOriginTriggerMove_ = false, deadStart_ = false;
};

}  // namespace tallivar
