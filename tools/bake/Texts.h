// The JSON files that the baker reads and writes: its settings, and the descriptions of sprites for the engine.
#pragma once

#include <string>
#include <vector>

#include "tools/bake/Drawing.h"

namespace tallivar::bake {

// Sets for each source which others share its picture files ("sheet"), its scale, and whether it repeats. The keys of the settings are
// folders or single drawings, and the longer key counts. By default, the drawings of a folder are one sheet. A rule with "from" adds a
// source: that drawing once more under the rule's address, with another scale or other colours ("gain", "lift").
void ApplySettings(const Path& settingsFile, std::vector<Source>& sources);

// The text of the file from which the engine's Sprite is read. Positions are in drawing units, which are pixels of the SVG file, from the
// drawing's pivot, y up.
std::string SpriteText(const Source& source, const Drawing& drawing);

}  // namespace tallivar::bake
