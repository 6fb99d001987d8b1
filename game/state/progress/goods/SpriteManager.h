#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/render/Sprite.h"
#include "game/Framework/boot/Singleton.h"
#include "game/config/enums/GoodsKinds.h"

namespace tallivar {

// The icons of goods. Each name is looked for once, also one that isn't there.
class SpriteManager : public Singleton<SpriteManager> {
public:
    // None for an empty name, a good without a row, or an icon that is missing
    AssetRef<Sprite> GetSprite(std::string_view name);
    AssetRef<Sprite> GetSprite(StuffType stuffType, int id);

private:
    std::map<std::string, AssetRef<Sprite>, std::less<>> nameToSprite_;
};

}  // namespace tallivar
