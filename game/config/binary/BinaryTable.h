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

// Returns nothing if the CSV must be used. A file that can't be decoded causes one warning. No exception leaves this function, whatever the
// file contains.
std::optional<std::vector<BinaryRow>> TryLoadBinaryTable(TableFiles& files, const BaseConfig& table);

// Returns the path unchanged if it isn't below "Config/".
std::string ToBinaryResourcePath(std::string_view csvResourcePath);

// The paths of both files in an authoring project.
std::string ToCsvAssetPath(std::string_view csvResourcePath);
std::string ToBinaryAssetPathFromResourcePath(std::string_view csvResourcePath);

}  // namespace tallivar
