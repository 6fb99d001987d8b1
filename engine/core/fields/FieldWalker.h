#pragma once

#include <functional>
#include <set>
#include <utility>

#include "engine/core/fields/Fields.h"

namespace tallivar {

struct WalkStep {
    ValueView value;     // valid during the visit; read only
    const Field* field;  // the field that contains the value, also through lists, maps and pointers; null for the object passed to Walk
    int depth;           // 0 for the object passed to Walk, 1 for its fields, 2 for the fields of those

    // The FieldMark of this kind on the field that contains the value, or null.
    const FieldMark* FindMark(const MarkKind& kind) const { return field ? field->FindMark(kind) : nullptr; }
};

// Visits all described values of an object and of what it contains: each value before its contents, and fields in their order. An object
// that can be reached in several ways is visited only once by a walker, even if that walks through several objects.
class FieldWalker {
public:
    // Called for each value. Returns whether to visit the contents of the value too.
    using Visitor = std::function<bool(const WalkStep&)>;
    // Whether the walk continues into the targets of Ref and AssetRef fields.
    enum class Reach { Owned, Referenced };

    explicit FieldWalker(Visitor visitor, Reach reach = Reach::Owned) : visitor_(std::move(visitor)), reach_(reach) {}

    void Walk(ValueView start) { VisitOnce({start, nullptr, 0}); }

private:
    void VisitOnce(const WalkStep& step);
    void Visit(const WalkStep& step);

    Visitor visitor_;
    Reach reach_;
    std::set<std::pair<const void*, const FieldType*>> visited_;
};

}  // namespace tallivar
