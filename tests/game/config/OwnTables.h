#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Engine.h"
#include "game/config/table/CSV.h"
#include "game/config/table/Table.h"
#include "tests/support/LogTrace.h"

namespace tallivar {

// A fixture for tests with their own tables, which don't depend on the game's content.
class OwnTables : public testing::Test {
protected:
    // Returns the text of a CSV file. The first `keyColumns` columns are marked as the key, and the row of types is added.
    static std::string FileOf(std::string_view columns, std::string_view lines, int keyColumns = 1) {
        std::string marks;
        for (int i = 0; i < keyColumns; ++i) marks += "#,";
        return std::string(columns) + "\n" + marks + "\n!\n" + std::string(lines);
    }

    template <class Cfg>
    const Cfg& Load(std::string_view columns, std::string_view lines, int keyColumns = 1) {
        tables.Files().Put("Config/" + std::string(TableSet::Entries()[tableNumber<Cfg>].name), FileOf(columns, lines, keyColumns));
        return Cfg::Instance();
    }

    // Returns the complaints about lines. Those about missing columns are left out, because the tests' tables only have the columns they
    // need.
    static std::vector<std::string> ComplaintsOf(const BaseConfig& table) {
        std::vector<std::string> texts;
        for (const TableComplaint& complaint : table.Complaints()) {
            if (complaint.line > 1) texts.push_back(complaint.ToString());
        }
        return texts;
    }

    LogTrace log;
    Engine engine;
    TableSet tables{TableFiles()};
    TableSet::Use inUse{tables};
};

}  // namespace tallivar
