#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// A temporary folder for running other programs (csound, sox, rsvg-convert). It is deleted afterwards.
class Workbench {
public:
    Workbench();
    ~Workbench();
    Workbench(const Workbench&) = delete;
    Workbench& operator=(const Workbench&) = delete;

    std::string PathOf(const std::string& name) const { return (folder_ / name).string(); }

    // Runs a program, without a shell, until it ends. If it fails, throws an exception with its output.
    void Run(std::vector<std::string> command) const;

private:
    std::filesystem::path folder_;
};

// Read or write a whole file, or parse a number. All three functions throw an exception if they fail.
std::string ReadWholeFile(const std::filesystem::path& file);
void WriteWholeFile(const std::filesystem::path& file, std::string_view bytes);
double NumberIn(const std::string& word);

}  // namespace tallivar
