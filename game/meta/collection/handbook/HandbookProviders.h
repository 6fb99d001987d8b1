#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "game/config/enums/HubKinds.h"
#include "game/meta/collection/handbook/HandbookEntry.h"

namespace tallivar {

// Builds the entries of one type from the table "Handbook", and filters and sorts them.
class HandbookProvider : public Object {
public:
    virtual HandbookType Type() const = 0;
    std::vector<HandbookEntry> BuildEntries(const HandbookQuery& query) const;
    virtual void SortDefault(std::vector<HandbookEntry>& entries) const = 0;

    Event<> OnDataChanged;

protected:
    // Without the page's tags and sort rule. None for what has no row or is still secret.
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
    // What is for sale comes first, what is locked last.
    void SortDefault(std::vector<HandbookEntry>& entries) const override;

private:
    std::optional<HandbookEntry> BuildEntry(int id) const override;
};

}  // namespace tallivar
