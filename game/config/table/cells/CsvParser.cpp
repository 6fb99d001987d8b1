/*
 * Reads CSV text in a single pass and formats single values as cells. The scanner's methods share
 * one position and one line counter: Rows asks Cell for each cell, and Cell leaves the position at
 * a comma, a line break or the end of the text, which Rows relies on to continue. Line breaks
 * inside quotes go through the same method as those between rows, so line numbers stay correct
 * after a cell of several lines.
 */
#include "game/config/table/cells/CsvParser.h"

#include <algorithm>

#include "game/common/text/Text.h"

namespace tallivar {
namespace {

class CsvScanner {
public:
    explicit CsvScanner(std::string_view text) : text_(text) {}

    std::vector<CsvRow> Rows() {
        std::vector<CsvRow> rows;
        while (!AtEnd()) {
            // The line is stored before the cells are read, so a row with line breaks in its cells
            // has the number of its first line.
            CsvRow& row = rows.emplace_back(CsvRow{line_});
            if (TakeLineBreak()) continue;
            if (rows.size() > 1) row.cells.reserve(rows.front().cells.size());
            // A comma is always followed by another cell, even at the end of the line: "a," gives
            // "a" and an empty cell.
            do row.cells.push_back(Cell());
            while (Take(','));
            TakeLineBreak();
        }
        return rows;
    }

private:
    static constexpr std::string_view cellEnds = ",\r\n";

    bool AtEnd() const { return at_ >= text_.size(); }
    bool AtCellEnd() const { return AtEnd() || cellEnds.find(text_[at_]) != std::string_view::npos; }

    bool Take(char wanted) {
        if (AtEnd() || text_[at_] != wanted) return false;
        ++at_;
        return true;
    }

    // CR LF, a single LF and a single CR each count as one line break.
    bool TakeLineBreak() {
        const bool hadReturn = Take('\r');
        if (!Take('\n') && !hadReturn) return false;
        ++line_;
        return true;
    }

    CsvCell Cell() {
        CsvCell cell{.begin = at_};
        if (Take('"')) {
            ReadQuoted(cell);
        } else {
            // Without a further comma or line break, the search returns npos, which is limited to
            // the end of the text here.
            at_ = std::min(text_.find_first_of(cellEnds, at_), text_.size());
            cell.text = text_.substr(cell.begin, at_ - cell.begin);
        }
        cell.end = at_;
        return cell;
    }

    void ReadQuoted(CsvCell& cell) {
        while (!AtEnd()) {
            if (TakeLineBreak()) {
                cell.text += "\r\n";
            } else if (!Take('"')) {
                cell.text += text_[at_++];
            } else if (Take('"')) {
                cell.text += '"';
            } else if (AtCellEnd()) {
                return;
            } else {
                // A single quote in the middle is dropped and reading goes on, past commas too:
                // the input "a"b,c" becomes one cell with the text ab,c.
                cell.ranAway = true;
            }
        }
        // The last line ends like the others, even if the file doesn't end with a line break.
        if (!text_.ends_with('\n') && !text_.ends_with('\r')) cell.text += "\r\n";
        cell.ranAway = true;
    }

    std::string_view text_;
    std::size_t at_ = 0;
    int line_ = 1;
};

}  // namespace

std::vector<CsvRow> ParseCsv(std::string_view text) { return CsvScanner(text).Rows(); }

// Quotes inside are doubled before the outer ones are added, so a;"b" becomes "a;""b""". Spaces
// need no quotes, because ParseCsv keeps them.
std::string ToCSVString(std::string_view value) {
    std::string cell(value);
    if (value.find_first_of(",;\n\r\"") == std::string_view::npos) return cell;
    ReplaceAll(cell, "\"", "\"\"");
    return '"' + cell + '"';
}

}  // namespace tallivar
