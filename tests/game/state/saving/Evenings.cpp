/*
 * Provides the tables, the engine and the save texts that the saving tests share. `Boot` replaces
 * the engine, and `Start` and `QuitAndStart` build on it. The disk and the folder belong to the
 * fixture and outlive each engine, so what one engine wrote can be loaded by the next. The
 * remaining helpers plant saves and look into them.
 */
#include "tests/game/state/saving/Evenings.h"

#include "engine/core/System.h"
#include "engine/core/fields/Json.h"
#include "engine/core/files/FileWriter.h"
#include "game/state/saving/UserSaveData.h"
#include "game/state/settings/UserData.h"

namespace tallivar {

// The rows start on the fourth line, below the column names and two lines with one sign each.
std::string TableText(std::string_view columns, std::string_view lines) { return Format("{0}\n#\n!\n{1}", columns, lines); }

TableFiles SmallTables() {
    TableFiles files;
    files.Put("Config/token", TableText("id,icon", "1,token_1\n2,token_2\n"));
    files.Put("Config/Fodder", TableText("id,icon", "3,fodder_3\n15,fodder_15\n"));
    // A comma separates columns and a semicolon separates the items within one cell, so agent 1
    // has the skills 101 and 102.
    files.Put("Config/Agent", TableText("id,skillIDs", "1,101;102\n"));
    files.Put("Config/AgentSkill", TableText("id,handbookUnlockCostNum", "101,0\n102,300\n"));
    files.Put("Config/TalentSet", TableText("id,talent1List,talent2List,talent3List", "1,101;102,,301\n"));
    files.Put("Config/Talent", TableText("id,maxLv,affixesIDList,upgradeCost", "101,2,1;2,50;100\n102,3,3,20\n301,1,4,10\n"));
    files.Put("Config/EnhanceTemplate", TableText("id,enhanceTags,unlockCondition,handbookUnlockCostNum",
                                                  "11,,,0\n12,,,50\n13,Module_Fire_100,achievementclaimed(1),0\n31,,,80\n"));
    files.Put("Config/RandomStuffData", TableText("id,maxCount,isUnique,enhanceID", "1,3,0,11\n2,2,1,11\n3,2,0,12\n4,-3,0,11\n"));
    files.Put("Config/GiftPackage", TableText("id,stuffTypes,stuffIDs,stuffNums",
                                              "5,Token;Fodder,1;3,100;1\n6,GiftPackage;Token,5;2,2;1\n7,Token;GiftPackage,1;7,1;1\n"));
    // The three cost lists are matched by position. Offer 2 names token 2 twice, with 2 and 1, so
    // a buyer needs three in all.
    files.Put("Config/Commodity", TableText("id,stuffTypeList,stuffIDList,stuffNumList,costStuffTypeList,costStuffIDList,costStuffNumList",
                                            "1,Fodder,15,1,Token,1,60\n2,GiftPackage,5,1,Token;Fodder;Token,2;15;2,2;1;1\n"));
    for (const char* unused : {"Config/achievement", "Config/BattlePass"}) files.Put(unused, TableText("id,icon", ""));
    files.Put("Config/KeyValueDefine/GlobalDefine", R"({ "battlePassPurchaseLevelCostStuffType": "Token",
        "battlePassPurchaseLevelCostStuffID": 2, "battlePassPurchaseLevelCostStuffCount": 7,
        "StartGamblingCostStuffType": "Token", "StartGamblingCostStuffID": 1, "StartGamblingCostStuffNum": 30,
        "GamblingHistoryMaxCount": 20 })");
    files.Put("Config/FirstTimeUnlockShow",
              TableText("unlockType,unlockCondition", "Handbook,achievementcomplete(1)\nBattlePass,achievementcomplete(2)\n"));
    return files;
}

// The constructor calls this too, and then an override in a derived fixture isn't used yet.
// `emplace` destroys the old engine before it creates the next, so two never exist together. The
// writer gets the trial disk before the game is entered.
void Evenings::Boot() {
    engine.emplace();
    The<System>().Begin({{}, folder.Path()});
    The<FileWriter>().SetDisk(disk);
}

void Evenings::Start() {
    Boot();
    Game().EnterSinglePlayerGame();
}

void Evenings::QuitAndStart() {
    // Must come before `Start`, which destroys the engine together with its pending writes.
    The<FileWriter>().SaveWhatIsPending();
    Start();
}

std::string Evenings::MirrorText() { return Visitor::UserData()->GetGameManagerSave(); }

// Replaces the whole preferences file. `Dump` escapes the save, which is itself JSON, as one
// string. Plant it before the boot that should read it.
void Evenings::PlantMirror(const std::string& text) {
    Json preferences;
    preferences.Set("SaveGameManagerKey", text);
    disk.Plant(folder.Path() / "preferences.json", preferences.Dump());
}

std::string Evenings::SaveWith(std::string_view module, std::string_view entry, std::string text) {
    UserSaveData leaf, root;
    leaf.TrySetData(entry, std::move(text));
    root.SaveVersion = 1;
    root.ModuleVersions.emplace().emplace_back(module, 1);
    // The leaf is stored as text inside the root. An entry "pages" with "2" becomes the string
    // {"DataSet":{"pages":"2"}} under the module's name.
    root.TrySetData(module, leaf.ToString());
    return root.ToString();
}

std::string Evenings::StoredEntry(std::string_view module, std::string_view entry) const {
    // `leafText` points into `root`, so `root` has to stay alive. A missing or unreadable file
    // ends in an exception here, not in one of the two texts below.
    const UserSaveData root = UserSaveData::FromString(FileText()).value();
    const std::string* leafText = root.TryGetData(module);
    if (!leafText) return "(no leaf)";
    const UserSaveData leaf = UserSaveData::FromString(*leafText).value();
    return leaf.TryGetData(entry) ? *leaf.TryGetData(entry) : "(no entry)";
}

}  // namespace tallivar
