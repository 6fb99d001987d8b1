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

// Writes files on a thread of its own, so that no frame waits for the disk: The<FileWriter>(). This is the game's only other thread, and it
// sees nothing but bytes and paths. Under simulated time there is no thread, and Put writes at once, so that scripts stay repeatable.
class FileWriter {
public:
    // Creates the text of a file. It is called on the writer's thread, so it must own all the data that it reads.
    using MakeText = std::function<std::string()>;
    // Called on the game's thread when a file has been written, but never inside Put. The error is null on success.
    using Answerer = std::function<void(const DiskError*)>;
    // Files wait in the order in which they were put. An urgent one is written before all that aren't.
    enum class Urgent { No, Yes };

    FileWriter();
    // Writes the files that are still waiting, but calls no callbacks.
    ~FileWriter();

    // Replaces the file, and makes its folder if necessary. A newer text for the same path replaces one that is still waiting. The callback
    // of each Put is called once its text or a newer one is on the disk, or writing has failed.
    void Put(Path file, MakeText text, Answerer answer, Urgent urgent = Urgent::No);
    // Calls the callbacks of all writes that have finished. The engine does this in every frame.
    void Answer();
    // Returns when all files are written and all callbacks have been called.
    void Finish();

    // Called when the program is paused or quits. Raises onLastChance, in which listeners call Put for everything they haven't saved yet,
    // because phones may end a paused game at any time.
    void SaveWhatIsPending();
    Event<> onLastChance;

    // The disk with the player's files, also for reading. Tests may set another one, or use the writer's thread even under simulated time
    Disk& GetDisk() const { return *disk_; }
    void SetDisk(Disk& disk);
    void InsistOnThread() { insistsOnThread_ = true; }

private:
    struct Job {
        Path file;
        MakeText text;
        std::vector<Answerer> answers;
        Urgent urgent;
    };
    struct Reply {
        Answerer answer;
        std::optional<DiskError> error;
    };

    void Enqueue(Job job);
    void Work();
    std::optional<DiskError> Carry(const Job& job);
    void Conclude(Job& job, const std::optional<DiskError>& error);

    // Used by the game's thread only
    bool insistsOnThread_ = false;
    std::uint64_t puts_ = 0;
    std::thread thread_;

    // Used by whichever thread writes
    Disk* disk_ = &Disk::Real();
    std::set<Path> securedFolders_;

    // Shared, and guarded by the mutex
    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Job> waiting_;
    std::deque<Reply> replies_;
    bool carrying_ = false, ending_ = false;
};

}  // namespace tallivar
