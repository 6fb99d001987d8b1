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

// Create an empty file or folder. If the path already exists, they change nothing and return false.
bool CreateFile(const std::filesystem::path& file);
bool CreateFolder(const std::filesystem::path& folder);

void DeleteFile(const std::filesystem::path& file);
void DeleteFolder(const std::filesystem::path& folder, bool recursive = true);

// Returns the path with slashes instead of backslashes.
std::string MakePathPerfect(std::string path);
std::string GetFileFolder(const std::filesystem::path& file);
// Removes the text of `relativeTo` from the path, after making both absolute: "/a/b/c.txt" relative to "/a" is "/b/c.txt".
std::string GetRelativePath(const std::filesystem::path& absolutePath, const std::filesystem::path& relativeTo);
// Returns the path of a file in a folder, or an empty text if the folder doesn't exist.
std::string CombineFilePath(const std::filesystem::path& folder, std::string_view fileName);

// Returns the folder's path as it was given, then the paths of all folders below it, which begin with that path and end with a slash. They
// are listed depth first and sorted by name.
std::vector<std::string> GetSubFolders(const std::filesystem::path& folder);
// Returns the paths of the files in a folder that end with `endWith`, in upper or lower case.
std::vector<std::string> GetFolderFiles(const std::filesystem::path& folder, bool recursive = false, std::string_view endWith = {});

// Read a whole file: as bytes, as text, or as lines of text. The result is empty if the file doesn't exist.
std::optional<std::string> ReadFile(const std::filesystem::path& file);
std::optional<std::string> ReadTxtFile(const std::filesystem::path& file, EncodingType encoding = EncodingType::UTF8);
std::optional<std::vector<std::string>> ReadTxtFileLine(const std::filesystem::path& file);

bool WriteFile(const std::filesystem::path& file, std::string_view bytes);
bool WriteFile(const std::filesystem::path& file, bool append, const std::vector<std::string>& lines);
// Write a text file: as UTF-8 without a byte order mark, or in the given encoding with its mark.
void WriteTxtFile(const std::filesystem::path& file, std::string_view content);
void WriteTxtFile(const std::filesystem::path& file, std::string_view content, EncodingType encoding);
// Converts a file to UTF-8 with a byte order mark, unless it is UTF-8 already. Returns whether it was converted. An unknown encoding is
// read as GBK.
bool CheckAndCollectCSVFormat(const std::filesystem::path& file, std::optional<EncodingType> encoding = std::nullopt);

bool CopyFile(const std::filesystem::path& from, const std::filesystem::path& to, bool overwrite);
// Copies a folder with everything in it. If a file fails, the others are still copied. Returns whether all succeeded.
bool CopyFolder(const std::filesystem::path& from, const std::filesystem::path& to);
// Moves a file or folder and replaces the target. The source is deleted only after everything has been copied.
bool MoveFile(const std::filesystem::path& from, const std::filesystem::path& to);

}  // namespace tallivar
