#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "game/config/enums/GoodsKinds.h"

namespace tallivar {

// A number of one good.
struct Stuff {
    StuffType type{};
    int id = 0;
    int num = 0;
};

// Combines the three parallel lists in which tables name goods. Entries beyond the end of the shortest list are left out.
std::vector<Stuff> ZipStuff(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

// The price of something, in tokens and fodder. The same good can be listed more than once.
class Price {
public:
    Price(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);
    Price(StuffType type, int id, int num) : entries_{{type, id, num}} {}

    // Why the price is invalid, if it is: "Hero" for goods that can't be paid with, a count below 0, lists of unequal length.
    std::optional<std::string> Fault() const;
    // False for an invalid price.
    bool IsCovered() const;
    // Pays all or nothing. The entries are paid one by one, each with its event.
    bool Pay() const;

private:
    std::vector<Stuff> entries_;
    bool listsAgree_ = true;
};

}  // namespace tallivar
