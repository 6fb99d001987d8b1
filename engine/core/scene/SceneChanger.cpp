/*
 * Performs scene loads step by step within the frame loop. Scenes::Load queues a request, and
 * Advance polls the reader of the first one until it is done. Build then puts the trees into a new
 * Scene, after destroying the old scenes in single mode, and settles them together. A load that
 * fails in Read leaves the current scenes as they are, but still ends and makes way for the next.
 */
#include <deque>

#include "engine/core/Log.h"
#include "engine/core/scene/Lifecycle.h"
#include "engine/core/scene/SceneList.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Scheduler.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

constinit Scenes::Reader sceneReader = nullptr;

}  // namespace

// Performs the requested loads one after another.
class SceneChanger {
public:
    void Advance();

    std::deque<std::shared_ptr<SceneLoad::State>> waiting;
    Event<std::string> onLoaded;

private:
    // Returns whether the load is over, successful or not.
    static bool Read(SceneLoad::State& load, std::vector<DetachedTree>& objects);
    static void DestroyOldScenes();
    static void Build(const SceneLoad::State& load, std::vector<DetachedTree> objects);
};

FILL_PLACE(Loads, [] {
    The<SceneChanger>().Advance();
    The<Scheduler>().AdvanceTasks();
});

void SceneChanger::Advance() {
    // A request isn't touched in the frame in which it was made.
    if (waiting.empty() || waiting.front()->askedInFrame == Time::Frame()) return;
    // This copy keeps the state alive after pop_front, even if the caller has dropped its
    // SceneLoad.
    const std::shared_ptr<SceneLoad::State> load = waiting.front();
    std::vector<DetachedTree> objects;
    if (!Read(*load, objects)) return;

    if (load->error.empty()) Build(*load, std::move(objects));
    waiting.pop_front();
    load->reading.reset();
    load->progress = 1;
    load->done = true;
    // Raised last, so a listener finds this load finished and out of the queue, and can request
    // another.
    if (load->error.empty()) onLoaded.Raise(load->name);
}

bool SceneChanger::Read(SceneLoad::State& load, std::vector<DetachedTree>& objects) {
    try {
        if (!sceneReader) throw std::logic_error("nobody reads scenes");
        // Read is called again for the same load until it is over, but the reader is asked only
        // once.
        if (!load.reading) load.reading = sceneReader(load.name);
        load.progress = load.reading->Progress();
        if (!load.reading->Done()) return false;
        objects = load.reading->TakeObjects();
    } catch (const std::exception& error) {
        load.error = Format("The scene \"{0}\" can't be loaded: {1}", load.name, error.what());
        Log::Error(load.error);
    }
    return true;
}

void SceneChanger::DestroyOldScenes() {
    SceneList& scenes = The<SceneList>();
    // Repeated while hooks create new objects.
    for (;;) {
        std::vector<SceneObject*> old = scenes.Roots();
        // Roots puts the kept objects last, so cutting their number off the end spares them: of 7
        // roots with 2 kept, the first 5 are destroyed.
        old.resize(old.size() - scenes.kept.roots.size());
        if (old.empty()) break;
        The<Lifecycle>().DestroyNow(old);
    }
    scenes.loaded.clear();
}

void SceneChanger::Build(const SceneLoad::State& load, std::vector<DetachedTree> objects) {
    // In single mode no scene exists from here until the next line adds one, so SceneList::Main
    // must not be called in between.
    if (load.mode == SceneMode::Single) DestroyOldScenes();
    Scene& scene = *The<SceneList>().loaded.emplace_back(std::make_unique<Scene>(load.name));
    for (DetachedTree& tree : objects) Scenes::Place(*tree.release(), nullptr, scene);
    The<Lifecycle>().Settle(std::vector(scene.roots));
}

SceneLoad Scenes::Load(std::string name, SceneMode mode) {
    const auto load =
        std::make_shared<SceneLoad::State>(SceneLoad::State{.name = std::move(name), .mode = mode, .askedInFrame = Time::Frame()});
    The<SceneChanger>().waiting.push_back(load);
    return SceneLoad(load);
}

bool Scenes::IsLoading() { return !The<SceneChanger>().waiting.empty(); }

Event<std::string>& Scenes::OnLoaded() { return The<SceneChanger>().onLoaded; }

Scenes::Reader Scenes::SetReader(Reader reader) { return std::exchange(sceneReader, reader); }

}  // namespace tallivar
