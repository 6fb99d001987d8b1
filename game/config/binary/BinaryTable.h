// A table's binary file, "ConfigBinary/Agent" for "Config/Agent". Where there is a sound one it wins over the CSV, however old it is,
// so such files belong into packages and never among the sources.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/config/binary/BinaryCodec.h"

namespace tallivar {

class TableFiles;

// None if the CSV has to serve. A file that can't be decoded is warned of once; no error leaves here, whatever it holds.
std::optional<std::vector<BinaryRow>> TryLoadBinaryTable(TableFiles& files, const BaseConfig& table);

// A path that isn't below "Config/" stays what it is.
std::string ToBinaryResourcePath(std::string_view csvResourcePath);

// Where the two files stand in an authoring project.
std::string ToCsvAssetPath(std::string_view csvResourcePath);
std::string ToBinaryAssetPathFromResourcePath(std::string_view csvResourcePath);

}  // namespace tallivar
