// The binary file of a table, such as "ConfigBinary/Agent" for "Config/Agent". If there is a valid one it is used instead of the CSV, even
// if that is newer. Such files therefore belong into packages and never among the sources.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/config/binary/BinaryCodec.h"

namespace tallivar {

class TableFiles;

// Reads the rows of a table from its binary file. Returns nothing if there is no valid one, so that the CSV must be used. A file that can't
// be decoded causes one warning, and never an exception.
std::optional<std::vector<BinaryRow>> TryLoadBinaryTable(TableFiles& files, const BaseConfig& table);

// Converts "Config/Agent" to "ConfigBinary/Agent". A path that isn't below "Config/" is returned unchanged.
std::string ToBinaryResourcePath(std::string_view csvResourcePath);

// Return the path of a table's CSV file or binary file in a project that keeps them below "Assets/Game/Resources", unlike this one.
std::string ToCsvAssetPath(std::string_view csvResourcePath);
std::string ToBinaryAssetPathFromResourcePath(std::string_view csvResourcePath);

}  // namespace tallivar
