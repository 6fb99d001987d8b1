/*
 * Checks prices and takes them from the player's currencies and items. Pay relies on IsCovered,
 * which in turn relies on Fault, so an invalid price never reaches the balances. Entries are then
 * taken one after the other, and those already taken are given back if a later one fails.
 */
#include "game/state/progress/goods/Price.h"

#include <algorithm>
#include <cstdint>

#include "engine/core/Log.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"

namespace tallivar {
namespace {

// Treats everything but Token as Fodder. This holds only because Fault has rejected other types
// before.
int Owned(const Stuff& good) {
    if (good.type == StuffType::Token) return TokenManager::Instance()->GetToken(TokenType{good.id});
    return FodderManager::Instance()->Owned(good.id);
}

void Change(const Stuff& good, int change) {
    if (change == 0) return;
    if (good.type == StuffType::Token) return TokenManager::Instance()->Add(TokenType{good.id}, change);
    FodderManager::Instance()->Add(good.id, change);
}

}  // namespace

std::vector<Stuff> ZipStuff(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums) {
    std::vector<Stuff> goods;
    for (std::size_t i = 0; i < std::min({types.size(), ids.size(), nums.size()}); ++i) goods.push_back({types[i], ids[i], nums[i]});
    return goods;
}

// Zipping cuts the lists to the shortest one, so the mismatch has to be remembered here for Fault.
Price::Price(std::span<const StuffType> types, std::span<const int> ids, std::span<const int> nums)
    : entries_(ZipStuff(types, ids, nums)), listsAgree_(types.size() == ids.size() && ids.size() == nums.size()) {}

std::optional<std::string> Price::Fault() const {
    if (!listsAgree_) return "lists of unequal length";
    for (const Stuff& entry : entries_) {
        if (entry.type != StuffType::Token && entry.type != StuffType::Fodder) return std::string(NameOfMember(entry.type));
        if (entry.num < 0) return Format("{0} {1} x {2}", NameOfMember(entry.type), entry.id, entry.num);
    }
    return std::nullopt;
}

// Sums all entries for the same good: with 10 owned, entries of 5 and 7 fit singly, but their
// total of 12 isn't covered. An empty price is covered, and paying it succeeds.
bool Price::IsCovered() const {
    const auto total = [this](const Stuff& good) {
        std::int64_t sum = 0;
        for (const Stuff& entry : entries_) sum += entry.type == good.type && entry.id == good.id ? entry.num : 0;
        return sum;
    };
    return !Fault() && std::ranges::all_of(entries_, [&](const Stuff& good) { return Owned(good) >= total(good); });
}

bool Price::Pay() const {
    if (!IsCovered()) return false;
    for (auto entry = entries_.begin(); entry != entries_.end(); ++entry) {
        // Only possible if a listener of an earlier entry has spent the goods.
        if (Owned(*entry) < entry->num) {
            Log::Error("错误——理论上这里不应该不能消耗");  // in theory the price can always be paid here
            // Returns the entries before the current one, which itself hasn't been taken. If the
            // third entry fails, the first two are given back.
            std::for_each(entries_.begin(), entry, [](const Stuff& paid) { Change(paid, paid.num); });
            return false;
        }
        Change(*entry, -entry->num);
    }
    return true;
}

}  // namespace tallivar
