/*
 * Replaces the characters of one cell in the table's text, then parses the result again, so that
 * the cell positions fit the next change.
 */
#include "game/spare/config/editing/CSVWriteFile.h"

namespace tallivar {

void CSVWriteFile::ChangeCellValue(std::string_view id, std::string_view keyName, std::string_view value) {
    if (!GetCsvCellValue(id, keyName)) return;
    const std::vector<CsvCell>& cells = csv_.FindLine(id)->row.cells;
    const std::size_t column = *csv_.FindColumn(keyName);

    std::string text = csv_.Content();
    if (column < cells.size()) {
        text.replace(cells[column].begin, cells[column].end - cells[column].begin, ToCSVString(value));
    } else {
        // The line ends before this column, so the commas in between are added: column 4 in a line
        // of 2 cells needs 4 + 1 - 2 = 3.
        text.insert(cells.back().end, std::string(column + 1 - cells.size(), ',') + ToCSVString(value));
    }
    csv_ = CSV(csv_.AssetName(), std::move(text));
}

std::optional<std::string_view> CSVWriteFile::GetCsvCellValue(std::string_view id, std::string_view keyName) const {
    if (!csv_.FindLine(id) || !csv_.FindColumn(keyName)) return std::nullopt;
    return csv_.GetValueByLineAndRow(id, keyName);
}

}  // namespace tallivar
