#pragma once

#include <string>
#include <string_view>

#include "game/assets/GroupedLoadManager.h"

namespace tallivar {

class Sprite;

// The icons, by the names that the tables give them: "buff_1" is art/icon/buff_1.
class TextureLoadManager : public LoadManagerBase<TextureLoadManager, GroupedLoadManager> {
public:
    // None for an empty or unknown id. An icon that is still on its way is fetched inside the call.
    AssetRef<Sprite> CreateSpriteAsset(std::string_view id);
    Task<Ref<DemandAssetData>> PreloadSpriteAssetAsync(std::string_view id, Ref<const Object> owner = {});

    static void Describe(Fields<TextureLoadManager>& f);
};

// "token_1"; none if there is no such icon.
AssetRef<Sprite> LoadIconSprite(std::string_view name);

}  // namespace tallivar
