#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

namespace tallivar::bake {

using Path = std::filesystem::path;

// Returns the file's contents, or an empty text if there is no such file.
std::string ReadFile(const Path& path);
// Writes the file, unless it already contains these bytes. Returns whether it was written.
bool WriteIfChanged(const Path& path, std::string_view bytes);

// A checksum that shows whether the baker's input has changed. To combine several texts, pass the result for the previous ones as "before".
std::uint64_t Fingerprint(std::string_view bytes, std::uint64_t before = 14695981039346656037u);

}  // namespace tallivar::bake
