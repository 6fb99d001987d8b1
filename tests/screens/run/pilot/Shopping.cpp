// How the pilot buys, and chooses among rewards.
#include <algorithm>
#include <tuple>

#include "tests/screens/run/pilot/Pilot.h"

namespace tallivar {
namespace {

using Shopping = PilotCharacter::Shopping;

std::vector<Glance::Element> CardsNamed(const Pilot& pilot, std::string_view prefix) {
    std::vector<Glance::Element> found = pilot.Window().elements;
    std::erase_if(found, [&](const Glance::Element& element) { return !element.card || !element.name.starts_with(prefix); });
    return found;
}

// What the levels of a module have cost at the stall, or what its first one would.
int PriceOf(const Glance::Card& card) { return (card.quality + 1) * std::max(card.ownedLevel, 1); }

std::optional<Glance::Element> CheapestOwned(const Pilot& pilot) {
    const std::vector<Glance::Element> owned = CardsNamed(pilot, "Slot");
    if (owned.empty()) return std::nullopt;
    return *std::ranges::min_element(owned, {}, [](const Glance::Element& slot) { return PriceOf(*slot.card); });
}

bool HasEmptySlot(const Pilot& pilot) {
    return std::ranges::any_of(pilot.Window().elements,
                               [](const Glance::Element& slot) { return slot.name.starts_with("Slot") && !slot.card; });
}

bool HasUseFor(const Pilot& pilot, const Glance::Card& card) {
    if (card.isModule && card.isOwnedInFull) return false;
    if (!card.isModule || card.ownedLevel > 0 || HasEmptySlot(pilot)) return true;
    // Nobody who plans gives up what he has put more into.
    return pilot.Character().shopping == Shopping::Planned && PriceOf(*CheapestOwned(pilot)->card) < PriceOf(card);
}

// Of equals the leftmost.
std::string Favourite(const Pilot& pilot, const std::vector<Glance::Element>& choices) {
    const std::vector<Glance::Element> owned = CardsNamed(pilot, "Slot");
    const Shopping manner = pilot.Character().shopping;
    const auto appeal = [&](const Glance::Element& choice) {
        const Glance::Card& card = *choice.card;
        const bool isOwnSeries = manner == Shopping::Planned && card.isModule && !owned.empty() && owned[0].card->series == card.series;
        return manner == Shopping::FromTheLeft ? std::tuple(false, false, 0)
                                               : std::tuple(card.isModule && card.ownedLevel > 0, isOwnSeries, card.quality);
    };
    return std::ranges::max_element(choices, {}, appeal)->name;
}

// If the window asks which one goes. The first press may be ignored, and the last one needs the focus to be on the button already.
void MakeRoom(Pilot& pilot) {
    if (!pilot.Window().Find("Mask")) return;
    const bool isComparing = pilot.Window().Find("BtnReplace");
    const std::optional<Glance::Element> cheapest = CheapestOwned(pilot);
    if (!isComparing && cheapest && pilot.FocusOn(cheapest->name)) {
        for (int presses = 0; presses < 2 && !pilot.Window().Find("BtnReplace"); ++presses) pilot.Tap(pad::A);
    }
    pilot.Tap(pilot.Window().Find("BtnReplace") ? pad::A : pad::B);
}

void GoShopping(Pilot& pilot) {
    MakeRoom(pilot);  // its time may have run out in the middle of a swap
    bool mayRefresh = pilot.Character().shopping == Shopping::Planned;
    for (int tries = 0; tries < 10 && !pilot.Character().buysNothing; ++tries) {
        std::vector<Glance::Element> offers = CardsNamed(pilot, "Offer");
        std::erase_if(offers, [&](const Glance::Element& offer) { return !offer.card->isAffordable || !HasUseFor(pilot, *offer.card); });
        if (offers.empty() && !mayRefresh) break;
        mayRefresh = false;

        if (offers.empty()) {
            pilot.Tap(pad::Y);
        } else if (pilot.FocusOn(Favourite(pilot, offers))) {
            pilot.Tap(pad::A);
            MakeRoom(pilot);
        }
    }
    if (pilot.FocusOn("BtnContinue")) pilot.Hold(pad::A);
}
PILOT_WINDOW("UI_Win_Shop", GoShopping);

void TakeAll(Pilot& pilot) {
    pilot.Hold(pad::A);
    MakeRoom(pilot);
}
PILOT_WINDOW("UI_Win_LevelUPReward", TakeAll);
PILOT_WINDOW("UI_Win_EnhanceRewardShow", TakeAll);

void TakeFavourite(Pilot& pilot) {
    if (const std::vector<Glance::Element> rewards = CardsNamed(pilot, "Reward"); !rewards.empty())
        pilot.FocusOn(Favourite(pilot, rewards));
    TakeAll(pilot);
}
PILOT_WINDOW("UI_Win_BossRewardChoice", TakeFavourite);
PILOT_WINDOW("UI_Win_ActivePropReplaceAgentSkill", TakeFavourite);

// Whoever plans sells a choice in which nothing is of use.
void TakeOrSell(Pilot& pilot) {
    std::vector<Glance::Element> rewards = CardsNamed(pilot, "Reward");
    if (pilot.Character().shopping == Shopping::Planned)
        std::erase_if(rewards, [&](const Glance::Element& reward) { return !HasUseFor(pilot, *reward.card); });
    if (rewards.empty()) return pilot.Hold(pad::B);
    pilot.FocusOn(Favourite(pilot, rewards));
    TakeAll(pilot);
}
PILOT_WINDOW("UI_Win_EnhanceRewardSelectShow", TakeOrSell);

}  // namespace
}  // namespace tallivar
