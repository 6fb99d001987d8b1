#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/config/rows/LanguageTables.h"
#include "game/config/table/TableSet.h"

namespace tallivar {

// One look over all tables, in four rounds: the shape of the files, their cells, what the cells name, and the house rules.
// One mistake gives one message: a later round passes over whatever an earlier one has found fault with.
class TableCheck {
public:
    explicit TableCheck(TableFiles files) : tables_(std::move(files)) {}

    // In the order of files and lines.
    TableComplaints Run();

    // What has been read. The texts of the languages are tables too.
    TableSet& Tables() { return tables_; }
    const std::vector<const BaseConfig*>& AllTables() const { return all_; }
    const std::vector<std::unique_ptr<LocalizationCfg>>& Languages() const { return languages_; }

    // Whether a table, or one of its columns, may hold something else than its author meant.
    bool IsDamaged(const BaseConfig& table, std::string_view column = {}) const;
    bool HasSaid(std::string_view table, int line, std::string_view column) const;
    void Say(TableComplaint complaint);

    // For house rules. Sound answers the rows without a fault. Whole is for who concludes something from what a table lacks or sums up
    // to: if that table is damaged, all that the rule says from then on is dropped.
    template <class Cfg>
    typename Cfg::RowList Sound() {
        const Cfg& table = tables_.Get<Cfg>();
        typename Cfg::RowList rows = table.ConfigList();
        std::erase_if(rows, [&](const void* row) { return faultyLines_.contains({table.Name(), LineOf(table, row)}); });
        return rows;
    }
    template <class Cfg>
    const Cfg& Whole() {
        const Cfg& table = tables_.Get<Cfg>();
        ruleIsMisled_ |= IsDamaged(table);
        return table;
    }
    template <class Cfg>
    void Say(const void* row, std::string column, std::string what) {
        const Cfg& table = tables_.Get<Cfg>();
        Say({table.Name(), LineOf(table, row), std::move(column), std::move(what)});
    }
    template <class Cfg>
    void Say(std::string what) {
        Say<Cfg>(nullptr, "", std::move(what));
    }

    static int LineOf(const BaseConfig& table, const void* row);

private:
    void ReadTables();
    void MendShape(const std::string& name);
    void TakeIn(const BaseConfig& table);

    TableSet tables_;
    std::vector<std::unique_ptr<LocalizationCfg>> languages_;
    std::vector<const BaseConfig*> all_;

    TableComplaints said_, ofReading_;
    std::set<std::pair<std::string, int>> misshapenLines_, faultyLines_;
    bool ruleIsMisled_ = false;
};

}  // namespace tallivar
