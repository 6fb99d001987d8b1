#include "tools/tables/Shape.h"

#include <algorithm>
#include <optional>

#include "game/config/table/CsvParser.h"

namespace tallivar {
namespace {

constexpr std::string_view fullWidthComma = "，";

std::string ColumnName(const CsvRow& names, std::size_t position) {
    return std::string(names.Cell(std::min(position, names.cells.size() - 1)));
}

// A quote that is left open may also be closed by one that belongs to a later line, and then its row has the wrong number of cells.
bool IsLeftOpen(const CsvCell& cell, const CsvRow& row, const CsvRow& names) {
    return cell.ranAway || (cell.text.find('\n') != std::string::npos && row.cells.size() != names.cells.size());
}

// Mends the first slip in a row, and tells of it.
std::optional<TableComplaint> MendRow(const CsvRow& row, const CsvRow& names, std::string& text) {
    const bool lacksCells = row.cells.size() < names.cells.size() && !row.Cell(0).starts_with('#');
    for (std::size_t position = 0; position < row.cells.size(); ++position) {
        const CsvCell& cell = row.cells[position];
        if (IsLeftOpen(cell, row, names)) {
            text.erase(cell.begin, 1);
            return TableComplaint{"", row.line, ColumnName(names, position), "the quote that opens this cell is never closed"};
        }
        const std::size_t comma = cell.text.find(fullWidthComma);
        if (lacksCells && comma != std::string::npos && text[cell.begin] != '"' && !names.Cell(position).starts_with('#')) {
            text.replace(cell.begin + comma, fullWidthComma.size(), ",");
            return TableComplaint{"", row.line, ColumnName(names, position), "a full-width comma doesn't end a cell: write \",\""};
        }
    }
    return std::nullopt;
}

std::optional<TableComplaint> MendFirstSlip(std::string& text) {
    const std::vector<CsvRow> rows = ParseCsv(text);
    for (const CsvRow& row : rows) {
        if (std::optional<TableComplaint> slip = rows[0].cells.empty() ? std::nullopt : MendRow(row, rows[0], text)) return slip;
    }
    return std::nullopt;
}

}  // namespace

TableComplaints MendMisshapenLines(const std::string& table, std::string& text) {
    TableComplaints complaints;
    while (std::optional<TableComplaint> slip = MendFirstSlip(text)) complaints.emplace_back(*slip).table = table;

    const std::vector<CsvRow> rows = ParseCsv(text);
    for (const CsvRow& row : rows) {
        if (rows[0].cells.empty() || row.cells.size() <= rows[0].cells.size() || row.Cell(0).starts_with('#')) continue;
        complaints.push_back({table, row.line, "", "there are more cells than columns: a cell with a comma needs quotes"});
    }
    return complaints;
}

}  // namespace tallivar
