/*
 * Checks the life of windows and views: loading, opening, motions, closing, stacking, resuming and
 * destruction, along with pools, loaders and level markers. The fixture puts the services together
 * by hand, with a fetch function of its own that can be slow or fail. Test screens write their
 * hooks and events into the same Trace as the managers' events, so most expectations are exact
 * sequences. Many screens take part in a test under a name, which is also their name in the scene.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/System.h"
#include "engine/core/fields/Json.h"
#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/events/UIEvent.h"
#include "game/Framework/loading/LevelObject.h"
#include "game/Framework/loading/LoaderEngine.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/Framework/screens/BaseUIMotion.h"
#include "game/Framework/screens/DarkModal.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/spare/Framework/pools/ComponentPool.h"
#include "game/spare/Framework/screens/ReferenceCollector.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Writes down its hooks and, in capitals, its events. It can be given something to do in one of them.
template <class Base>
class Telling : public Base {
public:
    // Has to be called before the screen is first shown, as the hooks write through trace_, which
    // is null until then.
    void Introduce(Trace& trace, std::string name) {
        trace_ = &trace;
        this->specialKey = std::move(name);
        for (const auto* key : {&Base::UI_CREATE_COMPLETE, &Base::UI_ACTIVATE, &Base::UI_DEACTIVATE, &Base::UI_DESTROY, &Base::SHOWED,
                                &Base::CLOSE, &Base::CLOSED})
            this->AddListener(*key, this, [this, key] { Tell(key->name); });
        this->AddListener(Base::SHOW, this, [this] { Tell("SHOW"); });
    }
    bool TakesCommands() const override { return true; }

    std::map<std::string, std::function<void()>, std::less<>> deeds;

private:
    void Tell(std::string_view word) {
        (*trace_)(word);
        // The word is written first, so it stands before whatever the deed causes. Extracting
        // takes the deed out of the map: it runs once, even if it sets off the same hook again,
        // and it stays alive if the screen is destroyed meanwhile.
        if (auto deed = deeds.extract(std::string(word))) deed.mapped()();
    }
    void OnAssetComplete() override { Tell("OnAssetComplete"); }
    void OnBindAsset(SceneObject& asset) override {
        // Stack() reads the names of the scene objects, so the asset is named after its screen.
        asset.SetName(this->specialKey);
        Tell("OnBindAsset");
    }
    void OnCreationComplete() override { Tell("OnCreationComplete"); }
    void OnInitialize() override { Tell("OnInitialize"); }
    void OnActiveDisplay() override { Tell("OnActiveDisplay"); }
    void OnDeActiveDisplay() override { Tell("OnDeActiveDisplay"); }
    void OnShowing(const UIParam&) override { Tell("OnShowing"); }
    void OnShowed() override { Tell("OnShowed"); }
    void OnClosing() override { Tell("OnClosing"); }
    void OnClosed() override { Tell("OnClosed"); }
    void OnResume() override { Tell("OnResume:" + this->specialKey); }
    void OnCmd(const UIEvent&) override { Tell("OnCmd:" + this->specialKey); }

    Trace* trace_ = nullptr;
};

struct TellingWindow : Telling<KeshWindow> {
    int SortOrder() const override { return order; }
    int order = 100;
};
using TellingView = Telling<KeshView>;

// Ends when the test says so.
struct HandMotion : BaseUIMotion {
    explicit HandMotion(Trace& trace) : trace(trace) {}
    // Starts nothing that could end by itself; the motion lasts until a test calls Finish().
    void OnPlayHandle(bool forward) override { trace(forward ? "forward" : "backward"); }
    Trace& trace;
};

// "Page" and "TornPage", which lacks a part, are there inside the call, "SlowPage" after a second. Any other is missing: at once, or after
// a second if it is "SlowLoss".
Task<AssetRef<Template>> Fetch(std::string path) {
    // The path is taken by value, so it outlives the wait. "SlowPage" waits a second and then
    // loads "Page"; "SlowLoss" waits as long and ends with null.
    if (path.starts_with("Slow")) co_await Seconds(1);
    co_return path.ends_with("Page") ? The<Assets>().Load<Template>(path == "TornPage" ? path : "Page") : nullptr;
}

// Ends with a space so that more words can follow directly; hiding has none.
const std::string firstTime = "OnAssetComplete OnBindAsset OnCreationComplete OnInitialize OnActiveDisplay UI_ACTIVATE UI_CREATE_COMPLETE ";
const std::string hiding = "OnDeActiveDisplay UI_DEACTIVATE OnClosed CLOSED";

class ScreensTest : public testing::Test {
protected:
    ScreensTest() {
        The<Assets>().AddRoot(content.Path());
        InstalledServices& services = The<InstalledServices>();
        services.gameCenter = std::make_shared<GameCenter>();
        services.loader = std::make_shared<CustomLoaderEngine>(Fetch, [](std::string) { return Task<>(); });
        services.logic = std::make_shared<LogicManager>();
        services.view = std::make_shared<ViewManager>(SceneObject::Make("ViewLayer"));
        // The order is fixed here: the logic manager makes the backdrop, and the window manager
        // needs the backdrop.
        backdrop = services.logic->Instance<DarkModal>(SceneObject::Make("backdrop", &layer));
        services.window = std::make_shared<WindowManager>(layer, backdrop);

        // Both managers report into one trace without saying which of them spoke.
        for (BaseViewManager* manager : std::initializer_list<BaseViewManager*>{&Views(), &Windows()}) {
            manager->AddListener(CHANGED, &layer, [this] { trace("CHANGED"); });
            manager->onOpenUI.Add(&layer, [this] { trace("onOpenUI"); });
            manager->onCloseUI.Add(&layer, [this] { trace("onCloseUI"); });
        }
    }

    static WindowManager& Windows() { return *Visitor::Window(); }
    static ViewManager& Views() { return *Visitor::View(); }

    template <class Screen = TellingWindow>
    std::shared_ptr<Screen> Make(std::string name, std::string_view path = "Page") {
        // Screens are kept by name, and the template is not loaded yet. A test can therefore still
        // change fields such as order or isCache before the first show.
        auto screen = Visitor::Logic()->Multiton<Screen>(name, path);
        screen->Introduce(trace, name);
        return screen;
    }
    std::shared_ptr<TellingWindow> Opened(std::string name, std::shared_ptr<BaseUIMotion> with = nullptr) {
        const auto window = Make(std::move(name));
        Windows().Open(window, with);
        // Drops the words of the opening, so that the test starts with an empty trace.
        trace.Take();
        return window;
    }

    // What can be seen, from the bottom up.
    std::string Stack() const {
        Trace names;
        for (const SceneObject* child : layer.Children()) {
            if (child->IsActive()) names(child->Name());
        }
        return names.Take();
    }
    std::string After(double seconds) {
        // Forgets what was written earlier, so the answer holds just what happened during the run.
        trace.Take();
        engine.Run(seconds);
        return trace.Take();
    }

    // "Corner" is not among the templates, so loading "TornPage" fails at its include.
    ContentRoot content{{"templates/Page.json", "{}"}, {"templates/TornPage.json", R"({ "children": [{ "include": "Corner" }] })"}};
    Trace trace;
    LogTrace log;
    Engine engine;
    SceneObject& layer = SceneObject::Make("WindowLayer");
    std::shared_ptr<DarkModal> backdrop;
    std::shared_ptr<HandMotion> motion = std::make_shared<HandMotion>(trace);
};

TEST_F(ScreensTest, OpensAndClosesWithoutAMotion) {
    const auto window = Make("w");
    EXPECT_EQ(layer.ChildCount(), 1) << "the template is copied at the first show";
    Windows().Open(window);
    // Opening an open window again adds nothing to the trace.
    Windows().Open(window);
    EXPECT_EQ(trace.Take(), firstTime + "OnShowing SHOW CHANGED OnShowed SHOWED onOpenUI");
    Windows().Close(window);
    EXPECT_EQ(trace.Take(), "OnClosing CLOSE CHANGED " + hiding + " onCloseUI");
    Windows().Open(window);
    EXPECT_EQ(trace.Take(), "OnActiveDisplay UI_ACTIVATE OnShowing SHOW CHANGED OnShowed SHOWED onOpenUI");
}

TEST_F(ScreensTest, OpensAndClosesAroundAMotion) {
    const auto window = Make("w");
    window->isCache = false;
    Windows().Open(window, motion);
    // The managers report the opening without waiting for the motion, while OnShowed comes when it
    // finishes. Closing works the same way: IsOpen() is false at once, but the window hides, and
    // is destroyed for want of caching, after the motion.
    EXPECT_EQ(trace.Take(), firstTime + "OnShowing SHOW CHANGED forward onOpenUI");
    EXPECT_TRUE(window->IsOpen() && !window->IsShowed());
    motion->Finish();
    EXPECT_EQ(trace.Take(), "OnShowed SHOWED");

    Windows().Close(window);
    Windows().Close(window);
    EXPECT_EQ(trace.Take(), "OnClosing CLOSE CHANGED backward onCloseUI");
    EXPECT_FALSE(window->IsOpen());
    motion->Finish();
    EXPECT_EQ(trace.Take(), hiding + " UI_DESTROY");
    EXPECT_NE(Make("w"), window);
}

TEST_F(ScreensTest, ClosedWhileLoadingItShowsAndClosesAtOnce) {
    const auto window = Make("w", "SlowPage");
    Windows().Open(window, motion);
    // The window cannot close yet, so the wish is kept and it stays on top until its template
    // arrives. It then goes through its whole opening and closes within it, without a motion,
    // which is why onOpenUI comes last.
    Windows().Close(window, false);
    EXPECT_EQ(trace.Take(), "onCloseUI");
    EXPECT_TRUE(Windows().IsTopWindow(window.get()));
    EXPECT_EQ(After(1.1), firstTime + "OnShowing SHOW CHANGED forward OnClosing CLOSE CHANGED " + hiding + " onOpenUI");
    motion->Finish();
    EXPECT_EQ(trace.Take(), "") << "the opening motion was cut";
}

TEST_F(ScreensTest, ReopenedWhileClosingItNeverHides) {
    const auto window = Opened("w", motion);
    Windows().Close(window);
    trace.Take();
    // The closing motion is given up, so OnClosed never comes. Finish() then ends the new forward
    // motion.
    Windows().Open(window, motion);
    motion->Finish();
    EXPECT_EQ(trace.Take(), "OnShowing SHOW CHANGED forward onOpenUI OnShowed SHOWED");
    EXPECT_EQ(Stack(), "backdrop w");
}

TEST_F(ScreensTest, AWindowThatClosesItselfEndsItsShowThere) {
    for (const bool isCache : {true, false}) {
        // A weak pointer leaves the window free to die: uncached, it is destroyed inside its own
        // OnShowing. SHOW and OnShowed are then left out, but onOpenUI is still raised.
        std::weak_ptr<TellingWindow> window = Make(isCache ? "cached" : "fleeting");
        window.lock()->isCache = isCache;
        window.lock()->deeds["OnShowing"] = [&] { window.lock()->CloseSelf(); };
        Windows().Open(window.lock());
        EXPECT_EQ(trace.Take(),
                  firstTime + "OnShowing OnClosing CLOSE CHANGED " + hiding + (isCache ? "" : " UI_DESTROY") + " onCloseUI onOpenUI");
        EXPECT_FALSE(Windows().HasOpened());
    }
}

TEST_F(ScreensTest, AnyHookMayCloseReopenOrDestroyItsWindow) {
    const std::function<void(const std::shared_ptr<TellingWindow>&)> deeds[] = {
        [](const auto& window) { Windows().Close(window); },
        [](const auto& window) { Windows().Open(window); },
        [](const auto& window) { window->Destroy(); },
    };
    int count = 0;
    for (const char* hook : {"OnAssetComplete", "OnInitialize", "OnActiveDisplay", "UI_CREATE_COMPLETE", "OnShowing", "SHOW", "OnShowed",
                             "OnClosing", "CLOSE", "OnDeActiveDisplay", "OnClosed", "CLOSED"}) {
        for (const auto& deed : deeds) {
            const auto window = Make(std::to_string(++count));
            // Caching alternates with the count. As there are three deeds, the pattern turns over
            // from hook to hook: deeds 1, 2, 3 run cached, uncached, cached, and deeds 4, 5, 6 the
            // other way round.
            window->isCache = count % 2;
            window->deeds[hook] = [&] { deed(window); };
            Windows().Open(window);
            Windows().Close(window);
            engine.Step();
            // Whatever the hook did, the manager, the window and the visible stack must agree.
            EXPECT_EQ(Windows().IsOpened(window.get()), window->IsOpen()) << hook << " " << count;
            EXPECT_EQ(Stack(), window->IsOpen() ? "backdrop " + window->specialKey : "") << hook;
            Windows().CloseAll();
            engine.Step();
        }
    }
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(ScreensTest, WindowsStackByOrderOverOneBackdrop) {
    const auto first = Opened("first"), second = Opened("second"), low = Make("low"), tip = Make("tip");
    low->order = 50;
    tip->isModal = false;
    second->closeIfTouchOutside = true;
    Windows().Open(low);
    Windows().Open(tip);
    // The backdrop sits right below the uppermost modal window, here second, since tip is not
    // modal. The lower order of 50 puts low at the bottom although it was opened later.
    EXPECT_EQ(Stack(), "low first backdrop second tip");

    backdrop->DispatchEvent(DarkModal::CLICK_MODAL);
    // The first click closed second. This one meets first, which does not close on a touch
    // outside, so nothing changes.
    backdrop->DispatchEvent(DarkModal::CLICK_MODAL);
    EXPECT_EQ(Stack(), "low backdrop first tip");
    Windows().Close(first);
    Windows().Close(low);
    EXPECT_EQ(Stack(), "tip");
}

TEST_F(ScreensTest, TheBackdropStaysBelowAModalWindowOverALoadingOne) {
    // Has no scene object yet when "modal" opens. Once loaded, it must slip in below the backdrop
    // instead of on top.
    Windows().Open(Make("loading", "SlowPage"));
    Opened("modal");
    EXPECT_EQ(Stack(), "backdrop modal");
    After(1.1);
    EXPECT_EQ(Stack(), "loading backdrop modal");
}

TEST_F(ScreensTest, WhatIsLeftOnTopResumesAFrameLater) {
    Views().ChangeView(Make<TellingView>("view"));
    const auto low = Opened("low"), middle = Opened("middle"), top = Opened("top");
    Windows().Close(middle);
    EXPECT_EQ(After(0.1), "OnResume:top");

    Windows().Close(top);
    // Closing top made low the one to resume, but middle covers it in the same frame, so nobody is
    // told.
    Windows().Open(middle);
    EXPECT_EQ(After(0.1), "") << "the expected top is no longer on top";

    Windows().CloseAll();
    Windows().Open(top);
    // The view is told even though the coroutines are paused and a window has opened since
    // CloseAll.
    CoroutineManager::instance()->PauseAllCoroutines();
    EXPECT_EQ(After(0.1), "OnResume:view");
}

TEST_F(ScreensTest, LowMemoryTakesOnlyWhatIsHidden) {
    const auto hidden = Opened("hidden"), shown = Opened("shown"), loading = Make("loading", "SlowPage");
    const auto view = Make<TellingView>("view", "SlowPage");
    Windows().Close(hidden);
    Windows().Open(loading);
    Views().ChangeView(view);

    // Of these screens only the closed window is destroyed. Those still loading survive, although
    // they cannot be seen yet.
    The<System>().onLowMemory.Raise();
    After(1.1);
    EXPECT_TRUE(hidden->IsDistroyed());
    EXPECT_TRUE(view->IsOpen());
    EXPECT_EQ(Stack(), "shown backdrop loading");
}

TEST_F(ScreensTest, AScreenWithoutItsTemplateBlocksNothing) {
    Opened("below");
    Windows().Open(Make("lost", "Loss"));
    Windows().Open(Make("torn", "TornPage"));
    Windows().Open(Make("lostLater", "SlowLoss"));
    Views().ChangeView(Make<TellingView>("view", "SlowLoss"));
    // The first two failed inside Open and are already gone, while the slow one still counts as
    // the top. When it fails as well, "below" is on top again.
    EXPECT_EQ(Windows().TopWindow()->specialKey, "lostLater");
    After(1.1);
    EXPECT_EQ(Windows().TopWindow()->specialKey, "below");
    EXPECT_EQ(Views().CurrentView(), nullptr);
    EXPECT_THAT(log.errors, ElementsAre(HasSubstr("Loss"), HasSubstr("Corner"), HasSubstr("without its template TornPage"),
                                        HasSubstr("SlowLoss"), HasSubstr("SlowLoss")));
}

TEST_F(ScreensTest, AViewClosesBeforeTheNextOpens) {
    const auto menu = Make<TellingView>("menu"), harbour = Make<TellingView>("harbour");
    Views().ChangeView(menu);
    trace.Take();
    Views().ChangeView(harbour);
    // The old view is hidden completely before the new one is even created. CHANGED comes once, at
    // the end, whereas windows raise it for both opening and closing.
    EXPECT_EQ(trace.Take(), "OnClosing CLOSE " + hiding + " onCloseUI " + firstTime + "OnShowing SHOW OnShowed SHOWED onOpenUI CHANGED");
    EXPECT_EQ(Views().CurrentViewSpecialKey(), "harbour");
    EXPECT_TRUE(Views().IsCurrentView<TellingView>());
}

TEST_F(ScreensTest, TheCurrentViewShowsAgainEvenIfItIsNotCached) {
    const auto menu = Make<TellingView>("menu");
    menu->isCache = false;
    Views().ChangeView(menu);
    trace.Take();
    // Hides and shows the same view. Although uncached, it must survive this closing, and it is
    // destroyed when another view takes its place.
    Views().ChangeView(menu);
    EXPECT_EQ(trace.Take(),
              "OnClosing CLOSE " + hiding + " onCloseUI OnActiveDisplay UI_ACTIVATE OnShowing SHOW OnShowed SHOWED onOpenUI CHANGED");
    Views().ChangeView(Make<TellingView>("harbour"));
    EXPECT_TRUE(menu->IsDistroyed());
}

TEST_F(ScreensTest, CommandsReachEachOpenScreenOnce) {
    const auto old = Make<TellingView>("old"), view = Make<TellingView>("view");
    // Showing view twice, like closing and reopening a window below, must not make it hear a
    // command twice. The closed screens hear nothing.
    for (const auto& next : {old, view, view}) Views().ChangeView(next);
    const auto closed = Opened("closed"), reopened = Opened("reopened");
    Windows().Close(closed);
    reopened->Close(false);
    Windows().Open(reopened);
    trace.Take();
    Windows().SendCmd(UICMD::RefreshShopWindow);
    EXPECT_EQ(trace.Take(), "OnCmd:view OnCmd:reopened");
}

TEST_F(ScreensTest, EarlyWishesAreCarriedOutAtBinding) {
    const auto logic = Visitor::Logic()->Instantiate<TellingView>("SlowPage", nullptr);
    logic->Introduce(trace, "early");
    // There is no asset yet, so both wishes are kept. At binding the object is activated and then
    // deactivated again, before UI_CREATE_COMPLETE.
    logic->SetActive(false);
    logic->SetParent(&layer);
    EXPECT_THAT(After(1.1), testing::EndsWith("UI_ACTIVATE OnDeActiveDisplay UI_DEACTIVATE UI_CREATE_COMPLETE"));
    EXPECT_EQ(logic->Asset()->Parent(), &layer);
}

TEST_F(ScreensTest, APooledLogicObjectRecyclesItself) {
    ComponentPool<PoolComponent> pool("SlowPage", &layer);
    const auto early = pool.Spawn();
    // Given back while it is still loading, it must stay hidden when the template arrives, and it
    // is the first to be lent again.
    early->Recycle();
    After(1.1);
    EXPECT_EQ(Stack(), "");
    EXPECT_EQ(pool.Spawn(), early);
    EXPECT_EQ(Stack(), "Page");

    early->Recycle();
    early->Destroy();
    EXPECT_NE(pool.Spawn(), early) << "what was destroyed elsewhere is not lent out again";
}

TEST_F(ScreensTest, TheStockLoadersTakeAFrameAndEveryFailureIsTold) {
    LoaderEngine stock;
    const std::shared_ptr<BaseLoader> loaders[] = {stock.LoadUI("Page"), stock.LoadUI("Loss"), stock.LoadScene("Nowhere"),
                                                   stock.LoadScene("Empty", SceneMode::Additive)};
    // Not even "Page", which is there at once, may be done inside the call, so a caller has time
    // to add its listeners.
    for (const auto& loader : loaders) EXPECT_FALSE(loader->Done());
    After(0.2);
    for (const auto& loader : loaders) trace(loader->IsComplete() ? "complete" : loader->IsFail() ? "failed" : "busy");
    EXPECT_EQ(trace.Take(), "complete failed failed complete");
}

TEST_F(ScreensTest, ASceneThatCannotBePreparedFailsWhenSomebodyListens) {
    // The preparation throws before it ever waits, yet the failure must still reach the listener
    // that is added after LoadScene has returned.
    CustomLoaderEngine loaders(Fetch, [](std::string) -> Task<> { co_return throw std::runtime_error("no ferry"); });
    const auto loader = loaders.LoadScene("Empty");
    loader->AddListener(NodeAction::FAIL, &layer, [this](const std::string& reason) { trace(reason); });
    EXPECT_EQ(After(0.1), "no ferry");
}

TEST_F(ScreensTest, LevelMarkersHideTheirPlaceholderAndCollectorsAnswerTheFirstOfAKey) {
    SceneObject& level = Scenes::Adopt(ReadTree(Json::Parse(R"({
        "MainSceneLevelObject": { "fakeObj": "Dummy" },
        "ReferenceCollector": { "data": [{ "key": "lamp", "gameObject": "Lamp" }, { "key": "lamp", "gameObject": "Dummy" }] },
        "children": [{ "name": "Dummy" }, { "name": "Lamp" }] })")),
                                       nullptr);
    EXPECT_FALSE(level.Child("Dummy")->IsActive());
    // The key "lamp" occurs twice, and the first entry wins.
    EXPECT_EQ(level.Get<ReferenceCollector>()->GetObject("lamp"), level.Child("Lamp"));

    LevelObject::waitingSceneName = "Harbour";
    MainSceneLevelObject::waitingSceneName = "Square";
    LevelObject::CleanWaitingSceneName();
    // The two classes keep separate names: cleaning the first leaves an empty string, so the sum
    // is just "Square".
    EXPECT_EQ(LevelObject::waitingSceneName + MainSceneLevelObject::waitingSceneName, "Square");
    MainSceneLevelObject::CleanWaitingSceneName();
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

}  // namespace
}  // namespace tallivar
