#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class Json;

// A question to the tags of something that could be drawn: "战斗&&!(品质1||品质2)". Filters never change and are shared.
class ITagFilter {
public:
    virtual ~ITagFilter() = default;
    virtual bool Evaluate(std::span<const std::string> tags) const = 0;
};

// Holds a filter, or none. None passes everything, because it asks nothing.
class TagFilter {
public:
    TagFilter() = default;
    explicit TagFilter(std::shared_ptr<const ITagFilter> filter) : filter_(std::move(filter)) {}

    // "&&" and "||" bind equally, from left to right; "!" takes the tag or bracket after it; a tag is letters and digits of any
    // script; spaces don't count. An empty text is none. Anything else throws std::invalid_argument.
    static TagFilter Parse(std::string_view input);
    // What stands in for a filter that couldn't be read.
    static TagFilter PassingNothing();

    bool Evaluate(std::span<const std::string> tags) const { return !filter_ || filter_->Evaluate(tags); }

    // For those who walk the tree. As answers null for a node of another kind.
    explicit operator bool() const { return filter_ != nullptr; }
    const ITagFilter* Get() const { return filter_.get(); }
    template <class Node>
    const Node* As() const {
        return dynamic_cast<const Node*>(Get());
    }

    // As a described field it is its text.
    std::string ToString() const;
    void ReadJson(const Json& json);
    Json WriteJson() const;

private:
    std::shared_ptr<const ITagFilter> filter_;
};

struct TagLiteral : ITagFilter {
    explicit TagLiteral(std::string tag) : tag(std::move(tag)) {}
    bool Evaluate(std::span<const std::string> tags) const override;

    std::string tag;
};

// A negation or a group that lacks a member, as only a binary table can bring it, passes nothing.
struct TagNegation : ITagFilter {
    explicit TagNegation(TagFilter inner) : inner(std::move(inner)) {}
    bool Evaluate(std::span<const std::string> tags) const override;

    TagFilter inner;
};

struct TagFilterGroup : ITagFilter {
    enum class LogicType { And, Or };

    explicit TagFilterGroup(LogicType logic = LogicType::And, std::vector<TagFilter> filters = {})
        : logic(logic), filters(std::move(filters)) {}
    bool Evaluate(std::span<const std::string> tags) const override;

    LogicType logic;
    std::vector<TagFilter> filters;
};

template <class Node, class... Args>
TagFilter MakeTagFilter(Args&&... arguments) {
    return TagFilter(std::make_shared<const Node>(std::forward<Args>(arguments)...));
}

}  // namespace tallivar
