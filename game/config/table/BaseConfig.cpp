/*
 * Fills a table from its binary file or from CSV and indexes the rows by key. Both ways end in the
 * same steps: a row gets its key, TryIndex enters it, and TakeRow passes it to the subclass. The
 * indexes hold bare pointers, while rows_ and unlistedRows_ own the rows, so the order in which
 * these are emptied matters. Problems in a CSV file are collected as complaints and don't stop the
 * loading.
 */
#include "game/config/table/BaseConfig.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/fields/ClassType.h"
#include "engine/core/text/Format.h"
#include "game/common/Logger.h"
#include "game/common/text/Text.h"
#include "game/config/binary/BinaryTable.h"
#include "game/config/table/CSVLine.h"
#include "game/config/table/TableSet.h"
#include "game/config/table/cells/CellText.h"
#include "game/config/table/cells/ValueLists.h"

namespace tallivar {

void BaseConfig::LoadFile(std::string fileName) { LoadFile(std::move(fileName), TableSet::Current().Files()); }

// The name is taken by value, so Reload can pass fileName_ itself. Resetting first matters because
// TryLoadBinary appends to rows_. If neither source exists, the table stays empty with one
// complaint.
void BaseConfig::LoadFile(std::string fileName, TableFiles& files) {
    fileName_ = std::move(fileName);
    Reset();
    if (TryLoadBinary(files)) return;
    if (std::optional<std::string> text = files.Read(fileName_)) return LoadCSV(CSV(Name(), std::move(*text)));
    Log::Error("csv文件不存在：{0}", fileName_);  // there is no such CSV file
    complaints_.push_back({Name(), 0, "", "there is no such file"});
}

void BaseConfig::Reload() {
    Log::Info("重新读取:{0}", fileName_);  // the table is read again
    if (!fileName_.empty()) LoadFile(fileName_);
}

// Looks for the name inside the path, since fileName_ lacks the extension: "Data/Config/Agent.csv"
// contains "Config/Agent".
void BaseConfig::OnCSVFileReload(std::string_view filePath) {
    if (filePath.find(fileName_) != std::string_view::npos) Reload();
}

// The subclass lets go of its rows first, before the owners of these rows are cleared.
void BaseConfig::Reset() {
    ForgetRows();
    ForgetKeys();
    unlistedRows_.clear();
}

// Leaves unlistedRows_ alone, which SetCSV relies on to keep the previous rows alive.
void BaseConfig::ForgetKeys() {
    headers_.clear();
    complaints_.clear();
    byKey_.clear();
    byNumber_.clear();
    rows_.clear();
    keyedByNumber_ = false;
}

bool BaseConfig::TryLoadBinary(TableFiles& files) {
    std::optional<std::vector<BinaryRow>> decoded = TryLoadBinaryTable(files, *this);
    if (!decoded) return false;
    for (BinaryRow& binary : *decoded) {
        const StoredRow& stored = rows_.emplace_back(StoredRow{binary.row, binary.key ? *binary.key : KeyOf(binary.row.get())});
        // The first row with a key wins the lookup. Unlike in a CSV file, a repeated row stays in
        // rows_ and is still passed on as listed.
        if (!stored.key.empty() && !TryIndex(stored)) Log::Error("配置二进制键值重复:{0}", stored.key);  // the binary table has a key twice
        TakeRow(stored.row.get(), true);
    }
    return true;
}

void BaseConfig::LoadCSV(const CSV& csv) {
    Reset();
    ReadLines(csv, true);
}

void BaseConfig::SetCSV(const CSV& csv) {
    // Shares ownership before ForgetKeys clears rows_; otherwise pointers to the previous rows
    // would dangle.
    for (const StoredRow& stored : rows_) unlistedRows_.push_back(stored.row);
    ForgetKeys();
    // The new rows are listed only if there were no earlier ones. The flag is computed before
    // reading, so repeated keys in the new text don't affect it.
    ReadLines(csv, unlistedRows_.empty());
}

void BaseConfig::ReadLines(const CSV& csv, bool mayBeListed) {
    headers_ = csv.Headers();
    complaints_ = csv.Complaints();
    CheckColumns(csv);
    for (const CSV::Line& line : csv.Lines()) {
        const std::shared_ptr<void> row = NewRow();
        const CSVLine cells(csv, line, complaints_);
        cells.ReadRow({RowType(), row.get()});
        // Must come before KeyOf, as a key may be made from fields that are completed here.
        FinishFromCells(row.get(), cells);
        AddLine(csv, {row, KeyOf(row.get()), line.row.line}, mayBeListed);
    }
    for (const TableComplaint& complaint : complaints_) Log::Warning("{0}", complaint.ToString());
}

void BaseConfig::CheckColumns(const CSV& csv) {
    if (csv.Headers().size() < 2) return;
    std::vector<std::string_view> known, missing, unknown;
    for (const Field& field : RowType().AllFields()) {
        const std::vector<std::string_view> columns = CSVLine::ColumnsOf(field);
        known.insert(known.end(), columns.begin(), columns.end());
        const auto isThere = [&](std::string_view column) { return csv.FindColumn(column).has_value(); };
        // A field can have several columns, and one of them is enough. The complaint names the
        // first.
        if (!columns.empty() && std::ranges::none_of(columns, isThere)) missing.push_back(columns[0]);
    }
    for (const std::string& header : csv.Headers()) {
        if (!header.starts_with('#') && std::ranges::find(known, header) == known.end()) unknown.push_back(header);
    }

    const auto complain = [&](std::string_view column, std::string what) {
        complaints_.push_back({csv.AssetName(), 1, std::string(column), std::move(what)});
    };
    // One missing and one unknown column suggest a misspelt header, so they make a single
    // complaint. With two missing and one unknown there are three.
    if (missing.size() == 1 && unknown.size() == 1) return complain(missing[0], Format("is missing; is \"{0}\" meant for it?", unknown[0]));
    for (const std::string_view column : unknown) complain(column, "the table has no such column; one for notes begins with #");
    for (const std::string_view column : missing) complain(column, "the column is missing");
}

void BaseConfig::AddLine(const CSV& csv, StoredRow stored, bool mayBeListed) {
    const bool isKnown = !stored.key.empty() && TryIndex(stored);
    TakeRow(stored.row.get(), isKnown && mayBeListed);
    if (isKnown) return rows_.push_back(std::move(stored));

    unlistedRows_.push_back(stored.row);
    if (stored.key.empty()) return;
    Log::Error("{0}文件键值重复:{1}", csv.AssetName(), stored.key);  // the file has a key twice
    // The search can't fail: in a CSV table, a key in byKey_ has its row in rows_.
    const int firstLine = std::ranges::find(rows_, stored.key, &StoredRow::key)->line;
    complaints_.push_back(
        {csv.AssetName(), stored.line, headers_[0], Format("the key {0} stands in line {1} already", stored.key, firstLine)});
}

// Also sets keyedByNumber_, on which NumberOf depends, so it has to run before TryIndex.
std::string BaseConfig::KeyOf(const void* row) {
    if (std::optional<std::string> own = OwnKeyOf(row)) return std::move(*own);
    const Field& first = RowType().AllFields().front();
    keyedByNumber_ = first.type->kind == TypeKind::Whole || first.type->kind == TypeKind::Enum;
    return CellText(first.In(row)).value_or("");
}

bool BaseConfig::TryIndex(const StoredRow& stored) {
    if (!byKey_.try_emplace(stored.key, stored.row.get()).second) return false;
    if (const std::optional<int> number = NumberOf(stored.key)) byNumber_.try_emplace(*number, stored.row.get());
    return true;
}

std::optional<int> BaseConfig::NumberOf(std::string_view key) const {
    if (keyedByNumber_) return ConfigUtil::TryToMember(RowType().AllFields().front().type->As<NumberType>().names, key);
    // For keys of other types, only the plain spelling counts as a number: "15" gives 15, but
    // "015" gives none.
    const std::optional<int> number = TryToInt32(key);
    return number && std::to_string(*number) == key ? number : std::nullopt;
}

const void* BaseConfig::Find(std::string_view key) const {
    if (key.empty()) {
        if (Logger* logger = Logger::Instance()) logger->LogError("类型为:T的配置没有找到ID为:的配置数据");  // there is no row with this id
        return nullptr;
    }
    if (const auto found = byKey_.find(key); found != byKey_.end()) return found->second;
    // A second try for keys that are spelt differently from the stored text but mean the same
    // number or enum member.
    const std::optional<int> number = keyedByNumber_ ? NumberOf(key) : std::nullopt;
    return number ? Find(*number) : nullptr;
}

}  // namespace tallivar
