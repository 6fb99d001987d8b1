#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/config/table/TableComplaint.h"
#include "game/config/table/cells/CsvParser.h"

namespace tallivar {

// The text of a table, separated into its kinds of rows:
//
//     roleID,roleName,scale,#note     the columns; one that begins with '#' is a comment
//     #key,,,                         cells that begin with '#' mark the columns of the key
//     ,,1,                            the defaults for empty cells, if the third row begins with neither '#' nor '!'
//     !int,string,float,              the types, for human readers only
//     20102,53_20102,,runs at you     the data; further rows that begin with '#' are comments
class CSV {
public:
    struct Line {
        std::string key;  // the text of all key cells, one directly after the other
        CsvRow row;
    };

    CSV(std::string assetName, std::string content);

    // The file's name and text. The text doesn't include a byte order mark.
    const std::string& AssetName() const { return assetName_; }
    const std::string& Content() const { return content_; }
    const TableComplaints& Complaints() const { return complaints_; }

    // The cells of the header rows: column names, comments and types. Empty cells are left out.
    const std::vector<std::string>& Headers() const { return headers_; }
    const std::vector<std::string>& Comments() const { return comments_; }
    const std::vector<std::string>& HeaderTypes() const { return headerTypes_; }
    // Returns the position of a column. If two columns have the same name, it is the later one. Comment columns aren't found.
    std::optional<std::size_t> FindColumn(std::string_view name) const;
    bool IsKeyColumn(std::string_view name) const;
    const std::optional<CsvRow>& DefaultsRow() const { return defaultsRow_; }

    // All data lines in the order of the file, including those that repeat a key.
    const std::vector<Line>& Lines() const { return lines_; }
    // Returns the last line with this key.
    const Line* FindLine(std::string_view key) const;
    // Returns the text of a cell. If the cell is empty, this is the column's default.
    std::string_view Cell(const Line& line, std::size_t column) const;
    // Returns the text of the cell in a line and a column, or an empty text if there is no such line or column.
    std::string_view GetValueByLineAndRow(std::string_view lineKey, std::string_view column) const;
    // Returns the first line in which all these columns contain these values, or null.
    const Line* GetDataByNameAndValue(std::span<const std::pair<std::string_view, std::string_view>> namesAndValues) const;

private:
    void DropByteOrderMark();
    bool ReadHeaders(const std::vector<CsvRow>& rows);
    void ReadKeyColumns(const CsvRow& marks);
    bool TakeAsDefaults(const CsvRow& row);
    void TakeRow(CsvRow row);
    void ReadTypes(const CsvRow& row);
    void LogRepeatedKeys() const;
    void Complain(int line, std::string_view column, std::string what);

    std::string assetName_;
    std::string content_;
    std::vector<std::string> headers_, comments_, headerTypes_;
    std::vector<std::size_t> keyColumns_;
    std::optional<CsvRow> defaultsRow_;
    std::vector<Line> lines_;
    TableComplaints complaints_;
};

}  // namespace tallivar
