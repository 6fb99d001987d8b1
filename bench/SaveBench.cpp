/*
 * Measures what earning a coin costs a frame, against writing the text of the save straight to a
 * file. Everything happens in a copy of a save: each round adds one coin and steps the engine
 * once, and a second variant also waits for the writer.
 */
#include <fstream>
#include <limits>

#include "engine/core/Engine.h"
#include "engine/core/System.h"
#include "engine/core/files/FileWriter.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/saving/GameManager.h"
#include "game/state/saving/SaveDataService.h"
#include "tests/support/SaveCopy.h"
#include "tools/bench/Bench.h"

using namespace tallivar;

BENCH(Saves) {
    const SaveCopy save("hundredth-evening");
    Engine engine;
    The<System>().Begin({{}, save.Path()});
    FileWriter& writer = The<FileWriter>();
    writer.InsistOnThread();
    GameManager::instance()->EnterSinglePlayerGame();

    // Read once before timing, so the plain write costs no reading and has a save's real size.
    const std::string text = Disk::Real().Read(SaveDataService::LocalSaveFilePath()).value();
    const auto writePlainly = [&] { std::ofstream(save.Path() / "plain.json", std::ios::binary) << text; };
    const auto earnACoin = [&] {
        TokenManager::Instance()->Add(TokenType::Coin, 1);
        engine.Step();
    };
    const auto earnACoinAndWait = [&] {
        earnACoin();
        // Without this wait the round ends with the frame, whether or not the writer is done.
        writer.Finish();
    };

    // No ratio exceeds infinity, so the second comparison is only reported.
    constexpr double notJudged = std::numeric_limits<double>::infinity();
    bench.Compare("a frame that saves 240 KB because of a coin", earnACoin, "writing them plainly", writePlainly, 0.5);
    bench.Compare("the same until it is on the disk", earnACoinAndWait, "writing them plainly", writePlainly, notJudged);
    bench.Time("a frame in which nothing changed", [&] { engine.Step(); });
}
