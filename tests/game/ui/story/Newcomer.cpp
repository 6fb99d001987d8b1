#include "tests/game/ui/story/Newcomer.h"

#include <algorithm>

#include "engine/core/Screen.h"
#include "engine/core/text/Format.h"
#include "game/Framework/boot/Visitor.h"
#include "game/story/tutorial/UI_Win_BattleMessageMask.h"
#include "game/ui/battle/rewards/RewardWindows.h"

namespace tallivar {

namespace {

std::string InScript(Vec2 place) { return Format("{0} {1}", RoundToInt(place.x), The<Screen>().Size().y - RoundToInt(place.y)); }

// The middle of the area that the tutorial's mask leaves open, or of the screen.
Vec2 BrightPlace() {
    std::vector<Area> holes;
    if (UI_Win_BattleMessageMask::IsOpened()) UI_Win_BattleMessageMask::Instance()->WindowParam()->shown.getHoles(holes);
    return holes.empty() ? Vec2(The<Screen>().Size()) / 2.f : holes[0].Centre();
}

}  // namespace

std::string Newcomer::NextMove() {
    const Glance seen = TakeGlance();
    if (!seen.window) return Fight(seen);
    if (seen.window->name == "UI_Win_SecneEnter") return "run 0.2s";
    if (seen.window->name == "UI_Win_Shop") return "run 0.4s\n" + Shop(*seen.window);
    const bool isStep = seen.window->name == "UI_Win_BattleMessageMask" || seen.window->name == "UI_Win_TutorialComic";
    const bool isServed = Visitor::Window()->IsOpened<UI_Win_LevelUPReward>();
    if (isStep) return "run 0.6s\n" + (hand_ != Hand::Keys ? Tap(BrightPlace()) : isServed ? "hold E 0.6s" : "press E");

    for (const char* name : {"BtnGet", "BtnConfirm", "BtnContinue", "BtnClose"}) {
        if (const Glance::Element* button = seen.window->Find(name))
            return "run 0.6s\n" + (hand_ == Hand::Keys ? "hold E 0.7s" : Hold(button->place, 0.7f));
    }
    return "run 0.6s\n" + (hand_ == Hand::Keys ? "press E" : Tap(BrightPlace()));
}

std::string Newcomer::Tap(Vec2 place) const { return (hand_ == Hand::Mouse ? "click " : "touch 0 ") + InScript(place); }

std::string Newcomer::Hold(Vec2 place, float seconds) const {
    const std::string at = InScript(place);
    return hand_ == Hand::Mouse ? Format("hold {0} {1}s", at, seconds) : Format("touch 0 {0} {0} {1}s", at, seconds);
}

std::string Newcomer::Fight(const Glance& seen) {
    constexpr float enoughOfTheTide = 3;
    if (seen.tideClock && *seen.tideClock > enoughOfTheTide)
        return hand_ == Hand::Keys ? "hold E 2s" : hand_ == Hand::Mouse ? "hold BtnRun 2s" : "touch 0 BtnRun BtnRun 2s";

    constexpr const char* keys[] = {"D", "S", "A", "W"};
    constexpr const char* ways[] = {"420 800", "300 920", "180 800", "300 680"};
    const int side = steps_++ % 4;
    if (hand_ == Hand::Keys) return Format("hold {0} 0.5s", keys[side]);
    return hand_ == Hand::Finger ? Format("touch 0 300 800 {0} 0.5s", ways[side]) : Format("drag 300 800 {0} 0.5s", ways[side]);
}

// Buys everything that it can pay for, and leaves.
std::string Newcomer::Shop(const Glance::Window& shop) const {
    for (const Glance::Element& offer : shop.elements) {
        if (!offer.card || !offer.card->isAffordable) continue;
        if (hand_ != Hand::Keys) {
            const auto distance = [&](const Glance::Element& element) {
                return element.name == "BtnPurchase" ? std::abs(element.place.x - offer.place.x) : 1e6f;
            };
            return Tap(std::ranges::min_element(shop.elements, {}, distance)->place);
        }
        const Glance::Element* focus = shop.Focus();
        if (offer.hasFocus) return "press E";
        if (!focus) return "press D";
        const Vec2 way = offer.place - focus->place;
        if (std::abs(way.y) > 60) return way.y > 0 ? "press W" : "press S";
        return way.x > 0 ? "press D" : "press A";
    }
    const Glance::Element* leave = shop.Find("BtnContinue");
    return hand_ == Hand::Keys || !leave ? "press Escape" : Tap(leave->place);
}

}  // namespace tallivar
