#include "engine/assets/SceneFile.h"

#include <stdexcept>

#include "engine/assets/AssetKind.h"
#include "engine/assets/Assets.h"
#include "engine/assets/templates/ObjectPlan.h"
#include "engine/assets/templates/TreeBuilder.h"
#include "engine/core/scene/Scenes.h"

namespace tallivar {
namespace {

// All in one frame: the objects need their assets as they are made. What is large is loaded ahead, with Assets::Find.
class SceneFileReading final : public SceneReading {
public:
    explicit SceneFileReading(const std::string& name) : file_(The<Assets>().TryLoad<SceneFile>(name)) {}

    float Progress() const override { return 1; }
    bool Done() override { return true; }

    std::vector<DetachedTree> TakeObjects() override {
        if (!file_) throw std::runtime_error("its file is missing or no good");
        return file_->MakeObjects();
    }

private:
    AssetRef<SceneFile> file_;
};

[[maybe_unused]] const Scenes::Reader readerBefore =
    Scenes::SetReader([](const std::string& name) -> std::unique_ptr<SceneReading> { return std::make_unique<SceneFileReading>(name); });

}  // namespace

REGISTER_ASSET(SceneFile, .folder = "templates/scenes");

std::vector<DetachedTree> SceneFile::MakeObjects() const {
    std::vector<ObjectPlan> plans;
    for (const Json& object : objects_) plans.push_back(PlanSceneObject(object, file_));
    return BuildTrees(plans);
}

void SceneFile::Read(const AssetFile& file, std::string bytes) {
    const Json json = Json::Parse(bytes);
    if (json.Size() != 1 || !json["objects"].IsList()) json.Expected("\"objects\": [...] and nothing else");
    file_ = "scenes/" + std::string(file.PathInFolder());
    objects_ = json["objects"].Items();
}

}  // namespace tallivar
