#pragma once

#include <sys/types.h>

#include <optional>
#include <string>
#include <vector>

namespace tallivar {

// Another program, whose output is read here. It doesn't outlive this object.
class Child {
public:
    // The settings ("NAME=value") are added to the environment.
    Child(std::vector<std::string> command, std::vector<std::string> settings);
    Child(const Child&) = delete;
    ~Child();

    // The next whole line of either stream; none once the program has ended, or has been silent for two minutes.
    std::optional<std::string> ReadLine();
    // Without warning. What it has printed can still be read.
    void Kill();

private:
    pid_t id_ = 0;
    int output_ = -1;
    std::string unread_;
};

}  // namespace tallivar
