#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/assets/LoadManagerBase.h"

namespace tallivar {

// Loads the templates of rooms. They aren't pooled: the code that builds a room waits until the result of `LoadRoomPrefab` is loaded, and
// copies its template.
class RoomAssetLoadManager : public LoadManagerBase<RoomAssetLoadManager> {
public:
    // Starts loading the template in the background. It stays loaded as long as `owner` exists. An unknown name is logged, and null is
    // returned.
    static DemandAssetData* LoadRoomPrefab(std::string_view roomName, const Object* owner);

    // For tools. Both search the files that have all these labels and whose path contains the text. The first returns the folders that
    // follow the text, the second the names of templates
    static std::vector<std::string> GetFiles(const std::vector<std::string>& labels, std::string_view text);
    static std::vector<std::string> GetFilePrefabs(const std::vector<std::string>& labels, std::string_view text);
};

}  // namespace tallivar
