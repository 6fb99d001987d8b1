/*
 * Splits the text of a table into headers, key columns, defaults, types, comments and data lines.
 * All of this happens in the constructor, and the look-ups only search the result. The order
 * matters: the headers must be known before the key columns, and both before the rows, because
 * defaults and keys are worked out from them. Complaints don't stop the reading, unless the text
 * is too short or has fewer than two columns. Look-ups return pointers and views into this object,
 * so they must not outlive it.
 */
#include "game/config/table/CSV.h"

#include <algorithm>
#include <unordered_set>

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
constexpr std::size_t shortestFile = 3;
constexpr std::size_t marksRow = 1, defaultsRow = 2;

// Returns the cells that aren't empty. The first `markLength` characters of the first cell are removed.
std::vector<std::string> FilledCells(const CsvRow& row, std::size_t markLength = 0) {
    std::vector<std::string> cells;
    for (const CsvCell& cell : row.cells) {
        // A first cell that contains nothing but the mark is dropped like an empty one: with a
        // mark length of 1, "#" and "a" give just "a".
        if (cell.text.size() > markLength) cells.push_back(cell.text.substr(markLength));
        markLength = 0;
    }
    return cells;
}

bool IsComment(const CsvRow& row) { return row.Cell(0).starts_with('#'); }
bool IsTypes(const CsvRow& row) { return row.Cell(0).starts_with('!'); }

}  // namespace

CSV::CSV(std::string assetName, std::string content) : assetName_(std::move(assetName)), content_(std::move(content)) {
    if (content_.size() < shortestFile) {
        Log::Error("【CSV信息】表结构错误:{0}", assetName_);  // the table's structure is wrong
        Complain(0, "", "the file is empty");
        return;
    }
    DropByteOrderMark();
    std::vector<CsvRow> rows = ParseCsv(content_);
    if (!ReadHeaders(rows)) return;
    ReadKeyColumns(rows.size() > marksRow ? rows[marksRow] : CsvRow{});

    // The marks row is read a second time here, because it is also a comment if it begins with
    // '#'. TakeAsDefaults leaves a row that it rejects unchanged, so the row can still be moved
    // into TakeRow.
    for (std::size_t i = marksRow; i < rows.size(); ++i) {
        if (i != defaultsRow || !TakeAsDefaults(rows[i])) TakeRow(std::move(rows[i]));
    }
    LogRepeatedKeys();
}

void CSV::DropByteOrderMark() {
    if (!content_.starts_with(byteOrderMark)) return;
    content_.erase(0, byteOrderMark.size());
    Log::Info("【CSV信息】文件{0}含有BOM文件头，已自动去除！", assetName_);  // the file's byte order mark was skipped
}

bool CSV::ReadHeaders(const std::vector<CsvRow>& rows) {
    if (!rows.empty()) headers_ = FilledCells(rows[0]);
    if (headers_.size() < 2) {
        Log::Error("【CSV错误】{0}不是正确的csv文件！CSV文件必须包含至少两列！", assetName_);  // a CSV file needs at least two columns
        Complain(1, "", "a table needs at least two columns");
        return false;
    }
    // Names are stored without gaps, but cells are read by position. For "a,,b" the headers are a
    // and b, while cell 1 is empty and not b, which reveals the gap. Empty cells after the last
    // name do no harm.
    if (rows[0].Cell(headers_.size() - 1) != headers_.back()) Complain(1, "", "a column has no name, so all after it read the wrong cells");
    for (auto header = headers_.begin(); header != headers_.end(); ++header) {
        if (std::find(headers_.begin(), header, *header) != header) Complain(1, *header, "the column stands twice");
    }
    return true;
}

void CSV::ReadKeyColumns(const CsvRow& marks) {
    for (std::size_t position = 0; position < marks.cells.size(); ++position) {
        // The position can lie beyond the last header, so it must be compared with headers_.size()
        // before it is used as an index there.
        if (marks.Cell(position).starts_with('#')) keyColumns_.push_back(position);
    }
    if (!IsComment(marks)) Complain(2, headers_[0], "no key marks: this cell must begin with #, and so must that of every key column");
}

