#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

struct CsvCell {
    std::string text;
    // Where it stands in the file, quotes included.
    std::size_t begin = 0, end = 0;
    // Its opening quote never closed properly, so it has swallowed what followed.
    bool ranAway = false;
};

struct CsvRow {
    int line = 0;  // as an editor counts it, also below cells with line breaks
    std::vector<CsvCell> cells;

    // Empty beyond the row's end.
    std::string_view Cell(std::size_t position) const { return position < cells.size() ? cells[position].text : std::string_view(); }
};

// Cuts a text into rows and cells. Only commas separate, and blanks are kept. A quote opens a quoted cell only at the cell's start;
// inside, two quotes are one and every line break is CR LF. An empty line is a row without cells.
std::vector<CsvRow> ParseCsv(std::string_view text);

// A value as one cell, in quotes if it holds a comma, a semicolon, a quote or a line break.
std::string ToCSVString(std::string_view value);

}  // namespace tallivar
