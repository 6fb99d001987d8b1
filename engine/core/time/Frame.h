// A frame runs these places, always in this order. Each place is filled by exactly one function, so that the frame needn't include the
// folders that do its work:
//
//     FILL_PLACE(Tweens, [] { The<TweenRunner>().Advance(); });      // in a source file
#pragma once

#include <string_view>

namespace tallivar {

// clang-format off
enum class Place {
    Devices, Actions,                                    // Input devices and actions get their state for this frame.
    Reading, Loads, FileAnswers,                         // Assets are read, scenes change, tasks go on, callbacks for written files run.
    Step, StepTweens, Simulate, Contacts, StepMachines,  // Once for each physics step that is due.
    Started, Pointers,
    Frame, Routines, Calls, Tweens,
    Timelines, Machines, Clips,
    Late, LateTweens, Figures,
    Scrolling, Layout,
    Cameras, World, Interface, Sound,
    End,                                                 // Coroutines that await the end of the frame go on, then objects are destroyed.
};
// clang-format on
constexpr int framePlaceCount = static_cast<int>(Place::End) + 1;

using PlaceWork = void (*)();

std::string_view NameOf(Place place);
// Sets the function that does the work of a place. Throws if the place already has one. Always returns true, because FILL_PLACE calls it to
// initialise a variable.
bool FillPlace(Place place, PlaceWork work);
PlaceWork WorkAt(Place place);

#define FILL_PLACE(place, ...) \
    [[maybe_unused]] static const bool fills##place = ::tallivar::FillPlace(::tallivar::Place::place, __VA_ARGS__)

}  // namespace tallivar
