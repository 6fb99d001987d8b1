#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/config/table/TableComplaint.h"

namespace tallivar {

class ClassType;
class CSV;
class CSVLine;
class TableFiles;

// Base of all tables. Loads the rows from the binary file if there is a valid one, otherwise from CSV, and finds them by key.
class BaseConfig {
public:
    struct StoredRow {
        std::shared_ptr<void> row;
        std::string key;
        int line = 0;  // 0 in a binary table
    };

    BaseConfig() = default;
    BaseConfig(const BaseConfig&) = delete;
    BaseConfig& operator=(const BaseConfig&) = delete;
    virtual ~BaseConfig() = default;

    // Loading discards all previous rows. A file name is a path without extension: "Config/Agent".
    void LoadFile(std::string fileName);
    void LoadFile(std::string fileName, TableFiles& files);
    void LoadCSV(const CSV& csv);
    void Reload();
    // For file watchers: reloads the table if the path belongs to it.
    void OnCSVFileReload(std::string_view filePath);
    // Replaces the rows for look-ups. The previous rows remain valid, and remain in the list of all rows.
    void SetCSV(const CSV& csv);

    const std::string& FileName() const { return fileName_; }
    // The file's name without its folder.
    std::string Name() const { return fileName_.substr(fileName_.rfind('/') + 1); }
    bool IsSameFile(std::string_view fileName) const { return !fileName_.empty() && fileName_ == fileName; }

    bool HasData(std::string_view key) const { return !key.empty() && Find(key); }

    // For tools. If a table from CSV repeats a key, Rows only contains the first row with it.
    virtual const ClassType& RowType() const = 0;
    virtual std::shared_ptr<void> NewRow() const = 0;
    std::span<const StoredRow> Rows() const { return rows_; }
    const std::vector<std::string>& Headers() const { return headers_; }
    const TableComplaints& Complaints() const { return complaints_; }

    // Null if there is no such row. If the key is a number or an enum, a row can be found by number and by name.
    const void* Find(std::string_view key) const;
    const void* Find(int key) const {
        const auto found = byNumber_.find(key);
        return found == byNumber_.end() ? nullptr : found->second;
    }

protected:
    // Defined by the row's class. If that has no key function, its first field is the key.
    virtual std::optional<std::string> OwnKeyOf(const void* row) const = 0;
    virtual void FinishFromCells(void* row, const CSVLine& line) const = 0;
    virtual void TakeRow(const void* row, bool listed) = 0;
    virtual void ForgetRows() = 0;

private:
    struct KeyHash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    void Reset();
    void ForgetKeys();
    bool TryLoadBinary(TableFiles& files);
    void ReadLines(const CSV& csv, bool mayBeListed);
    void CheckColumns(const CSV& csv);
    void AddLine(const CSV& csv, StoredRow stored, bool mayBeListed);
    std::string KeyOf(const void* row);
    bool TryIndex(const StoredRow& stored);
    std::optional<int> NumberOf(std::string_view key) const;

    std::string fileName_;
    std::vector<std::string> headers_;
    TableComplaints complaints_;

    std::vector<StoredRow> rows_;
    std::vector<std::shared_ptr<void>> unlistedRows_;  // indexes of a subclass may still refer to them
    std::unordered_map<std::string, const void*, KeyHash, std::equal_to<>> byKey_;
    std::unordered_map<int, const void*> byNumber_;
    bool keyedByNumber_ = false;
};

}  // namespace tallivar
