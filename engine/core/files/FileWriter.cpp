#include "engine/core/files/FileWriter.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/time/Frame.h"

namespace tallivar {

FILL_PLACE(FileAnswers, [] {
    if (FileWriter* writer = TheIfAny<FileWriter>()) writer->Answer();
});

// Creates the system first, so that it is destroyed last: it deletes the temporary data folder.
FileWriter::FileWriter() { The<System>(); }

FileWriter::~FileWriter() {
    if (!thread_.joinable()) return;
    {
        const std::scoped_lock lock(mutex_);
        ending_ = true;
    }
    changed_.notify_all();
    thread_.join();
}

void FileWriter::Put(Path file, MakeText text, Answerer answer, Urgent urgent) {
    ++puts_;
    Job job{std::move(file), std::move(text), {std::move(answer)}, urgent};
    if (insistsOnThread_ || !The<System>().IsSimulated()) return Enqueue(std::move(job));
    Conclude(job, Carry(job));
}

void FileWriter::Answer() {
    // One at a time, because a callback may itself wait for the disk, and later ones must not run before it then.
    std::unique_lock lock(mutex_);
    for (std::size_t due = replies_.size(); due > 0 && !replies_.empty(); --due) {
        const Reply reply = std::move(replies_.front());
        replies_.pop_front();
        lock.unlock();
        if (reply.answer) Guarded("the answer to a write", [&] { reply.answer(reply.error ? &*reply.error : nullptr); });
        lock.lock();
    }
}

void FileWriter::Finish() {
    // Repeated, because a callback may call Put again.
    while (true) {
        {
            std::unique_lock lock(mutex_);
            changed_.wait(lock, [this] { return waiting_.empty() && !carrying_; });
            if (replies_.empty()) return;
        }
        Answer();
    }
}

void FileWriter::SaveWhatIsPending() {
    // Saving one thing may change another, so this repeats. But a failing disk must not keep the program from ending.
    constexpr int mostRounds = 3;
    Finish();
    for (int round = 0; round < mostRounds; ++round) {
        const std::uint64_t before = puts_;
        onLastChance.Raise();
        Finish();
        if (puts_ == before) return;
    }
}

void FileWriter::SetDisk(Disk& disk) {
    Finish();
    disk_ = &disk;
    securedFolders_.clear();
}

void FileWriter::Enqueue(Job job) {
    if (!thread_.joinable()) thread_ = std::thread(&FileWriter::Work, this);
    {
        const std::scoped_lock lock(mutex_);
        const auto older = std::ranges::find(waiting_, job.file, &Job::file);
        if (older == waiting_.end()) {
            const auto next = job.urgent == Urgent::Yes ? std::ranges::find(waiting_, Urgent::No, &Job::urgent) : waiting_.end();
            waiting_.insert(next, std::move(job));
        } else {
            older->text = std::move(job.text);
            older->answers.push_back(std::move(job.answers.front()));
        }
    }
    changed_.notify_all();
}

void FileWriter::Work() {
    std::unique_lock lock(mutex_);
    while (true) {
        changed_.wait(lock, [this] { return ending_ || !waiting_.empty(); });
        if (waiting_.empty()) return;
        Job job = std::move(waiting_.front());
        waiting_.pop_front();
        carrying_ = true;

        lock.unlock();
        const std::optional<DiskError> error = Carry(job);
        lock.lock();

        carrying_ = false;
        Conclude(job, error);
        changed_.notify_all();
    }
}

std::optional<DiskError> FileWriter::Carry(const Job& job) {
    const Path folder = job.file.parent_path();
    try {
        if (!securedFolders_.contains(folder)) SecureFolder(*disk_, folder);
        securedFolders_.insert(folder);
        ReplaceFile(*disk_, job.file, job.text());
        return std::nullopt;
    } catch (const std::exception& error) {
        // The folder may have been deleted meanwhile.
        securedFolders_.erase(folder);
        return DiskError(error.what());
    }
}

void FileWriter::Conclude(Job& job, const std::optional<DiskError>& error) {
    for (Answerer& answer : job.answers) replies_.push_back({std::move(answer), error});
}

}  // namespace tallivar
