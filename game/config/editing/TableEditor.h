// What a program that edits tables needs of them. The game itself uses none of this.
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

// One line of a list to pick from.
struct PopUpDataCollection {
    std::string stringValue;
    std::string guiLabel;

    bool operator==(const PopUpDataCollection&) const = default;
};
using PopUpList = std::vector<PopUpDataCollection>;

enum class ConfigEditorItemState { None, Modified, Deleted, Added };

// One row in an editor's tree. It holds a copy, so that the game's own rows never change.
class ConfigEditorItem {
public:
    ConfigEditorItem(const TableEditor& table, std::shared_ptr<void> row);
    ConfigEditorItem Clone() const;

    // What it is called.
    std::string ConfigName() const;
    std::string IdValue() const;
    std::string GetTreePath() const;

    // Its cells by field name, enums as numbers. Fields that are neither plain values nor lists are left out.
    std::map<std::string, std::string> GetTableData() const;

    // What was done to it. A new state clears the note that a value has changed.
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

// One table as an editor sees it. Its items live no longer than it does.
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

// An enum's members to pick from, by name or by number.
PopUpList GetStringEnumDropdownList(std::span<const EnumName> members);
PopUpList GetIntEnumDropdownList(std::span<const EnumName> members);
// The same list with the choice of nothing in front.
PopUpList WithNone(PopUpList list);

}  // namespace tallivar
