#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/The.h"
#include "engine/core/files/Disk.h"

namespace tallivar {

// Carries whole files to the disk, so that no frame waits for a flush: The<FileWriter>(). It has the only other thread of the game,
// which sees bytes and paths and nothing else. Under simulated time it has none and works inside Put, so that a script stays the same run.
class FileWriter {
public:
    // Runs on the writer's thread, so it owns all that it reads.
    using MakeText = std::function<std::string()>;
    // Runs on the game's thread, never inside Put. The error is null if all went well.
    using Answerer = std::function<void(const DiskError*)>;

    FileWriter();
    // Writes what still waits, but calls no callbacks.
    ~FileWriter();

    // Replaces the file, and makes its folder if need be. A newer text for the same path takes the place of one that still waits: each
    // Put is answered once a text at least as new is on the disk, or has failed.
    void Put(Path file, MakeText text, Answerer answer);
    // Calls the answers that have come in. Every frame does.
    void Answer();
    // Returns when nothing waits and all is answered.
    void Finish();

    // The program is paused or quits, and phones end a paused game without notice: listeners Put what they haven't saved yet.
    void SaveWhatIsPending();
    Event<> onLastChance;

    // The disk of the player's files, also for reading them. A test may put its own there, or have the thread under simulated time
    Disk& GetDisk() const { return *disk_; }
    void SetDisk(Disk& disk);
    void InsistOnThread() { insistsOnThread_ = true; }

private:
    struct Job {
        Path file;
        MakeText text;
        std::vector<Answerer> answers;
    };
    struct Reply {
        Answerer answer;
        std::optional<DiskError> error;
    };

    void Enqueue(Job job);
    void Work();
    std::optional<DiskError> Carry(const Job& job);
    void Conclude(Job& job, const std::optional<DiskError>& error);

    // The game's thread alone
    bool insistsOnThread_ = false;
    std::uint64_t puts_ = 0;
    std::thread thread_;

    // Whoever carries
    Disk* disk_ = &Disk::Real();
    std::set<Path> securedFolders_;

    // Both, under the lock
    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Job> waiting_;
    std::deque<Reply> replies_;
    bool carrying_ = false, ending_ = false;
};

}  // namespace tallivar
