// The dialogue tasks that play animations, move characters and control the camera.
#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/camera/VirtualCamera.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/presentation/camera/CameraController.h"
#include "game/story/talks/StatePlay.h"
#include "game/story/talks/tasks/ActorTask.h"

namespace tallivar {

// Plays an animation on the state machine found at or below the performer. The task fails if there
// is no state machine or the state name is empty. Otherwise it succeeds at once, or, with
// `waitAnimFinish`, when an update finds that the animation has played.
class AnimationControlNode final : public ActorTask {
public:
    AnimationControlNode() { animation.minNormalizedOnExit = 0.98f; }

    static void Describe(Fields<AnimationControlNode>& f) {
        f("actor", &AnimationControlNode::actor);
        f("animation", &AnimationControlNode::animation);
        f("waitAnimFinish", &AnimationControlNode::waitAnimFinish);
        f("resetParamOnStop", &AnimationControlNode::resetParamOnStop);
    }

    StatePlay animation;
    TalkValue<bool> waitAnimFinish = true, resetParamOnStop = true;

    void OnExecute() override {
        StateMachine* machine = Performer().InChildren<StateMachine>();
        if (!machine) return End(false);
        animation.Begin(*machine, Variables(), true);
        // The name is tested after Begin has been called, so Begin also runs when this makes the
        // task fail.
        if (animation.stateName.empty()) return End(false);
        if (!waitAnimFinish.Get(Variables())) End(true);
    }
    void OnUpdate() override {
        if (animation.HasPlayed(Variables())) End(true);
    }
    // Resets the parameter here rather than in OnUpdate, so that it doesn't depend on the
    // animation having played to its end.
    void OnStop() override {
        if (resetParamOnStop.Get(Variables())) animation.ResetParam(Variables());
    }
};
REGISTER(AnimationControlNode);

// The side a character faces on arrival. Keep leaves it as it is, and FaceToTarget takes it from
// the horizontal offset that remains to the target.
enum class ArriveFacingMode { Keep, FaceLeft, FaceRight, FaceToTarget };
ENUM_NAMES(ArriveFacingMode, Keep, FaceLeft, FaceRight, FaceToTarget);

// Walks a character to an object, or to a point if no object is set. If the object has been destroyed, the character stays where it is.
// Distances are measured on the ground, or in the picture's plane with `use2D`.
class MoveToPointNode final : public ActorTask {
public:
    static void Describe(Fields<MoveToPointNode>& f) {
        f("actor", &MoveToPointNode::actor);
        f("destination", &MoveToPointNode::destination);
        f("destinationTransform", &MoveToPointNode::destinationTransform);
        f("slowdownDist", &MoveToPointNode::slowdownDist);
        f("arriveDist", &MoveToPointNode::arriveDist);
        f("use2D", &MoveToPointNode::use2D);
        f("waitUntilArrive", &MoveToPointNode::waitUntilArrive);
        f("timeout", &MoveToPointNode::timeout);
        f("inputScale", &MoveToPointNode::inputScale);
        f("enableBlockDetect", &MoveToPointNode::enableBlockDetect);
        f("setFacingOnArrive", &MoveToPointNode::setFacingOnArrive);
        f("arriveFacing", &MoveToPointNode::arriveFacing);
    }

    TalkValue<Vec3> destination;
    TalkValue<Ref<SceneObject>> destinationTransform;
    // `arriveDist` must not be negative, because OnUpdate divides by the distance once the arrival
    // test has failed. It should also stay below `slowdownDist` if the character is to slow down
    // at all before it arrives.
    TalkValue<float> slowdownDist = 1.2f, arriveDist = 0.2f, timeout = 30.f, inputScale = 1.f;
    TalkValue<bool> use2D = false, waitUntilArrive = true, enableBlockDetect = false, setFacingOnArrive = false;
    TalkValue<ArriveFacingMode> arriveFacing = ArriveFacingMode::FaceToTarget;

    void OnExecute() override {
        const auto* total = Performer().Get<CharacterTotalController>();
        move_ = total && total->actionManager ? total->actionManager->FindAction<MoveAction>() : nullptr;
        if (!move_) {
            // The character or its action manager is missing, or it has no MoveAction.
            Log::Error("[MoveToPointNode] {0}",
                       total && total->actionManager ? "未找到 MoveAction" : "CharacterTotalController 或 actionManager 缺失");
            return End(false);
        }
        // Sets the flag for this walk and keeps the old value, which OnStop puts back. The action
        // belongs to the character and outlasts this task.
        hadBlockDetect_ = std::exchange(move_->NeedBlockDetect, enableBlockDetect.Get(Variables()));
        startTime_ = Time::Now();
        if (!waitUntilArrive.Get(Variables())) End(true);
    }

