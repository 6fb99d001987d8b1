#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

class Json;

// A condition on the tags of an item that could be drawn: "战斗&&!(品质1||品质2)", fight and neither quality 1 nor 2. Filters never change
// and are shared.
class ITagFilter {
public:
    virtual ~ITagFilter() = default;
    virtual bool Evaluate(std::span<const std::string> tags) const = 0;
};

// Holds a filter for tags, or none. Without a filter, all tags are accepted.
class TagFilter {
public:
    TagFilter() = default;
    explicit TagFilter(std::shared_ptr<const ITagFilter> filter) : filter_(std::move(filter)) {}

    // Reads a filter from its text. "&&" and "||" have the same precedence and are applied from left to right. "!" applies to the next tag
    // or bracket. Tags consist of letters and digits of any script, and spaces are ignored. An empty text gives an empty filter. Anything
    // else throws std::invalid_argument.
    static TagFilter Parse(std::string_view input);
    // Returns a filter that accepts nothing. It is used in place of one that couldn't be read.
    static TagFilter PassingNothing();

    bool Evaluate(std::span<const std::string> tags) const { return !filter_ || filter_->Evaluate(tags); }

    // Access to the tree of filters. `As` returns null if the filter is of another class.
    explicit operator bool() const { return filter_ != nullptr; }
    const ITagFilter* Get() const { return filter_.get(); }
    template <class Node>
    const Node* As() const {
        return dynamic_cast<const Node*>(Get());
    }

    // Returns the filter in the form that `Parse` reads. Fields that contain a filter are stored in this form.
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

// Accepts what another filter rejects. If that filter is missing, which is only possible in a binary table, nothing is accepted.
struct TagNegation : ITagFilter {
    explicit TagNegation(TagFilter inner) : inner(std::move(inner)) {}
    bool Evaluate(std::span<const std::string> tags) const override;

    TagFilter inner;
};

// Accepts what all or any of its members accept. If one of them is missing, which is only possible in a binary table, nothing is accepted.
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
