/*
 * Finds icons by name or by goods and keeps each result, even a null one, so that a name is loaded
 * once.
 */
#include "game/state/progress/goods/SpriteManager.h"

#include "game/assets/TextureLoadManager.h"

namespace tallivar {

AssetRef<Sprite> SpriteManager::GetSprite(std::string_view name) {
    if (name.empty()) return {};
    if (const auto found = nameToSprite_.find(name); found != nameToSprite_.end()) return found->second;
    // The load runs before the entry is created.
    return nameToSprite_[std::string(name)] = LoadIconSprite(name);
}

AssetRef<Sprite> SpriteManager::GetSprite(StuffType stuffType, int id) { return GetSprite(IconOfStuff(stuffType, id)); }

}  // namespace tallivar
