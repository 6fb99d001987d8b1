#pragma once

// Files and folders for tools and small jobs. Saves have a safer writer of their own.
//   being there   FileExist, FolderExist, CreateFile, CreateFolder, DeleteFile, DeleteFolder
//   paths         MakePathPerfect, GetFileFolder, GetRelativePath, CombineFilePath
//   listing       GetSubFolders, GetFolderFiles
//   reading       ReadFile, ReadTxtFile, ReadTxtFileLine
//   writing       WriteFile, WriteTxtFile, CheckAndCollectCSVFormat
//   moving        CopyFile, CopyFolder, MoveFile
// A function that answers whether it worked has logged why not. The others throw what the file system reports.

#include "game/common/text/Encodings.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

bool FileExist(const std::filesystem::path& file);
bool FolderExist(const std::filesystem::path& folder);

// Both answer false, and touch nothing, if it is there already.
bool CreateFile(const std::filesystem::path& file);
bool CreateFolder(const std::filesystem::path& folder);

void DeleteFile(const std::filesystem::path& file);
void DeleteFolder(const std::filesystem::path& folder, bool recursive = true);

// Turns backslashes into slashes.
std::string MakePathPerfect(std::string path);
std::string GetFileFolder(const std::filesystem::path& file);
// The full path with the text of the other full path cut out: "/a/b/c.txt" relative to "/a" is "/b/c.txt".
std::string GetRelativePath(const std::filesystem::path& absolutePath, const std::filesystem::path& relativeTo);
// Empty if there is no such folder.
std::string CombineFilePath(const std::filesystem::path& folder, std::string_view fileName);

// The folder itself, then all below it with a closing slash, depth first and by name.
std::vector<std::string> GetSubFolders(const std::filesystem::path& folder);
// The letter case of `endWith` doesn't count.
std::vector<std::string> GetFolderFiles(const std::filesystem::path& folder, bool recursive = false, std::string_view endWith = {});

// All three answer none for a file that doesn't exist.
std::optional<std::string> ReadFile(const std::filesystem::path& file);
std::optional<std::string> ReadTxtFile(const std::filesystem::path& file, EncodingType encoding = EncodingType::UTF8);
std::optional<std::vector<std::string>> ReadTxtFileLine(const std::filesystem::path& file);

bool WriteFile(const std::filesystem::path& file, std::string_view bytes);
bool WriteFile(const std::filesystem::path& file, bool append, const std::vector<std::string>& lines);
// UTF-8 without a byte order mark, or the given encoding with its mark.
void WriteTxtFile(const std::filesystem::path& file, std::string_view content);
void WriteTxtFile(const std::filesystem::path& file, std::string_view content, EncodingType encoding);
// Rewrites a file as UTF-8 with a mark, unless it is UTF-8 already; answers whether it did. An unknown encoding is taken for GBK.
bool CheckAndCollectCSVFormat(const std::filesystem::path& file, std::optional<EncodingType> encoding = std::nullopt);

bool CopyFile(const std::filesystem::path& from, const std::filesystem::path& to, bool overwrite);
// Goes on after a file that fails, and answers whether all arrived.
bool CopyFolder(const std::filesystem::path& from, const std::filesystem::path& to);
// Moves a file or a folder, over whatever is there. The source is deleted only after all of it has arrived.
bool MoveFile(const std::filesystem::path& from, const std::filesystem::path& to);

}  // namespace tallivar
