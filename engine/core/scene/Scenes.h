#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

enum class SceneMode { Single, Additive };

// A scene file that is being read. engine/assets implements it.
class SceneReading {
public:
    virtual ~SceneReading() = default;
    virtual float Progress() const = 0;
    // Called once a frame. Returns true once the file and everything it names have been read, or reading has failed.
    virtual bool Done() = 0;
    // Call it once Done returns true. Returns the complete root objects of the scene, or throws if reading has failed.
    virtual std::vector<DetachedTree> TakeObjects() = 0;
};

// A requested scene load. It can be copied and awaited, and is done in the next frame at the earliest.
class SceneLoad {
public:
    struct State {
        std::string name, error;
        SceneMode mode;
        std::int64_t askedInFrame;
        std::unique_ptr<SceneReading> reading;
        float progress = 0;
        bool done = false;
    };

    explicit SceneLoad(std::shared_ptr<State> state) : state_(std::move(state)) {}

    float Progress() const { return state_->progress; }
    // Returns whether the load has finished. Also true for a failed load, which has changed nothing.
    bool Done() const { return state_->done; }
    bool Failed() const { return !state_->error.empty(); }
    const std::string& Error() const { return state_->error; }

private:
    std::shared_ptr<State> state_;
};

// The loaded scenes, and how to load and unload them.
class Scenes {
public:
    // Requests a scene. Its file is read and checked first. Then, with SceneMode::Single, the objects of the old scenes are destroyed, and
    // after that the new ones are created. Loads run in the order of their requests, one a frame.
    static SceneLoad Load(std::string name, SceneMode mode = SceneMode::Single);
    static bool IsLoading();
    // Unloads a scene that was loaded in addition to the main one. Its objects are destroyed inside the call. Returns false if there is no
    // such scene.
    static bool Unload(std::string_view name);
    static bool IsLoaded(std::string_view name);
    static const std::string& MainName();
    // Raised with the scene's name when a scene has been loaded and its components are enabled. The SceneLoad's own event follows.
    static Event<std::string>& OnLoaded();

    // Keeps a root object alive when its scene is replaced or unloaded.
    static void Keep(SceneObject& root);
    static bool IsKept(const SceneObject& object);
    // Puts a detached tree into a scene: below the parent, or as a root of the main scene. It keeps its local transform. Its hooks run
    // inside the call and may destroy it, so don't keep the returned reference beyond this frame.
    static SceneObject& Adopt(DetachedTree tree, SceneObject* parent = nullptr);

    // The root objects of all scenes in order of loading, then those that Keep keeps alive. The searches below go through them in this
    // order. They are slow: don't call them every frame.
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
    static std::vector<SceneObject*> FindAllTagged(std::string_view tag);
    static std::vector<SceneObject*> AllObjects(Inactive inactive = Inactive::No);

    // Changes whenever an object or component is added, removed or moved in the tree, or an object's activity changes. Code that caches a
    // list made from the tree compares it to see whether the list is still valid.
    static std::uint64_t TreeVersion();

    // The function that opens scene files. It is set once, before main. SetReader returns the previous one.
    using Reader = std::unique_ptr<SceneReading> (*)(const std::string& name);
    static Reader SetReader(Reader reader);

private:
    friend class SceneChanger;
    static void Place(SceneObject& tree, SceneObject* parent, Scene& scene);
};

}  // namespace tallivar
