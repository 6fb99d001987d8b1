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
        int line = 0;  // the row's line in the CSV file; 0 in a binary table
    };

    BaseConfig() = default;
    BaseConfig(const BaseConfig&) = delete;
    BaseConfig& operator=(const BaseConfig&) = delete;
    virtual ~BaseConfig() = default;

    // Load the table from a file or a text, and discard all previous rows. A file name is a path without extension: "Config/Agent".
    void LoadFile(std::string fileName);
    void LoadFile(std::string fileName, TableFiles& files);
    void LoadCSV(const CSV& csv);
    void Reload();
    // Called when a file has changed. Reloads the table if the file belongs to it.
    void OnCSVFileReload(std::string_view filePath);
    // Replaces the rows that are found by key. Pointers to the previous rows remain valid, and these rows remain in the list of all rows.
    void SetCSV(const CSV& csv);

    const std::string& FileName() const { return fileName_; }
    // The file's name without its folder.
    std::string Name() const { return fileName_.substr(fileName_.rfind('/') + 1); }
    bool IsSameFile(std::string_view fileName) const { return !fileName_.empty() && fileName_ == fileName; }

    bool HasData(std::string_view key) const { return !key.empty() && Find(key); }

    // Information for tools. If several rows of a CSV file have the same key, `Rows` only contains the first of them.
    virtual const ClassType& RowType() const = 0;
    virtual std::shared_ptr<void> NewRow() const = 0;
    std::span<const StoredRow> Rows() const { return rows_; }
    const std::vector<std::string>& Headers() const { return headers_; }
    const TableComplaints& Complaints() const { return complaints_; }

    // Returns the row with this key, or null. If the key is a number or an enum, a row can be found both by number and by name.
    const void* Find(std::string_view key) const;
    const void* Find(int key) const {
        const auto found = byNumber_.find(key);
        return found == byNumber_.end() ? nullptr : found->second;
    }

protected:
    // Returns the row's key if its class has a function for it. Otherwise the result is empty, and the row's first field is the key.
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
    std::vector<std::shared_ptr<void>> unlistedRows_;  // can no longer be found, but indexes of a subclass may refer to them
    std::unordered_map<std::string, const void*, KeyHash, std::equal_to<>> byKey_;
    std::unordered_map<int, const void*> byNumber_;
    bool keyedByNumber_ = false;
};

}  // namespace tallivar
