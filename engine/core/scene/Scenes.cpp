/*
 * Answers queries about the loaded scenes and moves object trees between them. All of it works on
 * the one SceneList, where kept is a Scene of its own beside the loaded ones, so unloading by name
 * can't reach it. Searches flatten the trees into a new vector of pointers, which doesn't follow
 * later changes. A tree enters through Adopt, which links it first and lets Lifecycle settle it
 * last.
 */
#include "engine/core/scene/Scenes.h"

#include <algorithm>

#include "engine/core/The.h"
#include "engine/core/scene/Lifecycle.h"
#include "engine/core/scene/SceneList.h"

namespace tallivar {
namespace {

void AppendTree(SceneObject& tree, Inactive inactive, std::vector<SceneObject*>& all) {
    // With Inactive::No, an inactive object cuts off its whole subtree: its children aren't even
    // visited.
    if (!tree.IsActive() && inactive == Inactive::No) return;
    all.push_back(&tree);
    for (SceneObject* child : tree.Children()) AppendTree(*child, inactive, all);
}

auto SceneNamed(std::string_view name) {
    return [name](const std::unique_ptr<Scene>& scene) { return scene->name == name; };
}

}  // namespace

// Only objects that were created after the engine had destroyed everything are left here.
SceneList::~SceneList() {
    // Roots returns a separate vector, so deleting a root can't disturb this loop.
    for (SceneObject* root : Roots()) delete root;
}

std::vector<SceneObject*> SceneList::Roots() const {
    std::vector<SceneObject*> roots;
    for (const auto& scene : loaded) roots.insert(roots.end(), scene->roots.begin(), scene->roots.end());
    roots.insert(roots.end(), kept.roots.begin(), kept.roots.end());
    return roots;
}

bool Scenes::Unload(std::string_view name) {
    auto& loaded = The<SceneList>().loaded;
    // The search skips the first entry, the main scene. Its name therefore gives false here,
    // although IsLoaded finds it.
    const auto place = std::find_if(loaded.begin() + 1, loaded.end(), SceneNamed(name));
    if (place == loaded.end()) return false;
    // Taken off the list first, the scene is already hidden from Roots and IsLoaded while its
    // objects are destroyed. The local pointer keeps it alive meanwhile, because the objects point
    // to it.
    const std::unique_ptr<Scene> scene = std::move(*place);
    loaded.erase(place);
    while (!scene->roots.empty()) The<Lifecycle>().DestroyNow(std::vector(scene->roots));
    return true;
}

bool Scenes::IsLoaded(std::string_view name) { return std::ranges::any_of(The<SceneList>().loaded, SceneNamed(name)); }

const std::string& Scenes::MainName() { return The<SceneList>().Main().name; }

void Scenes::Keep(SceneObject& root) {
    if (root.Parent() || root.IsDetached()) throw std::logic_error("Only a root object of a scene can be kept, not " + root.Path());
    if (!IsKept(root)) root.MoveTo(nullptr, &The<SceneList>().kept, tallivar::Keep::LocalValues);
}

bool Scenes::IsKept(const SceneObject& object) { return object.scene_ == &The<SceneList>().kept; }

SceneObject& Scenes::Adopt(DetachedTree tree, SceneObject* parent) {
    // Must come before release: if this throws, the parameter still owns the tree.
    if (parent && parent->IsGone()) throw Gone("The parent of " + tree->Name() + " is gone");
    SceneObject& root = *tree.release();
    if (parent && parent->IsDetached()) {
        root.Link(parent, nullptr);
    } else {
        Place(root, parent, parent ? *parent->scene_ : The<SceneList>().Main());
    }
    The<Lifecycle>().Settle(root);
    return root;
}

// Inserts the tree as inactive, so that Settle afterwards sees each of its active objects as changed.
void Scenes::Place(SceneObject& tree, SceneObject* parent, Scene& scene) {
    const bool active = tree.activeSelf_;
    tree.SetActive(false);
    // Puts back only the root's own flag, bypassing SetActive, so that the activation is left to
    // Settle.
    tree.activeSelf_ = active;
    tree.MoveTo(parent, &scene, tallivar::Keep::LocalValues);
}

std::vector<SceneObject*> Scenes::Roots() { return The<SceneList>().Roots(); }

std::vector<SceneObject*> Scenes::AllObjects(Inactive inactive) {
    std::vector<SceneObject*> all;
    for (SceneObject* root : Roots()) AppendTree(*root, inactive, all);
    return all;
}

SceneObject* Scenes::FindNamed(std::string_view name, Inactive inactive) {
    const std::vector<SceneObject*> all = AllObjects(inactive);
    // The first match wins, with parents before their children.
    const auto found = std::ranges::find(all, name, &SceneObject::Name);
    return found == all.end() ? nullptr : *found;
}

std::vector<SceneObject*> Scenes::FindAllTagged(std::string_view tag) {
    // The default argument leaves out inactive objects, so they are never found by tag.
    std::vector<SceneObject*> all = AllObjects();
    std::erase_if(all, [tag](const SceneObject* object) { return object->Tag() != tag; });
    return all;
}

std::uint64_t Scenes::TreeVersion() { return The<SceneList>().treeVersion; }

}  // namespace tallivar
