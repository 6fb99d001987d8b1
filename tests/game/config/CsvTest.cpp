/*
 * Checks how CSV text becomes cells, lines and typed values, and how changed cells are written
 * back. The early tests follow that path: ParseCsv cuts the raw text, CSV finds the header, key
 * marks, defaults and types, and CSVLine converts single cells. The later ones call the parsers
 * for lists and records inside a cell directly, and then the writer. Input that can't be used is
 * expected as a complaint or a fallback value, not as an exception.
 */
#include "game/config/enums/EnhanceKinds.h"
#include "game/config/table/CSVLine.h"
#include "game/config/table/cells/ValueLists.h"
#include "game/spare/config/editing/CSVWriteFile.h"
#include "game/spare/config/table/cells/CsvStructCodec.h"
#include "tests/game/config/OwnTables.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using Texts = std::vector<std::string>;
using Csv = OwnTables;

TEST_F(Csv, CutsTextIntoCells) {
    // A line break inside quotes becomes \r\n. If text follows a closing quote, as in `"ab"cd,ef`,
    // the cell stays open and takes in the comma and the rest of the text. An empty line is a row
    // without cells, but a lone comma makes two empty cells.
    const std::pair<const char*, std::vector<Texts>> cases[] = {
        {"a,\"b,c\",d", {{"a", "b,c", "d"}}},
        {"\"a\"\"b\",c\"d", {{"a\"b", "c\"d"}}},
        {"\"a\nb\", c \r\nd\re\n", {{"a\r\nb", " c "}, {"d"}, {"e"}}},
        {"\"ab\"cd,ef", {{"abcd,ef\r\n"}}},
        {"\"open\n", {{"open\r\n"}}},
        {"a,\n,\n\nb", {{"a", ""}, {"", ""}, {}, {"b"}}},
    };
    for (const auto& [text, expected] : cases) {
        std::vector<Texts> rows;
        for (const CsvRow& row : ParseCsv(text)) {
            rows.emplace_back();
            for (const CsvCell& cell : row.cells) rows.back().push_back(cell.text);
        }
        EXPECT_EQ(rows, expected) << text;
    }
}

TEST_F(Csv, RecognisesMarksDefaultsTypesAndLines) {
    // Both id and level carry a key mark, so a line's key is its two cells joined without a
    // separator: 3 and 12 give 312. The line with the key 51 is number 10, because the break
    // inside the quoted name counts too.
    const CSV csv("t", "\xEF\xBB\xBFid,level,name,#note\n#id,#level,,\n,9,nobody\n!int,int\n3,12,,x\n# remark\n\n4,,\"two\nlines\"\n5,1\n");
    ASSERT_EQ(csv.Lines().size(), 3u);
    EXPECT_EQ(csv.GetValueByLineAndRow("312", "name"), "nobody");
    EXPECT_EQ(csv.GetValueByLineAndRow("4", "level"), "") << "keys have no defaults";
    EXPECT_EQ(csv.GetValueByLineAndRow("312", "#note"), "");
    EXPECT_EQ(csv.FindLine("51")->row.line, 10);
    const std::pair<std::string_view, std::string_view> wanted[] = {{"name", "nobody"}, {"level", "1"}};
    EXPECT_EQ(csv.GetDataByNameAndValue(wanted), csv.FindLine("51"));
    EXPECT_THAT(csv.HeaderTypes(), ElementsAre("int", "int", "string", "string"));
    EXPECT_TRUE(csv.Complaints().empty());
}

TEST_F(Csv, ReportsWhyLinesAreSkipped) {
    // Without a row of types, the line after the marks is read as the defaults. Their first cell
    // must be empty, which is why 0,nobody is rejected.
    const std::pair<const char*, const char*> cases[] = {
        {"a", "t.csv: the file is empty"},
        {"alone\n#\n1\n", "t.csv:1: a table needs at least two columns"},
        {"id,name\nid,name\n!\n1,a\n", "t.csv:2: id: no key marks"},
        {"id,name\n#,\n0,nobody\n", "t.csv:3: id: this line is taken for the defaults"},
        {"id,name\n#,\n!\n,nobody\n", "t.csv:4: id: the key is empty"},
    };
    for (const auto& [text, complaint] : cases) {
        const CSV csv("t", text);
        EXPECT_TRUE(csv.Lines().empty()) << text;
        ASSERT_EQ(csv.Complaints().size(), 1u) << text;
        EXPECT_THAT(csv.Complaints()[0].ToString(), testing::StartsWith(complaint));
    }
}

