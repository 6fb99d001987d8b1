/*
 * Gives access to fields and operations through an object's address. Plain members are used in
 * place, while properties go through a temporary value between getter and setter. Operations get
 * their arguments as bare addresses, which CallWith first builds from JSON.
 */
#include "engine/core/fields/Field.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/fields/Arguments.h"
#include "engine/core/text/Format.h"

namespace tallivar {
namespace {

void* Shifted(const void* object, std::ptrdiff_t offset) { return static_cast<std::byte*>(const_cast<void*>(object)) + offset; }

}  // namespace

Field& Field::Mark(const MarkKind& kind, std::string_view text) {
    marks.push_back({&kind, std::string(text)});
    return *this;
}

const FieldMark* Field::FindMark(const MarkKind& kind) const {
    // Kinds are compared by address, so two kinds with the same name remain different.
    const auto found = std::ranges::find(marks, &kind, &FieldMark::kind);
    return found == marks.end() ? nullptr : &*found;
}

void Field::Look(const void* object, FunctionRef<void(ValueView)> look) const {
    if (!IsProperty()) return look(In(object));
    const TemporaryValue value(*type);
    get(*this, Shifted(object, offset), value.View().address);
    look(value.View());
}

void Field::Change(void* object, FunctionRef<void(ValueView)> change) const {
    // The setter runs inside Look, while the temporary still exists. If "change" throws, the
    // setter isn't called.
    Look(object, [&](ValueView value) {
        change(value);
        if (IsProperty()) set(*this, Shifted(object, offset), value.address);
    });
}

void NamedOperation::Call(void* object, std::span<const void* const> arguments) const {
    // The called function gets only a bare pointer, so a wrong count must be caught here. The
    // types aren't checked.
    if (arguments.size() != parameters.size()) {
        throw std::logic_error(Format("{0} takes {1} arguments, not {2}", name, parameters.size(), arguments.size()));
    }
    call(*this, Shifted(object, offset), arguments.data());
}

void NamedOperation::CallWith(void* object, const Json& arguments) const {
    if (parameters.empty()) return Call(object);
    Arguments values(*this);
    values.Read(arguments);
    Call(object, values.Addresses());
}

}  // namespace tallivar
