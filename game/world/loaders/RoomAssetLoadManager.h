#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/assets/LoadManagerBase.h"

namespace tallivar {

// The templates of rooms. They aren't pooled: the code that builds a room awaits the entry and copies its template.
class RoomAssetLoadManager : public LoadManagerBase<RoomAssetLoadManager> {
public:
    // Begins to load it in the background. A name that no room has is logged, and answers null.
    static DemandAssetData* LoadRoomPrefab(std::string_view roomName, const Object* owner);

    // For tools, among the files with all these labels whose path holds the text: the folders that follow it, and the templates' names
    static std::vector<std::string> GetFiles(const std::vector<std::string>& labels, std::string_view text);
    static std::vector<std::string> GetFilePrefabs(const std::vector<std::string>& labels, std::string_view text);
};

}  // namespace tallivar
