#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "game/config/table/CSV.h"
#include "game/config/table/TableComplaint.h"

namespace tallivar {

// Reads a line of a table by column and type. Reading never fails: a missing column counts as an empty cell. An invalid cell leaves the
// value unchanged and adds a complaint.
//
//     numbers       with a decimal point on every device       flags     1 or true; 0, false or empty
//     enums         a member's exact name, or its number       lists     items separated by ';', members in any letter case
//     I18n          "27_101:12,[25_101]"                       formulas  "achievementcomplete(2)"
class CSVLine {
public:
    CSVLine(const CSV& csv, const CSV::Line& line, TableComplaints& complaints) : csv_(csv), line_(line), complaints_(complaints) {}

    // Returns the names of all columns in the order of the file, without comment columns, whose names begin with '#'.
    std::vector<std::string> GetKeys() const;
    // Returns the text of this line's cell in a column. If the cell contains a record, CsvStructCodec reads it from this text.
    std::string_view GetString(std::string_view column) const;
    template <class T>
    T Get(std::string_view column, T value = {}) const {
        Field field{column, &TypeOf<T>()};
        ReadField(field, &value);
        return value;
    }

    // Reads all fields of a row that have a column. The fields' marks say how (see CellMarks.h).
    void ReadRow(ValueView row) const;

    void Complain(std::string_view column, std::string what) const;

    // Returns the columns that a field can be read from, starting with the usual one. Empty if the field has no column.
    static std::vector<std::string_view> ColumnsOf(const Field& field);

private:
    void ReadField(const Field& field, void* row) const;

    const CSV& csv_;
    const CSV::Line& line_;
    TableComplaints& complaints_;
};

}  // namespace tallivar
