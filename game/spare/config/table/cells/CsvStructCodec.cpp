/*
 * Fills a record's fields from one cell text by means of the field descriptions. ParseInto orders
 * the fields, splits the text and chooses between assignment by position and by name; Convert then
 * turns each piece into the field's type and calls ParseInto again for a nested record.
 */
#include "game/spare/config/table/cells/CsvStructCodec.h"

#include <algorithm>
#include <limits>

#include "game/config/table/cells/Nillable.h"

namespace tallivar::CsvStructCodec {
namespace {

std::vector<const Field*> OrderedMembers(const ClassType& type) {
    std::vector<const Field*> members;
    for (const Field& field : type.AllFields()) members.push_back(&field);
    std::ranges::stable_sort(members, {}, [](const Field* field) {
        // Unmarked fields get the greatest number and so come last. The stable sort keeps their
        // described order, which positions in cells depend on.
        const FieldMark* index = field->FindMark(CsvIndex);
        return index ? ToInt32(index->text) : std::numeric_limits<int>::max();
    });
    return members;
}

std::vector<std::string_view> SplitAndTrim(std::string_view raw, std::string_view separator) {
    std::vector<std::string_view> parts;
    // An empty separator would be found at position 0 again and again, so without this check the
    // loop would never end. The text then stays one part.
    for (std::size_t end = 0; !separator.empty() && (end = raw.find(separator)) != std::string_view::npos;) {
        parts.push_back(Trimmed(raw.substr(0, end)));
        raw.remove_prefix(end + separator.size());
    }
    parts.push_back(Trimmed(raw));
    return parts;
}

std::int64_t WholeOrMember(std::string_view text, std::span<const EnumName> names) {
    const auto named = std::ranges::find_if(names, [&](const EnumName& member) { return EqualsIgnoringCase(member.name, text); });
    return named == names.end() ? ToInt32(text) : named->value;
}

void Convert(std::string_view text, ValueView value) {
    const FieldType& type = *value.type;
    if (auto* words = value.If<Text>()) *words = text;
    if (auto* plain = value.If<std::string>()) *plain = text;
    if (auto* flag = value.If<bool>()) *flag = text == "1" || EqualsIgnoringCase(text, "true");
    if (type.kind == TypeKind::Real) type.As<NumberType>().SetReal(value.address, ToFloat(text));
    if (type.kind == TypeKind::Class) ParseInto(value, text, usualFieldSeparator);
    if (type.kind == TypeKind::Whole || type.kind == TypeKind::Enum) {
        type.As<NumberType>().SetWhole(value.address, WholeOrMember(text, type.As<NumberType>().names));
    }
}

}  // namespace

void ParseInto(ValueView record, std::string_view raw, std::string_view fieldSeparator) {
    // An empty text leaves the record as it was, so its defaults remain.
    if (raw.empty()) return;
    const std::vector<const Field*> members = OrderedMembers(record.type->As<ClassType>());
    const std::vector<std::string_view> parts = SplitAndTrim(raw, fieldSeparator);
    const auto set = [&](const Field* member, std::string_view text) {
        member->Change(record.address, [&](ValueView value) { Convert(Trimmed(text), value); });
    };
    const auto isNamed = [](std::string_view part) { return part.find('=') != std::string_view::npos; };

    // One part with '=' is enough to read the whole record by name; parts without it are then
    // ignored. By position, surplus parts are ignored and fields without a part keep their values.
    if (std::ranges::none_of(parts, isNamed)) {
        for (std::size_t i = 0; i < std::min(members.size(), parts.size()); ++i) set(members[i], parts[i]);
        return;
    }
    for (const Field* member : members) {
        for (const std::string_view part : parts) {
            // The first '=' divides name and value, so "a=b=c" sets a text field a to "b=c". Parts
            // that repeat a name are applied in turn, the last one at the end.
            const std::size_t sign = part.find('=');
            if (isNamed(part) && EqualsIgnoringCase(Trimmed(part.substr(0, sign)), member->name)) set(member, part.substr(sign + 1));
        }
    }
}

}  // namespace tallivar::CsvStructCodec
