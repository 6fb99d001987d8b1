/*
 * Keeps the skills of a character, starts them through parameters of its state machine, and
 * advances cooldowns and passive skills. ReleaseSkill sets a parameter to 1 and records the skill
 * under the hash of the parameter's name, first as `cached`. TransCacheToRelease then makes it the
 * `released` one, which GetReleaseSkill returns until RemoveSkillInRelease erases the record.
 * UpdateAction sets the parameters back to 0 after a few ticks and passes the scaled time on to
 * the skills.
 */
#include "game/battle/skills/SkillManager.h"

#include <algorithm>

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/SkillAbility.h"
#include "game/battle/skills/SkillInterfaces.h"
#include "game/common/Lists.h"
#include "game/devtools/stats/BattleRuntimeStats.h"

namespace tallivar {

void SkillManager::Describe(Fields<SkillManager>& f) {
    f("hasUpdate", &SkillManager::hasUpdate);
    f("enable", &SkillManager::enable_);
    f("timeScale", &SkillManager::timeScale);
    f("skillList", &SkillManager::skillList);
}
REGISTER(SkillManager);

void SkillManager::SetEnable(bool enable) {
    enable_ = enable;
    // A disabled manager doesn't run UpdateAction, so parameters still waiting for their reset
    // would otherwise keep their value.
    if (!enable) ClearCloseParameter();
}

// ---- Adding, removing and finding abilities

// An ability that already has an owner is removed first (in ResetSkill), so that a second Init doesn't add its listeners again.
void SkillManager::Init() {
    // The child objects are searched only the first time. Later calls keep the list as AddSkill
    // and RemoveSkill have left it.
    if (!std::exchange(hasGathered_, true)) {
        for (SkillAbility* ability : GetObject().AllInChildren<SkillAbility>(Inactive::Too)) AddCE(skillList, ability);
    }
    ResetSkill();
}

void SkillManager::ResetSkill() {
    releases_.clear();
    cdList_.clear();
    passiveList_.clear();
    for (const Ref<SkillAbility>& ability : ToRecyclableList(skillList)) {
        // The loop runs over a copy, since the Init or Remove of one skill may add or remove
        // others. A skill removed meanwhile is still in the copy and must not be initialised
        // again.
        if (!ability || !ListContains(skillList, ability)) continue;
        if (ability->total) ability->Remove();
        InitSkill(*ability);
    }
}

void SkillManager::InitSkill(SkillAbility& ability) {
    ability.Init(*total);
    // `hasCD` and HasUpdate are only read here, so a later change of either has no effect on these
    // lists until the skill is initialised again.
    if (ability.hasCD) cdList_.emplace_back(ability);
    if (auto* passive = dynamic_cast<IPassiveSkill*>(&ability); passive && passive->HasUpdate()) passiveList_.push_back({ability, passive});
}

bool SkillManager::AddSkill(SkillAbility& ability) {
    if (ListContains(skillList, &ability)) return false;
    if (&ability.GetObject() != &GetObject()) {
        ability.GetObject().SetParent(&GetObject());
        ability.GetObject().SetLocalPosition({});
    }
    skillList.emplace_back(ability);
    InitSkill(ability);
    onSkillAdd.Raise(ability);
    return true;
}

bool SkillManager::RemoveSkill(SkillAbility& ability) {
    if (std::erase(skillList, &ability) == 0) return false;
    // The skill leaves the update lists and the lookup cache before its Remove runs, so the
    // manager no longer updates it or returns it from the cache once it has lost its owner.
    std::erase(cdList_, &ability);
    std::erase_if(passiveList_, [&](const Passive& entry) { return entry.ability == &ability; });
    if (cacheSkill_ == &ability) cacheSkill_ = nullptr;
    ability.Remove();
    onSkillRemove.Raise(ability);
    return true;
}

int SkillManager::HasSkill(std::string_view skillID) const {
    const auto found = std::ranges::find_if(skillList, [&](const auto& ability) { return ability && ability->skillID == skillID; });
    return found == skillList.end() ? -1 : static_cast<int>(found - skillList.begin());
}

SkillAbility* SkillManager::FindSkillAbilty(std::string_view skillID) const {
    return GetValueFromArray(skillList, HasSkill(skillID)).Get();
}

SkillAbility* SkillManager::GetSkillAbility(std::string_view skillID) {
    // Remembers only the last skill found. The id is compared each time, and a failed search
    // stores null, so an unknown id is searched for again on each call.
    if (!cacheSkill_ || cacheSkill_->skillID != skillID) cacheSkill_ = FindSkillAbilty(skillID);
    return cacheSkill_.Get();
}

// ---- Starting abilities, records of releases

std::optional<std::uint32_t> SkillManager::ReleaseSkill(SkillAbility* ability) {
    const std::string_view parameter = GetSkillParameter(ability);
    // The parameter is checked first because it is also empty for a null ability, which must not
    // reach CheckSkill.
    if (parameter.empty() || !ability->CheckSkill()) return std::nullopt;
    WriteParameter(NameHash(parameter), 1);
    AddCloseParameter(parameter);
    return AddSkillToCache(parameter, *ability);
}

std::string_view SkillManager::GetSkillParameter(const SkillAbility* ability) const {
    const StateMachine* machine = total ? total->Animator() : nullptr;
    if (!ability || !machine || !machine->Controller()) return {};
    // The order matters: a skill with the id "Slash" and the type Release uses the parameter
    // "Slash" if the machine has it, and "Release" only if not.
    for (const std::string_view name : {std::string_view(ability->skillID), NameOfMember(ability->Type())}) {
        if (machine->Controller()->FindValue(NameHash(name)) != MachineState::none) return name;
    }
    return {};
}

std::uint32_t SkillManager::AddSkillToCache(std::string_view parameter, SkillAbility& ability) {
    const std::uint32_t hash = NameHash(parameter);
    // Skills that fall back to the same type name share one record. If a second one starts, it
    // replaces `cached`, while `released` still names the first until TransCacheToRelease is
    // called.
    const auto release = std::ranges::find(releases_, hash, &Release::hash);
    (release == releases_.end() ? releases_.emplace_back(hash) : *release).cached = ability;
    return hash;
}

SkillAbility* SkillManager::TransCacheToRelease(std::uint32_t hash) {
    const auto release = std::ranges::find(releases_, hash, &Release::hash);
    return release == releases_.end() ? nullptr : (release->released = release->cached).Get();
}

SkillAbility* SkillManager::GetReleaseSkill(std::uint32_t hash) const {
    const auto release = std::ranges::find(releases_, hash, &Release::hash);
    return release == releases_.end() ? nullptr : release->released.Get();
}

bool SkillManager::RemoveSkillInRelease(std::uint32_t hash) {
    // Has to be read before the record is erased. The result is false for a skill that was started
    // but not yet moved to `released`.
    const bool wasReleased = GetReleaseSkill(hash);
    std::erase_if(releases_, [&](const Release& release) { return release.hash == hash; });
    return wasReleased;
}

// Also true between ReleaseSkill and TransCacheToRelease, when the record has only a `cached`
// skill.
bool SkillManager::IsReleasing(std::uint32_t hash) const { return std::ranges::find(releases_, hash, &Release::hash) != releases_.end(); }

bool SkillManager::IsReleasing(std::string_view skillID) const { return IsReleasing(NameHash(skillID)); }

// ---- Parameters

void SkillManager::AddCloseParameter(std::string_view parameter) {
    const std::uint32_t hash = NameHash(parameter);
    // Starting a skill again replaces the old entry, so the wait begins anew and the earlier start
    // can't reset the parameter too soon.
    std::erase_if(waitingParameters_, [&](const WaitingParameter& waiting) { return waiting.hash == hash; });
    waitingParameters_.push_back({hash, 2});
}

void SkillManager::CloseParameter(std::string_view parameter) { WriteParameter(NameHash(parameter), 0); }

void SkillManager::ClearCloseParameter() {
    // Unlike CloseParameterUpdate, this resets a parameter whatever its value is, including a 2 or
    // 3.
    for (const WaitingParameter& waiting : waitingParameters_) WriteParameter(waiting.hash, 0);
    waitingParameters_.clear();
}

// Only resets parameters whose value is still 1. The ability may have set a 2 or 3 for the state machine meanwhile.
void SkillManager::CloseParameterUpdate() {
    const StateMachine* machine = total->Animator();
    for (WaitingParameter& waiting : waitingParameters_) {
        // The count starts at 2 and goes to 1, 0 and -1, so the reset comes in the third update
        // after the start. The state machine has until then to react to the 1.
        if (--waiting.ticksLeft < 0 && machine && machine->GetInt(waiting.hash) == 1) WriteParameter(waiting.hash, 0);
    }
    std::erase_if(waitingParameters_, [](const WaitingParameter& waiting) { return waiting.ticksLeft < 0; });
}

void SkillManager::WriteParameter(std::uint32_t hash, int value) const {
    if (StateMachine* machine = total ? total->Animator() : nullptr) machine->SetInt(hash, value);
}

// ---- Updating

void SkillManager::UpdateAction(float dt) {
    if (!enable_ || !hasUpdate || (cdList_.empty() && passiveList_.empty() && waitingParameters_.empty())) return;
    // Counts ticks and ignores `timeScale`, which only affects skills: at 0.5, a tick of 0.02 s
    // advances cooldowns by 0.01 s. It runs before the passive skills, so a parameter that one of
    // them sets in this tick isn't counted down until the next.
    CloseParameterUpdate();
    SkillUpdate(dt * timeScale.FinalValue());
}

void SkillManager::SkillUpdate(float dt) {
    for (size_t i = 0; i < cdList_.size(); ++i) {
        if (cdList_[i]) cdList_[i]->CDUpdate(dt);
    }
    const int passivesRun = passiveList_.empty() ? 0 : UpdatePassives(dt);
    BattleRuntimeStats::RecordSkillTick(static_cast<int>(cdList_.size()), static_cast<int>(passiveList_.size()), passivesRun);
}

// Passive skills may add and remove skills during the loop. Added ones are updated from the next tick on, removed ones not any more.
int SkillManager::UpdatePassives(float dt) {
    int passivesRun = 0;
    for (const Passive& listed : ToRecyclableList(passiveList_)) {
        // The elapsed time has to be kept in the real list, as the copy is discarded after the
        // loop.
        const auto entry = std::ranges::find(passiveList_, listed.ability, &Passive::ability);
        if (entry == passiveList_.end() || !entry->ability) continue;
        entry->elapsed += dt;
        // With an interval of 0.1 and ticks of 0.04, the time goes to 0.04, 0.08 and 0.12; the
        // third tick calls PassiveUpdate with 0.12, and counting restarts at 0.
        if (entry->elapsed < entry->passive->PassiveUpdateInterval()) continue;
        ++passivesRun;
        // The time is reset before the call, and `entry` isn't used after it, because
        // PassiveUpdate may change the list and make `entry` invalid.
        listed.passive->PassiveUpdate(std::exchange(entry->elapsed, 0));
    }
    return passivesRun;
}

}  // namespace tallivar
