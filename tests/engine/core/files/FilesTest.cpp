/*
 * Tests the way of a file from a request to the disk, and the preferences built on it. A request
 * holds a function that makes the text and a callback that gets null or an error; the fixture
 * gathers the answers in order. Under simulated time writing happens at once, while InsistOnThread
 * moves it to a thread, which some tests hold up with an unfulfilled promise. Restarting the
 * engine on the same folder shows what was really stored.
 */
#include <gmock/gmock.h>

#include <future>
#include <limits>

#include "engine/core/Engine.h"
#include "engine/core/System.h"
#include "engine/core/files/FileWriter.h"
#include "engine/core/files/Preferences.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/TrialDisk.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class FilesTest : public testing::Test {
protected:
    FilesTest() { Restart(); }

    void Restart() {
        // The old engine is destroyed before the new one is made, so references to its services
        // end here and have to be fetched again.
        engine.emplace();
        The<System>().Begin({{}, folder.Path()});
    }
    void Put(const std::string& name, const std::string& text) {
        The<FileWriter>().Put(
            folder.Path() / name, [text] { return text; },
            [this, text](const DiskError* error) { answers.push_back(error ? text + " failed" : text); });
    }
    // Stands in for a missing file only; a file that exists but can't be read still throws.
    std::string Contents(const Path& name) { return disk.Read(folder.Path() / name).value_or("(none)"); }

    LogTrace log;
    ContentRoot folder{};
    Disk& disk = Disk::Real();
    std::vector<std::string> answers;
    // Declared last and so destroyed first: files written at the end of the engine may still call
    // back into answers.
    std::optional<Engine> engine;
};

