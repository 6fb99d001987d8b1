#define MSGPACK_NO_BOOST

#include <bit>
#include <cstdint>
#include <msgpack/pack.hpp>
#include <msgpack/sbuffer.hpp>

#include "engine/core/fields/ClassType.h"
#include "game/common/text/I18n.h"
#include "game/config/binary/BinaryCodec.h"
#include "game/config/rows/battle/DrawTables.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {
namespace {

class BinaryWriter {
public:
    std::string Bytes() const { return buffer_.size() ? std::string(buffer_.data(), buffer_.size()) : ""; }

    void Array(std::size_t count) { out_.pack_array(static_cast<std::uint32_t>(count)); }

    void Write(ValueView value) {
        if (const auto* text = value.If<Text>()) return text->IsNil() ? Nil() : String(*text);
        if (const auto* reference = value.If<I18n>()) return Reference(*reference);
        if (const auto* filter = value.If<TagFilter>()) return Filter(*filter);
        if (const auto* formula = value.If<UnlockFormula>()) return Formula(*formula);
        if (const auto* pair = value.If<std::optional<Vec2Int>>()) return *pair ? Pair((*pair)->x, (*pair)->y) : Nil();
        if (const auto* range = value.If<std::optional<RangeInt>>()) return *range ? Pair((*range)->start, (*range)->length) : Nil();

        switch (value.type->kind) {
            case TypeKind::Flag: return void(*value.If<bool>() ? out_.pack_true() : out_.pack_false());
            case TypeKind::Whole:
            case TypeKind::Enum: return Whole(value.type->As<NumberType>().GetWhole(value.address));
            case TypeKind::Real: return Float(static_cast<float>(value.type->As<NumberType>().GetReal(value.address)));
            case TypeKind::Text: return String(*value.If<std::string>());
            case TypeKind::List: return Items(value);
            case TypeKind::Class: return Record(value);
            default: throw BinaryFormatError(NameOf(*value.type->id) + " has no binary form");
        }
    }

private:
    void Nil() { out_.pack_nil(); }
    void Whole(auto number) { out_.pack_int64(static_cast<std::int64_t>(number)); }

    void String(std::string_view text) {
        const auto size = static_cast<std::uint32_t>(text.size());
        out_.pack_str(size).pack_str_body(text.data(), size);
    }

    // The library would write 2.0 as the integer 2.
    void Float(float number) {
        const auto bits = std::bit_cast<std::uint32_t>(number);
        const char bytes[] = {'\xCA', char(bits >> 24), char(bits >> 16), char(bits >> 8), char(bits)};
        buffer_.write(bytes, sizeof bytes);
    }

    void Pair(int first, int second) { out_.pack_array(2).pack_fix_int32(first).pack_fix_int32(second); }

    void Items(ValueView list) {
        const NillableListType* nillable = NillableListType::From(*list.type);
        if (nillable && nillable->isNil(list.address)) return Nil();
        std::size_t count = 0;
        ForEachItem(list, [&](ValueView) { ++count; });
        Array(count);
        ForEachItem(list, [&](ValueView item) { Write(item); });
    }

    void Record(ValueView record) {
        const std::span<const Field> fields = record.type->As<ClassType>().AllFields();
        Array(fields.size());
        for (const Field& field : fields) field.Look(record.address, [&](ValueView value) { Write(value); });
    }

    void Formula(const UnlockFormula& formula) {
        if (formula.IsNil()) return Nil();
        Array(1);
        Items({TypeOf<List<UnlockGroup>>(), &formula.groups});
    }

    void Reference(const I18n& reference) {
        Array(2);
        reference.id ? String(*reference.id) : Nil();
        if (!reference.parameters) return Nil();
        Array(reference.parameters->size());
        for (const I18n::Parameter& parameter : *reference.parameters) {
            const auto* nested = std::get_if<I18n>(&parameter);
            const auto* text = std::get_if<std::string>(&parameter);
            Array(2);
            Whole(nested ? BinaryParameterKind::NestedI18n : BinaryParameterKind::String);
            if (nested) {
                Reference(*nested);
            } else if (text) {
                String(*text);
            } else {
                Nil();
            }
        }
    }

    void Filter(const TagFilter& filter) {
        if (!filter) return Nil();
        if (const auto* literal = filter.As<TagLiteral>()) {
            Array(2);
            Whole(BinaryFilterKind::Literal);
            String(literal->tag);
        } else if (const auto* negation = filter.As<TagNegation>()) {
            Array(2);
            Whole(BinaryFilterKind::Negation);
            Filter(negation->inner);
        } else if (const auto* group = filter.As<TagFilterGroup>()) {
            Array(3);
            Whole(BinaryFilterKind::Group);
            Whole(group->logic);
            Array(group->filters.size());
            for (const TagFilter& member : group->filters) Filter(member);
        } else {
            // A kind of tag filter that the format lacks.
            throw BinaryFormatError("不支持的 ITagFilter 类型：" + QualifiedNameOf(typeid(*filter.Get())));
        }
    }

    msgpack::sbuffer buffer_;
    msgpack::packer<msgpack::sbuffer> out_{buffer_};
};

}  // namespace

std::string EncodeBinary(ValueView value) {
    BinaryWriter writer;
    writer.Write(value);
    return writer.Bytes();
}

std::string EncodeBinaryRows(const BaseConfig& table) {
    BinaryWriter writer;
    writer.Array(table.Rows().size());
    for (const BaseConfig::StoredRow& stored : table.Rows()) writer.Write({table.RowType(), stored.row.get()});
    return writer.Bytes();
}

}  // namespace tallivar
