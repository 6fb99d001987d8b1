/*
 * Gives editors their own copies of a table's rows, with labels, cell texts and change tracking.
 * TableEditor picks a label pattern and then wraps a copy of each row in a ConfigEditorItem, which
 * asks the editor back for its label, row type and id field. Edits go to the copies;
 * OnValueChanged records them and EndChangeCheck collects them. The remaining functions build
 * selection lists from items or enum members.
 */
#include "game/spare/config/editing/TableEditor.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/ClassType.h"
#include "game/common/text/I18n.h"
#include "game/common/text/Text.h"
#include "game/config/binary/BinaryCodec.h"
#include "game/config/table/BaseConfig.h"
#include "game/config/table/TableSet.h"
#include "game/config/table/cells/CellText.h"
#include "game/config/table/cells/Nillable.h"

namespace tallivar {
namespace {

// Copies through the binary form, which contains all data of a row.
std::shared_ptr<void> CopyOfRow(const BaseConfig& table, const void* row) {
    const std::shared_ptr<void> copy = table.NewRow();
    DecodeBinary(EncodeBinary({table.RowType(), row}), {table.RowType(), copy.get()});
    return copy;
}

// Removes tags, so "<b>Axe</b>" becomes "Axe". The search goes on at the same position because the
// text after the tag has moved there. A '<' that is never closed stays.
std::string WithoutMarkup(std::string text) {
    for (std::size_t open = 0; (open = text.find('<', open)) != std::string::npos;) {
        const std::size_t close = text.find('>', open);
        if (close == std::string::npos) break;
        text.erase(open, close + 1 - open);
    }
    return text;
}

}  // namespace

// The label is read from `data`, not from `row`, which has been moved from by then. This relies on
// `data` being declared before `displayName`.
ConfigEditorItem::ConfigEditorItem(const TableEditor& table, std::shared_ptr<void> row)
    : data(std::move(row)), displayName(table.LabelOf(data.get())), table_(&table) {}

// The clone gets its own row, a label made anew from it, and the callback. Its edit state, change
// flag and `insertUnder` start at their defaults.
ConfigEditorItem ConfigEditorItem::Clone() const {
    ConfigEditorItem clone(*table_, CopyOfRow(table_->Table(), data.get()));
    clone.OnValueChangedAction = OnValueChangedAction;
    return clone;
}

std::string ConfigEditorItem::ConfigName() const { return table_->Table().Name(); }

std::string ConfigEditorItem::IdValue() const {
    const ClassType& type = table_->Table().RowType();
    if (const Field* id = type.FindField(table_->IdName())) return CellText(id->In(data.get())).value_or("");
    Log::Error("{0} 未找到成员变量：{1}", type.Name(), table_->IdName());  // the row type has no such field
    return "";
}

std::string ConfigEditorItem::GetTreePath() const { return "/" + ConfigName() + "/" + WithoutMarkup(displayName); }

std::map<std::string, std::string> ConfigEditorItem::GetTableData() const {
    std::map<std::string, std::string> cells;
    for (const Field& field : table_->Table().RowType().AllFields()) {
        const ValueView value = field.In(data.get());
        if (field.type->kind == TypeKind::Enum) {
            cells.emplace(field.name, std::to_string(field.type->As<NumberType>().GetWhole(value.address)));
        } else if (field.type->kind != TypeKind::Custom || field.type->Is<Text>()) {
            if (const std::optional<std::string> text = CellText(value)) cells.emplace(field.name, *text);
        }
    }
    return cells;
}

void ConfigEditorItem::SetModifyState(ConfigEditorItemState state) {
    if (std::exchange(modifyState_, state) != state) isValueChanged_ = false;
}

// The flag is set first, so that the callback sees the item as changed and may clear it with
// EndChangeCheck.
void ConfigEditorItem::OnValueChanged() {
    isValueChanged_ = true;
    if (OnValueChangedAction) OnValueChangedAction(*this);
}

bool ConfigEditorItem::EndChangeCheck() { return std::exchange(isValueChanged_, false); }

TableEditor::TableEditor(const BaseConfig& table) : table_(table) {
    const auto entry = std::ranges::find(TableSet::Entries(), NameOf(typeid(table)), &TableEntry::className);
    if (entry != TableSet::Entries().end()) label_ = entry->label;
    // `label_` must be final here, as each item computes its displayName through LabelOf while it
    // is constructed.
    for (const BaseConfig::StoredRow& stored : table.Rows()) items_.emplace_back(*this, CopyOfRow(table, stored.row.get()));
}

std::string TableEditor::IdName() const {
    return table_.Headers().empty() ? std::string(table_.RowType().AllFields().front().name) : table_.Headers().front();
}

std::string TableEditor::LabelOf(const void* row) const {
    std::string label(label_);
    for (const Field& field : table_.RowType().AllFields()) {
        const std::string text = CellText(field.In(row)).value_or("");
        const std::string localized = Format("{{@{0}}}", field.name);
        // "{@text}" inserts the localized text, "{text}" the raw cell. With id 7 and text "Axe",
        // the default label gives "7(Axe)".
        if (label.find(localized) != std::string::npos) ReplaceAll(label, localized, I18n::Parse(text).ToLocalization());
        ReplaceAll(label, Format("{{{0}}}", field.name), text);
    }
    return label;
}

ConfigEditorItem TableEditor::Create() const { return {*this, table_.NewRow()}; }

PopUpList TableEditor::SelectionIdList() const {
    PopUpList list;
    for (const ConfigEditorItem& item : items_) list.push_back({item.IdValue(), item.displayName});
    return list;
}

PopUpList GetStringEnumDropdownList(std::span<const EnumName> members) {
    PopUpList list;
    for (const EnumName& member : members) list.push_back({std::string(member.name), std::string(member.name)});
    return list;
}

PopUpList GetIntEnumDropdownList(std::span<const EnumName> members) {
    PopUpList list;
    // The number is stored and the label shows both: "2" and "2(Fire)" for a member Fire = 2.
    for (const EnumName& member : members) list.push_back({std::to_string(member.value), Format("{0}({1})", member.value, member.name)});
    return list;
}

PopUpList WithNone(PopUpList list) {
    list.insert(list.begin(), {"", "None"});
    return list;
}

}  // namespace tallivar
