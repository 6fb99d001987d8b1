#pragma once

#include <sys/types.h>

#include <optional>
#include <string>
#include <vector>

namespace tallivar {

// Another program, whose output the test reads. It is killed when this object is destroyed.
class Child {
public:
    // The settings ("NAME=value") are added to the environment.
    Child(std::vector<std::string> command, std::vector<std::string> settings);
    Child(const Child&) = delete;
    ~Child();

    // Returns the next complete line of either stream. Empty once the program has ended, or has printed nothing for two minutes.
    std::optional<std::string> ReadLine();
    // Kills the program without warning. What it has printed can still be read.
    void Kill();

private:
    pid_t id_ = 0;
    int output_ = -1;
    std::string unread_;
};

}  // namespace tallivar
