#pragma once

#include <string>
#include <vector>

namespace tallivar {

// A fault in a table, with its location for the author.
struct TableComplaint {
    std::string table;   // "BattleWave", or "GlobalDefine.json"
    int line = 0;        // 0 for the whole table
    std::string column;  // empty for the whole line
    std::string what;

    // For example: BattleWave.csv:31: num: "many" is no whole number
    std::string ToString() const {
        const std::string file = table.ends_with(".json") ? table : table + ".csv";
        return file + (line ? ":" + std::to_string(line) : "") + ": " + (column.empty() ? "" : column + ": ") + what;
    }
    bool operator==(const TableComplaint&) const = default;
};

using TableComplaints = std::vector<TableComplaint>;

}  // namespace tallivar
