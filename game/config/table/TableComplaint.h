#pragma once

#include <string>
#include <vector>

namespace tallivar {

// A fault in a table, with its location for the author.
struct TableComplaint {
    std::string table;   // "BattleWave", or "GlobalDefine.json"
    int line = 0;        // the line in the file; 0 if the fault concerns the whole table
    std::string column;  // the name of the column; empty if the fault concerns the whole line
    std::string what;

    // Returns the fault as a line of text: BattleWave.csv:31: num: "many" is no whole number
    std::string ToString() const {
        const std::string file = table.ends_with(".json") ? table : table + ".csv";
        return file + (line ? ":" + std::to_string(line) : "") + ": " + (column.empty() ? "" : column + ": ") + what;
    }
    bool operator==(const TableComplaint&) const = default;
};

using TableComplaints = std::vector<TableComplaint>;

}  // namespace tallivar
