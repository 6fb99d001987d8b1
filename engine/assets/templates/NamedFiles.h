#pragma once

#include <vector>

#include "engine/assets/templates/ObjectPlan.h"

namespace tallivar {

struct AssetFile;

// The asset files that the fields of these objects name, each once, in the order of the text. Errors are ignored here, because creating the
// objects reports them.
std::vector<const AssetFile*> FilesNamedBy(const std::vector<ObjectPlan>& plans);

}  // namespace tallivar
