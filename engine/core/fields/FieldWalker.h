#pragma once

#include <functional>
#include <set>
#include <utility>

#include "engine/core/fields/Fields.h"

namespace tallivar {

struct WalkStep {
    ValueView value;     // valid during the visit, and only to be read
    const Field* field;  // the one that holds the value, also through lists, maps and pointers; null at the start
    int depth;           // how many fields lie between the start and the value

    // The field's mark of this kind, or null.
    const FieldMark* FindMark(const MarkKind& kind) const { return field ? field->FindMark(kind) : nullptr; }
};

// Shows a visitor everything below an object, each value before what is in it, fields in their order. An object that can be reached
// in several ways is visited once in the life of the walker, so one walker may be sent over many objects.
class FieldWalker {
public:
    // Answers whether to go on into the value.
    using Visitor = std::function<bool(const WalkStep&)>;
    // Whether the walk goes on into the objects and assets that a Ref or an AssetRef names.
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
