/*
 * Checks how words reach the labels: from the language tables through keys, placeholders and tags
 * to the finished markup, and on to boxes and backgrounds that take their size from the words. The
 * fixture brings its own small tables and tag settings, so the expected texts don't depend on the
 * game's. Changes of language and, after TraceWrites, writes to labels go into one trace, which
 * shows their order and number as well as the result. Taking the trace empties it, so each check
 * covers what has happened since the last one.
 */
#include "engine/assets/Assets.h"
#include "engine/core/System.h"
#include "engine/render/Cutout.h"
#include "engine/render/Sprite.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/LanguageTables.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/spare/ui/components/words/RichText.h"
#include "game/spare/ui/components/words/TextBackgrounds.h"
#include "game/ui/components/words/LanguageTags.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/RichTagManager.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/components/words/TextSizeFitting.h"
#include "game/ui/components/words/TextSpriteHelper.h"
#include "tests/engine/ui/InterfaceTest.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

// The warn tag becomes a colour, #ff8000 unless a parameter is given, and the parameter hi stands
// for red. The dot tag puts in a text that looks like a tag itself, and the boat tag the text of
// key 1_1.
constexpr const char* tagSettings = R"({ "richTagDatas": [
    { "matchTag": "warn",
      "replaceData": { "is": "MarkupReplaceData", "replaceTag": "color",
                       "replaceValue": { "is": "ColorData", "colorType": "ColorValue", "colorValue": "#ff8000" },
                       "paramReplaceData": { "hi": { "is": "ColorData", "colorSelection": "red" } } } },
    { "matchTag": "dot", "replaceData": { "is": "StringReplaceData", "openingTags": "<warn>" } },
    { "matchTag": "boat", "replaceData": { "is": "LocalizeReplaceData", "localizeId": "1_1" } } ] })";

class LocalizationTest : public InterfaceTest {
protected:
    LocalizationTest() {
        The<Assets>().AddRoot(content.Path());
        languages.AddListener(CHANGED, &log, [this] { trace("CHANGED"); });
    }

    // The fields are pasted into the JSON object as they are, so they come without outer braces
    // and without a comma at the end. The doubled braces are single ones after Format.
    Label& Caption(std::string_view name, std::string_view fields) {
        return *Show(Format(R"({{ "include": "caption", "name": "{0}", {1} }})", name, fields)).Get<Label>();
    }
    // Empties the trace first, so that what happened while the labels were set up doesn't count.
    void TraceWrites() {
        trace.Take();
        Label::Changed().Add(&log, [this](Label& label) { trace(label.ObjectName() + "=" + label.Text()); });
    }

    ContentRoot content{{"settings/RichTagSettings.json", tagSettings}};
    // The Chinese table lacks 1_2 and 1_3 on purpose, and only two languages have a row. That
    // gives the tests a missing text and missing languages. The order of the members matters too:
    // inUse refers to tables, so it must come after it.
    TableSet tables{TableFiles()
                        .Put("Config/language", "id,file\n#key,\n!\nEnglish,text_en\nChinese,text_zh\n")
                        .Put("Config/text_en", "id,text\n#key,\n!\n1_1,Ferry\n1_2,{0} of {1}\n1_3,Press <InputActionId=Dodge>\n")
                        .Put("Config/text_zh", "id,text\n#key,\n!\n1_1,渡船\n")};
    TableSet::Use inUse{tables};
    LocalizationManager& languages = *LocalizationManager::Instance();
};

// The trace holds one entry for each real write. A hidden label is skipped by the switch and
// catches up when it is shown. A key without a text in the new language empties its label, while
// ToLocalizeStr gives missingText for the same key.
TEST_F(LocalizationTest, OneSwitchWritesEachOpenLabelOnce) {
    languages.Init();
    for (const char* name : {"Open", "Hidden", "Detached"}) Caption(name, R"("key": "1_1")");
    Caption("Lacking", R"("key": "1_2")");
    Named("Hidden").SetActive(false);
    TraceWrites();

    // The free function SetText takes the label off its key, so neither the switch nor showing it
    // again brings the ferry back. The second call writes nothing, as the text is already there.
    SetText(Find<Label>("Detached"), "Mine");
    SetText(Find<Label>("Detached"), "Mine");
    languages.ChangeLanguage(LanguageId::Chinese);
    EXPECT_EQ(trace.Take(), "Detached=Mine CHANGED Open=渡船 Lacking=");

    Named("Hidden").SetActive(true);
    Named("Detached").SetActive(false);
    Named("Detached").SetActive(true);
    EXPECT_EQ(trace.Take(), "Hidden=渡船");
    EXPECT_EQ(languages.GetLocalization("1_2"), std::nullopt);
    EXPECT_EQ(ToLocalizeStr("1_2"), missingText);
}

