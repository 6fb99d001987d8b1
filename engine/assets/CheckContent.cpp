/*
 * Loads each known JSON file that fits the label and treats it by the kind of asset that comes
 * out. Scenes are built and templates taken as loaded, then the components of both are checked.
 * Texts are read as a setting or merely parsed. Faults aren't passed back from step to step: they
 * go to the shared Assets through Complain, as those of settings and object plans do, and the list
 * is fetched from there at the end.
 */
#include "engine/assets/CheckContent.h"

#include "engine/assets/Assets.h"
#include "engine/assets/SceneFile.h"
#include "engine/assets/SelfChecking.h"
#include "engine/assets/Setting.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"

namespace tallivar {
namespace {

void CheckText(const AssetFile& file, const TextAsset& text) {
    // For settings/PhysicsSettings.json, the address is the folder plus the name, so the class
    // PhysicsSettings is looked up. A text in another folder is only parsed.
    const ClassType* setting = file.address == "settings/" + file.name ? ClassType::Find(file.name) : nullptr;
    if (setting) {
        // Called for its side effect: the first request reads the file and complains about its
        // faults.
        FindSetting(*setting);
    } else {
        Json::Parse(text.Text());
    }
}

void CheckTree(const AssetFile& file, const SceneObject& root) {
    for (const Component* component : root.AllInChildren<Component>(Inactive::Too)) {
        std::vector<std::string> faults;
        if (const auto* checking = dynamic_cast<const SelfChecking*>(component)) checking->Check(faults);
        for (const std::string& fault : faults) The<Assets>().Complain(file.pathInRoot, component->ObjectName() + ": " + fault);
    }
}

void CheckFile(const AssetFile& file) {
    const AnyAssetRef asset = The<Assets>().Load(file);
    // An exception from building or parsing becomes a complaint about this file, so that the files
    // after it are still checked.
    try {
        if (const auto scene = AssetRef<SceneFile>::From(asset)) {
            for (const DetachedTree& tree : scene->MakeObjects()) CheckTree(file, *tree);
        }
        if (const auto tree = AssetRef<Template>::From(asset)) CheckTree(file, tree->Root());
        if (const auto text = AssetRef<TextAsset>::From(asset)) CheckText(file, *text);
    } catch (const std::exception& error) {
        The<Assets>().Complain(file.pathInRoot, error.what());
    }
}

}  // namespace

std::vector<std::string> CheckContent(std::string_view label) {
    for (const AssetFile* file : The<Assets>().Files().Below("")) {
        if (file->pathInRoot.ends_with(".json") && (label.empty() || file->Matches(label))) CheckFile(*file);
    }
    return The<Assets>().Complaints();
}

}  // namespace tallivar
