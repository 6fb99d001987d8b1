/*
 * Turns a value that is described at run time by its field type into the text of a cell. CellText
 * first tries the classes that have a text form of their own, then goes by the general kind of the
 * type. Lists come back to CellText for each item, so nested values take the same path. A kind
 * without a case gives nothing, which callers can tell from an empty text.
 */
#include "game/config/table/cells/CellText.h"

#include "engine/core/fields/ClassType.h"
#include "engine/core/text/Format.h"
#include "game/common/text/I18n.h"
#include "game/config/table/BaseKeyData.h"
#include "game/config/table/cells/Nillable.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {
namespace {

std::string NumberText(ValueView value) {
    const auto& type = value.type->As<NumberType>();
    if (type.kind == TypeKind::Real) return Format("{0}", static_cast<float>(type.GetReal(value.address)));
    // A value for which no name is found, such as an enum value that matches no member, is written
    // in digits.
    const std::string_view name = FindEnumName(type.names, type.GetWhole(value.address));
    return name.empty() ? std::to_string(type.GetWhole(value.address)) : std::string(name);
}

std::optional<std::string> EntryText(ValueView value) {
    const auto* entry = static_cast<BaseKeyData*>(value.type->As<ClassType>().Upcast(value.address, typeid(BaseKeyData)));
    return entry ? std::optional(entry->GetTableStringData()) : std::nullopt;
}

std::string ListText(ValueView list) {
    std::vector<std::string> pieces;
    // An item without a text still adds an empty piece, so the others keep their positions: 1,
    // nothing and 3 become "1;;3".
    ForEachItem(list, [&](ValueView item) { pieces.push_back(CellText(item).value_or("")); });
    return ConfigUtil::EntriesToText(pieces);
}

}  // namespace

std::optional<std::string> CellText(ValueView value) {
    if (const auto* text = value.If<Text>()) return *text;
    if (const auto* reference = value.If<I18n>()) return reference->ToText();
    if (const auto* formula = value.If<UnlockFormula>()) return formula->ToText();
    switch (value.type->kind) {
        case TypeKind::Flag: return *value.If<bool>() ? "True" : "False";
        case TypeKind::Text: return *value.If<std::string>();
        case TypeKind::Whole:
        case TypeKind::Real:
        case TypeKind::Enum: return NumberText(value);
        case TypeKind::Class: return EntryText(value);
        case TypeKind::List: return ListText(value);
        default: return std::nullopt;
    }
}

}  // namespace tallivar
