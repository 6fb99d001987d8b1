#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Reads every JSON file that the catalogue knows as what it is: template, scene, setting or another kind of asset. Answers all the
// faults that the running game would log, a line each: `props/QuayLamp.json: QuayLamp/Flame: Glow has no field "color"`.
// A setting whose class isn't registered need only be JSON. Given a label, it reads only the files that have it.
std::vector<std::string> CheckContent(std::string_view label = {});

}  // namespace tallivar