    void OnUpdate() override {
        const Blackboard& variables = Variables();
        const float limit = timeout.Get(variables);
        // A timeout of zero or less means no limit. With the default of 30, a walk started at 100
        // s fails at the first update after 130 s. The Ref is tested again in each update, since
        // the action may have gone since OnExecute.
        if (!move_ || (limit > 0 && Time::Now() - startTime_ > limit)) return End(false);

        const Vec3 position = move_->Total()->Position();
        const Ref<SceneObject> target = destinationTransform.Get(variables);
        // If the object is bound to a variable but is null, the character's own position becomes
        // the goal. The distance is then 0, so the task arrives at once instead of walking to
        // `destination`, which counts only if no variable is bound.
        const Vec3 point = destinationTransform.IsVariable() ? position : destination.Get(variables);
        const Vec3 offset = (target ? target->Position() : point) - position;
        // Only two axes count: x with y for `use2D`, otherwise x with z. A difference on the
        // remaining axis neither delays arrival nor steers the character.
        const Vec2 way(offset.x, use2D.Get(variables) ? offset.y : offset.z);
        const float distance = glm::length(way);
        // This must come before the division by `distance` below, which is 0 when the character
        // already stands on the goal.
        if (distance <= arriveDist.Get(variables)) return Arrive(way.x);

        const float slowdown = slowdownDist.Get(variables);
        // Slows down in proportion to the distance left. With the defaults, 0.6 away gives 0.6 /
        // 1.2 = 0.5, and 1.2 or more gives the full pace of 1. Arrival at 0.2 keeps the pace above
        // about 0.17. A `slowdownDist` of zero or less turns this off and avoids dividing by zero.
        const float pace = (slowdown > 0 ? Clamp01(distance / slowdown) : 1) * Clamp01(inputScale.Get(variables));
        // `way / distance` has length 1, so the length of the input is the pace, from 0 to 1. The
        // input is pushed again in each update.
        move_->PushAction(way / distance * pace, Time::Delta());
    }

    // Undoes the change made in OnExecute. If no MoveAction was found there, nothing was changed
    // and `move_` is null.
    void OnStop() override {
        if (move_) move_->NeedBlockDetect = hadBlockDetect_;
    }

private:
    // Ends the walk with success, whether or not a facing is applied. `sideOfTarget` is the x
    // offset from the character to its goal, negative if the goal is to the left.
    void Arrive(float sideOfTarget) {
        const CharacterTotalController& total = *move_->Total();
        if (setFacingOnArrive.Get(Variables()) && total.Motor() && total.skeletonAnimator) {
            const ArriveFacingMode mode = arriveFacing.Get(Variables());
            // Clears direction, velocity and input before turning. This also happens with Keep,
            // which only leaves out the turn.
            total.Motor()->SetCurrentDir({});
            total.Motor()->SetLocalVelocity({});
            total.Motor()->ClearInput();
            // For example, FaceToTarget with the goal 0.15 to the left passes -0.15, while
            // FaceRight passes 1 wherever the goal is.
            const float side = mode == ArriveFacingMode::FaceLeft ? -1 : mode == ArriveFacingMode::FaceRight ? 1 : sideOfTarget;
            if (mode != ArriveFacingMode::Keep) FaceSide(total.skeletonAnimator->GetObject(), side);
        }
        End(true);
    }

    Ref<MoveAction> move_;
    double startTime_ = 0;
    bool hadBlockDetect_ = false;
};
REGISTER(MoveToPointNode);

enum class VCamOperation {
    SwitchVCam,
    PushVCam,
    PopVCam,
    SetBlendTime,
    SetFOVImmediate,
    ZoomToFOV,
    SetOffsetImmediate,
    OffsetTo,
    ImpulseOnce,
    OpenImpulseLoop,
    CloseImpulseLoop
};
ENUM_NAMES(VCamOperation, SwitchVCam, PushVCam, PopVCam, SetBlendTime, SetFOVImmediate, ZoomToFOV, SetOffsetImmediate, OffsetTo,
           ImpulseOnce, OpenImpulseLoop, CloseImpulseLoop);

// Performs one camera operation. Begin starts it and leaves a routine in `work_` if it takes time:
// camera changes, ZoomToFOV and OffsetTo do, the others don't. The task ends when that routine is
// done, and fails only if a camera change is refused.
class VCamControlNode final : public TalkTask {
public:
    static void Describe(Fields<VCamControlNode>& f) {
        f("operation", &VCamControlNode::operation);
        f("vcamName", &VCamControlNode::vcamName);
        f("vcamRef", &VCamControlNode::vcamRef);
        f("includeInactive", &VCamControlNode::includeInactive);
        f("autoActivateIfInactive", &VCamControlNode::autoActivateIfInactive);
        f("activateParentsIfNeeded", &VCamControlNode::activateParentsIfNeeded);
        f("deactivateTargetOnPop", &VCamControlNode::deactivateTargetOnPop);
        f("blendTime", &VCamControlNode::blendTime);
        f("fov", &VCamControlNode::fov);
        f("offset", &VCamControlNode::offset);
        f("duration", &VCamControlNode::duration);
        f("waitUntilDone", &VCamControlNode::waitUntilDone);
        f("impulsePos", &VCamControlNode::impulsePos);
        f("impulseVec", &VCamControlNode::impulseVec);
    }

