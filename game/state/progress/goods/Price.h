#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "game/config/enums/GoodsKinds.h"

namespace tallivar {

// So many of one good.
struct Stuff {
    StuffType type{};
    int id = 0;
    int num = 0;
};

// Tables name goods in three parallel lists. What the shortest of them doesn't reach is left out.
std::vector<Stuff> ZipStuff(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

// What something costs, in tokens and fodder. The same good may stand in it more than once.
class Price {
public:
    Price(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);
    Price(StuffType type, int id, int num) : entries_{{type, id, num}} {}

    // What makes it no price at all: "Hero" for goods that can't be paid with, a count below 0, lists of unequal length.
    std::optional<std::string> Fault() const;
    // False for a faulty price.
    bool IsCovered() const;
    // All or nothing; entry by entry, each with its event.
    bool Pay() const;

private:
    std::vector<Stuff> entries_;
    bool listsAgree_ = true;
};

}  // namespace tallivar
