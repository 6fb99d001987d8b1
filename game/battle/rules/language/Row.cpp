/*
 * Holds the nodes and actions of the rule language in two maps, so a node and an action may share
 * a name. Register fills them and completes the parameters with names cut from their source text,
 * which the searches and Signature then rely on. Rows stay at their address when others are added,
 * so pointers to them remain valid.
 */
#include "game/battle/rules/language/Row.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/core/text/Format.h"

namespace tallivar::rules {
namespace {

using RowsByName = std::map<std::string_view, Row>;

struct RowTable {
    RowsByName nodes, actions;
};

// A local static is created on first use, so Register works before main, whatever order the files
// are initialized in.
RowTable& Table() {
    static RowTable table;
    return table;
}

const Row* FindIn(const RowsByName& rows, std::string_view name) {
    const auto found = rows.find(name);
    return found == rows.end() ? nullptr : &found->second;
}

}  // namespace

const Row* Row::FindNode(std::string_view name) { return FindIn(Table().nodes, name); }

const Row* Row::FindAction(std::string_view name) { return FindIn(Table().actions, name); }

std::vector<const Row*> Row::All() {
    std::vector<const Row*> all;
    for (const auto& [name, row] : Table().nodes) all.push_back(&row);
    for (const auto& [name, row] : Table().actions) all.push_back(&row);
    return all;
}

std::string_view Row::NameOfNode(void (*function)()) {
    const auto found = std::ranges::find_if(Table().nodes, [&](const auto& entry) { return entry.second.function == function; });
    return found == Table().nodes.end() ? "" : found->first;
}

// From "In<Unit> unit, In<BuffId> buffID" the loop takes "unit", drops the text up to the comma
// and then takes "buffID". A comma inside a parameter's type would break this. The names are views
// into `spelling`, so its text must outlive the table.
bool Row::Register(Row row, std::string_view spelling) {
    for (Parameter& parameter : row.parameters) {
        const std::string_view declaration = spelling.substr(0, spelling.find(','));
        parameter.name = declaration.substr(declaration.rfind(' ') + 1);
        spelling.remove_prefix(std::min(declaration.size() + 1, spelling.size()));
    }
    RowsByName& rows = row.family ? Table().nodes : Table().actions;
    if (!rows.emplace(row.name, row).second) throw std::logic_error(Format("The rules' language has {0} twice.", row.name));
    return true;
}

std::string Row::Signature() const {
    std::string names;
    for (const Parameter& parameter : parameters) {
        names.append(names.empty() ? "" : ", ").append(parameter.name).append(parameter.isOptional ? "?" : "");
    }
    return names.empty() ? std::string(name) : Format("{0}({1})", name, names);
}

}  // namespace tallivar::rules
