/*
 * Keeps the list of registered tables and loads a table when it is first asked for. A table's
 * number is its position both in that list and in tables_, so entries must keep their places.
 * Tables must be registered before a set is created, because the constructor fixes the size of
 * tables_.
 */
#include "game/config/table/TableSet.h"

#include <algorithm>
#include <utility>

#include "game/config/table/BaseConfig.h"

namespace tallivar {
namespace {

TableSet* standIn = nullptr;

std::vector<TableEntry>& Registered() {
    // A static inside the function exists as soon as the first table registers, in whatever order
    // the static initialisers of the source files run.
    static std::vector<TableEntry> entries;
    return entries;
}

}  // namespace

TableSet::TableSet(TableFiles files) : files_(std::move(files)), tables_(Entries().size()) {}
TableSet::~TableSet() = default;

TableSet& TableSet::Current() {
    static TableSet ofTheGame(TableFiles::OfTheGame());
    return standIn ? *standIn : ofTheGame;
}

// Uses can be nested, but must end in reverse order, since each one restores the set that it
// replaced.
TableSet::Use::Use(TableSet& tables) : before_(std::exchange(standIn, &tables)) {}
TableSet::Use::~Use() { standIn = before_; }

std::span<const TableEntry> TableSet::Entries() { return Registered(); }

int TableSet::Register(TableEntry entry) {
    Registered().push_back(std::move(entry));
    return static_cast<int>(Registered().size()) - 1;
}

const BaseConfig& TableSet::Get(int number) {
    std::unique_ptr<BaseConfig>& kept = tables_.at(number);
    if (!kept) {
        // Stored only after loading, so that a load that has thrown is tried again.
        std::unique_ptr<BaseConfig> table = Entries()[number].make();
        table->LoadFile("Config/" + std::string(Entries()[number].name), files_);
        kept = std::move(table);
    }
    return *kept;
}

// Looks for the file's name, not the class's, and loads the table if that hasn't happened yet.
const BaseConfig* TableSet::Find(std::string_view name) {
    const auto found = std::ranges::find(Entries(), name, &TableEntry::name);
    return found == Entries().end() ? nullptr : &Get(static_cast<int>(found - Entries().begin()));
}

}  // namespace tallivar
