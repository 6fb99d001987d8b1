#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

struct CsvCell {
    std::string text;
    // Where the cell begins and ends in the file, including its quotes.
    std::size_t begin = 0, end = 0;
    // True if the opening quote isn't closed correctly, so that the cell includes the text after it.
    bool ranAway = false;
};

struct CsvRow {
    int line = 0;  // as counted by an editor, including line breaks inside cells
    std::vector<CsvCell> cells;

    // Returns the text of a cell, or an empty text if the row has fewer cells.
    std::string_view Cell(std::size_t position) const { return position < cells.size() ? cells[position].text : std::string_view(); }
};

// Splits a text into rows and cells. Only commas separate cells, and spaces are kept. A quote only starts a quoted cell at the beginning of
// the cell. Inside, two quotes stand for one, and every line break is read as CR LF. An empty line is a row without cells.
std::vector<CsvRow> ParseCsv(std::string_view text);

// Formats a value as a cell, with quotes if it contains a comma, semicolon, quote or line break.
std::string ToCSVString(std::string_view value);

}  // namespace tallivar
