// Defines a table: a row class that describes its fields, a class for the table, and one line with the name of its file:
//
//     struct TokenVO { int id = 0; Text name; static void Describe(Fields<TokenVO>& f); };
//     class TokenCfg : public CSVConfig<TokenVO, TokenCfg> {};
//     REGISTER_TABLE(TokenCfg, "token", "{id}({@name})");
//
//     if (const TokenVO* coin = TokenCfg::Instance().GetData(1)) ...
//
// The first field is the row's key, unless the class has a "std::string Key() const". Fields without a column can be set in a "void
// FromCells(const CSVLine&)". That is only called after reading CSV, because binary files contain these fields. CellMarks.h lists the marks
// for fields.
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/TypeName.h"
#include "game/config/table/BaseConfig.h"
#include "game/config/table/TableSet.h"
#include "game/config/table/cells/Nillable.h"

namespace tallivar {

// A table with rows of one class. Rows never change, and stay at the same address until the table is loaded again. Only the tables of texts
// are ever reloaded.
template <class Row, class Cfg>
class CSVConfig : public BaseConfig {
public:
    using RowList = std::vector<const Row*>;

    static const Cfg& Instance() { return TableSet::Current().Get<Cfg>(); }

    // Returns the row with this key, or null if there is none.
    const Row* GetData(std::string_view key) const { return static_cast<const Row*>(Find(key)); }
    const Row* GetData(int key) const { return static_cast<const Row*>(Find(key)); }
    template <class E>
    requires std::is_enum_v<E>
    const Row* GetData(E key) const {
        if (const Row* row = GetData(static_cast<int>(key))) return row;
        return HasData(NameOfMember(key)) ? GetData(NameOfMember(key)) : nullptr;
    }

    // Returns all rows in the order of the file.
    const RowList& ConfigList() const { return list_; }

    const ClassType& RowType() const override { return ClassOf<Row>(); }
    std::shared_ptr<void> NewRow() const override { return std::make_shared<Row>(); }

protected:
    // Called once for each row that is loaded, including rows that repeat a key. A subclass can override this to build an index of its own.
    virtual void OnRow(const Row&) {}
    virtual void OnReset() {}

    // Returns the rows for a key of an index, or an empty list.
    template <class Index, class Key>
    static const RowList& RowsUnder(const Index& index, const Key& key) {
        static const RowList none;
        const auto found = index.find(key);
        return found == index.end() ? none : found->second;
    }

private:
    std::optional<std::string> OwnKeyOf([[maybe_unused]] const void* row) const override {
        if constexpr (requires { &Row::Key; }) return static_cast<const Row*>(row)->Key();
        return std::nullopt;
    }
    void FinishFromCells([[maybe_unused]] void* row, [[maybe_unused]] const CSVLine& line) const override {
        if constexpr (requires { &Row::FromCells; }) static_cast<Row*>(row)->FromCells(line);
    }
    void TakeRow(const void* row, bool listed) override {
        if (listed) list_.push_back(static_cast<const Row*>(row));
        OnRow(*static_cast<const Row*>(row));
    }
    void ForgetRows() override {
        list_.clear();
        OnReset();
    }

    RowList list_;
};

template <class Cfg>
bool RegisterTable(std::string_view name, std::string_view label) {
    tableNumber<Cfg> =
        TableSet::Register({NameOf<Cfg>(), name, label, []() -> std::unique_ptr<BaseConfig> { return std::make_unique<Cfg>(); }});
    return true;
}

}  // namespace tallivar

#define REGISTER_TABLE(Cfg, name, label) [[maybe_unused]] static const bool registered##Cfg = ::tallivar::RegisterTable<Cfg>(name, label)
