/*
 * Reads anchors from a template, as a name or as numbers, and writes them as four numbers. Names
 * are looked up among the spans first and then among the alignments, which give a single point.
 */
#include "engine/ui/places/Anchors.h"

#include "engine/core/fields/Json.h"

namespace tallivar {
namespace {

std::optional<Anchors> AnchorsNamed(std::string_view name) {
    static const std::pair<std::string_view, Anchors> spans[] = {
        {"fill", {{0, 0}, {1, 1}}},
        {"top edge", {{0, 1}, {1, 1}}},
        {"bottom edge", {{0, 0}, {1, 0}}},
        {"left edge", {{0, 0}, {0, 1}}},
        {"right edge", {{1, 0}, {1, 1}}},
        {"middle row", {{0, 0.5f}, {1, 0.5f}}},
        {"middle column", {{0.5f, 0}, {0.5f, 1}}},
    };
    for (const auto& [known, anchors] : spans) {
        if (known == name) return anchors;
    }
    // "top right" has the index 2, so ShareOf() gives (1, 1) for both corners.
    if (const std::optional<Alignment> point = MemberNamed<Alignment>(name)) return Anchors{ShareOf(*point), ShareOf(*point)};
    return std::nullopt;
}

}  // namespace

void Anchors::ReadJson(const Json& json) {
    if (json.IsText()) {
        const std::optional<Anchors> found = AnchorsNamed(json.Text());
        // Expected() must not return, because the result is dereferenced right after it.
        if (!found) json.Expected(R"(an anchor such as "top left", "top edge" or "fill")");
        *this = {found->min, found->max, true};
        return;
    }
    if (!json.IsList() || (json.Size() != 2 && json.Size() != 4)) json.Expected("the name of an anchor, or 2 or 4 numbers");
    const auto& numbers = json.Items();
    // Counting from the end serves both lengths: of two numbers the same pair is used twice, of
    // four the second pair becomes the maximum.
    const size_t last = numbers.size() - 1;
    *this = {{numbers[0].Float(), numbers[1].Float()}, {numbers[last - 1].Float(), numbers[last].Float()}};
}

Json Anchors::WriteJson() const { return Json::List({min.x, min.y, max.x, max.y}); }

}  // namespace tallivar
