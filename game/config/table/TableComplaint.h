#pragma once

#include <string>
#include <vector>

namespace tallivar {

// A fault in a table, logged so that the author finds the place.
struct TableComplaint {
    std::string table;   // "BattleWave", or "GlobalDefine.json"
    int line = 0;        // 0: the table as a whole
    std::string column;  // empty: the line as a whole
    std::string what;

    // BattleWave.csv:31: num: "many" is no whole number
    std::string ToString() const {
        const std::string file = table.ends_with(".json") ? table : table + ".csv";
        return file + (line ? ":" + std::to_string(line) : "") + ": " + (column.empty() ? "" : column + ": ") + what;
    }
    bool operator==(const TableComplaint&) const = default;
};

using TableComplaints = std::vector<TableComplaint>;

}  // namespace tallivar
