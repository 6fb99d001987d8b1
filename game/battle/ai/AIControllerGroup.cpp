/*
 * Spreads a target that one AI finds to the rest of its group. Init gathers the members and, if
 * needGetTogether is set, subscribes TargetAction to their onTargetGet; Clear ends these
 * subscriptions. The subclass supplies the members through GatherMembers.
 */
#include "game/battle/ai/AIControllerGroup.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/ai/AIDataController.h"
#include "game/battle/ai/AIMemory.h"
#include "game/battle/ai/states/SharedStates.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

void TargetSharingGroup::Describe(Fields<TargetSharingGroup>& f) { f("needGetTogether", &TargetSharingGroup::needGetTogether); }

void TargetSharingGroup::Init() {
    // Ends earlier subscriptions first, so that a repeated Init doesn't make one member call
    // TargetAction twice.
    Clear();
    members_ = GatherMembers();
    for (const Member& member : members_) {
        // The flag is read only here, so a later change has no effect until the next Init.
        if (needGetTogether) member.targets->onTargetGet.Add(this, &TargetSharingGroup::TargetAction);
    }
}

void TargetSharingGroup::Clear() {
    for (const Member& member : std::exchange(members_, {})) {
        if (member.targets) member.targets->onTargetGet.RemoveAllOf(this);
    }
}

bool TargetSharingGroup::IsWarn() const {
    return currentTarget_ && std::ranges::any_of(members_, [](const Member& member) { return member.total && !member.total->IsDead(); });
}

void TargetSharingGroup::TargetAction(AITargetKeeper& finder) {
    if (!finder.TarTrans()) return;
    currentTarget_ = finder.TarTrans();
    for (const Member& member : members_) {
        // Fills gaps only: a member that already has a target keeps it, whereas SetTargetOfAll
        // replaces it.
        if (member.targets && !member.targets->TarTrans()) member.targets->SetTarTrans(currentTarget_.Get());
    }
}

void TargetSharingGroup::SetTargetOfAll(SceneObject& target) const {
    for (const Member& member : members_) {
        if (member.targets) member.targets->SetTarTrans(&target);
    }
}

void AIControllerGroup::Describe(Fields<AIControllerGroup>& f) {
    f.Base<TargetSharingGroup>();
    f("list", &AIControllerGroup::list);
}
REGISTER(AIControllerGroup);

std::vector<TargetSharingGroup::Member> AIControllerGroup::GatherMembers() const {
    std::vector<Member> members;
    for (const Ref<AIDataController>& controller : list) {
        // Targets() creates the target state if the graph hasn't used it yet, so the group can
        // subscribe to it early.
        if (controller) members.push_back({controller->total, controller->Targets()});
    }
    return members;
}

}  // namespace tallivar
