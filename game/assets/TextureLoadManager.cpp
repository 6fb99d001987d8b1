#include "game/assets/TextureLoadManager.h"

#include "engine/core/text/Format.h"
#include "engine/render/Sprite.h"

namespace tallivar {
namespace {

std::string IconAddress(std::string_view id) { return id.empty() ? "" : Format("icon/{0}.png", id); }

}  // namespace

void TextureLoadManager::Describe(Fields<TextureLoadManager>& f) {
    f.Base<LoadManager>();
    f("TextureComponentLabelsList", &TextureLoadManager::groups_);
}
REGISTER(TextureLoadManager);

// Always loads the icon before it returns. Callers store the result, even if it is null, so that must not depend on other code that is
// already loading the icon.
AssetRef<Sprite> TextureLoadManager::CreateSpriteAsset(std::string_view id) {
    const DemandAssetData* entry = Demand(IconAddress(id), this);
    return entry ? entry->AsyncHandle().Wait().First<Sprite>() : nullptr;
}

Task<Ref<DemandAssetData>> TextureLoadManager::PreloadSpriteAssetAsync(std::string_view id, Ref<const Object> owner) {
    return PreloadAssetAsync(IconAddress(id), owner);
}

AssetRef<Sprite> LoadIconSprite(std::string_view name) { return TextureLoadManager::instance()->CreateSpriteAsset(name); }

}  // namespace tallivar
