#pragma once

// Starting programs and inspecting this one, for tools on a developer's machine.

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace tallivar {

// Starts a program without a shell, so the arguments are passed unchanged. Throws std::system_error if it can't be started. With `onExit`
// the function returns at once, and `onExit` is called in a later frame with the exit code, or -1 if the program was ended by a signal.
void ProcessCommand(const std::string& command, const std::vector<std::string>& arguments,
                    const std::filesystem::path& workingDirectory = {}, bool waitForExit = true,
                    std::function<void(int exitCode)> onExit = {});

// Returns a line for each function on the call stack, innermost first, with addresses for addr2line.
std::string GetCurrentStack();

}  // namespace tallivar
