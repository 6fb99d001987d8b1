/*
 * Checks that a virtual list costs as much as it shows and not as much as it holds, and what idle
 * buttons add to a frame. Scroller moves the content of a list by a line, and the app's next step
 * lets the list follow, with WriteEntry filling the entries. All rounds step a whole app, so the
 * figures include the rest of the frame.
 */
#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/places/Canvas.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/components/words/SetText.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

SceneObject& MakeCanvas() { return SceneObject::Make("Canvas").Add<Canvas>().GetObject(); }

SceneObject& Make(const char* json, SceneObject& parent) { return Scenes::Adopt(ReadTree(Json::Parse(json)), &parent); }

// A text costs most when it is shaped, which drawing would ask for.
void WriteEntry(const SceneObject& entry, int index) {
    Label &title = *entry.ChildAt(0).Get<Label>(), &value = *entry.ChildAt(1).Get<Label>();
    // The texts repeat after fifty entries, so entry 73 says page 23. The long list thus has no
    // more different texts to shape than the short one.
    SetText(title, "Wet ledger, page {0}", index % 50);
    SetText(value, "Lv.{0}", index % 50);
    KeepResult(title.LetterCount() + value.LetterCount());
}

// Goes down a line at a time, and up again.
class Scroller {
public:
    Scroller(SceneObject& canvas, int count) : list_(*Make(pattern, canvas).Get<UIVirtualList>()) {
        list_.BindRenderer([](UIComponent& item, int index) { WriteEntry(item.GetObject(), index); });
        list_.SetDataCount(count);
        // Comes last, because the entries need the renderer and the count.
        list_.RefreshAll();
    }

    void NextLine() {
        line_ += direction_;
        if (line_ == 0 || line_ == list_.DataCount() - 10) direction_ = -direction_;
        list_.content->SetAnchoredPosition({0, line_ * 76 + 20});
    }
    // The inactive pattern for the entries. Writing into it costs the text alone, with no
    // scrolling.
    SceneObject& AnEntry() const { return *list_.itemPrefab; }

private:
    static constexpr const char* pattern = R"({ "size": [600, 600], "ScrollView": { "content": "Content" },
        "UIVirtualList": { "itemPrefab": "Entry", "itemSize": [600, 72] },
        "children": [{ "name": "Content", "size": [0, 0] },
                     { "name": "Entry", "active": false, "Picture": {}, "UIComponent": {},
                       "children": [{ "include": "caption", "name": "Title" }, { "include": "caption", "name": "Value" }] }] })";

    UIVirtualList& list_;
    int line_ = 0, direction_ = 1;
};

}  // namespace

BENCH(Lists) {
    App app;
    SceneObject& canvas = MakeCanvas();
    // Both lists stay on the canvas throughout, so the two sides step the same scene and differ
    // only in which list moves.
    Scroller longList(canvas, 10000), shortList(canvas, 100);
    const auto scrolling = [&](Scroller& scroller) {
        // The returned function refers to the scroller and doesn't copy it, so the lists must
        // outlive the comparisons.
        return [&] {
            scroller.NextLine();
            app.Step();
        };
    };
    int written = 0;
    const auto byHand = [&] {
        // The number changes each time, so the text is never the one already there.
        WriteEntry(shortList.AnEntry(), ++written);
        app.Step();
    };
    bench.Compare("a list of 10,000, a line a frame", scrolling(longList), "a list of 100", scrolling(shortList), 1.2);
    bench.Compare("the same", scrolling(longList), "one entry written by hand", byHand, 2);
}

BENCH(IdleWidgets) {
    App app;
    SceneObject& canvas = MakeCanvas();
    for (int i = 0; i < 400; ++i) SceneObject::Make("Widget", &canvas).Add<UIButton>();
    bench.Time("a frame with 400 idle widgets", [&] { app.Step(); });
    // The same app goes on without its canvas, so the difference between the two figures is what
    // the widgets cost.
    canvas.SetActive(false);
    bench.Time("a frame without them", [&] { app.Step(); });
}

}  // namespace tallivar
