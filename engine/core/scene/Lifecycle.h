#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Brings components in line with the state of their objects: creates, enables, disables and destroys them. Each step checks the state again
// right before its turn, because an earlier hook may have changed it.
class Lifecycle {
public:
    // Runs the hooks OnCreated, OnEnabled and OnDisabled that are due in these trees. Call it after an object's activity, parent or scene
    // has changed.
    void Settle(std::span<SceneObject* const> trees);
    void Settle(SceneObject& tree) { Settle(std::array{&tree}); }
    void Settle(Component& component);

    void DestroyAtFrameEnd(Object& thing) { marked_.push_back(thing); }
    void DestroyAfter(SceneObject& object, float seconds);
    void DestroyNow(std::span<SceneObject* const> trees);
    void DestroyNow(Component& component);
    void DestroyEverything();
    void EndFrame();

private:
    // The components that one call of Settle handles. Such calls can be nested, so all share one list, and each uses its own section at the
    // end.
    class Batch;
    struct Timed {
        double due;
        Ref<SceneObject> object;
    };

    void RenewFlags(SceneObject& object);
    void Gather(SceneObject& tree);
    void Create(Component& component);
    void Switch(Component& component);
    static void End(Component& component);
    void RunDestroyedHooks(std::span<SceneObject* const> trees);
    static bool HasEnded(const SceneObject& tree);
    void Bury(SceneObject& tree);
    void Bury(Component& component);
    static void RetireTree(SceneObject& tree);
    void FreeTheDead();

    std::vector<Component*> batches_;
    std::vector<Ref<Object>> marked_;
    std::vector<Timed> timed_;
    std::vector<std::unique_ptr<Object>> dead_;
};

}  // namespace tallivar
