#pragma once

#include <filesystem>
#include <span>

#include "game/config/table/BaseConfig.h"

namespace tallivar {

// Writes each table's binary form into the folder, loads it back from there, and tells where it differs from the CSV.
TableComplaints Pack(std::span<const BaseConfig* const> tables, const std::filesystem::path& folder);

}  // namespace tallivar
