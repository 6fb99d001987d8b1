/*
 * Finds interface templates in the asset catalogue and warms them up: a preload is awaited, then a
 * throwaway copy is activated, laid out once and destroyed.
 */
#include "game/assets/UILoadManager.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/ui/places/Layout.h"
#include "game/assets/WarmupSuppressScope.h"

namespace tallivar {

void UILoadManager::Describe(Fields<UILoadManager>& f) {
    f.Base<LoadManager>();
    f("uiGroup", &UILoadManager::uiGroup);
    f("uiComponentLabelsList", &UILoadManager::groups_);
}
REGISTER(UILoadManager);

AssetLoad UILoadManager::LoadAsset(std::string_view id, const AssetLabels& asked) {
    return The<Assets>().Find<Template>(CatalogueKeys(id, asked));
}

Task<> UILoadManager::WarmupAssetAsync(std::string id, std::string group, Ref<SceneObject> parent) {
    const Task<Ref<DemandAssetData>> loading = PreloadAssetAsync(std::move(id), this, group);
    co_await loading;
    const AssetRef<Template> original = loading.Result() ? loading.Result()->AssetAs<Template>() : nullptr;
    // A load without a result and a result without a template both end here, before anything is
    // silenced or copied.
    if (!original) co_return;

    // Declared before the copy, so that sounds stay suppressed until the copy has been destroyed.
    const WarmupSuppressScope silence;
    SceneObject& copy = original->Copy(parent.Get());
    copy.SetActive(true);
    Layout::UpdateNow();
    DestroyNow(copy);
}

}  // namespace tallivar
