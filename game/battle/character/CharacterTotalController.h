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

// The root component of every character: heroes, creatures, followers and barriers. It holds the character's parts, initialises them in a
// fixed order, and handles death and revive. The engine doesn't update it: the code that manages the character calls `LogicUpdate` and
// `PhysicUpdate`.
//
// Most of the battle code includes this header, so it doesn't include any parts. Include the parts that you use.
class CharacterTotalController : public Component,
                                 public IGameEntity,
                                 public IAssetCache,
                                 public TalkActor,
                                 public Steered,
                                 public SelfChecking {
public:
    // The creation order. With 20, this component is created after the character's parts, so that it can initialise them.
    static constexpr int order = 20;

    CharacterTotalController();
    ~CharacterTotalController() override;
    static void Describe(Fields<CharacterTotalController>& f);

    // Settings of the character. `totalUpdateMode` decides whether its state machine is updated in frames or in physics steps
    MachineClock totalUpdateMode;
    bool needBoneFollow = true;  // if false, objects don't follow the bones of the figure
    bool needDeadAnim = true;    // if false, a death doesn't wait for the death animation
    bool defaultGround = false;  // if true, the character always counts as standing on the ground
    bool triggerMove = false;    // if true, the rules are notified when the character moves
    bool IsOriginTriggerMove() const { return isOriginTriggerMove_; }

    // The character's tags, which its hurt bodies share. Don't change them while the character is in the `FindTotalManager`, which lists
    // characters by tag
    EntityTagList entityTags;
    const EntityTagList& EntityTags() const override { return entityTags; }
    bool HasTag(EntityTag tag) const { return entityTags.Has(tag); }

    // The parts, any of which can be null. A part that the template doesn't set is searched for at and below the root on creation
    Ref<GravityMotor> gravityMotor;
    Ref<CharacterMotor> motor;
    Ref<CustomAnimator> customAnimator;
    Ref<StateFigure> skeletonAnimator;  // the character's model, whose rotation is the side that the character faces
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
    Ref<CharacterTotalExtra> extra;  // hit-stop and slow motion; never null after `Init`
    Ref<Collider> bodyCollider;      // may be null; `BodyCollider` searches for it then

    // Access to often used parts. Null if the part is missing
    GravityMotor* Motor() const;
    StateMachine* Animator() const;
    CharacterTotalExtra* Extra() const { return extra.Get(); }
    Collider* GetCollider() const;   // the collider on the character's root
    Collider* BodyCollider() const;  // the collider on the BattleObjectManager's object
    bool IsMainPlayer() const;
    bool IsDead() const;  // false for a character without a status

    // Position, and size of the root's capsule in the world
    Vec3 Position() const;
    float Radius() const override;
    float Height() const;
    void SetRadius(float radius);
    void SetHeight(float height);

    // Returns -1 if the model faces left, else +1.
    float Facing() const;
    // Turns the model to the left or right, as the motor's current direction leads.
    void SetFlip();

    // Initialisation of the parts, on creation. If a `WarmupInitSuppressScope` exists at that time, they are only initialised when the
    // character is first revived
    void Init();
    void EnsureRuntimeInitialized();
    bool IsRuntimeInitialized() const { return isRuntimeInitialized_; }
    // Removes enhancements, rule effects and buffs, and reads the attributes from the table again.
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

    // Update the character and its parts. They are called by the code that manages the character, such as the run. Without a custom
    // animator only the AI is updated
    void LogicUpdate();
    void PhysicUpdate();
    void HandleLateUpdate();
    bool CanRunTimedUpdate() const { return static_cast<bool>(customAnimator); }
    // Duration of the last physics step in the character's own time.
    float CurrentDelta() const { return currentDelta_; }
    Event<float> onUpdateAction;

    // Death and revive. The events are listed in the order in which they are raised
    EventManager<CharacterTotalController&> onDeadAction1;        // a death starts
    EventManager<CharacterTotalController&> onDeadAction2Before;  // the death animation has ended, even if a revive came first
    EventManager<CharacterTotalController&> onDeadAction2;        // animation has ended, character is still dead; before `onDespawn`
    EventManager<CharacterTotalController&> onReviveAction1;      // a revive is complete
    bool DeadStart() const { return deadStart_; }
    void SetDeadStart(bool started) { deadStart_ = started; }
    // If the character has no health left, starts its death. Called at the end of each update.
    void HandleDeadStart();
    // Turns the body into a corpse. Called by the state machine's death state.
    void DeadHandle();
    // Ends a death at any stage, and starts the next life of a pooled character. `rate` is the new health as a fraction of the maximum.
    virtual void ReviveHandle(float rate = 1);
    virtual void ClearRevivePhysicsState();
    void Eliminate();
    void Despawn() { onDespawn.Raise(); }

    // Add a character to the registry, `FindTotalManager`, and remove it. Both raise an event
    static bool AddTotalDic(CharacterTotalController& total);
    static bool RemoveTotalDic(CharacterTotalController& total);
    static Event<CharacterTotalController&>& OnAddTotal();
    static Event<CharacterTotalController&>& OnRemoveTotal();

    // The targets that were found for this character in the current frame, by search type. Use `TargetUtility` to access them.
    struct TargetMemo {
        std::int64_t frame = -1;
        std::array<Ref<CharacterTotalController>, 4> found;
    } targetMemo;

    // Data and functions for dialogues
    AssetRef<Sprite> portrait;
    Colour dialogueColor;
    std::string ActorName() const override { return ObjectName(); }
    AnyAssetRef Portrait() const override { return portrait; }
    Colour DialogueColour() const override { return dialogueColor; }
    Vec3 DialoguePosition() const override;
    SceneObject* Body() const override { return &GetObject(); }

    // For developers: adds 50 agility.
    void TestAddStrength();

    Vec3 ToMotorFrame(Vec3 direction) const override;
    void Check(std::vector<std::string>& faults) const override;
    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override;

protected:
    // Searches for all parts of the character that aren't set yet.
    void FindParts();
    // Fills the lists of parts to update, without initialising any.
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
    int deaths_ = 0;  // number of deaths and revives; tells a death's routine whether it is still current
    bool isRuntimeInitialized_ = false, isOriginTriggerMove_ = false, deadStart_ = false;
};

}  // namespace tallivar
