/*
 * Saves texts for tools, and compares a folder with a list of expected files.
 */
#include "game/devtools/desk/DeskFiles.h"

#include "engine/core/Log.h"
#include "game/common/data/Files.h"

namespace tallivar {

void SaveText(std::string_view saveData, const std::filesystem::path& folder, std::string_view name) {
    const std::filesystem::path file = folder / name;
    try {
        std::filesystem::create_directories(folder);
        WriteTxtFile(file, saveData);
    } catch (...) {
        Log::Info("保存文本失败：{0}", file.string());  // the text can't be saved
        // The log entry is only extra information: the caller still gets the original exception.
        throw;
    }
    Log::Info("保存文本：{0}", file.string());  // the text was saved
}

FolderDifference FileCheck(const std::filesystem::path& directory, std::vector<std::string> paths) {
    FolderDifference difference{.absent = std::move(paths)};
    for (const std::string& file : GetFolderFiles(directory)) {
        // Removes each path that is found, so that only the missing ones remain in `absent`. Paths
        // are compared as text and must be spelled as `GetFolderFiles` returns them.
        if (std::erase(difference.absent, file) == 0) difference.unlisted.push_back(file);
    }
    return difference;
}

}  // namespace tallivar
