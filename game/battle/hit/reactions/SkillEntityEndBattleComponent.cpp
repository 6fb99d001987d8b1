/*
 * Ends a skill entity when its volume touches something valid. The operations named in
 * `methodList` are looked up on the entity's type and called in list order, then the event is
 * raised, and ReleaseEnd comes last. Check uses the same lookup, so it reports exactly those names
 * that a contact would skip. The derived component adds a buff to the touched character first and
 * then runs the same ending.
 */
#include "game/battle/hit/reactions/SkillEntityEndBattleComponent.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/graph/states/StateGraphMachine.h"
#include "engine/physics/Collider.h"
#include "game/assets/Loan.h"
#include "game/battle/ai/AIEvents.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/SkillEntityBase.h"

namespace tallivar {

namespace {

// Returns the entity's operation with this name, or null if there is none whose only parameter is the collider or that has no parameters.
const NamedOperation* FindEndOperation(ValueView entity, std::string_view name) {
    const NamedOperation* operation = entity.type->As<ClassType>().FindOperation(name);
    if (!operation || operation->parameters.size() > 1) return nullptr;
    // Call gets its arguments as untyped pointers, so the parameter's type has to be compared
    // here. Otherwise an operation would read the collider reference as something else.
    return operation->parameters.empty() || operation->parameters.front()->Is<Ref<Collider>>() ? operation : nullptr;
}

}  // namespace

REGISTER(SkillEntityEndBattleComponent);

void SkillEntityEndBattleComponent::Describe(Fields<SkillEntityEndBattleComponent>& f) {
    f("skillEntity", &SkillEntityEndBattleComponent::skillEntity);
    f("methodList", &SkillEntityEndBattleComponent::methodList);
    f("onValidAction", &SkillEntityEndBattleComponent::onValidAction);
}

SkillEntityBase* SkillEntityEndBattleComponent::Entity() const {
    // A reference that was set takes precedence over the search. The search includes inactive
    // objects, so the entity is also found while it is switched off.
    return skillEntity ? skillEntity.Get() : GetObject().InParents<SkillEntityBase>(Inactive::Too);
}

void SkillEntityEndBattleComponent::OnValidCallBack(Collider& entering) {
    // This is tested again before each operation and before ReleaseEnd, because an operation or a
    // listener of the event may already have ended the entity.
    const Loan<SkillEntityBase> entity = Entity();
    // A named local, because `arguments` holds its address, which has to stay valid for all calls
    // in the loop.
    const Ref<Collider> collider = entering;
    const void* const arguments[] = {&collider};
    for (const std::string& name : methodList) {
        if (!entity) break;
        const ValueView view = ViewOf(*entity);
        // A name without a suitable operation is skipped. The argument count is taken from the
        // operation, so one without parameters gets an empty list and one with a parameter gets
        // the collider.
        if (const NamedOperation* operation = FindEndOperation(view, name))
            operation->Call(view.address, {arguments, operation->parameters.size()});
    }
    onValidAction.Raise(entering);
    if (entity) entity->ReleaseEnd();
}

// Without an entity there is no type on which the names could be looked up, so that is the only
// fault reported then. Otherwise each unsuitable name adds its own.
void SkillEntityEndBattleComponent::Check(std::vector<std::string>& faults) const {
    const SkillEntityBase* entity = Entity();
    if (!entity) return faults.push_back("there is no skill entity to end");
    for (const std::string& name : methodList) {
        if (!FindEndOperation(ViewOf(*entity), name))
            faults.push_back(Format("the entity has no operation \"{0}\" that takes a collider or nothing", name));
    }
}

REGISTER(SkillEntityEndAddBuffBattleComponent);

void SkillEntityEndAddBuffBattleComponent::Describe(Fields<SkillEntityEndAddBuffBattleComponent>& f) {
    f.Base<SkillEntityEndBattleComponent>();
    f("active", &SkillEntityEndAddBuffBattleComponent::active);
    f("BuffID", &SkillEntityEndAddBuffBattleComponent::BuffID);
}

// The buff is added before the base version runs, because that one ends the entity. Something
// without a character, such as a wall, gets no buff but still ends the entity. While `active` is
// false, the contact doesn't end it either.
void SkillEntityEndAddBuffBattleComponent::OnValidCallBack(Collider& entering) {
    if (!active) return;
    const BattleObjectTrigger* other = entering.Get<BattleObjectTrigger>();
    const CharacterTotalController* reached = other ? other->ownerTotal.Get() : nullptr;
    if (reached && reached->buffManager) {
        reached->buffManager->AddBuff(BuffID, HandleTotal());
        GraphEvents::Raise(OnTotalAddBuffEvent, BuffID);
    }
    SkillEntityEndBattleComponent::OnValidCallBack(entering);
}

}  // namespace tallivar
