/*
 * Connects scene files to Scenes, which gets its objects through the reader that is installed
 * here. A SceneFile turns its text into plans on reading, and these serve twice: first to find the
 * asset files to load ahead, then to build the objects. SceneFileReading takes these steps in turn
 * while Scenes asks for its progress.
 */
#include "engine/assets/SceneFile.h"

#include <stdexcept>

#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/assets/templates/NamedFiles.h"
#include "engine/assets/templates/TreeBuilder.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {
namespace {

// Reads the scene's file, then the assets that it names, within the bytes that each frame may read. A small scene takes one frame.
class SceneFileReading final : public SceneReading {
public:
    explicit SceneFileReading(const std::string& name) : file_(The<Assets>().TryLoad<SceneFile>(name)) {
        // A missing file isn't reported here. TakeObjects throws for it later.
        if (!file_) return;
        named_ = The<Assets>().LoadLater(file_->NamedFiles());
        The<Assets>().ReadOn();
    }

    float Progress() const override { return named_.Progress(); }
    bool Done() override { return named_.Done(); }

    std::vector<DetachedTree> TakeObjects() override {
        if (!file_) throw std::runtime_error("its file is missing or no good");
        return file_->MakeObjects();
    }

private:
    AssetRef<SceneFile> file_;
    AssetLoad named_;
};

// Nothing reads this constant. Its initialiser installs the reader while the program's static
// objects are set up.
[[maybe_unused]] const Scenes::Reader readerBefore =
    Scenes::SetReader([](const std::string& name) -> std::unique_ptr<SceneReading> { return std::make_unique<SceneFileReading>(name); });

}  // namespace

REGISTER_ASSET(SceneFile, .folder = "templates/scenes");

std::vector<const AssetFile*> SceneFile::NamedFiles() const { return FilesNamedBy(plans_); }

// All roots are built in one call, as a path such as "../Other" may lead from one to another.
std::vector<DetachedTree> SceneFile::MakeObjects() const { return BuildTrees(plans_); }

void SceneFile::Read(const AssetFile& file, std::string bytes) {
    const Json json = Json::Parse(bytes);
    if (json.Size() != 1 || !json["objects"].IsList()) json.Expected("\"objects\": [...] and nothing else");
    // Set before planning, which names this file in its complaints.
    file_ = file.pathInRoot;
    for (const Json& object : json["objects"].Items()) plans_.push_back(PlanSceneObject(object, file_));
}

}  // namespace tallivar
