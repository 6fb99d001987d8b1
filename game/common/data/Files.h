#pragma once

// Files and folders for tools and simple tasks. Saves have a safer writer of their own.
//   existence     FileExist, FolderExist, CreateFile, CreateFolder, DeleteFile, DeleteFolder
//   paths         MakePathPerfect, GetFileFolder, GetRelativePath, CombineFilePath
//   listing       GetSubFolders, GetFolderFiles
//   reading       ReadFile, ReadTxtFile, ReadTxtFileLine
//   writing       WriteFile, WriteTxtFile, CheckAndCollectCSVFormat
//   moving        CopyFile, CopyFolder, MoveFile
// Functions that return whether they succeeded log the reason if they didn't. The others throw the file system's exceptions.

#include "game/common/text/Encodings.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

bool FileExist(const std::filesystem::path& file);
bool FolderExist(const std::filesystem::path& folder);

// Both return false and change nothing if the path already exists.
bool CreateFile(const std::filesystem::path& file);
bool CreateFolder(const std::filesystem::path& folder);

void DeleteFile(const std::filesystem::path& file);
void DeleteFolder(const std::filesystem::path& folder, bool recursive = true);

// Replaces backslashes with slashes.
std::string MakePathPerfect(std::string path);
std::string GetFileFolder(const std::filesystem::path& file);
// Returns the full path without the text of the other full path: "/a/b/c.txt" relative to "/a" is "/b/c.txt".
std::string GetRelativePath(const std::filesystem::path& absolutePath, const std::filesystem::path& relativeTo);
// Empty if the folder doesn't exist.
std::string CombineFilePath(const std::filesystem::path& folder, std::string_view fileName);

// Returns the folder itself, then all folders below it with a trailing slash, depth first and sorted by name.
std::vector<std::string> GetSubFolders(const std::filesystem::path& folder);
// Case doesn't matter in `endWith`.
std::vector<std::string> GetFolderFiles(const std::filesystem::path& folder, bool recursive = false, std::string_view endWith = {});

// All three return nothing if the file doesn't exist.
std::optional<std::string> ReadFile(const std::filesystem::path& file);
std::optional<std::string> ReadTxtFile(const std::filesystem::path& file, EncodingType encoding = EncodingType::UTF8);
std::optional<std::vector<std::string>> ReadTxtFileLine(const std::filesystem::path& file);

bool WriteFile(const std::filesystem::path& file, std::string_view bytes);
bool WriteFile(const std::filesystem::path& file, bool append, const std::vector<std::string>& lines);
// Writes UTF-8 without a byte order mark, or the given encoding with its mark.
void WriteTxtFile(const std::filesystem::path& file, std::string_view content);
void WriteTxtFile(const std::filesystem::path& file, std::string_view content, EncodingType encoding);
// Converts a file to UTF-8 with a byte order mark, unless it is UTF-8 already. Returns whether it was converted. An unknown encoding is
// read as GBK.
bool CheckAndCollectCSVFormat(const std::filesystem::path& file, std::optional<EncodingType> encoding = std::nullopt);

bool CopyFile(const std::filesystem::path& from, const std::filesystem::path& to, bool overwrite);
// Continues after a file that fails. Returns whether all files were copied.
bool CopyFolder(const std::filesystem::path& from, const std::filesystem::path& to);
// Moves a file or folder and replaces the target. The source is deleted only after everything has been copied.
bool MoveFile(const std::filesystem::path& from, const std::filesystem::path& to);

}  // namespace tallivar
