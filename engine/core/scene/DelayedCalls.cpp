/*
 * Keeps delayed calls in a vector sorted with the latest first, so that the next one due is taken
 * cheaply from the back. MakeThoseDue runs at the place named Calls.
 */
#include "engine/core/scene/DelayedCalls.h"

#include <algorithm>

#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"

namespace tallivar {

FILL_PLACE(Calls, [] { The<DelayedCalls>().MakeThoseDue(); });

void DelayedCalls::Add(Component& component, Component::Operation operation, float seconds) {
    const double due = The<Clocks>().scaled.now + std::max(seconds, 0.f);
    // Goes in front of entries with the same time. These are nearer to the back, so calls due
    // together run in the order of adding.
    const auto place = std::ranges::partition_point(entries_, [due](const Entry& entry) { return entry.due > due; });
    entries_.insert(place, {due, count_++, component, operation});
}

void DelayedCalls::Cancel(const Component& component, Component::Operation operation) {
    std::erase_if(entries_,
                  [&](const Entry& entry) { return entry.component == &component && (!operation || entry.operation == operation); });
}

// Calls that are added meanwhile wait for the next pass. Otherwise a call that schedules itself again would loop forever.
void DelayedCalls::MakeThoseDue() {
    const std::int64_t firstNew = count_;
    while (!entries_.empty() && entries_.back().due <= Time::Now() + Time::tolerance && entries_.back().number < firstNew) {
        // Copied and removed first, because the function may add or cancel calls and so change the
        // vector.
        const Entry entry = entries_.back();
        entries_.pop_back();
        if (entry.component) entry.component->Run(entry.operation);
    }
}

}  // namespace tallivar
