/*
 * Prepares assets without knowing which of them a run will use, by going through whole folders and
 * the table of sounds. Templates and icons are requested from the same load managers that serve
 * the game, and the handles are gathered in one list. The requests all start before the single
 * wait at the end, so they can overlap. Shaders are prepared in a plain loop, which doesn't give
 * up the frame between two of them.
 */
#include "game/run/warmup/NamedByCode.h"

#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/render/Sprite.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Shader.h"
#include "game/assets/DemandAssetData.h"
#include "game/assets/TextureLoadManager.h"
#include "game/assets/UILoadManager.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/sound/AudioSystemSetting.h"
#include "game/world/loaders/GameplayRewardPrefabLoadManager.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "game/world/loaders/SkillAbilityLoadManager.h"
#include "game/world/loaders/SkillEntityLoadManager.h"
#include "game/world/pickups/InteractObjectLoadManager.h"

namespace tallivar {

namespace {

class FolderLoads {
public:
    // Loads each file below these folders, with the labels that the manager's callers will use.
    void Begin(LoadManager* manager, std::vector<std::string> folders, const AssetLabels& labels = {}) {
        for (const AssetFile* file : The<Assets>().Files().Matching(folders, &typeid(Template))) {
            // A file for which the manager returns no entry is skipped, so it can't hold up the
            // wait in `Done`.
            if (const DemandAssetData* entry = manager->Demand(file->name, manager, labels, true)) loads_.push_back(entry->AsyncHandle());
        }
    }

    void BeginIcons(TextureLoadManager* manager) {
        for (const AssetFile* file : The<Assets>().Files().Matching(std::vector<std::string>{"icon"}, &typeid(Sprite))) {
            // Icons are requested by their address, whereas `Begin` requests templates by their
            // name.
            if (const DemandAssetData* entry = manager->Demand(file->address, manager)) loads_.push_back(entry->AsyncHandle());
        }
    }

    // With no loads at all this is true, so empty folders don't block the caller.
    bool Done() const { return std::ranges::all_of(loads_, &AssetLoad::Done); }

private:
    std::vector<AssetLoad> loads_;
};

}  // namespace

IdSet SoundsNamedByCode() {
    IdSet ids;
    for (const AudioParam& row : AudioSystemSetting::instance()->audioParams) {
        // The prefix is compared with its case, unlike the ids in the set: "Music_Boss" is left
        // out, but "music_boss" and "BossMusic" are kept.
        if (!row.audioId.starts_with("Music") && !row.audioId.starts_with("Ambient")) ids.insert(row.audioId);
    }
    return ids;
}

void CompileShaders() {
    for (const AssetFile* file : The<Assets>().Files().Below("shaders", &typeid(Shader))) {
        if (const Shader* shader = Material::Plain(file->name)->shader.Get()) shader->Prepare();
    }
}

Task<> PreloadTemplatesNamedByCode() {
    FolderLoads loads;
    loads.Begin(FXManager::instance(), {"effects"});
    loads.Begin(ProjectileLoadManager::instance(), {"projectiles"});
    loads.Begin(SkillAbilityLoadManager::instance(), {"skills"});
    loads.Begin(SkillEntityLoadManager::instance(), {"skills"});
    loads.Begin(GameplayRewardPrefabLoadManager::instance(), {"pickups"});
    InteractObjectLoadManager* pickups = InteractObjectLoadManager::instance();
    loads.Begin(pickups, {"pickups"}, pickups->LabelsOfGroup(pickups->interactObjectGroup));
    loads.BeginIcons(TextureLoadManager::instance());
    UILoadManager* screens = UILoadManager::instance();
    for (const char* folder : {"battle", "overlays", "options", "dialogs"}) loads.Begin(screens, {"ui", folder});
    loads.Begin(screens, {"ui", "widgets"}, screens->LabelsOfGroup(screens->uiGroup));
    // `loads` lives in the frame of this coroutine, so the reference in the lambda stays valid
    // during the wait.
    co_await Until([&] { return loads.Done(); });
}

}  // namespace tallivar