TEST_F(FilesTest, TheRealDiskTellsMissingFromUnreadable) {
    ReplaceFile(disk, folder.Path() / "b", std::string(200'000, 'x'));
    // The shorter text must replace the long one completely, with nothing left of its tail.
    ReplaceFile(disk, folder.Path() / "b", "short");
    SecureFolder(disk, folder.Path() / "a");

    EXPECT_EQ(Contents("b"), "short");
    EXPECT_THAT(disk.List(folder.Path()), ElementsAre("a", "b"));
    EXPECT_EQ(Contents("c"), "(none)");
    EXPECT_THAT(disk.List(folder.Path() / "c"), IsEmpty());
    // The name belongs to a folder, which is an error and not a missing file.
    EXPECT_THROW(Contents("a"), DiskError);
    // On Linux this device refuses every write for lack of space.
    EXPECT_THROW(disk.Write("/dev/full", "no room"), DiskError);
}

TEST_F(FilesTest, UnderSimulatedTimeItIsWrittenAtOnceAndAnsweredInTheNextFrame) {
    Put("new/folder/log", "one");
    // Fails because "log" is already a file and can't serve as a folder as well.
    Put("new/folder/log/below", "two");
    EXPECT_EQ(Contents("new/folder/log"), "one");
    EXPECT_THAT(answers, IsEmpty());
    engine->Step();
    EXPECT_THAT(answers, ElementsAre("one", "two failed"));
}

TEST_F(FilesTest, FramesGoOnWhileTheDiskIsBusyAndOnlyTheNewestTextIsMade) {
    FileWriter& writer = The<FileWriter>();
    writer.InsistOnThread();
    std::promise<std::string> slowText;
    // The writer's thread waits inside this function until the promise is kept, so the requests
    // after it pile up. A shared_future is used because its get may be called in a const lambda
    // and because it can be copied.
    writer.Put(
        folder.Path() / "slow", [text = slowText.get_future().share()] { return text.get(); }, nullptr);
    writer.Put(
        folder.Path() / "log", []() -> std::string { throw std::logic_error("replaced, so never made"); },
        [this](const DiskError* error) { answers.push_back(error ? error->what() : "one"); });
    Put("log", "two");

    // If frames waited for the disk this would never return, since the promise is kept only
    // afterwards.
    engine->Run(1);
    EXPECT_THAT(answers, IsEmpty());
    slowText.set_value("at last");
    writer.Finish();
    EXPECT_THAT(answers, ElementsAre("one", "two"));
    EXPECT_EQ(Contents("log"), "two");
}

TEST_F(FilesTest, AnUrgentFileIsWrittenBeforeOthersThatWait) {
    FileWriter& writer = The<FileWriter>();
    writer.InsistOnThread();
    std::promise<std::string> slowText;
    writer.Put(
        folder.Path() / "slow", [text = slowText.get_future().share()] { return text.get(); }, nullptr);
    Put("options", "options");
    // Both overtake the options, which were asked for first, but keep their order among
    // themselves.
    for (const char* name : {"save", "second save"}) {
        writer.Put(
            folder.Path() / name, [name] { return name; }, [this, name](const DiskError*) { answers.push_back(name); },
            FileWriter::Urgent::Yes);
    }
    slowText.set_value("at last");
    writer.Finish();
    EXPECT_THAT(answers, ElementsAre("save", "second save", "options"));
}

TEST_F(FilesTest, ACallbackThatWaitsForTheDiskKeepsTheOrderOfCallbacks) {
    The<FileWriter>().Put(
        folder.Path() / "log", [] { return "one"; },
        [this](const DiskError*) {
            Put("log", "three");
            // Waits for the disk from inside a callback. The answer for "two", asked for earlier,
            // must still come before the one for "three".
            The<FileWriter>().Finish();
        });
    Put("log", "two");
    engine->Step();
    EXPECT_THAT(answers, ElementsAre("two", "three"));
}

TEST_F(FilesTest, PendingFilesAreWrittenBeforeAPauseAndBeforeTheEnd) {
    The<FileWriter>().InsistOnThread();
    const Subscription pending = The<FileWriter>().onLastChance.Add([this] {
        // The check keeps this from writing again at the end of the engine, when "ended" must be
        // what remains.
        if (answers.empty()) Put("log", "paused");
    });
    The<System>().ReportBackground(true);
    // There was no step in between, so the report itself must have waited for the file and its
    // callback.
    EXPECT_THAT(answers, ElementsAre("paused"));

    Put("log", "ended");
    engine.reset();
    EXPECT_EQ(Contents("log"), "ended");
}

TEST_F(FilesTest, PreferencesAreAValueALineAndKeepTheirTypes) {
    Preferences& before = The<Preferences>();
    // Moves this key to the end of the file, although it is set first.
    before.WriteLast("a long one");
    before.Set("a long one", "line\n\"two\" \xFF");
    before.Set("count", 3);
    before.Set("volume", 1.f);
    // A value that isn't a number is not stored, and the volume stays 1.0.
    before.Set("volume", std::numeric_limits<float>::quiet_NaN());
    before.Set("gone", 1);
    before.Delete("gone");
    before.Save();
    EXPECT_EQ(Contents("preferences.json"), "{\n  \"count\": 3,\n  \"volume\": 1.0,\n  \"a long one\": \"line\\n\\\"two\\\" \uFFFD\"\n}\n");

    Restart();
    const Preferences& after = The<Preferences>();
    EXPECT_EQ(after.Int("count"), 3);
    // A whole number can be read as a float, but not the reverse: asking for the volume, 1.0, as
    // an Int gives the fallback.
    EXPECT_EQ(after.Float("count"), 3);
    EXPECT_EQ(after.Text("count", "other"), "other");
    EXPECT_EQ(after.Int("volume", -1), -1);
    EXPECT_FALSE(after.Has("gone"));
}

TEST_F(FilesTest, DamagedPreferencesAreKeptOnceBeforeTheyAreWrittenOver) {
    const std::string damaged = "{\"count\": 3, \"name\": \"Zo\xEB\"}";
    // The second start finds the same damage again, which must not make a second copy.
    for (int start = 0; start < 2; ++start) {
        disk.Write(Preferences::File(), damaged);
        Restart();
        // One invalid byte counts as damage, yet what can be read is still used.
        EXPECT_EQ(The<Preferences>().Int("count"), 3);
        The<Preferences>().Save();
    }
    const std::vector<std::string> kept = disk.List(DamagedFileCopy::Folder());
    ASSERT_EQ(kept.size(), 1u);
    EXPECT_EQ(Contents(DamagedFileCopy::Folder() / kept[0]), damaged);
    EXPECT_THAT(log.warnings.at(0), HasSubstr(kept[0]));
    EXPECT_THAT(Contents("preferences.json"), HasSubstr("Zo\uFFFD"));
}

TEST_F(FilesTest, PreferencesThatAreNoRecordAreDamaged) {
    // The first two are valid JSON but not records, and the third breaks off. Three different
    // texts leave three copies.
    for (const char* text : {"[1]", "7", "{\"count\": 3,"}) {
        disk.Write(Preferences::File(), text);
        Restart();
        EXPECT_FALSE(The<Preferences>().Has("count"));
    }
    EXPECT_EQ(disk.List(DamagedFileCopy::Folder()).size(), 3u);
}

TEST_F(FilesTest, PreferencesThatCanNeitherBeReadNorMovedAreLeftAlone) {
    TrialDisk trial(folder.Path());
    trial.Plant(Preferences::File(), "precious");
    trial.mishap = {.call = 1, .isLast = true};
    The<FileWriter>().SetDisk(trial);
    The<Preferences>().Set("count", 1);

    trial.Restart();
    trial.mishap = {.call = 1};
    // The old text can be neither read nor put aside here, so saving has to fail rather than
    // overwrite it.
    The<Preferences>().Save([this](const DiskError* error) { answers.push_back(error ? "failed" : "saved"); });
    EXPECT_THAT(answers, ElementsAre("failed"));
    EXPECT_EQ(trial.Peek(Preferences::File()), "precious");

    // With the disk working again the old text is first kept in the folder for damaged files, and
    // then the new preferences take its place.
    The<Preferences>().Save();
    EXPECT_THAT(trial.TextsIn(DamagedFileCopy::Folder()), ElementsAre("precious"));
    EXPECT_THAT(*trial.Peek(Preferences::File()), HasSubstr("count"));
}

}  // namespace
}  // namespace tallivar
