/*
 * Wraps the standard file system in calls for whole files and folders. Writing goes through Write,
 * which throws; TryWrite turns its exception into a log entry and false. Copying goes through
 * Copy, which returns an error code, so that CopyFolder can go on after a failed file and MoveFile
 * can keep its source. Listings come from EntriesOf, and text is converted between encodings only
 * after a file has been read whole or before it is written.
 */
#include "game/common/data/Files.h"

#include "engine/core/Log.h"
#include "game/common/text/Text.h"

#include <algorithm>
#include <cerrno>
#include <fstream>
#include <system_error>

namespace tallivar {
namespace {

namespace fs = std::filesystem;

// Reads errno, so call it directly after the failed operation, before another call can change it.
[[noreturn]] void ThrowLastError(const char* what, const fs::path& file) {
    throw fs::filesystem_error(what, file, std::error_code(errno, std::generic_category()));
}

void Write(const fs::path& file, std::string_view bytes, std::ios::openmode mode) {
    // Binary mode keeps line ends as they are given, on Windows too.
    std::ofstream stream(file, std::ios::binary | mode);
    stream.write(bytes.data(), std::ssize(bytes));
    // Closing flushes the buffer, so a full disk may show only here. The check below therefore
    // comes last and covers opening, writing and closing together.
    stream.close();
    if (!stream) ThrowLastError("cannot write", file);
}

bool TryWrite(const fs::path& file, std::string_view bytes, std::ios::openmode mode) {
    try {
        Write(file, bytes, mode);
        return true;
    } catch (const fs::filesystem_error& error) {
        Log::Error("文件写入失败" + file.string() + ":" + error.code().message());  // the file can't be written
        return false;
    }
}

// Sorted by name, so that the order is always the same.
std::vector<fs::path> EntriesOf(const fs::path& folder) {
    // The iterator throws if the folder is missing or can't be opened, so callers check first or
    // let the exception pass.
    std::vector<fs::path> entries(fs::directory_iterator(folder), fs::directory_iterator{});
    std::ranges::sort(entries);
    return entries;
}

// Normalizing works on the text alone: "/a/x/../b" becomes "/a/b" without a look at the disk.
std::string FullPath(const fs::path& path) { return MakePathPerfect(fs::absolute(path).lexically_normal().string()); }

bool EndsWith(std::string_view text, std::string_view ending) {
    // The size is compared first, because the subtraction would wrap around for a text shorter
    // than the ending. An empty ending fits every text.
    return text.size() >= ending.size() && EqualsIgnoringCase(text.substr(text.size() - ending.size()), ending);
}

bool LiesWithin(const fs::path& path, const fs::path& folder) {
    // "/a/b" seen from "/a" is "b" and lies within; "/c" is "../c" and doesn't. A folder seen from
    // itself is ".", which counts as within. The way is empty if none leads there, as between two
    // drives.
    const fs::path way = fs::relative(path, folder);
    return !way.empty() && *way.begin() != "..";
}

// Whether a move would delete what it has just copied, because the target lies inside the source, or a part of the source would be copied
// onto the source itself.
bool WouldArriveInItself(const fs::path& source, const fs::path& target) {
    // Moving "/a/b" into "/a" is the second case: an entry "/a/b/b" would be copied to "/a/b", the
    // source itself.
    return LiesWithin(target, source) || (LiesWithin(source, target) && fs::exists(source / fs::relative(source, target)));
}

std::error_code Copy(const fs::path& from, const fs::path& to, bool overwrite) {
    std::error_code error;
    fs::copy_file(from, to, overwrite ? fs::copy_options::overwrite_existing : fs::copy_options::none, error);
    return error;
}

}  // namespace

bool FileExist(const fs::path& file) {
    // An error while looking, such as a denied permission, counts as not existing instead of being
    // thrown.
    std::error_code ignored;
    return fs::is_regular_file(file, ignored);
}

bool FolderExist(const fs::path& folder) {
    std::error_code ignored;
    return fs::is_directory(folder, ignored);
}

// The parent folder must exist, since opening a stream creates no folders. If a folder has this
// name, the write fails and is logged.
bool CreateFile(const fs::path& file) { return !FileExist(file) && WriteFile(file, ""); }

bool CreateFolder(const fs::path& folder) {
    if (FolderExist(folder)) return false;
    // Creates missing parents as well, and throws if it can't.
    fs::create_directories(folder);
    return FolderExist(folder);
}

void DeleteFile(const fs::path& file) {
    if (FileExist(file)) fs::remove(file);
}

void DeleteFolder(const fs::path& folder, bool recursive) {
    if (!FolderExist(folder)) return;
    if (recursive)
        fs::remove_all(folder);
    else
        fs::remove(folder);
}

std::string MakePathPerfect(std::string path) {
    std::ranges::replace(path, '\\', '/');
    return path;
}

std::string GetFileFolder(const fs::path& file) { return fs::path(FullPath(file)).parent_path().string(); }

std::string GetRelativePath(const fs::path& absolutePath, const fs::path& relativeTo) {
    std::string path = FullPath(absolutePath);
    ReplaceAll(path, FullPath(relativeTo), "");
    return path;
}

std::string CombineFilePath(const fs::path& folder, std::string_view fileName) {
    if (folder.empty()) return {};
    if (!FolderExist(folder)) {
        Log::Error("目录不存在：" + folder.string());  // there is no such folder
        return {};
    }
    // Joining with "" adds the closing slash. The name is appended as text because joining paths
    // would drop the folder if the name began with a slash.
    return (fs::path(FullPath(folder)) / "").string() + std::string(fileName);
}

std::vector<std::string> GetSubFolders(const fs::path& folder) {
    // The folder itself comes first, even if it doesn't exist, so the result is never empty.
    std::vector<std::string> folders{folder.string()};
    if (!FolderExist(folder)) return folders;
    for (const fs::path& entry : EntriesOf(folder)) {
        if (FolderExist(entry)) std::ranges::move(GetSubFolders(entry / ""), std::back_inserter(folders));
    }
    return folders;
}

std::vector<std::string> GetFolderFiles(const fs::path& folder, bool recursive, std::string_view endWith) {
    std::vector<std::string> files;
    if (!FolderExist(folder)) return files;
    for (const std::string& searched : recursive ? GetSubFolders(folder) : std::vector{folder.string()}) {
        for (const fs::path& entry : EntriesOf(searched)) {
            if (FileExist(entry) && EndsWith(entry.string(), endWith)) files.push_back(entry.string());
        }
    }
    return files;
}

std::optional<std::string> ReadFile(const fs::path& file) {
    if (!FileExist(file)) return std::nullopt;
    std::string bytes(fs::file_size(file), '\0');
    // Reading fewer bytes than the size sets the fail state and throws. An empty file passes and
    // gives an empty text, unlike a missing one.
    if (!std::ifstream(file, std::ios::binary).read(bytes.data(), std::ssize(bytes))) ThrowLastError("cannot read", file);
    return bytes;
}

std::optional<std::string> ReadTxtFile(const fs::path& file, EncodingType encoding) {
    const std::optional<std::string> bytes = ReadFile(file);
    return bytes ? std::optional(DecodeText(*bytes, encoding)) : std::nullopt;
}

std::optional<std::vector<std::string>> ReadTxtFileLine(const fs::path& file) {
    std::optional<std::string> text;
    try {
        text = ReadTxtFile(file);
    } catch (const fs::filesystem_error& error) {
        Log::Info("文件未能读取" + error.code().message());  // the file can't be read
    }
    if (!text) return std::nullopt;

    // Pairs go first; otherwise the next line would turn each "\r\n" into two line breaks.
    ReplaceAll(*text, "\r\n", "\n");
    std::ranges::replace(*text, '\r', '\n');
    std::vector<std::string_view> lines = SplitText(*text, '\n');
    // SplitText gives at least one piece, so back() is valid. "a\nb\n" splits into "a", "b" and
    // "", and the last is dropped; an empty file has no lines.
    if (lines.back().empty()) lines.pop_back();
    // Copied into strings, because the pieces point into the local text.
    return std::vector<std::string>(lines.begin(), lines.end());
}

bool WriteFile(const fs::path& file, std::string_view bytes) { return TryWrite(file, bytes, std::ios::trunc); }

bool WriteFile(const fs::path& file, bool append, const std::vector<std::string>& lines) {
    std::string text;
    // The last line gets its line break too, so that a later append starts on a new line.
    for (const std::string& line : lines) text += line + '\n';
    return TryWrite(file, text, append ? std::ios::app : std::ios::trunc);
}

void WriteTxtFile(const fs::path& file, std::string_view content) { Write(file, content, std::ios::trunc); }

void WriteTxtFile(const fs::path& file, std::string_view content, EncodingType encoding) {
    Write(file, std::string(ByteOrderMark(encoding)) + EncodeText(content, encoding), std::ios::trunc);
}

bool CheckAndCollectCSVFormat(const fs::path& file, std::optional<EncodingType> encoding) {
    EncodingType found = encoding ? *encoding : GuessFileEncoding(file);
    if (found == EncodingType::Unknown) found = EncodingType::GBK;
    // ASCII bytes mean the same in UTF-8, so such a file stays untouched.
    if (found == EncodingType::UTF8 || found == EncodingType::ASCII) return false;

    const std::optional<std::string> text = ReadTxtFile(file, found);
    // Thrown because false would mean that no conversion was needed.
    if (!text) throw fs::filesystem_error("cannot read", file, std::make_error_code(std::errc::no_such_file_or_directory));
    WriteTxtFile(file, *text, EncodingType::UTF8);
    return true;
}

bool CopyFile(const fs::path& from, const fs::path& to, bool overwrite) {
    const std::error_code error = Copy(from, to, overwrite);
    if (error) Log::Error("拷贝文件失败：" + error.message());  // the file can't be copied
    return !error;
}

bool CopyFolder(const fs::path& from, const fs::path& to) {
    // Listed before the target is created, so a missing source throws without leaving an empty
    // folder, and a new target directly inside `from` isn't copied into itself.
    const std::vector<fs::path> entries = EntriesOf(from);
    CreateFolder(to);
    bool allArrived = true;
    for (const fs::path& entry : entries) {
        const fs::path target = to / entry.filename();
        if (FolderExist(entry)) {
            // Unlike &&, this still copies the folder after an earlier failure.
            allArrived &= CopyFolder(entry, target);
        } else if (const std::error_code error = Copy(entry, target, true)) {
            Log::Warning("拷贝失败:" + error.message());  // the copy failed
            allArrived = false;
        }
    }
    return allArrived;
}

bool MoveFile(const fs::path& from, const fs::path& to) {
    const fs::path source = MakePathPerfect(from.string());
    const fs::path target = MakePathPerfect(to.string());
    std::string deed;
    if (FolderExist(target)) {
        if (WouldArriveInItself(source, target)) {
            Log::Error("{0} cannot be moved into itself, to {1}", source.string(), target.string());
            return false;
        }
        if (!CopyFolder(source, target)) return false;
        DeleteFolder(source);
        deed = "覆盖文件夹:";  // folder replaced
    } else if (FileExist(target)) {
        // Copying a file onto itself is an error, so the source isn't deleted if both paths name
        // the same file.
        if (!CopyFile(source, target, true)) return false;
        DeleteFile(source);
        deed = "覆盖文件:";  // file replaced
    } else {
        // A bare file name has no parent, and there is nothing to create for it.
        if (target.has_parent_path()) CreateFolder(target.parent_path());
        fs::rename(source, target);
        deed = "移动文件:";  // file moved
    }
    Log::Info(deed + source.string() + " ===> " + target.string());
    return true;
}

}  // namespace tallivar
