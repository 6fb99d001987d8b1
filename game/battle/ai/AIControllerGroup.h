#pragma once

#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class AIDataController;
class AITargetKeeper;
class CharacterTotalController;
class SceneObject;

// A group of characters that share the targets of their AIs. It collects its members in its first frame.
class TargetSharingGroup : public Component {
public:
    static void Describe(Fields<TargetSharingGroup>& f);

    bool needGetTogether = false;  // if one member finds a target, members without a target get it too

    void Init();
    void Clear();
    // Returns whether the group has shared a target and at least one member is alive.
    bool IsWarn() const;
    void TargetAction(AITargetKeeper& finder);
    void SetTargetOfAll(SceneObject& target) const;

    void OnStarted() override { Init(); }

protected:
    struct Member {
        Ref<CharacterTotalController> total;
        Ref<AITargetKeeper> targets;
    };
    virtual std::vector<Member> GatherMembers() const = 0;

private:
    std::vector<Member> members_;
    Ref<SceneObject> currentTarget_;
};

class AIControllerGroup final : public TargetSharingGroup {
public:
    static void Describe(Fields<AIControllerGroup>& f);

    std::vector<Ref<AIDataController>> list;

private:
    std::vector<Member> GatherMembers() const override;
};

}  // namespace tallivar
