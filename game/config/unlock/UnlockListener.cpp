/*
 * Keeps pairs of a formula's address and a callback in an immutable list. Registering and
 * unregistering build a changed copy and swap it in, while `CheckUnlocks` walks the list that it
 * found at its start.
 */
#include "game/config/unlock/UnlockListener.h"

#include "engine/core/Log.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

void UnlockListener::RegisterListener(const UnlockFormula& formula, UnlockCallback callback) {
    auto changed = std::make_shared<Entries>(*listeners_);
    changed->push_back({&formula, std::move(callback)});
    listeners_ = std::move(changed);
}

void UnlockListener::UnregisterListener(const UnlockFormula& formula) {
    auto changed = std::make_shared<Entries>(*listeners_);
    // Compares addresses, not contents: an equal copy of the formula removes nothing.
    std::erase_if(*changed, [&](const Entry& entry) { return entry.unlockFormula == &formula; });
    listeners_ = std::move(changed);
}

void UnlockListener::CheckUnlocks(const UnlockContext& context) const {
    // This second owner keeps the entries alive if a callback registers or unregisters something
    // during the loop.
    const std::shared_ptr<const Entries> entries = listeners_;
    for (const Entry& entry : *entries) {
        if (entry.unlockFormula->Evaluate(context) && entry.callback) Guarded("a listener for an unlock", entry.callback);
    }
}

}  // namespace tallivar
