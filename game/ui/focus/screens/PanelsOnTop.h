#pragma once

#include <map>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace tallivar {

class UIInputPolicy;

// The dialogs of the login and of the play-time rules, which are above all windows and aren't screens: The<PanelsOnTop>(). The topmost one
// handles input instead of the top window.
class PanelsOnTop {
public:
    // Registers a dialog under the order of its canvas, until `owner` is destroyed. Null removes the entry.
    void Set(int order, UIInputPolicy* policy, const Object& owner) { panels_[order] = {policy, &owner}; }

    UIInputPolicy* Policy() const {
        for (auto panel = panels_.rbegin(); panel != panels_.rend(); ++panel) {
            if (panel->second.policy && panel->second.owner) return panel->second.policy;
        }
        return nullptr;
    }

private:
    struct Entry {
        UIInputPolicy* policy;
        Ref<const Object> owner;
    };

    std::map<int, Entry> panels_;
};

}  // namespace tallivar
