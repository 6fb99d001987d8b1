#include "game/battle/skills/SkillStateBehaviour.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/feedback/CharacterCameraManager.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/battle/skills/SkillManager.h"
#include "game/common/Logger.h"

namespace tallivar {

float SkillArgs::RangeProgress() const { return behaviour ? behaviour->ReleaseRange().Progress(state.normalisedTime) : 0; }

void SkillStateBehaviour::Describe(Fields<SkillStateBehaviour>& f) {
    f("releaseRange", &SkillStateBehaviour::releaseRange);
    f("needKeepReleaseState", &SkillStateBehaviour::needKeepReleaseState);
}
REGISTER(SkillStateBehaviour);

// ---- Entering the state

void SkillStateBehaviour::Enter() {
    const int visit = Visit();
    range_ = releaseRange.In(Machine(), Layer());
    hasEnteredRelease_ = isInterrupted_ = false;

    const bool isNewRelease = Machine().GetInt(State().tag) == 1;
    if (steps_.prepares) Machine().SetInt(State().tag, 0);
    SkillAbility* ability = FindAbility();
    if (!ability) return;

    if (steps_.prepares) {
        Prepare(*ability, isNewRelease);
    } else {
        TakeOver(*ability);
    }
    if (IsStillIn(visit)) FollowRange(false);
}

// If the state was played by its name, no ability is recorded. Then the ability whose id equals the state's tag is used.
SkillAbility* SkillStateBehaviour::FindAbility() const {
    SkillManager* skills = Total().skillManager.Get();
    if (!skills) return nullptr;
    const std::uint32_t tag = State().tag;
    SkillAbility* recorded = steps_.prepares ? skills->TransCacheToRelease(tag) : skills->GetReleaseSkill(tag);
    if (recorded) return recorded->total ? recorded : nullptr;
    if (!steps_.prepares) return nullptr;

    for (const Ref<SkillAbility>& ability : skills->skillList) {
        if (ability && ability->total && NameHash(ability->skillID) == tag) return ability.Get();
    }
    return nullptr;
}

// In a transition this state is entered before the previous one is left. So the previous release is finished here, unless that state hands
// it over.
void SkillStateBehaviour::Prepare(SkillAbility& ability, bool isNewRelease) {
    const int visit = Visit();
    SkillStateBehaviour* before = ability.driver_.Get();
    if (before && (isNewRelease || !before->KeepsRelease())) before->Finish();
    if (!IsStillIn(visit) || !ability.total) return;

    SkillManager& skills = *Total().skillManager;
    if (!skills.IsReleasing(State().tag)) skills.AddSkillToCache(skills.GetSkillParameter(&ability), ability);
    skills.TransCacheToRelease(State().tag);
    TakeOver(ability);
    if (!ability.PrepareSkill(Args()) && ability.phase_ == SkillAbility::Phase::Prepared) ability.phase_ = SkillAbility::Phase::Exited;
}

void SkillStateBehaviour::TakeOver(SkillAbility& ability) {
    ability_ = ability;
    ability.driver_ = this;
    ability.skillTrigger1 = nullptr;
    if (ability.phase_ == SkillAbility::Phase::None) ability.phase_ = SkillAbility::Phase::Prepared;
}

// ---- Updating. Each step of the ability may leave the state

void SkillStateBehaviour::Update() {
    const int visit = Visit();
    if (IsDriver() && !isInterrupted_ && IsMainState()) ability_->AnimUpdate(Args());
    if (IsStillIn(visit)) FollowRange(true);
}

void SkillStateBehaviour::FollowRange(bool isUpdate) {
    const int visit = Visit();
    const float time = State().normalisedTime;
    const bool hasBegun = HasReached(time, range_.validStart);
    if (steps_.waits && hasBegun && IsDriver() && !isInterrupted_)
        ability_->skillTrigger1 = [self = Ref(this)] {
            if (self) TransToNextState(self->Args());
        };

    // If an update skips the whole release range, the release still lasts for this update.
    const bool hasJustEntered = EnterReleaseIfDue();
    if (!IsStillIn(visit) || !ability_ || ability_->phase_ != SkillAbility::Phase::Entered) return;
    const bool isOver = !hasJustEntered && range_.validEnd < 1 && HasReached(time, range_.validEnd);

    if (steps_.entersRelease ? hasBegun && !isOver : steps_.holdsRelease) {
        if (isUpdate && IsMainState()) ability_->ReleaseUpdate(Args());
    } else if (isOver && !KeepsRelease()) {
        ExitRelease();
    }
}

bool SkillStateBehaviour::EnterReleaseIfDue() {
    if (!steps_.entersRelease || !ability_ || ability_->phase_ != SkillAbility::Phase::Prepared) return false;
    if (!HasReached(State().normalisedTime, range_.validStart)) return false;
    ability_->phase_ = SkillAbility::Phase::Entered;
    hasEnteredRelease_ = true;
    ability_->ReleaseEnterWithEvent(Args());
    return true;
}

void SkillStateBehaviour::ExitRelease() {
    if (!ability_ || ability_->phase_ != SkillAbility::Phase::Entered || !(hasEnteredRelease_ || IsDriver())) return;
    ability_->phase_ = SkillAbility::Phase::Exited;
    ability_->ReleaseExitWithStateRestore(Args());
}

// ---- Leaving the state

void SkillStateBehaviour::Leave() {
    const int visit = Visit();
    const std::uint32_t tag = State().tag;
    const StateInfo next = Machine().Next(Layer());
    const bool isRestart = next.path == State().path;
    isInterrupted_ = isInterrupted_ || IsOverpowered(Machine());
    if (IsDriver()) ability_->skillTrigger1 = nullptr;

    if (next.tag == tag && (KeepsRelease() || !isRestart)) {
        EnterReleaseIfDue();
        if (Visit() == visit && !KeepsRelease()) ExitRelease();
    } else {
        Finish();
    }
    if (next.tag != tag && Visit() == visit && Machine().GetInt(tag) > 1) Machine().SetInt(tag, 0);
}

void SkillStateBehaviour::Finish() {
    const int visit = Visit();
    if (IsDriver()) EnterReleaseIfDue();
    if (IsDriver() && Visit() == visit) ExitRelease();
    if (!IsDriver() || Visit() != visit) return;

    SkillAbility& ability = *std::exchange(ability_, nullptr);
    ability.phase_ = SkillAbility::Phase::None;
    ability.driver_ = nullptr;

    // AnimExit removes the record for this parameter, which may already belong to the next press of the button. In that case it is added
    // again.
    SkillManager& skills = *Total().skillManager;
    const Ref<SkillAbility> waiting = Machine().GetInt(State().tag) == 1 ? skills.TransCacheToRelease(State().tag) : nullptr;
    if (ability.isInInvincible_) ability.OutInvincible();
    ability.AnimExit(Args());
    if (waiting) skills.AddSkillToCache(skills.GetSkillParameter(waiting.Get()), *waiting);
}

void SkillStateBehaviour::Abandon() {
    if (IsDriver()) {
        ability_->phase_ = SkillAbility::Phase::None;
        ability_->driver_ = nullptr;
    }
    ability_ = nullptr;
}

void SkillStateBehaviour::Interrupt() {
    if (!IsRunning() || !IsDriver() || std::exchange(isInterrupted_, true)) return;
    if (Logger* logger = Logger::Instance()) {
        // "The skill {1} of {0} was interrupted; clearing its data"
        logger->Log(Format("当前{0}的技能{1}被打断，清理技能数据", Total().ObjectName(), ability_->skillID));
    }
    const Ref<SkillAbility> ability = ability_;
    ability->skillTrigger1 = nullptr;
    if (ability->phase_ == SkillAbility::Phase::Prepared) ability->phase_ = SkillAbility::Phase::Exited;
    ExitRelease();
    if (auto* special = dynamic_cast<IEXSkillAbility*>(ability.Get())) special->OnEXSkillExit();
}

void SkillStateBehaviour::OnSkillInterrupts(CharacterTotalController& total) {
    StateMachine* machine = total.Animator();
    if (!machine) return;
    for (size_t i = 0; total.skillManager && i < machine->AllBehaviours().size(); ++i) {
        if (auto* skill = RememberedCast<SkillStateBehaviour>(*machine->AllBehaviours()[i])) skill->Interrupt();
    }
    if (IsIdle(*machine)) return;

    if (total.cameraManager) total.cameraManager->ResetAllCameras();
    if (total.IsDead() || !machine->HasState(BaseParameters::IdleID)) return;
    machine->Play(BaseParameters::IdleID);
    machine->Update(0);
}

// ---- Helpers

void SkillStateBehaviour::TransToCustomState(const SkillArgs& args, int value) {
    if (!args.machine || args.machine->GetInt(args.state.tag) == value) return;
    args.machine->SetInt(args.state.tag, value);
    args.machine->Update(0);
}

// Whether this state currently controls the release. Among states with the same tag, that is the one that was entered last.
bool SkillStateBehaviour::IsDriver() const { return ability_ && ability_->driver_ == this; }

SkillArgs SkillStateBehaviour::Args() { return {&Machine(), State(), Layer(), this, isInterrupted_}; }

}  // namespace tallivar