// A label that was there before Init gets its words from Init. One that began without a key
// follows the next switch once it has been given one.
TEST_F(LocalizationTest, ALabelListensFromEnabledToDisabled) {
    Label& early = Caption("Early", R"("key": "1_1")");
    Label& late = Caption("Late", R"("key": "")");
    languages.Init();
    EXPECT_EQ(early.Text(), "Ferry");

    late.Get<LocalizationLabel>()->SetKey("1_1");
    languages.ChangeLanguage(LanguageId::Chinese);
    EXPECT_EQ(late.Text(), "渡船");
}

TEST_F(LocalizationTest, ReportsChangesOfLanguageOnlyAfterInit) {
    languages.ChangeLanguage(LanguageId::Chinese);
    EXPECT_EQ(trace.Take(), "");
    // The two calls of Init report one change between them. The second argument is the secondary
    // language, which can be read without switching to it.
    languages.Init(LanguageId::None, LanguageId::Chinese);
    languages.Init();
    EXPECT_EQ(trace.Take(), "CHANGED");
    EXPECT_EQ(languages.GetSecondaryLocalization("1_1"), "渡船");

    languages.ChangeLanguage(LanguageId::English);
    // Thai has no row in the table. It is still reported and becomes the current language, but the
    // words stay English.
    languages.ChangeLanguage(LanguageId::Thai);
    EXPECT_EQ(trace.Take(), "CHANGED CHANGED");
    EXPECT_EQ(languages.CurrentLanguage(), LanguageId::Thai);
    EXPECT_EQ(languages.GetLocalization("1_1"), "Ferry");
    EXPECT_EQ(languages.Internal_CreateLocalizationCfg(LanguageId::Chinese)->GetText("1_1"), "渡船");
}

TEST_F(LocalizationTest, BeginsWithTheLanguageOfTheDevice) {
    using enum LanguageId;
    // Each row has the tag of the device, the language recognised in it and the language chosen.
    // For zh-TW, traditional Chinese is recognised but has no row in the table, so English is
    // chosen. An unknown or empty tag gives None, and English too.
    const std::tuple<std::string, LanguageId, LanguageId> cases[] = {
        {"zh-CN", Chinese, Chinese}, {"zh-Hans-HK", Chinese, Chinese}, {"zh-TW", ChineseTraditional, English},
        {"de-AT", German, English},  {"tlh", None, English},           {"", None, English}};
    for (const auto& [tag, device, chosen] : cases) {
        The<System>().Begin({.language = tag});
        languages.Init();
        EXPECT_EQ(LanguageOfTag(tag), device) << tag;
        EXPECT_EQ(languages.CurrentLanguage(), chosen) << tag;
    }
}

TEST_F(LocalizationTest, SkipsABrokenRowOfTheLanguages) {
    // The table is replaced before Init reads it. Gullish is no known language, so one row of two
    // remains and Chinese is used.
    tables.Files().Put("Config/language", "id,file\n#key,\n!\nGullish,text_en\nChinese,text_zh\n");
    languages.Init();
    EXPECT_EQ(LanguageCfg::Instance().ConfigList().size(), 1u);
    EXPECT_EQ(languages.GetLocalization("1_1"), "渡船");
    // The exchange takes the expected error out of the log, so that none is left there when the
    // test ends.
    EXPECT_THAT(std::exchange(log.errors, {}), testing::Contains("语言id配置错误：Gullish"));
}

TEST_F(LocalizationTest, FillsPlaceholdersOnlyIfThereAreEnoughArguments) {
    languages.Init();
    // The placeholders are filled first, and the result is then put into the inlay: 3 and 5 give
    // "3 of 5", and that gives "[3 of 5]". With one argument for two places, nothing is filled.
    EXPECT_EQ(
        Caption("A", R"("LocalizationLabel": { "key": "1_2", "extraStrs": ["3", "5"], "isInlay": true, "inlayStr": "[{0}]" })").Text(),
        "[3 of 5]");
    EXPECT_EQ(Caption("B", R"("LocalizationLabel": { "key": "1_2", "extraStrs": ["3"] })").Text(), "{0} of {1}");

    Label& counter = Caption("C", R"("key": "1_1", "UICustomData": { "customData": "1_2" })");
    RefreshByCustomData(counter, 1, 2.5f);
    EXPECT_EQ(counter.Text(), "1 of 2.5");
    // Each refresh begins again with the template 1_2. One argument too few therefore brings back
    // the bare placeholders, not the numbers of the last refresh.
    RefreshByCustomData(counter, 1);
    EXPECT_EQ(counter.Text(), "{0} of {1}");
}

