/*
 * Starts programs with `posix_spawnp` and lists the calls of the current thread. `ProcessCommand`
 * either blocks until the program ends, or leaves it to the coroutine `Watch`, which asks once per
 * frame. Either way `waitpid` collects the ended process, which would otherwise remain as a
 * zombie.
 */
#include "game/devtools/desk/Processes.h"

#include <execinfo.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <system_error>

#include "engine/core/Log.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/common/Lists.h"

namespace tallivar {
namespace {

pid_t Spawn(std::vector<std::string> words, const std::filesystem::path& workingDirectory) {
    std::vector<char*> pointers;
    // The pointers refer to the strings in `words`, which is this function's own copy and must not
    // change until the program is started.
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);

    posix_spawn_file_actions_t preparations;
    posix_spawn_file_actions_init(&preparations);
    // Changes the folder only in the new process. This program keeps its own.
    if (!workingDirectory.empty()) posix_spawn_file_actions_addchdir_np(&preparations, workingDirectory.c_str());
    pid_t process = 0;
    const int error = posix_spawnp(&process, pointers.front(), &preparations, nullptr, pointers.data(), environ);
    posix_spawn_file_actions_destroy(&preparations);
    // `posix_spawnp` returns its error instead of setting errno.
    if (error != 0) throw std::system_error(error, std::generic_category(), words.front());
    return process;
}

Routine Watch(pid_t process, std::function<void(int)> onExit) {
    int status = 0;
    pid_t ended = 0;
    // With WNOHANG, `waitpid` returns 0 while the program runs, its id once it has ended, and -1
    // on failure. The last two end the loop.
    do {
        co_await NextFrame();
        ended = waitpid(process, &status, WNOHANG);
    } while (ended == 0);
    // An exit with code 3 passes 3. A signal or a failed `waitpid` passes -1.
    if (onExit) onExit(ended == process && WIFEXITED(status) ? WEXITSTATUS(status) : -1);
}

}  // namespace

void ProcessCommand(const std::string& command, const std::vector<std::string>& arguments, const std::filesystem::path& workingDirectory,
                    bool waitForExit, std::function<void(int)> onExit) {
    Log::Info("执行任务命令行：command ===> {0} | argument ===> {1}", command, ToStringJoin(arguments, " "));  // the command that is run
    std::vector words{command};
    words.insert(words.end(), arguments.begin(), arguments.end());
    const pid_t process = Spawn(std::move(words), workingDirectory);

    // `onExit` takes precedence: if it is given, the function doesn't block even if `waitForExit`
    // is true.
    if (waitForExit && !onExit) {
        while (waitpid(process, nullptr, 0) < 0 && errno == EINTR) continue;
    } else {
        CoroutineRunner::instance()->RunCoroutine(Watch(process, std::move(onExit)));
    }
}

std::string GetCurrentStack() {
    std::array<void*, 64> calls;
    const int count = backtrace(calls.data(), static_cast<int>(calls.size()));
    // `backtrace_symbols` returns one block that holds both the pointers and the texts, so a
    // single free releases all of it. It returns null if there is no memory.
    const std::unique_ptr<char*, void (*)(void*)> names(backtrace_symbols(calls.data(), count), std::free);
    return names ? ToStringJoin(std::span<char* const>(names.get(), count), "\n") : std::string();
}

}  // namespace tallivar
