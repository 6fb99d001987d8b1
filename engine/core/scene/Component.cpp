/*
 * Holds the parts of Component that need the rest of the engine. The component keeps its own flags
 * and passes the work on: switching to Lifecycle, hooks to HookLists, routines to Scheduler and
 * delayed calls to DelayedCalls. The first two are told only when a flag really changes.
 */
#include "engine/core/scene/Component.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/DelayedCalls.h"
#include "engine/core/scene/HookLists.h"
#include "engine/core/scene/Lifecycle.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Scheduler.h"

namespace tallivar {

const std::string& Component::ObjectName() const { return object_->Name(); }

// Before the component has an object, as in its constructor, nothing is found.
void* Component::FindBeside(Cast cast) const { return object_ ? object_->Find(cast) : nullptr; }

void* Component::NeedBeside(Cast cast, const std::type_info& type) const { return object_->Needed(FindBeside(cast), type); }

// A component that isn't created yet is enabled when its object is activated, even if it is switched meanwhile.
void Component::SetEnabled(bool enabled) {
    if (std::exchange(enabled_, enabled) != enabled && IsCreated()) The<Lifecycle>().Settle(*this);
}

void Component::WantHook(Hook hook, bool wanted) {
    if (std::exchange(wantsHook_[static_cast<int>(hook)], wanted) != wanted) The<HookLists>().Update(*this);
}

RoutineHandle Component::Start(Routine routine) {
    if (doomed_ || !object_->IsActive()) {
        Log::Warning("{0} on {1} can't start a routine: its object is inactive", NameOf(kind_->type), object_->Path());
        return {};
    }
    // Lets StopAllRoutines skip the scheduler for components that haven't started a routine since
    // the last stop.
    hasRoutines_ = true;
    return The<Scheduler>().Start(*this, std::move(routine));
}

void Component::StopAllRoutines() {
    if (std::exchange(hasRoutines_, false)) The<Scheduler>().StopRoutinesOf(*this);
}

void Component::CallLater(Operation operation, float seconds) { The<DelayedCalls>().Add(*this, operation, seconds); }

void Component::Cancel(Operation operation) { The<DelayedCalls>().Cancel(*this, operation); }

// Nothing thrown by the function gets past this point, so one failing component doesn't keep the
// caller, such as the loop over delayed calls, from going on with the others.
bool Component::Run(Operation hook) {
    try {
        (this->*hook)();
        return true;
    } catch (...) {
        LogCaught();
        return false;
    }
}

void Component::LogCaught() const { Log::Caught(NameOf(kind_->type) + " on " + object_->Path()); }

}  // namespace tallivar
