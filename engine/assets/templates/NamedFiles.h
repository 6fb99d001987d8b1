#pragma once

#include <vector>

#include "engine/assets/templates/ObjectPlan.h"

namespace tallivar {

struct AssetFile;

// The files of the assets that the fields of these objects name, each once, in the order of the text. Faults are passed over:
// making the objects tells them.
std::vector<const AssetFile*> FilesNamedBy(const std::vector<ObjectPlan>& plans);

}  // namespace tallivar
