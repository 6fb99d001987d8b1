#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "game/config/enums/GoodsKinds.h"

namespace tallivar {

// An amount of one kind of goods.
struct Stuff {
    StuffType type{};
    int id = 0;
    int num = 0;
};

// Combines the three parallel lists in which tables name goods. Entries beyond the end of the shortest list are left out.
std::vector<Stuff> ZipStuff(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);

// The price of something, in currencies (`Token`) and countable items (`Fodder`). The same good can be listed more than once.
class Price {
public:
    Price(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums);
    Price(StuffType type, int id, int num) : Price(Stuff{type, id, num}) {}
    explicit Price(const Stuff& goods) : entries_{goods} {}

    // Returns why the price is invalid, or nothing if it is valid. Invalid are goods that can't be used for payment (such as "Hero"),
    // numbers below 0, and lists of unequal length.
    std::optional<std::string> Fault() const;
    // Returns whether the player has enough to pay. False for an invalid price.
    bool IsCovered() const;
    // Pays the whole price, or nothing if the player hasn't enough. Each entry is paid by itself and posts its own event.
    bool Pay() const;

private:
    std::vector<Stuff> entries_;
    bool listsAgree_ = true;
};

}  // namespace tallivar
