#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace tallivar {

struct UnlockContext;
struct UnlockFormula;

using UnlockCallback = std::function<void()>;

// Calls functions when their unlock formula is true. The `UnlockManager` checks the formulas whenever an achievement is completed or
// claimed. Each check calls the functions again, so one that must only run once has to unregister itself.
class UnlockListener {
public:
    // Register and unregister callbacks. A formula is identified by its address, so it must exist while it is registered. Unregistering it
    // removes all its callbacks.
    void RegisterListener(const UnlockFormula& formula, UnlockCallback callback);
    void UnregisterListener(const UnlockFormula& formula);

    // Calls all listeners whose formula is true, in the order of registration. Changes made by callbacks apply from the next check.
    void CheckUnlocks(const UnlockContext& context) const;

private:
    struct Entry {
        const UnlockFormula* unlockFormula;
        UnlockCallback callback;
    };
    using Entries = std::vector<Entry>;

    // Replaced by each change, so that a running check can keep its list without copying it.
    std::shared_ptr<const Entries> listeners_ = std::make_shared<Entries>();
};

}  // namespace tallivar
