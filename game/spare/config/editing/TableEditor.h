// Support for programs that edit tables. The game itself doesn't use this.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/EnumNames.h"

namespace tallivar {

class BaseConfig;
class TableEditor;

// An entry of a selection list.
struct PopUpDataCollection {
    std::string stringValue;
    std::string guiLabel;

    bool operator==(const PopUpDataCollection&) const = default;
};
using PopUpList = std::vector<PopUpDataCollection>;

enum class ConfigEditorItemState { None, Modified, Deleted, Added };

// A row in an editor's tree. It contains a copy, so that the game's rows never change.
class ConfigEditorItem {
public:
    ConfigEditorItem(const TableEditor& table, std::shared_ptr<void> row);
    ConfigEditorItem Clone() const;

    // Names for display
    std::string ConfigName() const;
    std::string IdValue() const;
    std::string GetTreePath() const;

    // Returns the texts of this row's cells by field name, with enums as numbers. Only plain values and lists are included.
    std::map<std::string, std::string> GetTableData() const;

    // How the row was edited. Setting a new state resets `IsValueChanged`.
    ConfigEditorItemState ModifyState() const { return modifyState_; }
    void SetModifyState(ConfigEditorItemState state);
    void OnValueChanged();
    bool IsValueChanged() const { return isValueChanged_; }
    bool EndChangeCheck();

    std::shared_ptr<void> data;
    std::string displayName;
    const ConfigEditorItem* insertUnder = nullptr;
    std::function<void(ConfigEditorItem&)> OnValueChangedAction;

private:
    const TableEditor* table_;
    ConfigEditorItemState modifyState_ = ConfigEditorItemState::None;
    bool isValueChanged_ = false;
};

// A table as seen by an editor. It must exist as long as any `ConfigEditorItem` that it has created.
class TableEditor {
public:
    explicit TableEditor(const BaseConfig& table);
    TableEditor(const TableEditor&) = delete;
    TableEditor& operator=(const TableEditor&) = delete;

    const BaseConfig& Table() const { return table_; }
    std::string IdName() const;
    std::string LabelOf(const void* row) const;

    std::vector<ConfigEditorItem>& EditorItems() { return items_; }
    ConfigEditorItem Create() const;
    PopUpList SelectionIdList() const;

private:
    const BaseConfig& table_;
    std::string_view label_ = "{id}({text})";
    std::vector<ConfigEditorItem> items_;
};

// Return a selection list of an enum's members, by name or by number.
PopUpList GetStringEnumDropdownList(std::span<const EnumName> members);
PopUpList GetIntEnumDropdownList(std::span<const EnumName> members);
// Returns the list with an empty choice at the start.
PopUpList WithNone(PopUpList list);

}  // namespace tallivar
