#pragma once

#include <string>
#include <vector>

#include "engine/assets/SelfChecking.h"
#include "engine/core/Event.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

class SkillEntityBase;

// Ends a skill entity, such as a thrown bottle, when its volume touches something that it affects.
class SkillEntityEndBattleComponent : public BattleComponentBase, public SelfChecking {
public:
    static void Describe(Fields<SkillEntityEndBattleComponent>& f);

    Ref<SkillEntityBase> skillEntity;  // the entity to end; by default the one above this object
    // Operations of the skill entity that are called before it ends. Each has a `Ref<Collider>` as its parameter, or none.
    std::vector<std::string> methodList;
    Event<Collider&> onValidAction;

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
    void Check(std::vector<std::string>& faults) const override;

private:
    SkillEntityBase* Entity() const;
};

// Ends the skill entity and adds a buff to the character that was touched. Does nothing while `active` is false.
class SkillEntityEndAddBuffBattleComponent final : public SkillEntityEndBattleComponent {
public:
    static void Describe(Fields<SkillEntityEndAddBuffBattleComponent>& f);

    bool active = true;
    int BuffID = 0;

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