template <class T>
void ExpectCell(const char* cell, const T& expected, std::size_t complaintCount) {
    // The cell is pasted in unquoted, so a comma in it would start another column. T comes from
    // the type of `expected`: 25.f asks for a float.
    const CSV csv("t", "id,cell\n#,\n!\n1," + std::string(cell));
    TableComplaints complaints;
    EXPECT_EQ(CSVLine(csv, csv.Lines()[0], complaints).Get<T>("cell"), expected) << cell;
    EXPECT_EQ(complaints.size(), complaintCount) << cell;
}

TEST_F(Csv, InvalidCellsKeepTheDefaultAndAreReported) {
    using enum EnhanceSeriesType;
    ExpectCell(" 12", 12, 0);
    ExpectCell("1.5", 0, 1);
    ExpectCell("", 0, 0);
    ExpectCell("2.5e1", 25.f, 0);
    ExpectCell("TRUE", true, 0);
    ExpectCell("true ", false, 1);
    ExpectCell("yes", false, 1);
    ExpectCell(";3;;4;", List<int>{3, 4}, 0);
    ExpectCell("3;x;4", List<int>{3, 0, 4}, 1);
    ExpectCell("a;; b", List<std::string>{"a", " b"}, 0);
    ExpectCell(" ice", ice, 0);
    ExpectCell("Ice", fire, 1);
    // A number without a name is kept and still reported. Names in a list match in any case,
    // unlike the single Ice above, so just water falls back to fire.
    ExpectCell("99", EnhanceSeriesType{99}, 1);
    ExpectCell("Electric;ICE;water", List<EnhanceSeriesType>{electric, ice, fire}, 1);
}

TEST_F(Csv, ValueListsKeepBracesAndQuotesWhole) {
    using namespace ConfigUtil;
    EXPECT_THAT(SplitEx("a;;b", ';', SplitOptions::None), ElementsAre("a", "", "b"));
    EXPECT_THAT(Parser2List("{a;{b;c}};;d"), ElementsAre("{a;{b;c}}", "d"));
    // The quoted part runs from the first quote to the last one, so the c between two quoted texts
    // isn't split off.
    EXPECT_THAT(Parser2List("x;\"a;b\";c;\"d\";y"), ElementsAre("x", "\"a;b\";c;\"d\"", "y"));
    EXPECT_THAT(Parser2List("a\";b"), ElementsAre("a\"", "b"));
    EXPECT_EQ(ValueListToText({"a;b", "c"}), "{a;b}#c");
    EXPECT_EQ(Parser2Vector3("1#2"), Vec3(1, 2, 0));
    EXPECT_EQ(Parser2Vector3("5"), Vec3(0));
    EXPECT_TRUE(ConfigUtil::ToBool("no"));
    EXPECT_FALSE(ConfigUtil::ToBool("FALSE"));
}

struct Knot {
    int a = 0, b = 0;
    EnhanceSeriesType series{};

    bool operator==(const Knot&) const = default;
    static void Describe(Fields<Knot>& f) {
        f("series", &Knot::series);
        // The marks give the positions in a cell: 1===2===ICE fills a, b and then the unmarked
        // series, whatever the order of these lines.
        f("b", &Knot::b).Mark(CsvStructCodec::CsvIndex, "1");
        f("a", &Knot::a).Mark(CsvStructCodec::CsvIndex, "0");
    }
};

TEST_F(Csv, RecordsInACellGoByPositionOrName) {
    EXPECT_THAT(CsvStructCodec::ParseStructArray<Knot>("1===2===ICE===9;b=2===a = 1;;B=2"),
                ElementsAre(Knot{1, 2, EnhanceSeriesType::ice}, Knot{1, 2}, Knot{0, 2}));
}

TEST_F(Csv, ChangingCellsLeavesAllElseAsWritten) {
    CSVWriteFile file(CSV("t", "id,level,name,size\r\n#,#\r\n,,nobody\r\n!int\r\n1,2,\"a,b\",3\r\n1,3\r\n"));
    file.ChangeCellValue("12", "size", "4;5");
    file.ChangeCellValue("13", "size", "say \"when\"");
    file.ChangeCellValue("14", "size", "no such line");
    file.ChangeCellValue("12", "weight", "no such column");
    EXPECT_EQ(file.GetResultString(),
              "id,level,name,size\r\n#,#\r\n,,nobody\r\n!int\r\n1,2,\"a,b\",\"4;5\"\r\n1,3,,\"say \"\"when\"\"\"\r\n");
    EXPECT_EQ(file.GetCsvCellValue("12", "size"), "4;5");
}

}  // namespace
}  // namespace tallivar
