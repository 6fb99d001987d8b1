#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "game/config/enums/HubKinds.h"
#include "game/meta/collection/handbook/HandbookEntry.h"

namespace tallivar {

// Creates the handbook's entries of one type from the table "Handbook", and filters and sorts them.
class HandbookProvider : public Object {
public:
    virtual HandbookType Type() const = 0;
    std::vector<HandbookEntry> BuildEntries(const HandbookQuery& query) const;
    virtual void SortDefault(std::vector<HandbookEntry>& entries) const = 0;

    Event<> OnDataChanged;

protected:
    // Returns an entry without the page's tags and sort rule. Empty if there is no such row, or if it is still secret.
    virtual std::optional<HandbookEntry> BuildEntry(int id) const = 0;
};

class AgentHandbookProvider final : public HandbookProvider {
public:
    AgentHandbookProvider();

    HandbookType Type() const override { return HandbookType::Agent; }
    void SortDefault(std::vector<HandbookEntry>& entries) const override;

private:
    std::optional<HandbookEntry> BuildEntry(int id) const override;
};

class EnhanceHandbookProvider final : public HandbookProvider {
public:
    EnhanceHandbookProvider();

    HandbookType Type() const override { return HandbookType::Enhance; }
    // Puts entries that can be bought first, and locked ones last.
    void SortDefault(std::vector<HandbookEntry>& entries) const override;

private:
    std::optional<HandbookEntry> BuildEntry(int id) const override;
};

}  // namespace tallivar
