/*
 * Gives logic objects their scene objects, by loading a template and copying it on request.
 * Success and failure of loading end in the same handler, which passes the template on or destroys
 * the logic object.
 */
#include "game/Framework/screens/LogicManager.h"

#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLoaderEngine.h"

namespace tallivar {

void LogicManager::CreateAsset(KeshLogic& logic, AssetRef<Template> prefab, SceneObject* parent) {
    if (logic.IsDistroyed()) return;
    logic.SetAsset(prefab ? &prefab->Copy(parent) : nullptr);
}

void LogicManager::LoadAsset(const std::string& path, std::shared_ptr<KeshLogic> logic, bool instantiate, Ref<SceneObject> parent) {
    const std::shared_ptr<GameObjectLoader> loader = Visitor::Loader()->LoadUI(path);
    const auto whenEnded = [this, &loader = *loader, path, logic, instantiate, parent] {
        const AssetRef<Template> prefab = loader.IsComplete() ? loader.Asset() : nullptr;
        if (!prefab || !prefab->IsWhole()) {
            const std::string reason = prefab ? "it includes one that can't be read" : loader.FailReason();
            Log::ErrorOnce("{0} cannot be shown without its template {1}: {2}", NameOf(typeid(*logic.get())), path, reason);
            return logic->Destroy();
        }
        logic->SetPrefab(prefab);
        // SetPrefab may already have led to a scene object, because a waiting View shows its
        // screen on UI_LOAD_COMPLETE. The check prevents a second copy.
        if (instantiate && !logic->IsCreateComplete()) CreateAsset(*logic, prefab, parent.Get());
    };

    // A loader that has already ended is handled at once, so the caller can get a logic object
    // that is already destroyed.
    if (loader->IsComplete() || loader->IsFail()) return whenEnded();
    loader->AddListener(NodeAction::COMPLETE, this, whenEnded);
    loader->AddListener(NodeAction::FAIL, this, whenEnded);
}

}  // namespace tallivar
