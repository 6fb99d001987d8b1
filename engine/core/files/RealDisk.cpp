/*
 * Implements Disk with POSIX calls and std::filesystem. Each operation on a file's content opens
 * the file anew through OpenFile, which closes it on every way out, and failures leave as a
 * DiskError thrown by Fail. Writing, flushing and renaming are separate steps, so a caller can
 * write a new file completely before it takes the place of the old one.
 */
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdio>
#include <system_error>
#include <utility>

#include "engine/core/files/Disk.h"

namespace tallivar {
namespace {

// The default argument is evaluated at the call, so errno is read before building the message can
// change it.
[[noreturn]] void Fail(const Path& path, std::error_code error = {errno, std::generic_category()}) {
    throw DiskError(path.string() + ": " + error.message());
}

// Repeats a system call that was interrupted by a signal.
template <class Call>
auto Uninterrupted(Call call) {
    auto result = call();
    while (result < 0 && errno == EINTR) result = call();
    return result;
}

// Owns one file descriptor. The number is negative if opening failed or after Close.
class OpenFile {
public:
    OpenFile(const Path& path, int flags) : number_(Uninterrupted([&] { return open(path.c_str(), flags | O_CLOEXEC, 0666); })) {}
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { Close(); }

    explicit operator bool() const { return number_ >= 0; }
    ssize_t Read(char* into, std::size_t room) {
        return Uninterrupted([&] { return read(number_, into, room); });
    }
    ssize_t Write(std::string_view bytes) {
        return Uninterrupted([&] { return write(number_, bytes.data(), bytes.size()); });
    }
    bool Flush() {
        return Uninterrupted([&] { return fsync(number_); }) == 0;
    }
    // Unlike the other calls, close isn't repeated after a signal: Linux has already freed the
    // number, and another thread may have been given it since. The exchange lets the destructor
    // run after an explicit Close without closing twice.
    bool Close() { return number_ < 0 || close(std::exchange(number_, -1)) == 0; }

private:
    int number_;
};

class RealDisk : public Disk {
public:
    std::optional<std::string> Read(const Path& file) override {
        OpenFile open(file, O_RDONLY);
        if (!open && errno == ENOENT) return std::nullopt;
        if (!open) Fail(file);

        std::string bytes;
        std::array<char, 65536> piece;
        // Zero means the end of the file and ends the loop; a negative count enters it and is
        // reported.
        while (const ssize_t count = open.Read(piece.data(), piece.size())) {
            if (count < 0) Fail(file);
            bytes.append(piece.data(), count);
        }
        return bytes;
    }

    void Write(const Path& file, std::string_view bytes) override {
        OpenFile open(file, O_WRONLY | O_CREAT | O_TRUNC);
        if (!open) Fail(file);
        while (!bytes.empty()) {
            // The system may take only a part. If it takes 60 of 100 bytes, the next round writes
            // the other 40.
            const ssize_t count = open.Write(bytes);
            if (count < 0) Fail(file);
            bytes.remove_prefix(count);
        }
        // Some file systems report a failed write only on closing, and the destructor would ignore
        // that.
        if (!open.Close()) Fail(file);
    }

    void Flush(const Path& file) override {
        OpenFile open(file, O_WRONLY);
        // fsync covers the file's data, not just what this descriptor wrote, so a fresh one will
        // do.
        if (!open || !open.Flush()) Fail(file);
    }

    void Rename(const Path& from, const Path& to) override {
        // Replaces an existing target in one step: whoever opens that path gets the old file or
        // the new one, never a mixture.
        if (std::rename(from.c_str(), to.c_str()) != 0) Fail(to);
    }

    void Remove(const Path& file) override {
        if (unlink(file.c_str()) != 0 && errno != ENOENT) Fail(file);
    }

    void MakeFolder(const Path& folder) override {
        std::error_code error;
        std::filesystem::create_directories(folder, error);
        if (error) Fail(folder, error);
    }

    void FlushFolder(const Path& folder) override {
        // A new or changed name is stored in the folder, so flushing the file alone may not
        // preserve it. An empty path stands for the current folder.
        OpenFile open(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY);
        if (open && open.Flush()) return;
        // The folder can't be opened, or the file system can't flush folders. Nothing more can be done.
        if (errno != EACCES && errno != EINVAL) Fail(folder);
    }

    std::vector<std::string> List(const Path& folder) override {
        std::vector<std::string> names;
        std::error_code error;
        // An error turns the iterator into the end, so the loop stops and the error is examined
        // afterwards. A missing folder gives an empty list.
        for (std::filesystem::directory_iterator entry(folder, error), end; entry != end; entry.increment(error)) {
            names.push_back(entry->path().filename());
        }
        if (error && error != std::errc::no_such_file_or_directory) Fail(folder, error);
        std::ranges::sort(names);
        return names;
    }

    std::uintmax_t Room(const Path& folder) override {
        std::error_code unknownIsPlenty;  // then it is the largest number
        return std::filesystem::space(folder, unknownIsPlenty).available;
    }
};

}  // namespace

Disk& Disk::Real() {
    static RealDisk disk;
    return disk;
}

}  // namespace tallivar
