#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

namespace tallivar::bake {

using Path = std::filesystem::path;

// Empty if the file isn't there.
std::string ReadFile(const Path& path);
// Leaves a file alone that holds these bytes already. Answers whether it wrote.
bool WriteIfChanged(const Path& path, std::string_view bytes);

// Tells whether an input has changed. Continues the fingerprint given as "before".
std::uint64_t Fingerprint(std::string_view bytes, std::uint64_t before = 14695981039346656037u);

}  // namespace tallivar::bake
