/*
 * Checks the store that keeps values in one file per user and slot, and the slot manager built on
 * it. A test changes a store, lets the engine run past the save delay or saves at once, then loads
 * a second store from the same disk, so that values come from the file and not from memory.
 * Failures are provoked through damaged texts or a folder that can't be written.
 */
#include "engine/core/time/Calendar.h"
#include "game/Framework/boot/Visitor.h"
#include "game/spare/state/settings/stores/LoadSaveDataAction.h"
#include "game/state/settings/SaveDataManager.h"
#include "game/state/settings/stores/SaveDataForFile.h"
#include "game/state/settings/stores/SaveSlotManager.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class FileStore : public Evenings {
protected:
    // Each call creates a separate store and reads the disk again. Without a user id the file is
    // `mainFile`.
    std::shared_ptr<SaveDataForFile> Loaded(const SaveSettingForFile& setting = {}, std::string userId = {}) {
        auto store = std::make_shared<SaveDataForFile>(std::move(userId), folder.Path(), "account", setting);
        store->LoadData();
        return store;
    }

    const Path mainFile = folder.Path() / "savedatas" / "account.sav";
};

TEST_F(FileStore, ValuesAreReadBackWithOrWithoutALengthInFront) {
    const auto store = Loaded();
    // Loading without a file has already written an empty one.
    EXPECT_EQ(disk.Peek(mainFile), "{}");
    store->SetFloat("volume", 0.1f);
    store->SetInt("count", 2);
    store->SetString("name", std::string(200, 'x'));
    // Changes are written after five seconds, so this runs just past that.
    engine->Run(5.1);
    EXPECT_EQ(Loaded()->GetFloat("volume"), 0.1f);

    disk.Plant(mainFile, store->JsonBytes() + "spare");
    EXPECT_TRUE(Loaded()->GetBool("count"));
    // A text that is no number reads as 0. The fallback 9 is only for a key that doesn't exist, as
    // the next line shows.
    EXPECT_EQ(Loaded()->GetFloat("name", 9), 0);
    EXPECT_EQ(Loaded()->GetFloat("absent", 9), 9);
}

TEST_F(FileStore, ADamagedFileFailsTheLoadAndIsNotOverwritten) {
    for (const char* text : {"", "{\"token\":"}) {
        disk.Plant(mainFile, text);
        SaveDataForFile store("", folder.Path(), "account");
        LoadSaveDataAction step(store);
        step.Start();
        EXPECT_EQ(step.FailReason(), "存档读取失败:");
        store.SetInt("count", 1);
        // Longer than the save delay, so a store that ignored its failed load would have replaced
        // the file by now.
        engine->Run(6);
        EXPECT_EQ(disk.Peek(mainFile), text);
    }
}

TEST_F(FileStore, UserIdsAndSlotNamesAreEscapedInPaths) {
    // Dots and slashes of the user id are escaped, so "../" can't lead out of the folder. Other
    // characters are escaped byte by byte in UTF-8, but the space stays.
    EXPECT_EQ(Loaded({}, "../a%")->GetFilePath("渡 1"), folder.Path() / "savedatas" / "account_%2E%2E%2Fa%25_%E6%B8%A1%201.sav");
}

TEST_F(FileStore, TheDebugLogHoldsNoValues) {
    SaveSettingForFile setting;
    setting.debugMode = true;
    const auto store = Loaded(setting, "u");
    store->SetString("token", "secret");
    store->SaveDataNow();
    store->LoadData();
    // The log names the key with its user prefix and gives only the length, 6 for "secret".
    EXPECT_THAT(log.lines, Contains("[Debug Slot_u]:SetString:key=u_token length=6"));
    EXPECT_THAT(log.lines, Not(Contains(HasSubstr("secret"))));
}

TEST_F(FileStore, EachMinuteHasOneBackup) {
    The<Calendar>().Set({2025, 3, 9, 7, 5});
    for (const char* text : {R"({"a":"1"})", R"({"a":"2"})"}) {
        disk.Plant(mainFile, text);
        Loaded({.autoBackup = true});
    }
    // The name joins year, month, day, hour and minute without padding: 2025, 3, 9, 7, 5. The
    // clock isn't moved between the two loads, so the second backup replaces the first.
    EXPECT_EQ(disk.Peek(folder.Path() / "savedatas_backup" / "account_20253975.sav"), R"({"a":"2"})");
}

