/*
 * Evaluates trees of tag filters and converts them to and from the text stored in JSON. Nodes
 * reach their members through TagFilter, whose empty state accepts all tags, so nodes that contain
 * filters check for missing ones themselves. ToString walks the tree recursively, and ReadJson
 * rebuilds it with Parse.
 */
#include "game/config/filter/TagFilter.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/fields/Json.h"

namespace tallivar {

bool TagLiteral::Evaluate(std::span<const std::string> tags) const { return std::ranges::find(tags, tag) != tags.end(); }

bool TagNegation::Evaluate(std::span<const std::string> tags) const { return inner && !inner.Evaluate(tags); }

bool TagFilterGroup::Evaluate(std::span<const std::string> tags) const {
    // An empty member would pass by itself and make an Or group accept everything, so this check
    // comes first.
    if (!std::ranges::all_of(filters, &TagFilter::Get)) return false;
    const auto passes = [&](const TagFilter& member) { return member.Evaluate(tags); };
    return logic == LogicType::And ? std::ranges::all_of(filters, passes) : std::ranges::any_of(filters, passes);
}

// `any_of` is false for a group without members. An And group without members would accept
// everything.
TagFilter TagFilter::PassingNothing() { return MakeTagFilter<TagFilterGroup>(TagFilterGroup::LogicType::Or); }

std::string TagFilter::ToString() const {
    if (const auto* literal = As<TagLiteral>()) return literal->tag;
    if (const auto* negation = As<TagNegation>()) return "!(" + negation->inner.ToString() + ")";
    const auto* group = As<TagFilterGroup>();
    if (!group) return "";

    std::string text;
    for (const TagFilter& member : group->filters) {
        if (&member != group->filters.data()) text += group->logic == TagFilterGroup::LogicType::And ? "&&" : "||";
        text += member.ToString();
    }
    // The brackets keep the shape of the tree: a filter read from "a&&b||c" becomes "((a&&b)||c)".
    return "(" + text + ")";
}

void TagFilter::ReadJson(const Json& json) {
    try {
        *this = json.IsNull() ? TagFilter() : Parse(json.Text());
    } catch (const std::invalid_argument&) {
        *this = PassingNothing();
        // The replacement is already in place when the error is reported. An empty filter would
        // accept every item instead.
        json.Expected("a filter of tags");
    }
}

Json TagFilter::WriteJson() const { return ToString(); }

}  // namespace tallivar
