#pragma once

#include <string>
#include <vector>

#include "engine/assets/SelfChecking.h"
#include "engine/core/Event.h"
#include "game/battle/hit/volumes/BattleComponentBase.h"

namespace tallivar {

class SkillEntityBase;

// Ends a skill entity when something valid enters its volume.
class SkillEntityEndBattleComponent : public BattleComponentBase, public SelfChecking {
public:
    static void Describe(Fields<SkillEntityEndBattleComponent>& f);

    Ref<SkillEntityBase> skillEntity;  // the one above it, unless another is named
    // Operations of the entity that are called first. Each takes a `Ref<Collider>`, or nothing.
    std::vector<std::string> methodList;
    Event<Collider&> onValidAction;

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
    void Check(std::vector<std::string>& faults) const override;

private:
    SkillEntityBase* Entity() const;
};

// The same while it is active, and the character that it reaches gets a buff.
class SkillEntityEndAddBuffBattleComponent final : public SkillEntityEndBattleComponent {
public:
    static void Describe(Fields<SkillEntityEndAddBuffBattleComponent>& f);

    bool active = true;
    int BuffID = 0;

    using BattleComponentBase::OnValidCallBack;
    void OnValidCallBack(Collider& entering) override;
};

}  // namespace tallivar
