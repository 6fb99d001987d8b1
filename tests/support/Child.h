#pragma once

#include <sys/types.h>

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace tallivar {

// Another program, whose output the test reads. It starts without a shell, so its words may hold any character. It is killed when this
// object is destroyed.
class Child {
public:
    // The settings ("NAME=value") are added to the environment. The program works in the folder, or in the test's own without one.
    explicit Child(std::vector<std::string> command, std::vector<std::string> settings = {}, const std::filesystem::path& folder = {});
    Child(const Child&) = delete;
    ~Child();

    // Returns the next complete line of either stream. Empty once the program has ended, or has printed nothing for two minutes.
    std::optional<std::string> ReadLine();
    // Waits until the program has ended, and returns its exit status. Returns -1 if a signal has ended it.
    int Await();
    // Kills the program without warning. What it has printed can still be read.
    void Kill();

private:
    pid_t id_ = 0;
    int output_ = -1;
    std::string unread_;
};

}  // namespace tallivar
