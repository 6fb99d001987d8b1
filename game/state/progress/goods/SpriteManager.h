#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/render/Sprite.h"
#include "game/Framework/boot/Singleton.h"
#include "game/config/enums/GoodsKinds.h"

namespace tallivar {

// Loads and caches the icons of goods. Each name is searched only once, even if the icon is missing.
class SpriteManager : public Singleton<SpriteManager> {
public:
    // Return the icon with this name or for these goods. Null if there is none
    AssetRef<Sprite> GetSprite(std::string_view name);
    AssetRef<Sprite> GetSprite(StuffType stuffType, int id);

private:
    std::map<std::string, AssetRef<Sprite>, std::less<>> nameToSprite_;
};

}  // namespace tallivar
