#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <initializer_list>
#include <string>
#include <utility>

namespace tallivar {

// A test's own little content folder, which goes when the test does: The<Assets>().AddRoot(root.Path()).
class ContentRoot {
public:
    // Paths as below content/, each with its text.
    ContentRoot(std::initializer_list<std::pair<std::string, std::string>> files) {
        std::string pattern = std::filesystem::temp_directory_path() / "tallivar-content-XXXXXX";
        path_ = mkdtemp(pattern.data());
        for (const auto& [name, text] : files) {
            std::filesystem::create_directories((path_ / name).parent_path());
            std::ofstream(path_ / name, std::ios::binary) << text;
        }
    }
    ContentRoot(const ContentRoot&) = delete;
    ~ContentRoot() { std::filesystem::remove_all(path_); }

    const std::filesystem::path& Path() const { return path_; }

private:
    std::filesystem::path path_;
};

}  // namespace tallivar