TEST_F(LocalizationTest, ATextThatNamesAKeyIsWrittenAnewWhenThePromptsChange) {
    languages.Init();
    Label& prompt = Caption("Prompt", R"("key": "1_3")");
    const std::string expected = "Press " + ShortPromptText(0, InputActionId::Dodge, InputPromptService::CurrentDeviceType());
    EXPECT_EQ(prompt.Text(), expected);

    // The label's own SetText changes the words but leaves the key in force, unlike the free
    // function used for "Detached". Of the three, only "Prompt" still follows a key whose text
    // names an action, so it alone is written anew.
    prompt.SetText("stale");
    Caption("Plain", R"("key": "1_1")").SetText("stale");
    SetText(Caption("Detached", R"("key": "1_3")"), "mine");
    TraceWrites();
    PromptsChanged().Raise();
    EXPECT_EQ(trace.Take(), "Prompt=" + expected);
}

TEST_F(LocalizationTest, ReplacesOnlyTheGamesOwnTags) {
    languages.Init();
    const std::string confirm = ShortPromptText(0, InputActionId::UIConfirm, InputPromptService::CurrentDeviceType());
    // Names of tags and actions match in any case. A parameter without an entry is used as the
    // value itself, and what follows a second equals sign is dropped: blue=x gives blue. Replaced
    // text isn't converted again, so the warn tag that comes from dot stays. An action may be
    // given by name, with its prefix in quotes or by number, and an unknown one shows its name.
    const std::pair<std::string, std::string> cases[] = {{"<warn=hi>Danger</warn>", "<color=red>Danger</color>"},
                                                         {"<WARN>", "<color=#FF8000FF>"},
                                                         {"<warn=blue=x>", "<color=blue>"},
                                                         {"<dot></dot>", "<warn></dot>"},
                                                         {"<boat/> <boat=Skiff>", "Ferry Skiff"},
                                                         {"<inputactionid=uiconfirm>", confirm},
                                                         {"<InputActionId= \"InputActionId.UIConfirm\">", confirm},
                                                         {"<InputActionId=12>", confirm},
                                                         {"<InputActionId=Juggle>", "Juggle"}};
    for (const auto& [text, converted] : cases) EXPECT_EQ(RichTagManager::Instance()->CovertText(text), converted);
    // Comparisons, foreign tags and tags without a name or a value must come through unchanged.
    for (const char* text : {"", "a < b", "5<6", "a > b", "<b>bold</b>", "<>", "<=x>", "<InputActionId>", "</InputActionId>"}) {
        EXPECT_EQ(RichTagManager::Instance()->CovertText(text), text);
    }
}

TEST_F(LocalizationTest, SpritesBecomeMarkupForLabels) {
    const std::string coin = TextSpriteHelper::TrySpriteGet(*The<Assets>().Load<Sprite>("ui/coin")).value_or("");
    Label& label = Caption("Icons", R"("text": "")");
    label.SetText(coin + TextSpriteHelper::SpriteGet("series_joy") + TextSpriteHelper::SpriteGet(0));
    // Three sprites count as three letters, so their markup was understood and not shown as text.
    // An unknown sprite leaves its number in brackets or its name.
    EXPECT_EQ(label.LetterCount(), 3);
    EXPECT_EQ(TextSpriteHelper::SpriteGet(-1) + TextSpriteHelper::SpriteGet("ui", "kraken"), "[-1]kraken");
}

TEST_F(LocalizationTest, VariablesThatDoNotExistShowTheirDefault) {
    // The default is what follows the first colon, up to the first closing brace: {b:1:2} gives
    // 1:2, and {a:b}c} gives b and leaves the rest. Without a name, a colon or a brace on the same
    // line, the text stays as it is. A blank counts as a name.
    const std::pair<const char*, const char*> cases[] = {
        {"{ :7}", "7"}, {"{:7} {x}", "{:7} {x}"}, {"{a:b}c}", "bc}"}, {"x{a:}y{b:1:2}", "xy1:2"}, {"{a:b\n} {", "{a:b\n} {"}};
    for (const auto& [text, resolved] : cases) EXPECT_EQ(ResolveTemplateVariables(text), resolved);
}

