// A frame runs these places, always in this order. Each place is filled by exactly one function, so that the frame needn't include the
// folders that do its work:
//
//     FILL_PLACE(Tweens, [] { The<TweenRunner>().Advance(); });      // in a source file
#pragma once

#include <string_view>

namespace tallivar {

// clang-format off
enum class Place {
    Devices, Actions,                                    // The state of the devices stays the same for the whole frame.
    Reading, Loads, FileAnswers,                         // Assets are read; scenes change, tasks go on; file writes are answered.
    Step, StepTweens, Simulate, Contacts, StepMachines,  // Once for each physics step that is due.
    Started, Pointers,
    Frame, Routines, Calls, Tweens,
    Timelines, Machines, Clips,
    Late, LateTweens, Figures,
    Scrolling, Layout,
    Cameras, World, Interface, Sound,
    End,                                                 // End-of-frame waits, destruction.
};
// clang-format on
constexpr int framePlaceCount = static_cast<int>(Place::End) + 1;

using PlaceWork = void (*)();

std::string_view NameOf(Place place);
// Sets the function that does the work of a place. Throws if the place already has one.
bool FillPlace(Place place, PlaceWork work);
PlaceWork WorkAt(Place place);

#define FILL_PLACE(place, ...) \
    [[maybe_unused]] static const bool fills##place = ::tallivar::FillPlace(::tallivar::Place::place, __VA_ARGS__)

}  // namespace tallivar
