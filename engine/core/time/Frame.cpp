/*
 * Holds a table with one function for each place of the frame, filled through FILL_PLACE while
 * static variables are initialised. WorkAt returns null for a place that is still empty.
 */
#include "engine/core/time/Frame.h"

#include <stdexcept>
#include <string>

namespace tallivar {
namespace {

constexpr std::string_view names[] = {
    "Devices",    "Actions",  "Reading",   "Loads",    "FileAnswers", "Step",   "StepTweens", "Simulate", "Contacts", "StepMachines",
    "Started",    "Pointers", "Frame",     "Routines", "Calls",       "Tweens", "Timelines",  "Machines", "Clips",    "Late",
    "LateTweens", "Figures",  "Scrolling", "Layout",   "Cameras",     "World",  "Interface",  "Sound",    "End"};
// This checks only the count. The names must also stay in the order of Place.
static_assert(std::size(names) == framePlaceCount);

// Constant initialisation comes before the dynamic initialisers of other files, so it can't erase
// what they fill in.
constinit PlaceWork works[framePlaceCount] = {};

}  // namespace

std::string_view NameOf(Place place) { return names[static_cast<int>(place)]; }

bool FillPlace(Place place, PlaceWork work) {
    if (WorkAt(place)) throw std::logic_error("The place " + std::string(NameOf(place)) + " of the frame is filled twice");
    works[static_cast<int>(place)] = work;
    return true;
}

PlaceWork WorkAt(Place place) { return works[static_cast<int>(place)]; }

}  // namespace tallivar
