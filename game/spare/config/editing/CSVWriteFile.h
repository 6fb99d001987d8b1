#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/config/table/CSV.h"

namespace tallivar {

// Changes cells in the text of a table. Everything else stays as it was written: marks, defaults, notes, quotes and line endings.
class CSVWriteFile {
public:
    explicit CSVWriteFile(CSV csv) : csv_(std::move(csv)) {}

    // Change and read a cell. A line's id consists of its key cells without a separator. If there is no such line or column, the first
    // function does nothing and the second returns nothing.
    void ChangeCellValue(std::string_view id, std::string_view keyName, std::string_view value);
    std::optional<std::string_view> GetCsvCellValue(std::string_view id, std::string_view keyName) const;

    const std::string& GetResultString() const { return csv_.Content(); }

private:
    CSV csv_;
};

}  // namespace tallivar
