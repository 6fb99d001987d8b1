#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Reads every known JSON file as a template, scene, setting or other asset. Returns all errors that the running game would log, one a line:
// `props/QuayLamp.json: QuayLamp/Flame: Glow has no field "color"`. A setting whose class isn't registered only has to be valid JSON. With
// a label, reads only the files that have it.
std::vector<std::string> CheckContent(std::string_view label = {});

}  // namespace tallivar
