/*
 * Turns the cells of one line into typed values. ReadRow goes through the fields of a row class,
 * ReadField chooses the column, and CellReader converts the text by the type of the value, calling
 * Read again for the items of a list. Faults in the table become complaints through
 * CSVLine::Complain, and reading goes on; a std::logic_error means that the row class itself has a
 * field that can't be read from a cell.
 */
#include "game/config/table/CSVLine.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/fields/ClassType.h"
#include "engine/core/text/Format.h"
#include "game/common/text/I18n.h"
#include "game/common/text/Text.h"
#include "game/config/table/BaseKeyData.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/config/table/cells/Nillable.h"
#include "game/config/unlock/UnlockDslParser.h"

namespace tallivar {
namespace {

// Reads the cell of one field.
class CellReader {
public:
    CellReader(const CSVLine& line, const Field& field, std::string_view column) : line_(line), field_(field), column_(column) {}

    // An empty cell still overwrites texts, references and formulas, and it empties a list. The
    // other types keep the value they had, so a field's initial value remains if neither the line
    // nor the defaults give one.
    void Read(std::string_view text, ValueView value) const {
        if (auto* words = value.If<Text>()) {
            *words = text;
        } else if (auto* plain = value.If<std::string>()) {
            *plain = text;
        } else if (auto* reference = value.If<I18n>()) {
            *reference = I18n::Parse(text);
        } else if (auto* formula = value.If<UnlockFormula>()) {
            *formula = Formula(text);
        } else if (value.type->kind == TypeKind::List) {
            ReadList(text, value);
        } else if (!text.empty()) {
            ReadSingle(text, value);
        }
    }

private:
    void Refuse(std::string_view text, std::string_view why) const { line_.Complain(column_, Format("\"{0}\" {1}", text, why)); }

    void ReadSingle(std::string_view text, ValueView value) const {
        switch (value.type->kind) {
            case TypeKind::Flag: return ReadFlag(text, *value.If<bool>());
            case TypeKind::Whole:
            case TypeKind::Real: return ReadNumber(text, value);
            case TypeKind::Enum: return ReadMember(text, value);
            case TypeKind::Class: return ReadEntry(text, value);
            default: throw std::logic_error(Format("The field {0} is of a type that no cell can hold.", field_.name));
        }
    }

    void ReadFlag(std::string_view text, bool& flag) const {
        flag = text == "1" || EqualsIgnoringCase(text, "true");
        if (!flag && text != "0" && !EqualsIgnoringCase(text, "false")) Refuse(text, "is neither 1 nor 0");
    }

    void ReadNumber(std::string_view text, ValueView value) const {
        const auto& type = value.type->As<NumberType>();
        // A real field that is marked cell::Whole takes the second branch and is parsed like a
        // whole number.
        if (type.kind == TypeKind::Real && !field_.Has(cell::Whole)) {
            const std::optional<float> number = TryToFloat(text);
            if (!number) return Refuse(text, "is no number");
            // The number is stored even if a comma is complained about next: "1,5" gives 15.
            type.SetReal(value.address, *number);
            // A comma is read as a separator for thousands, so a decimal comma would make the number ten times as large or more.
            if (text.find(',') != std::string_view::npos) Refuse(text, Format("is read as {0}: write a point, and no commas", *number));
        } else {
            const std::optional<int> number = TryToInt32(text);
            if (!number) return Refuse(text, "is no whole number");
            type.SetReal(value.address, *number);
        }
    }

    void ReadMember(std::string_view text, ValueView value) const {
        const auto& type = value.type->As<NumberType>();
        const bool byNumber = field_.Has(cell::AsNumber);
        if (const std::optional<int> member = byNumber ? TryToInt32(text) : ConfigUtil::TryToMember(type.names, text)) {
            type.SetWhole(value.address, *member);
            if (FindEnumName(type.names, *member).empty()) Refuse(text, "is no " + NameOf(*type.id));
            return;
        }
        if (byNumber) return Refuse(text, "is no whole number");

        for (const EnumName& member : type.names) {
            if (!EqualsIgnoringCase(member.name, Trimmed(text))) continue;
            // field_ is still the list while its items are read, which tells items from single
            // values. If a member is named Fire, a single "fire" is refused with the exact
            // spelling as a hint, but as an item of a list it is accepted.
            if (field_.type->kind != TypeKind::List) return Refuse(text, Format("must be written \"{0}\"", member.name));
            type.SetWhole(value.address, member.value);
            return;
        }
        Refuse(text, "is no " + NameOf(*type.id));
    }