TEST_F(FileStore, ValuesAreEncryptedAndAShortKeyIsRefused) {
    // DES needs a key of exactly eight bytes. "short" has five, so that store reports an error
    // instead.
    const SaveSettingForFile setting{.encryptType = EncryptType::DES, .cipherKey = "harbour!", .cipherStartVector = "lanterns"};
    const auto store = Loaded(setting);
    store->SetString("tide", "low");
    store->SaveDataNow();
    EXPECT_EQ(disk.Peek(mainFile), R"({"QqehYdwkSK4=":"Cu3347zJwN0="})");
    EXPECT_EQ(Loaded(setting)->GetString("tide"), "low");

    Loaded({.encryptType = EncryptType::DES, .cipherKey = "short"});
    EXPECT_THAT(log.errors, ElementsAre(HasSubstr("without its cipher")));
}

// Notes each hook as a word, so that one comparison checks both the order and the number of calls.
class NotingRecord : public SubSaveData {
public:
    std::string heard;

private:
    void OnInitHandle() override { heard += "init "; }
    void OnLoadAfterHandle(const std::string&) override { heard += "loaded "; }
    void OnSaveBeforeHandle(const std::string&) override { heard += "saving "; }
    void OnSaveAfterHandle(const std::string&) override { heard += "saved "; }
    void OnDataDeletedHandle() override { heard += "deleted"; }
};

TEST_F(FileStore, ADirtyChildOfARecordMakesTheStoreSaveOnce) {
    const auto store = Loaded();
    NotingRecord record, child;
    // Both registrations are repeated, yet the child must hear each hook once. Only the child is
    // marked dirty, so its change has to reach the store through the record. Twelve seconds leave
    // time for a second save, which must not happen.
    for (int twice = 0; twice < 2; ++twice) record.CreateChildren(child);
    for (int twice = 0; twice < 2; ++twice) store->RegisterSubData(record);
    child.SetDirty();
    engine->Run(12);
    store->DeleteAll();
    EXPECT_EQ(child.heard, "init loaded saving saved deleted");
}

TEST_F(FileStore, SlotsHaveDescriptionsAndPictures) {
    SaveSlotManager& slots = *Visitor::SaveSlot();
    slots.SaveSlot("one", std::nullopt);
    EXPECT_THAT(log.errors, ElementsAre("该存档模块不支持槽!"));

    Visitor::SaveData()->SetDefault(Loaded());
    slots.Init(std::make_shared<SaveDataForFile>("", folder.Path(), "slots"));
    std::string heard;
    Visitor::SaveData()->defaultEvent.OnSaveFailHandle.Add(&log, [&] { heard += "store failed; "; });
    slots.OnSlotChangedHandle.Add(&log, [&](const std::string& slot) { heard += slot + " changed; "; });

    // Two pixels by one, with four bytes each, make the eight bytes.
    const Snapshot picture{{2, 1}, {1, 2, 3, 4, 5, 6, 7, 8}};
    Visitor::SaveData()->SetData("wave", 4);
    slots.SaveSlot("one", SlotParamData{picture, "Salt market"}, [&](const std::string&) { heard += "saved; "; });
    Visitor::SaveData()->SetData("wave", 5);
    slots.LoadSlot("one");
    EXPECT_EQ(Visitor::SaveData()->GetData("wave", 0), 4);

    // A new store on the same file proves that the picture and the text were written to the disk.
    const auto descriptions = std::make_shared<SaveDataForFile>("", folder.Path(), "slots");
    slots.Init(descriptions);
    descriptions->LoadData();
    EXPECT_EQ(slots.Descriptions()->GetSlotParamData("one").value().icon, picture);
    EXPECT_EQ(slots.Descriptions()->GetSlotParam("one"), "Salt market");

    slots.DeleteSlot("one");
    EXPECT_FALSE(slots.HasSlot("one") || slots.Descriptions()->HasSlotParam("one"));
    disk.unwritable.insert(mainFile.parent_path());
    slots.SaveSlot("two", std::nullopt, nullptr, [&](const std::string& slot, const std::string&) { heard += slot + " failed"; });
    // The change is reported before the success callback, and loading reports one too. The failed
    // save of "two" reaches the store's event first, then the callback, and reports no change.
    EXPECT_EQ(heard, "one changed; saved; one changed; store failed; two failed");
}

}  // namespace
}  // namespace tallivar
