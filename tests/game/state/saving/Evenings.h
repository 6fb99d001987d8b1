#pragma once

#include <gmock/gmock.h>

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Engine.h"
#include "game/config/table/TableSet.h"
#include "game/state/saving/GameManager.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/TrialDisk.h"

namespace tallivar {

// Small tables that don't change with the game's content:
//   talents        line 0: 101 (50, 100 Coin), 102 (three levels, but a price for one); line 1: none; line 2: 301 (10 Coin)
//   enhancements   11 free, 12 and 31 with a price, 13 with a condition
//   draws          1 (three copies of 11), 2 (two, unique), 3 (two of 12), 4 (a count below 0)
//   packages       5 = 100 Coin and a fodder 3; 6 = two of 5 and a Gem; 7 = a Coin and itself
//   offers         1 = a fodder 15 for 60 Coin; 2 = a package 5 for 2 Gem, a fodder 15 and 1 Gem
//   numbers        a Gem buys 7 stamps of a pass, and 30 Coin a turn of the slot machine; the process keeps them
//   places         BattlePass and Handbook, each with a condition
TableFiles SmallTables();
std::string TableText(std::string_view columns, std::string_view lines);

// The device of one player, on which a test starts the game again and again.
class Evenings : public testing::Test {
protected:
    explicit Evenings(TableFiles files = SmallTables()) : tables(std::move(files)) { Boot(); }

    // Ends the running engine without notice, as a crash does, and creates a new one in which nothing is loaded yet.
    virtual void Boot();
    // Calls `Boot` and enters the game.
    void Start();
    // Quits as the application does, which saves what is pending, and starts again.
    void QuitAndStart();
    void Frame(double seconds = 1.0 / 60) { engine->Step(seconds); }
    static GameManager& Game() { return *GameManager::instance(); }

    // The save file, the copies that were kept, and the mirror
    Path SaveFile() const { return folder.Path() / "GameSave" / "game_manager_save.json"; }
    Path KeptFolder() const { return folder.Path() / "GameSave" / "kept"; }
    std::string FileText() const { return disk.Peek(SaveFile()).value_or("(no file)"); }
    static std::string MirrorText();
    void PlantMirror(const std::string& text);

    // A save of the current version with one entry, and one entry of the save file
    static std::string SaveWith(std::string_view module, std::string_view entry, std::string text);
    std::string StoredEntry(std::string_view module, std::string_view entry) const;

    LogTrace log;
    ContentRoot folder{};
    TrialDisk disk{folder.Path()};
    TableSet tables;
    TableSet::Use inUse{tables};
    std::optional<Engine> engine;
};

}  // namespace tallivar
