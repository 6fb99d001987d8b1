#include "game/world/scenes/TallivarLoaderEngine.h"

#include "game/assets/TallivarGoLoader.h"
#include "game/presentation/effects/FXManager.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar {
namespace {

// Always reports the full progress at the end, even if the last frame of loading didn't.
class AddressableSceneLoader : public SceneLoader {
public:
    using SceneLoader::SceneLoader;

private:
    void OnFinishHandle() override { DispatchEvent(PROGRESS, 1.f); }
};

}  // namespace

std::shared_ptr<GameObjectLoader> TallivarLoaderEngine::LoadUI(const std::string& path) { return Started<TallivarGoLoader>(path); }

std::shared_ptr<BaseLoader> TallivarLoaderEngine::LoadScene(const std::string& sceneName, SceneMode loadMode) {
    return Started<AddressableSceneLoader>(sceneName, loadMode);
}

FXBase* TallivarLoaderEngine::LoadFX(const std::string& id, const Object* owner) { return FXManager::CreateAssetFX(id, owner); }

SkillEntityBase* TallivarLoaderEngine::LoadSkillEntity(const std::string& id, const Object* owner) {
    return SkillEntityLoadManager::CreateAssetSkillEntity(id, owner);
}

}  // namespace tallivar
