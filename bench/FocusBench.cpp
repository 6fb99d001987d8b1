/*
 * Times how the interface handles keys and focus: steering the hero, moving the selection over a
 * page of 60 cards, and a window that takes and releases the input. The setup is a sequence: the
 * scene and the hands' view load first, then the page is filled, opened as a window and given a
 * selected card. The later timings work on this same page, and a few variables carry their state
 * from one to the next.
 */
#include <memory>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/scene/Scenes.h"
#include "engine/input/Devices.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointers/Hits.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/UIFocusPageScope.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/focus/screens/MenuInput.h"
#include "game/ui/focus/screens/UIInputControlManager.h"
#include "tests/screens/hands/UI_View_Hands.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

struct PageOfCards : KeshWindow, IUIInputControl {
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
};

// Ten cards by six, of seven graphics each.
std::vector<Selectable*> LayOutCards(SceneObject& page) {
    std::vector<Selectable*> cards;
    for (int i = 0; i < 60; ++i) {
        SceneObject& card = *CopyTemplate("card", &page);
        card.SetLocalScale(Vec3(0.35f));
        // Centres ten columns and six rows on the page: card 0 lies at (-810, -425), card 59 at
        // (810, 425). The row must be a whole number, so i / 10 is divided before the float joins
        // in.
        card.SetLocalPosition({(i % 10 - 4.5f) * 180, (i / 10 - 2.5f) * 170, 0});
        card.Child("Chosen")->Get<Graphic>()->SetEnabled(true);
        UIRewardFocusUtility::EnsureSelectableSetup(cards.emplace_back(&card.Add<Button>()));
    }
    return cards;
}

}  // namespace

BENCH(Focus) {
    App app({.firstScene = "MainScene", .withTestScreens = true});
    app.RunWhileLoading();
    Visitor::View()->ChangeView(UI_View_Hands::Instance());
    app.RunWhileLoading();

    bool down = false;
    // Keys go down in one call and up in the next, so a full press takes two frames.
    const auto rattle = [&](std::initializer_list<Key> keys) {
        down = !down;
        for (const Key key : keys) The<Devices>().ReportKey(key, down);
        app.Step();
    };
    bench.Time("a frame in which the hero is steered and dodges", [&] { rattle({Key::D, Key::Space}); });

    SceneObject& page = SceneObject::Make("Page", Scenes::FindNamed("WindowLayer"));
    page.Add<Rect>().Stretch();
    const std::vector<Selectable*> cards = LayOutCards(page);
    const auto window = Visitor::Logic()->Instance<PageOfCards>(page);
    Visitor::Window()->Open(window);
    UI_View_Hands::Instance()->SetActive(false);
    // Card 34 is in column 4 and row 3, at (-90, 85), so it has neighbours on all sides.
    SelectFormsManager::SetCurrentSelect(cards[34]);

    float way = 1;
    const Vec2 middle = cards[34]->GetRect().ScreenBox().Centre();
    bench.Compare(
        "one direction on a page of 60 elements",
        [&] {
            // The direction flips with each call, left and then right, so the selection goes to
            // and fro and doesn't run into the edge of the page.
            MenuInput::Navigate({way = -way, 0});
        },
        "one HitsAt", [&] { KeepResult(HitsAt(middle)); }, 6);

    UIFocusPageScope& scope = page.Add<UIFocusPageScope>();
    scope.SetConfiguration(nullptr, cards);
    bench.Time("the same through a page scope", [&] { scope.MoveFocus({way = -way, 0}); });

    const Key presses[] = {Key::D, Key::E, Key::A, Key::Escape};
    // The timing above may have stopped with its keys down. From false, each key of the list goes
    // down in an even frame and up in the odd one after it; out of step, a key would go up first
    // and then stay down.
    down = false;
    int frame = 0;
    // Two frames for each key: frames 0 and 1 are D, 2 and 3 are E, and after eight the list
    // begins again.
    const auto pressNext = [&] { rattle({presses[frame++ / 2 % 4]}); };
    // The cool-downs let few presses through, so it takes some seconds until each of them has acted once.
    while (frame < 600) pressNext();
    bench.Time("a frame with a direction, a confirm or a cancel", pressNext);

    UIInputControlManager& controls = *UIInputControlManager::instance();
    bench.Time("a window lets go of the game and takes hold of it", [&] {
        // Closes before it opens, so that each round leaves the window in control, as it found it.
        controls.CloseUI(*window);
        controls.OpenUI(*window);
    });
}

}  // namespace tallivar
