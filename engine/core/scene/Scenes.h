#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

enum class SceneMode { Single, Additive };

// A scene on its way from its file, as the folder that reads files offers it.
class SceneReading {
public:
    virtual ~SceneReading() = default;
    virtual float Progress() const = 0;
    // Asked once a frame: the file and all it names have been read, or that has failed.
    virtual bool Done() = 0;
    // Once it is done: the scene's root objects, complete. Throws what is wrong instead.
    virtual std::vector<DetachedTree> TakeObjects() = 0;
};

// A scene that was asked for. It can be copied and awaited, and is never done before the next frame.
class SceneLoad {
public:
    struct State {
        std::string name, error;
        SceneMode mode;
        std::int64_t askedInFrame;
        std::unique_ptr<SceneReading> reading;
        float progress = 0;
        bool done = false;
        Event<> onDone;
    };

    explicit SceneLoad(std::shared_ptr<State> state) : state_(std::move(state)) {}

    float Progress() const { return state_->progress; }
    // Failed loads are done too; they have changed nothing.
    bool Done() const { return state_->done; }
    bool Failed() const { return !state_->error.empty(); }
    const std::string& Error() const { return state_->error; }
    Event<>& OnDone() const { return state_->onDone; }

private:
    std::shared_ptr<State> state_;
};

// The scenes that stand, and the way from one to the next.
class Scenes {
public:
    // The new file is read and checked first. Then, in the frame's place Loads, the old scenes' objects are destroyed (for Single), and
    // only after that the new ones are created. Loads run in the order of asking, one a frame.
    static SceneLoad Load(std::string name, SceneMode mode = SceneMode::Single);
    static bool IsLoading();
    // Destroys an additive scene's objects inside the call. Answers whether there was one.
    static bool Unload(std::string_view name);
    static bool IsLoaded(std::string_view name);
    static const std::string& MainName();
    // Raised with the name, after the new objects' OnEnabled and before the load's own event.
    static Event<std::string>& OnLoaded();

    // Lets a root object survive all loads.
    static void Keep(SceneObject& root);
    static bool IsKept(const SceneObject& object);
    // Brings a detached tree to life with its local values: below the parent, or at the root of the main scene. Its hooks run inside
    // the call and may destroy it at once, so what comes back is good for this frame only.
    static SceneObject& Adopt(DetachedTree tree, SceneObject* parent = nullptr);

    // Searches see the scenes in order of loading, then the kept objects. They are not for the frame path.
    static std::vector<SceneObject*> Roots();
    template <class T>
    static T* Find(Inactive inactive = Inactive::No) {
        for (const SceneObject* root : Roots()) {
            if (T* found = root->InChildren<T>(inactive)) return found;
        }
        return nullptr;
    }
    template <class T>
    static std::vector<T*> FindAll(Inactive inactive = Inactive::No) {
        std::vector<T*> found;
        for (const SceneObject* root : Roots()) root->CollectInChildren(found, inactive);
        return found;
    }
    static SceneObject* FindNamed(std::string_view name, Inactive inactive = Inactive::No);
    static SceneObject* FindTagged(std::string_view tag);
    static std::vector<SceneObject*> FindAllTagged(std::string_view tag);
    static std::vector<SceneObject*> AllObjects(Inactive inactive = Inactive::No);

    // Changes whenever an object or component comes, goes or moves in the tree, or an object's activity changes: code that keeps a list
    // made from the tree can tell that it still holds.
    static std::uint64_t TreeVersion();

    // Who reads scene files. Set once, before main; answers the reader before.
    using Reader = std::unique_ptr<SceneReading> (*)(const std::string& name);
    static Reader SetReader(Reader reader);

private:
    friend class SceneChanger;
    static void Place(SceneObject& tree, SceneObject* parent, Scene& scene);
};

}  // namespace tallivar