    void ReadEntry(std::string_view text, ValueView value) const {
        // The base class can lie at another address than the record, so Upcast must supply the
        // pointer before it is cast from void*.
        auto* entry = static_cast<BaseKeyData*>(value.type->As<ClassType>().Upcast(value.address, typeid(BaseKeyData)));
        if (!entry) throw std::logic_error(Format("The records of {0} must derive from BaseKeyData.", field_.name));
        entry->Init(text);
        if (!entry->Error().empty()) line_.Complain(column_, entry->Error());
    }

    void ReadList(std::string_view text, ValueView list) const {
        const auto& type = list.type->As<ListType>();
        const auto add = [&](std::string_view piece) {
            // Empty pieces are skipped, so "1;;2" gives two items. An item is filled in place and
            // no result is passed back, so a refused piece isn't withdrawn from the list here.
            if (!piece.empty()) type.add(list.address, [&](void* item) { Read(piece, {*type.item, item}); });
        };
        type.clear(list.address);
        if (type.item->kind == TypeKind::Class || field_.Has(cell::Grouped)) {
            for (const std::string& piece : ConfigUtil::Parser2List(text)) add(piece);
        } else {
            for (const std::string_view piece : SplitText(text, ';')) add(piece);
        }
    }

    UnlockFormula Formula(std::string_view text) const {
        try {
            std::vector<std::string> unknownAtoms;
            UnlockFormula formula = UnlockDslParser::Parse(text, nullptr, &unknownAtoms);
            // Unknown conditions are reported one by one, and the formula is kept. Only a text
            // that the parser rejects with an exception is replaced by a formula that never holds.
            for (const std::string& atom : unknownAtoms) Refuse(atom, "is no condition");
            return formula;
        } catch (const std::invalid_argument& error) {
            Refuse(text, Format("is no condition: {0}", error.what()));
            return UnlockFormula::NeverHolding();
        }
    }

    const CSVLine& line_;
    const Field& field_;
    std::string_view column_;
};

}  // namespace

std::vector<std::string> CSVLine::GetKeys() const {
    std::vector<std::string> keys = csv_.Headers();
    // FindColumn finds no name that begins with '#', which removes the comment columns. A name
    // that stands twice is also returned twice.
    std::erase_if(keys, [&](const std::string& name) { return !csv_.FindColumn(name); });
    return keys;
}

std::string_view CSVLine::GetString(std::string_view column) const {
    const std::optional<std::size_t> position = csv_.FindColumn(column);
    return position ? csv_.Cell(line_, *position) : std::string_view();
}

void CSVLine::ReadRow(ValueView row) const {
    for (const Field& field : row.type->As<ClassType>().AllFields()) ReadField(field, row.address);
}

void CSVLine::ReadField(const Field& field, void* row) const {
    if (field.Has(cell::NoColumn)) return;
    std::string_view column = field.name;
    if (field.Has(cell::Column)) {
        // Stops at the first column with text, and a default counts as text: with the columns a
        // and b, a default of 1 for a wins over a 2 in this line's b. If all are empty, the last
        // one is read as an empty cell.
        for (const std::string_view candidate : ColumnsOf(field)) {
            column = candidate;
            if (!GetString(column).empty()) break;
        }
    }
    CellReader(*this, field, column).Read(GetString(column), field.In(row));
}

void CSVLine::Complain(std::string_view column, std::string what) const {
    // An invalid default is reported for the row of defaults, not for each line that uses it.
    const std::optional<std::size_t> position = csv_.FindColumn(column);
    // If the line's own cell is empty but GetString returns text, the text comes from the
    // defaults, so DefaultsRow() has a value below.
    const bool isDefault = position && line_.row.Cell(*position).empty() && !GetString(column).empty();
    const TableComplaint complaint{csv_.AssetName(), isDefault ? csv_.DefaultsRow()->line : line_.row.line, std::string(column), what};
    // If 40 lines use the same invalid default, each brings an equal complaint, and only the first
    // is kept. Complaints about a line's own cells are added without this search.
    if (!isDefault || std::ranges::find(complaints_, complaint) == complaints_.end()) complaints_.push_back(complaint);
}

// The names are views into the text of the mark, not into the returned list, so ReadField can go
// on using one after the list is gone.
std::vector<std::string_view> CSVLine::ColumnsOf(const Field& field) {
    if (field.Has(cell::NoColumn)) return {};
    const FieldMark* renamed = field.FindMark(cell::Column);
    return renamed ? SplitText(renamed->text, ';') : std::vector{field.name};
}

}  // namespace tallivar