TEST_F(LocalizationTest, FittingResizesWithinTheCall) {
    Label& label = Caption("Box", R"("TextSizeFitting": { "maxWidth": 200, "PaddingWidth": 10, "MinWidth": 30 })");
    TextSizeFitting& fitting = *label.Get<TextSizeFitting>();
    const char* longText = "The tide keeps no diary, and the cat no secrets.";
    const Vec2 word = label.PreferredSize("Ferry");

    EXPECT_THAT(fitting.SetText("Ferry"), IsAt(word.x + 10, word.y));
    // The long text wraps at 200, and the padding of 10 makes 210. This call and Populate only
    // measure, so the label still says "Ferry". Populate leaves out the padding as well.
    EXPECT_THAT(fitting.FitText(longText, TextSizeFitting::TextDealingMethod::Previous), IsAt(210, label.PreferredSize(longText, 200).y));
    EXPECT_EQ(label.Text(), "Ferry");
    EXPECT_THAT(fitting.Populate(longText), IsAt(label.PreferredSize(longText, 200).x, label.PreferredSize(longText, 200).y));
    EXPECT_EQ(label.Text(), "Ferry");
    // An empty text gets the least width of 30 plus the padding of 10.
    EXPECT_EQ(fitting.SetText("").x, 40);

    // While the box is inactive, its width stays at 40. The fitting is made up for when the box is
    // shown again.
    Named("Box").SetActive(false);
    SetTextFit(label, "{0}", "Ferry");
    EXPECT_EQ(Find("Box").Width(), 40);
    Named("Box").SetActive(true);
    EXPECT_NEAR(Find("Box").Width(), word.x + 10, 0.01);
}

TEST_F(LocalizationTest, FittingAvoidsASingleLetterOnTheLastLine) {
    // Six signs fill a line, so the thirteenth is alone on the third. It needs 3 more, so the 2 lines above become 2 signs shorter.
    Label& label = Caption("Box", R"("TextSizeFitting": { "maxWidth": 190, "notPrettyCharCount": 4 })");
    EXPECT_EQ(label.Get<TextSizeFitting>()->SetText("码头码头码头码头码头码头灯").x, 130);
}

TEST_F(LocalizationTest, ABackgroundFollowsItsTextAndKeepsItsLeftEdge) {
    Label& label = Caption("Words", R"("text": "A long way to the harbour", "size": [900, 40],
                                       "children": [{ "name": "Back", "size": [500, 40], "TextBackgroundSizeFollower": {} }])");
    const Area before = Find("Back").ScreenBox();
    // What the background has beyond the words is a fixed margin. If the words took 420 of the
    // 500, the margin would be 80, and new words of 60 would give 140. The label's own width of
    // 900 plays no part.
    const float extra = 500 - label.RenderedSize().x;
    label.SetText("Near");
    app.Step();
    EXPECT_NEAR(Find("Back").ScreenBox().min.x, before.min.x, 0.02);
    EXPECT_NEAR(Find("Back").Width(), label.RenderedSize().x + extra, 0.02);
}

TEST_F(LocalizationTest, ASpriteInTheWorldIsAsWideAsItsText) {
    Label& label = Caption("Sign", R"("text": "Night ferry", "scale": [0.02, 0.02, 1],
        "SpriteFitterTextPro": { "isWidthFitter": true, "ReservedWidth": 20 }, "children": [{ "name": "Board" }])");
    Cutout& board = Named("Board").Add<Cutout>();
    board.SetPicture(The<Assets>().Load<Sprite>("ui/coin"));
    // The board gets its picture only after the label was shown, so the fitter is given it by
    // hand, and the next step sets the width.
    label.Get<SpriteFitterTextPro>()->sprite = board;
    app.Step();
    const float metres = board.Picture()->Size().x / drawingUnitsPerMetre * Named("Board").Scale().x;
    // The reserved 20 are in the label's units, so they are scaled together with the text: words
    // of 130 would give (130 + 20) * 0.02 = 3 metres.
    EXPECT_NEAR(metres, (label.PreferredSize().x + 20) * 0.02f, 0.001);
}

// The styles are dealt out by letter, not by byte: the first sign takes several bytes but one
// style. Tags close in the reverse order of opening, and isWrap adds the line break after them.
// The third style finds no letter and leaves no trace.
TEST_F(LocalizationTest, ATitleIsSetLetterByLetter) {
    Label& label = Caption("Title", R"("RichText": { "richTextInfos": [{ "size": 60, "rotate": 5, "lineHeight": 80, "isWrap": true },
                                                                      { "space": 4, "vOffset": 2.5 }, {}] })");
    label.Get<RichText>()->SetText("夜x");
    EXPECT_EQ(label.Text(), "<line-height=80><size=60><rotate=5>夜</rotate></size></line-height><br><space=4><voffset=2.5>x</voffset>");
}

}  // namespace
}  // namespace tallivar
