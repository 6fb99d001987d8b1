/*
 * Runs a program as a child process and reads its standard output and error, merged, line by line
 * through a pipe. The constructor starts it, ReadLine hands out lines as they arrive, and Await
 * reads the rest and returns the exit code. The destructor kills a child that hasn't been waited
 * for.
 */
#include "tests/support/Child.h"

#include <fcntl.h>
#include <poll.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <system_error>
#include <utility>

namespace tallivar {
namespace {

// The pointers lead into the given strings, which must stay alive and unchanged while they are
// used. The null at the end marks the end of the list for posix_spawn.
std::vector<char*> Pointers(std::vector<std::string>& words) {
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);
    return pointers;
}

}  // namespace

Child::Child(std::vector<std::string> command, std::vector<std::string> settings, const std::filesystem::path& folder) {
    for (char** inherited = environ; *inherited; ++inherited) {
        // The options of the test runner, such as shards or repeats, aren't passed to the child.
        if (!std::string_view(*inherited).starts_with("GTEST_")) settings.emplace_back(*inherited);
    }
    int ends[2];
    // With O_CLOEXEC the child doesn't keep the pipe's own descriptors. The copies made by dup2
    // lack that flag, so its output streams stay open.
    if (pipe2(ends, O_CLOEXEC) != 0) throw std::system_error(errno, std::generic_category(), "pipe");

    posix_spawn_file_actions_t streams;
    posix_spawn_file_actions_init(&streams);
    for (const int stream : {STDOUT_FILENO, STDERR_FILENO}) posix_spawn_file_actions_adddup2(&streams, ends[1], stream);
    if (!folder.empty()) posix_spawn_file_actions_addchdir_np(&streams, folder.c_str());
    const int error = posix_spawn(&id_, command[0].c_str(), &streams, nullptr, Pointers(command).data(), Pointers(settings).data());
    posix_spawn_file_actions_destroy(&streams);
    // While the parent held a writing end, reading would never meet the end of the output, even
    // after the child's exit.
    close(ends[1]);
    output_ = ends[0];
    if (error != 0) throw std::system_error(error, std::generic_category(), command[0]);
}

Child::~Child() {
    Kill();
    close(output_);
}

// Returns nothing at the end of the output, on an error or after 120 seconds of silence. The wait
// starts again with each piece read. Text without a closing newline stays in unread_.
std::optional<std::string> Child::ReadLine() {
    constexpr int patienceMilliseconds = 120'000;
    while (unread_.find('\n') == unread_.npos) {
        char piece[4096];
        pollfd waiting{output_, POLLIN};
        const ssize_t count = poll(&waiting, 1, patienceMilliseconds) > 0 ? read(output_, piece, sizeof piece) : 0;
        if (count <= 0) return std::nullopt;
        unread_.append(piece, count);
    }
    const std::string line = unread_.substr(0, unread_.find('\n'));
    unread_.erase(0, line.size() + 1);
    return line;
}

int Child::Await() {
    while (ReadLine()) continue;
    int status = -1;
    // The output is drained first, since a child blocked on a full pipe would never exit. Death by
    // a signal gives -1, and so does a second call.
    if (id_ > 0) waitpid(std::exchange(id_, 0), &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

void Child::Kill() {
    if (id_ <= 0) return;
    kill(id_, SIGKILL);
    // Clearing id_ keeps a later call from signalling or awaiting a process id that the system may
    // have given to another process.
    waitpid(std::exchange(id_, 0), nullptr, 0);
}

}  // namespace tallivar
