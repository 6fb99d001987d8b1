// The JSON on both sides of baking: the settings that go in, the sprite files that come out.
#pragma once

#include <string>
#include <vector>

#include "tools/bake/Drawing.h"

namespace tallivar::bake {

// Gives each source its sheet, scale and whether it repeats. The keys of the settings are folders or single drawings; the longer key
// wins. Unless told otherwise, the drawings of one folder are a sheet.
// A rule with "from" adds a source: that drawing once more under the rule's address, finer or in other colours ("gain", "lift").
void ApplySettings(const Path& settingsFile, std::vector<Source>& sources);

// What the engine's Sprite is read from: in units from the pivot, y up.
std::string SpriteText(const Source& source, const Drawing& drawing);

}  // namespace tallivar::bake
