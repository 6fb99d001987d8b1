#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// A temporary folder in which other programs (csound, sox, rsvg-convert) are put to work. It is cleared away afterwards.
class Workbench {
public:
    Workbench();
    ~Workbench();
    Workbench(const Workbench&) = delete;
    Workbench& operator=(const Workbench&) = delete;

    std::string PathOf(const std::string& name) const { return (folder_ / name).string(); }

    // Runs a program, without a shell, until it ends. If it fails, throws what it printed.
    void Run(std::vector<std::string> command) const;

private:
    std::filesystem::path folder_;
};

// All three throw if they can't.
std::string ReadWholeFile(const std::filesystem::path& file);
void WriteWholeFile(const std::filesystem::path& file, std::string_view bytes);
double NumberIn(const std::string& word);

}  // namespace tallivar