// Clears the key cells in a copy and takes it only if some text is left. A third row "20102,,"
// with its key in the first column leaves nothing, so it remains a data line. Because the key
// cells are cleared, Cell never fills an empty part of a key with a default.
bool CSV::TakeAsDefaults(const CsvRow& row) {
    if (IsComment(row) || IsTypes(row)) return false;
    CsvRow defaults = row;
    defaults.cells.resize(headers_.size());
    for (std::size_t column = 0; column < headers_.size(); ++column) {
        if (IsKeyColumn(headers_[column])) defaults.cells[column].text.clear();
    }
    if (FilledCells(defaults).empty()) return false;

    if (!row.Cell(0).empty()) Complain(row.line, headers_[0], "this line is taken for the defaults: put the line with ! above it");
    defaultsRow_ = std::move(defaults);
    return true;
}

void CSV::TakeRow(CsvRow row) {
    if (IsComment(row)) {
        if (comments_.empty()) comments_ = FilledCells(row, 1);
        return;
    }
    if (IsTypes(row)) return ReadTypes(row);

    std::string key;
    for (const std::size_t column : keyColumns_) key += row.Cell(column);
    // Without key columns every data line is left out; ReadKeyColumns has then already complained
    // once for the whole table. Blank rows are dropped without a complaint.
    if (!key.empty()) {
        lines_.push_back({std::move(key), std::move(row)});
    } else if (!keyColumns_.empty() && keyColumns_[0] < headers_.size() && !FilledCells(row).empty()) {
        Complain(row.line, headers_[keyColumns_[0]], "the key is empty, so the line is left out");
    }
}

void CSV::ReadTypes(const CsvRow& row) {
    if (!headerTypes_.empty()) return;
    headerTypes_ = FilledCells(row, 1);
    // Adds "string" for missing types and cuts off surplus ones. As there are at least two
    // headers, the list is never empty after this, so later rows of types are ignored.
    headerTypes_.resize(headers_.size(), "string");
    for (auto header = headers_.begin(); header != headers_.end(); ++header) {
        // A column name is repeated.
        if (std::find(headers_.begin(), header, *header) != header) Log::Error("文件{0}有key重复:{1}", assetName_, *header);
    }
}

// Adds no complaint, because the cells "1" and "12" give the same key here as "11" and "2". Only the table knows whether they are the same
// row.
void CSV::LogRepeatedKeys() const {
    std::unordered_set<std::string_view> keys;
    for (const Line& line : lines_) {
        // A key is repeated.
        if (!keys.insert(line.key).second) Log::Error("{0}表里有数据重复，重复值为{1}，请检查.", assetName_, line.key);
    }
}

void CSV::Complain(int line, std::string_view column, std::string what) {
    complaints_.push_back({assetName_, line, std::string(column), std::move(what)});
}

std::optional<std::size_t> CSV::FindColumn(std::string_view name) const {
    const auto found = std::find(headers_.rbegin(), headers_.rend(), name);
    if (found == headers_.rend() || name.starts_with('#')) return std::nullopt;
    // With three headers, a match on the last one is 3 steps away from rend(), which gives
    // position 2.
    return headers_.rend() - found - 1;
}

bool CSV::IsKeyColumn(std::string_view name) const {
    return std::ranges::any_of(keyColumns_, [&](std::size_t column) { return column < headers_.size() && headers_[column] == name; });
}

const CSV::Line* CSV::FindLine(std::string_view key) const {
    const auto found = std::find_if(lines_.rbegin(), lines_.rend(), [&](const Line& line) { return line.key == key; });
    return found == lines_.rend() ? nullptr : &*found;
}

std::string_view CSV::Cell(const Line& line, std::size_t column) const {
    const std::string_view cell = line.row.Cell(column);
    return cell.empty() && defaultsRow_ ? defaultsRow_->Cell(column) : cell;
}

std::string_view CSV::GetValueByLineAndRow(std::string_view lineKey, std::string_view column) const {
    const Line* line = FindLine(lineKey);
    const std::optional<std::size_t> position = FindColumn(column);
    return line && position ? Cell(*line, *position) : std::string_view();
}

// Compares cells after defaults are filled in. An unknown column matches no line, while an empty
// list of pairs matches the first line.
const CSV::Line* CSV::GetDataByNameAndValue(std::span<const std::pair<std::string_view, std::string_view>> namesAndValues) const {
    for (const Line& line : lines_) {
        const auto holds = [&](const auto& nameAndValue) {
            const std::optional<std::size_t> column = FindColumn(nameAndValue.first);
            return column && Cell(line, *column) == nameAndValue.second;
        };
        if (std::ranges::all_of(namesAndValues, holds)) return &line;
    }
    return nullptr;
}

}  // namespace tallivar
