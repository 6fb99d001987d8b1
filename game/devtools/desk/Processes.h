#pragma once

// This program and others, for tools on a developer's machine.

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace tallivar {

// Starts a program directly, without a shell, so its arguments reach it as they stand. Throws std::system_error if it can't be started.
// With a handler the call returns at once, and a later frame calls that with the exit code; -1 if a signal ended the program.
void ProcessCommand(const std::string& command, const std::vector<std::string>& arguments,
                    const std::filesystem::path& workingDirectory = {}, bool waitForExit = true,
                    std::function<void(int exitCode)> onExit = {});

// A line for each call that is under way, the innermost first, with addresses for addr2line.
std::string GetCurrentStack();

}  // namespace tallivar
