#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/files/Disk.h"

namespace tallivar {

class Random;

// A disk in memory that knows what is flushed and what isn't, contents and names apart, and that can be made to fail.
class TrialDisk : public Disk {
public:
    // Call number `call` (from 1) fails. If it is a write, `bytes` of it arrive first. If it is the last, no later call gets through.
    struct Mishap {
        int call = 0;
        std::size_t bytes = 0;
        bool isLast = false;
    };

    // The folder is there from the start, and safely.
    explicit TrialDisk(const Path& root);

    // Trouble
    Mishap mishap;
    std::set<Path> unreadable, unwritable;  // a folder among the second refuses to have files written in it
    std::size_t room = std::string::npos;   // for the bytes of all files together; a write that needs more fills it and fails
    // The program starts again and finds the disk as it was left, in working order.
    void Restart();
    // The same, but of what wasn't flushed each piece and each name is there or not, by the seed.
    void CutPower(std::uint64_t seed);

    // For each call so far, the bytes that it was to write.
    const std::vector<std::size_t>& Calls() const { return calls_; }

    // Looking and planting, which count as no calls. What is planted is safe
    std::optional<std::string> Peek(const Path& file) const;
    std::vector<std::string> TextsIn(const Path& folder) const;
    std::size_t BytesInUse() const;
    void Plant(const Path& file, std::string bytes);

    std::optional<std::string> Read(const Path& file) override;
    void Write(const Path& file, std::string_view bytes) override;
    void Flush(const Path& file) override;
    void Rename(const Path& from, const Path& to) override;
    void Remove(const Path& file) override;
    void MakeFolder(const Path& folder) override;
    void FlushFolder(const Path& folder) override;
    std::vector<std::string> List(const Path& folder) override;
    std::uintmax_t Room(const Path&) override { return room - std::min(room, BytesInUse()); }

private:
    // A file's contents, whatever its name. A folder has some too, which stay empty.
    struct Contents {
        std::string bytes, flushed;
        bool flushIsLost = false;  // after a failed flush, until the next write: flushes claim success and store nothing
    };
    using Names = std::map<Path, std::shared_ptr<Contents>>;
    // Happens whole or not at all.
    struct NameChange {
        void ApplyTo(Names& names) const;

        Path gone, made;
        std::shared_ptr<Contents> contents;
    };

    bool NextCallFails(std::size_t bytes = 0);
    void Call(const Path& path, bool isRefused = false);
    void ChangeName(NameChange change);
    static std::string Torn(const Contents& contents, Random& dice);

    Names names_, safeNames_;
    std::vector<NameChange> unflushedNames_;
    std::vector<std::size_t> calls_;
};

}  // namespace tallivar
