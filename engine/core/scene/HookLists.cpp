/*
 * Calls the step, frame and late hooks of components in sorted order, after any OnStarted that is
 * still due. Update keeps the lists in line with each component's state, and placeInPass_ holds a
 * component's index in each list, or a negative number if it isn't there. A pass first runs the
 * pending starts, then tidies its list and loops over it.
 */
#include "engine/core/scene/HookLists.h"

#include <algorithm>

#include "engine/core/The.h"
#include "engine/core/scene/Order.h"
#include "engine/core/time/Frame.h"

namespace tallivar {

void HookLists::Update(Component& component) {
    for (size_t hook = 0; hook < lists_.size(); ++hook) {
        List& list = lists_[hook];
        int& place = component.placeInPass_[hook];
        const bool belongs = component.atWork_ && component.kind_->hasHook[hook] && component.wantsHook_[hook];
        if (belongs && place < 0) {
            place = list.members.size();
            list.members.push_back(&component);
        } else if (!belongs && place >= 0) {
            list.members[std::exchange(place, -1)] = nullptr;
            list.hasHoles = true;
        }
    }
}

// Repeated, because OnStarted may enable further components.
void HookLists::StartAll() {
    while (!starting_.empty()) {
        round_.clear();
        for (const Ref<Component>& component : starting_) {
            if (component) round_.push_back(component.Get());
        }
        // Emptied before the hooks run, so a component that asks during OnStarted lands in the
        // next round.
        starting_.clear();
        SortByOrder(round_);
        for (Component* component : round_) {
            // A component that was disabled in the meantime is skipped without being marked, so it
            // can ask again when it is next enabled.
            if (component->atWork_ && !std::exchange(component->started_, true)) component->Run(&Component::OnStarted);
        }
    }
}

void HookLists::Tidy(Hook hook) {
    List& list = lists_[static_cast<int>(hook)];
    // Appended members make the size exceed "sorted", so a list without changes returns here.
    if (!list.hasHoles && list.sorted == list.members.size()) return;
    std::erase(list.members, nullptr);
    SortByOrder(list.members);
    for (size_t i = 0; i < list.members.size(); ++i) list.members[i]->placeInPass_[static_cast<int>(hook)] = i;
    list.sorted = list.members.size();
    list.hasHoles = false;
}

template <Hook hook, void (Component::*operation)()>
void HookLists::Pass() {
    StartAll();
    Tidy(hook);
    const std::vector<Component*>& members = lists_[static_cast<int>(hook)].members;
    // The count is fixed first, so members that a hook appends wait for the next pass.
    for (size_t i = 0, count = members.size(); i < count; ++i) {
        Component* const component = members.data()[i];
        if (!component) continue;
        try {
            (component->*operation)();
        } catch (...) {
            component->LogCaught();
        }
    }
}

FILL_PLACE(Started, [] { The<HookLists>().StartAll(); });
FILL_PLACE(Step, [] { The<HookLists>().Pass<Hook::Step, &Component::OnStep>(); });
FILL_PLACE(Frame, [] { The<HookLists>().Pass<Hook::Frame, &Component::OnFrame>(); });
FILL_PLACE(Late, [] { The<HookLists>().Pass<Hook::Late, &Component::OnLate>(); });

}  // namespace tallivar
