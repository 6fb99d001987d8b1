/*
 * Starts loading room templates by name, and lists folders and template names for tools by
 * searching the paths of the asset files. The lists are built anew from the file index in each
 * call.
 */
#include "game/world/loaders/RoomAssetLoadManager.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

REGISTER(RoomAssetLoadManager);

DemandAssetData* RoomAssetLoadManager::LoadRoomPrefab(std::string_view roomName, const Object* owner) {
    DemandAssetData* entry = instance() ? instance()->Demand(roomName, owner, {}, true) : nullptr;
    if (!entry) Log::Warning("读取失败:{0}|", roomName);  // reading failed
    return entry;
}

std::vector<std::string> RoomAssetLoadManager::GetFiles(const std::vector<std::string>& labels, std::string_view text) {
    std::vector<std::string> folders;
    for (const AssetFile* file : The<Assets>().Files().Matching(labels)) {
        const size_t found = file->pathInRoot.find(text);
        if (found == std::string::npos) continue;
        // To get the folders below a folder, the text has to end with a slash. With "Rooms/", the
        // path "Rooms/Cave/A" leaves "Cave/A" and gives "Cave"; with "Rooms" the rest begins with
        // the slash, and the name is empty.
        const std::string rest = file->pathInRoot.substr(found + text.size());
        const size_t slash = rest.find('/');
        // A file with no further slash after the text lies in no subfolder and is skipped.
        if (slash != std::string::npos && std::ranges::count(folders, rest.substr(0, slash)) == 0) folders.push_back(rest.substr(0, slash));
    }
    return folders;
}

std::vector<std::string> RoomAssetLoadManager::GetFilePrefabs(const std::vector<std::string>& labels, std::string_view text) {
    std::vector<std::string> names;
    for (const AssetFile* file : The<Assets>().Files().Matching(labels, &typeid(Template))) {
        if (file->pathInRoot.find(text) != std::string::npos) names.push_back(file->name);
    }
    return names;
}

}  // namespace tallivar
