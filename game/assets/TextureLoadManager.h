#pragma once

#include <string>
#include <string_view>

#include "game/assets/GroupedLoadManager.h"

namespace tallivar {

class Sprite;

// Loads icons by the names in the tables: "buff_1" is art/icon/buff_1.
class TextureLoadManager : public LoadManagerBase<TextureLoadManager, GroupedLoadManager> {
public:
    // Returns the icon with this id, or null if the id is empty or unknown. If the icon is still being loaded in the background, this waits
    // for it.
    AssetRef<Sprite> CreateSpriteAsset(std::string_view id);
    Task<Ref<DemandAssetData>> PreloadSpriteAssetAsync(std::string_view id, Ref<const Object> owner = {});

    static void Describe(Fields<TextureLoadManager>& f);
};

// Loads an icon such as "token_1". Null if there is none with this name.
AssetRef<Sprite> LoadIconSprite(std::string_view name);

}  // namespace tallivar
