#pragma once

#include <filesystem>
#include <span>

#include "game/config/table/BaseConfig.h"

namespace tallivar {

// Writes each table into the folder in binary form, reads it again from there, and returns the differences from the CSV file.
TableComplaints Pack(std::span<const BaseConfig* const> tables, const std::filesystem::path& folder);

}  // namespace tallivar
