/*
 * Runs the file helpers against real files, where one helper's work is mostly checked by reading
 * it back through another. The fixture makes a fresh folder before a test and deletes it
 * afterwards, so the file tests don't depend on one another's leftovers. The encoding tests at the
 * end need no folder and work on bytes in memory.
 */
#include "game/common/data/Files.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/core/Engine.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

class FilesTest : public testing::Test {
protected:
    void SetUp() override { CreateFolder(root); }
    void TearDown() override { DeleteFolder(root); }

    Engine engine;
    LogTrace log;
    // The process id keeps test processes that run side by side out of each other's folder.
    const std::filesystem::path root = testing::TempDir() + "tallivar-files-" + std::to_string(getpid());
};

TEST_F(FilesTest, LinesAreAppendedAndReadWithAnyEnding) {
    // The byte order mark must not end up in "one", and a lone \r ends a line just as \r\n does,
    // so \r\r closes "two" and then an empty line.
    WriteTxtFile(root / "a.txt", "\xEF\xBB\xBFone\r\ntwo\r\r");
    EXPECT_TRUE(WriteFile(root / "a.txt", true, {"three"}));
    EXPECT_FALSE(CreateFile(root / "a.txt"));
    EXPECT_THAT(*ReadTxtFileLine(root / "a.txt"), ElementsAre("one", "two", "", "three"));
    EXPECT_FALSE(ReadTxtFileLine(root / "none.txt"));
    // The parent folder is not made on writing. WriteFile reports that with false, WriteTxtFile by
    // throwing.
    EXPECT_FALSE(WriteFile(root / "no/folder.txt", "x"));
    EXPECT_ANY_THROW(WriteTxtFile(root / "no/folder.txt", "x"));
}

TEST_F(FilesTest, ListsGoDepthFirst) {
    CreateFolder(root / "a/deep");
    CreateFolder(root / "b");
    for (const char* file : {"top.CSV", "a/deep/x.csv", "b/y.txt", "b/z.Csv"}) CreateFile(root / file);
    // A folder's own files come before those of its subfolders, and the extension matches in
    // either case, so z.Csv is found and y.txt is not.
    std::vector<std::string> found = GetFolderFiles(root, true, ".csv");
    for (std::string& file : found) file = GetRelativePath(file, root);
    EXPECT_THAT(found, ElementsAre("/top.CSV", "/a/deep/x.csv", "/b/z.Csv"));
    EXPECT_EQ(CombineFilePath(root / "a", "f"), root.string() + "/a/f");
}

TEST_F(FilesTest, AMoveMakesTheParentAndNeverLosesTheSource) {
    WriteTxtFile(root / "a", "precious");
    EXPECT_TRUE(MoveFile(root / "a", root / "from/plain"));
    EXPECT_EQ(ReadFile(root / "from/plain"), "precious");

    CreateFolder(root / "to/plain");
    // The contents of "from" would merge into "to", but to/plain is a folder and from/plain a
    // file, so the move is refused and the source stays.
    EXPECT_FALSE(MoveFile(root / "from", root / "to")) << "a folder stands where the file should go";
    EXPECT_FALSE(MoveFile(root / "from/plain", root / "from/plain"));
    EXPECT_EQ(ReadFile(root / "from/plain"), "precious");

    DeleteFolder(root / "to/plain");
    EXPECT_TRUE(MoveFile(root / "from", root / "to"));
    EXPECT_EQ(ReadFile(root / "to/plain"), "precious");
    EXPECT_FALSE(FolderExist(root / "from"));
}

TEST_F(FilesTest, AFolderIsNeverMovedIntoItself) {
    CreateFolder(root / "box/box");
    WriteTxtFile(root / "box/box/a", "precious");
    // The last target is the parent: box/box would land on box, the very folder being moved.
    for (const char* target : {"box", "box/box", "box/../box/box/", "."}) {
        EXPECT_FALSE(MoveFile(root / "box", root / target)) << target;
        EXPECT_EQ(ReadFile(root / "box/box/a"), "precious") << target;
    }
    EXPECT_TRUE(MoveFile(root / "box/box", root / "box"));
    EXPECT_EQ(ReadFile(root / "box/a"), "precious");
}

TEST_F(FilesTest, AChineseTableBecomesUtf8Once) {
    WriteTxtFile(root / "t.csv", "id,名字\n1,灯笼\n", EncodingType::GBK);
    EXPECT_EQ(IsGBKOrUTF8(root / "t.csv"), EncodingType::GBK);
    // The first call rewrites the table as UTF-8 with a byte order mark, so the second finds
    // nothing to convert.
    EXPECT_TRUE(CheckAndCollectCSVFormat(root / "t.csv"));
    EXPECT_FALSE(CheckAndCollectCSVFormat(root / "t.csv"));
    EXPECT_EQ(ReadFile(root / "t.csv"), "\uFEFFid,名字\n1,灯笼\n");
    EXPECT_ANY_THROW(CheckAndCollectCSVFormat(root / "none.csv"));
}

TEST(Encodings, AreGuessedFromTheFirstBytes) {
    using enum EncodingType;
    // A character cut off after some leading text still counts as UTF-8, whereas B5 cannot begin a
    // UTF-8 character.
    const std::pair<std::string_view, EncodingType> cases[] = {{"\xFE\xFF", BigEndianUnicode}, {"\xFF\xFE", Unicode}, {"plain", UTF8},
                                                               {"cut \xE7\x81", UTF8},         {"\xB5\xC6", Unknown}, {"", Unknown},
                                                               {"\xEF\xBB", Unknown}};
    for (const auto& [bytes, expected] : cases) EXPECT_EQ(GuessEncoding(bytes), expected) << bytes;
}

TEST(Encodings, ABadCharacterSpoilsOnlyItself) {
    using namespace std::literals;
    // The sv suffix keeps the embedded zeros. The middle unit, D800, is half of a surrogate pair
    // without its partner.
    EXPECT_EQ(DecodeText("a\0\0\xD8z\0"sv, EncodingType::Unicode), "a\uFFFDz");
    EXPECT_EQ(EncodeText("a\U0001F3EEz", EncodingType::GBK), "a?z");
}

}  // namespace
}  // namespace tallivar
