#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace tallivar {

struct UnlockContext;
struct UnlockFormula;

using UnlockCallback = std::function<void()>;

// Listeners that wait for a formula to hold. Each check calls them while it holds: to hear it only once, unregister in the callback.
class UnlockListener {
public:
    // A formula is known by its address, and must live for as long as it is registered. Unregistering removes all its entries.
    void RegisterListener(const UnlockFormula& formula, UnlockCallback callback);
    void UnregisterListener(const UnlockFormula& formula);

    // Calls, in the order of registering, all listeners whose formula holds. What callbacks add or remove counts from the next check.
    void CheckUnlocks(const UnlockContext& context) const;

private:
    struct Entry {
        const UnlockFormula* unlockFormula;
        UnlockCallback callback;
    };
    using Entries = std::vector<Entry>;

    // Replaced at each change, so that a running check keeps its list without copying it.
    std::shared_ptr<const Entries> listeners_ = std::make_shared<Entries>();
};

}  // namespace tallivar
