/*
 * Measures the interface on a crowded battle: at rest, with many changes a frame, and when a
 * window full of new text opens. Frames run with the engine's drawing off and write the
 * interface's quads by hand. Copying the same number of quads in memory is the yardstick. The
 * window comes last, because its letters are new only once and it adds objects to the battle.
 */
#include <charconv>
#include <ctime>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/text/Format.h"
#include "engine/text/Utf8.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

// The sample, with as many numbers and enemies' bars as make 60 labels and 400 objects.
SceneObject& CrowdedBattle() {
    SceneObject& battle = *CopyTemplate("battle_sample");
    SceneObject& crowd = *battle.Child("Crowd");
    const auto addCopy = [&](std::string_view name) {
        const int index = crowd.ChildCount();
        // The child count before the copy gives the cell in a grid 13 wide. Index 14 becomes
        // column -5, row -4, and so lands at (-700, -280).
        Copy(*crowd.Child(name), &crowd).Get<Rect>()->SetAnchoredPosition(Vec2(index % 13 - 6, index / 13 - 5) * Vec2(140, 70));
    };
    while (battle.AllInChildren<Label>().size() < 60) addCopy("Damage");
    while (battle.AllInChildren<Rect>().size() < 400) addCopy("EnemyBar");
    return battle;
}

// A window of 80 texts, in which 200 letters have never been drawn. Answers the milliseconds until its quads are written:
// those of the processor, since this can be timed only once.
double OpenWordyWindow(SceneObject& canvas) {
    DetachedTree pattern = SceneObject::MakeDetached("Window");
    for (char32_t text = 0; text < 80; ++text) {
        std::string words = "Every third hit ";
        // The 400 places walk through 188 neighbouring letters and then begin again: text 37 takes
        // offsets 185, 186, 187, 0 and 1.
        for (char32_t letter = 0; letter < 5; ++letter) AppendLetter(words, U'夜' + (text * 5 + letter) % 188);
        SceneObject& line = SceneObject::Make("Line", pattern.get());
        line.Add<Rect>().SetSizeDelta({400, 40});
        line.Add<Label>().SetText(words);
    }
    // The font itself has been opened by some earlier text.
    SceneObject::Make("Earlier", &canvas).Add<Label>().SetText("港口 port");
    // Writing here keeps the cost of the earlier text out of the time taken below.
    The<InterfacePainting>().Write();

    const std::clock_t start = std::clock();
    // The pattern was built before the clock started, so only copying it into the canvas and
    // writing the quads count.
    Copy(*pattern, &canvas);
    The<InterfacePainting>().Write();
    return 1000.0 * (std::clock() - start) / CLOCKS_PER_SEC;
}

}  // namespace

BENCH(Interface) {
    App app;
    SceneObject& battle = CrowdedBattle();
    const auto frame = [&] {
        app.GetEngine().draws = false;
        app.GetEngine().Step();
        KeepResult(The<InterfacePainting>().Write());
    };
    // One whole frame has to run before the quads are counted and copied.
    frame();
    const DrawList& list = The<InterfacePainting>().Write();
    // The yardstick keeps its own quads, so later writes to the list don't change what it copies.
    const std::vector<Quad> quads(list.Quads().begin(), list.Quads().end());
    std::vector<Quad> copy(quads.size());
    const auto copyVertices = [&] {
        std::memcpy(static_cast<void*>(copy.data()), quads.data(), quads.size() * sizeof(Quad));
        KeepResult(copy);
    };
    bench.Figure("draw calls for a battle's interface", list.Calls(), 12);
    bench.Compare("a battle's interface at rest", frame, Format("copying its {0} quads", quads.size()), copyVertices, 30);

    // These pointers are gathered once, so the crowd must keep its objects while the frames below
    // run.
    const std::vector<Picture*> pictures = battle.Child("Crowd")->AllInChildren<Picture>();
    const std::vector<Label*> numbers = battle.Child("Crowd")->AllInChildren<Label>();
    int count = 0;
    const auto busyFrame = [&] {
        const auto phase = static_cast<float>(++count % 50);
        for (size_t i = 0; i < 60; ++i) {
            // The 60 colours and 60 places fall on different pictures: i 2 colours picture 7 and
            // moves picture 6. The crowd must hold at least 179 pictures.
            pictures[i * 3 + 1]->SetColour({1, phase / 50, 0});
            pictures[i * 3]->GetRect().SetAnchoredPosition({phase, static_cast<float>(i)});
        }
        for (int i = 0; i < 12; ++i) {
            char digits[8];
            // The numbers stay between 100 and 999, so three digits fit the buffer. In the first
            // frame label 0 shows 107 and label 1 shows 138.
            numbers[i]->SetText({digits, std::to_chars(digits, std::end(digits), 100 + (count * 7 + i * 31) % 900).ptr});
        }
        frame();
    };
    bench.Compare("with 60 colours, 60 places and 12 numbers changed", busyFrame, "the same copy", copyVertices, 80);

    SceneObject& shot = SceneObject::Make("Shot");
    // The shot is no part of the battle's tree, so this adds a change on the stage to the same
    // interface work.
    bench.Time("the same while things come and go on the stage", [&] {
        shot.SetActive(!shot.IsActive());
        busyFrame();
    });

    bench.Figure("ms to open a window with 80 texts and 200 new letters", OpenWordyWindow(battle), 6);
}

}  // namespace tallivar