    VCamOperation operation = VCamOperation::SwitchVCam;
    TalkValue<std::string> vcamName;
    TalkValue<Ref<SceneObject>> vcamRef;  // used instead of the name, if set
    TalkValue<bool> includeInactive = true, autoActivateIfInactive = true, activateParentsIfNeeded = false, deactivateTargetOnPop = false;
    // For a camera change, `blendTime` goes to the camera controller and `duration` is how long
    // the task waits. They are independent, so a longer blend needs a longer duration if the
    // dialogue is to wait for it.
    TalkValue<float> blendTime = 0.5f, fov = 40.f, duration = 0.5f;
    TalkValue<bool> waitUntilDone = true;
    TalkValue<Vec3> offset, impulsePos, impulseVec = Vec3(0, 1, 0);

    void OnExecute() override {
        // Drops the handle of an earlier run, so that an operation without a routine isn't taken
        // for unfinished.
        work_ = {};
        if (!Begin(Variables())) return End(false);
        if (!waitUntilDone.Get(Variables())) work_ = {};
        // Checks at once, so that an operation without a routine, or one that isn't waited for,
        // ends in this call instead of the next update.
        OnUpdate();
    }
    void OnUpdate() override {
        if (work_.Done()) End(true);
    }
    void OnStop() override { work_.Stop(); }

private:
    static Routine Wait(float seconds) { co_await Seconds(seconds); }

    bool Begin(const Blackboard& variables) {
        const float seconds = std::max(duration.Get(variables), 0.f);
        const Vec3 origin = impulsePos.Get(variables), velocity = impulseVec.Get(variables);
        using enum VCamOperation;
        switch (operation) {
            case SwitchVCam:
            case PushVCam:
            case PopVCam:
                // A refused change returns before the wait starts, and OnExecute then ends the
                // task as failed.
                if (!ChangeCamera(variables)) return false;
                work_ = Start(Wait(seconds));
                break;
            case SetBlendTime: CameraController::SetBlendTime(std::max(blendTime.Get(variables), 0.f)); break;
            case SetFOVImmediate:
                CameraController::SetFOV(fov.Get(variables));
                CameraController::UpdateFOVNumeric();
                break;
            case ZoomToFOV: work_ = Start(CameraController::ZoomToFOV(fov.Get(variables), seconds)); break;
            case SetOffsetImmediate: CameraController::SetOffset(offset.Get(variables)); break;
            case OffsetTo: work_ = Start(CameraController::OffsetTo(offset.Get(variables), seconds)); break;
            // A zero `impulsePos` counts as no position and selects the call without an origin.
            // The loop below passes the origin even if it is zero.
            case ImpulseOnce: origin == Vec3() ? CameraController::Impulse(velocity) : CameraController::Impulse(origin, velocity); break;
            case OpenImpulseLoop: CameraController::OpenImpulse(origin, velocity); break;
            case CloseImpulseLoop: CameraController::CloseImpulse(); break;
        }
        return true;
    }

    bool ChangeCamera(const Blackboard& variables) const {
        // A pop needs no target and returns before the other options are read.
        // `deactivateTargetOnPop` therefore has to be set on the node that pushes or switches to
        // the camera, not on the one that pops it.
        if (operation == VCamOperation::PopVCam) return CameraController::PopVCam(blendTime.Get(variables));
        const CameraChange change{blendTime.Get(variables), includeInactive.Get(variables), autoActivateIfInactive.Get(variables),
                                  activateParentsIfNeeded.Get(variables), deactivateTargetOnPop.Get(variables)};
        // Generic because the camera is given either as a component or as a name, and each selects
        // its own overload of the controller.
        const auto go = [&](const auto& camera) {
            return operation == VCamOperation::PushVCam ? CameraController::PushVCam(camera, change)
                                                        : CameraController::SwitchVCam(camera, change);
        };
        const Ref<SceneObject> camera = vcamRef.Get(variables);
        // A set object wins even if it has no VirtualCamera: the name isn't tried as a fallback.
        return camera ? go(camera->Get<VirtualCamera>()) : go(vcamName.Get(variables));
    }

    RoutineHandle work_;
};
REGISTER(VCamControlNode);

}  // namespace tallivar
