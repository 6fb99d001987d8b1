#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "game/config/table/CSV.h"
#include "game/config/table/TableComplaint.h"

namespace tallivar {

// One line of a table, read by column and type. Nothing here fails: a missing column is an empty cell, and a cell that makes no sense
// leaves the value as it was, with a complaint.
//
//     numbers       with a point on every device               flags     1 or true; 0, false or nothing
//     enums         a member's exact name, or its number       lists     pieces between ';', members in any letter case
//     I18n          "27_101:12,[25_101]"                       formulas  "achievementcomplete(2)"
class CSVLine {
public:
    CSVLine(const CSV& csv, const CSV::Line& line, TableComplaints& complaints) : csv_(csv), line_(line), complaints_(complaints) {}

    // The columns that can be asked for, in the order of the file.
    std::vector<std::string> GetKeys() const;
    // Records in a cell are read from this text by CsvStructCodec.
    std::string_view GetString(std::string_view column) const;
    template <class T>
    T Get(std::string_view column, T value = {}) const {
        Field field{column, &TypeOf<T>()};
        ReadField(field, &value);
        return value;
    }

    // Every field of a row that has a column, as its marks say.
    void ReadRow(ValueView row) const;

    void Complain(std::string_view column, std::string what) const;

    // The columns that a field may be read from, the usual one first; none if it has no column.
    static std::vector<std::string_view> ColumnsOf(const Field& field);

private:
    void ReadField(const Field& field, void* row) const;

    const CSV& csv_;
    const CSV::Line& line_;
    TableComplaints& complaints_;
};

}  // namespace tallivar
