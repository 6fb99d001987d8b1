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

// The text of one table, sorted into what its rows stand for:
//
//     roleID,roleName,scale,#note     the columns; one that begins with '#' is for people
//     #key,,,                         cells that begin with '#' mark the columns of the key
//     ,,1,                            what empty cells stand for, if the third row begins with neither '#' nor '!'
//     !int,string,float,              the types, for people too
//     20102,53_20102,,runs at you     the lines; further rows that begin with '#' are comments
class CSV {
public:
    struct Line {
        std::string key;  // the key cells, joined without a separator
        CsvRow row;
    };

    CSV(std::string assetName, std::string content);

    // The file. A byte-order mark is no part of its content.
    const std::string& AssetName() const { return assetName_; }
    const std::string& Content() const { return content_; }
    const TableComplaints& Complaints() const { return complaints_; }

    // Its head. Empty cells are left out of all three.
    const std::vector<std::string>& Headers() const { return headers_; }
    const std::vector<std::string>& Comments() const { return comments_; }
    const std::vector<std::string>& HeaderTypes() const { return headerTypes_; }
    // Of two columns with one name the later counts; those for people aren't found.
    std::optional<std::size_t> FindColumn(std::string_view name) const;
    bool IsKeyColumn(std::string_view name) const;
    const std::optional<CsvRow>& DefaultsRow() const { return defaultsRow_; }

    // Its lines in the order of the file, also those that repeat a key.
    const std::vector<Line>& Lines() const { return lines_; }
    // The last line with that key.
    const Line* FindLine(std::string_view key) const;
    // An empty cell answers its column's default.
    std::string_view Cell(const Line& line, std::size_t column) const;
    // Empty if there is no such line or column.
    std::string_view GetValueByLineAndRow(std::string_view lineKey, std::string_view column) const;
    // The first line that holds each value in the column named with it; null if none does.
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
