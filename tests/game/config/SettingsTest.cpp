/*
 * Covers the settings that accompany the tables: the warm-up, key-value records read from files,
 * dictionaries, and lookups with fallbacks. The first two tests use the game's own content, so
 * they fail when a file or an entry is missing there; the others mostly build small objects in
 * memory. Loading is spread over frames, so the warm-up goes on only while a test steps the
 * engine. The log is compared as well, because some lookups report a problem there and still
 * return something.
 */
#include "engine/core/Engine.h"
#include "engine/input/Controls.h"
#include "engine/render/Sprite.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/settings/BattleSettings.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/config/settings/RuntimeConfigWarmup.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/config/table/TableSet.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

class Settings : public testing::Test {
protected:
    LogTrace log;
    Engine engine;
};

TEST_F(Settings, AllTablesAndSettingsWarmUpWithoutErrors) {
    const Task<> warmup = RuntimeConfigWarmup::WarmupAllAsync();
    // The limit of 300 frames turns a warm-up that doesn't end into a failed check instead of a
    // hanging test.
    for (int frame = 0; frame < 300 && !warmup.Done(); ++frame) engine.Step();
    EXPECT_TRUE(warmup.Done());
    ASSERT_NE(GlobalDefine::Instance(), nullptr);
    EXPECT_EQ(GlobalDefine::Instance()->StartGamblingCostStuffNum, 100);
    EXPECT_THAT(log.warnings, ElementsAre());
    EXPECT_THAT(log.errors, ElementsAre());
}

TEST_F(Settings, DictionariesContainEveryKeyThatTheGameUses) {
    const TallivarGameConfigSetting& settings = *TallivarGameConfigSetting::instance();
    for (const EnumName& kind : EnumNames<TargetInstructionType>) {
        // at() throws for a missing kind, and the check also fails when the entry has no picture.
        EXPECT_TRUE(settings.targetInstructionTypeToTexture2D.at(TargetInstructionType(kind.value))) << kind.name;
    }
    for (const EnumName& attribute : EnumNames<CharacterStatusType>) {
        EXPECT_TRUE(settings.statusToDes.contains(CharacterStatusType(attribute.value))) << attribute.name;
    }
    for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) {
        EXPECT_TRUE(settings.qualityToColor.contains(row->quality));
    }
}

struct HarbourDefine : KeyValueData<HarbourDefine> {
    // Only depth is described, so a file can't set width: after loading, 9 + 7 gives 16.
    static void Describe(Fields<HarbourDefine>& f) { f("depth", &HarbourDefine::depth); }
    int depth = 3, width = 7;
};

TEST_F(Settings, AMissingRecordIsFoundOnceItsFileExists) {
    TableSet tables{TableFiles()};
    const TableSet::Use inUse(tables);
    // The failed lookup must not be remembered, or the record would stay missing after Put.
    EXPECT_FALSE(HarbourDefine::Instance());
    EXPECT_THAT(log.errors, ElementsAre("KeyValueData: Cannot find config file at path: Config/KeyValueDefine/HarbourDefine"));
    tables.Files().Put("Config/KeyValueDefine/HarbourDefine", R"({ "depth": 9, "tide": 1 })");
    ASSERT_TRUE(HarbourDefine::Instance());
    EXPECT_EQ(HarbourDefine::Instance()->depth + HarbourDefine::Instance()->width, 16);
}

TEST_F(Settings, WarmUpLoadsOneEntryAFrameForAllCallers) {
    std::vector<std::string> trace;
    const auto entry = [&](const char* name) -> RuntimeConfigWarmup::WarmupEntry {
        return {name, [&, name] {
                    trace.push_back(name);
                    // The throw happens while the entry is being started, not inside its task. The
                    // run logs a warning, counts the entry as finished and still reaches 1.00.
                    return name[0] == 'B' ? throw std::runtime_error("sunk") : Task<>();
                }};
    };
    const auto progress = [&](const char* who) { return [&, who](float part) { trace.push_back(Format("{0} {1:0.00}", who, part)); }; };
    RuntimeConfigWarmup warmup({entry("Broken"), entry("Account"), entry("AIState")});
    // The first Run loads an entry at once, before any frame, and doesn't keep the order in which
    // the entries were given. The second caller joins that run and hears just its end.
    const Task<> first = warmup.Run(progress("first")), second = warmup.Run(progress("second"));
    for (int frame = 0; frame < 2; ++frame) {
        trace.push_back("frame");
        engine.Step();
    }
    EXPECT_TRUE(first.Done() && second.Done());
    EXPECT_TRUE(warmup.Run(progress("late")).Done());
    EXPECT_THAT(trace, ElementsAre("AIState", "first 0.33", "frame", "Account", "first 0.67", "frame", "Broken", "first 1.00",
                                   "second 1.00", "late 1.00"));
    EXPECT_THAT(log.warnings, ElementsAre("[RuntimeConfigWarmup] 预热配置 Broken 失败：sunk"));
}

TEST_F(Settings, PromptsUseThePictureOfASimilarKey) {
    const AssetRef<Sprite> icon = TallivarGameConfigSetting::instance()->defaultDamageDetailUI;
    TallivarGameConfigSetting settings;
    // Action9 has an entry without a picture and Action5 has no entry, so both can only get the
    // picture of Action1.
    settings.gamepadInputControlTipSprites = {{PadControl::Action1, icon}, {PadControl::Action9, nullptr}};
    settings.keyboardMouseKeyTipSprites = {{Key::Shift, icon}, {Key::Key7, icon}};
    AssetRef<Sprite> sprite;
    for (const PadControl control : {PadControl::Action9, PadControl::Action5})
        EXPECT_TRUE(settings.TryGetGamepadTipSprite(control, sprite));
    for (const Key key : {Key::RightShift, Key::Pad7, Key::Ampersand}) EXPECT_TRUE(settings.TryGetKeyboardTipSprite(key, sprite));
    EXPECT_FALSE(settings.TryGetGamepadTipSprite(PadControl::Action6, sprite));
    EXPECT_FALSE(sprite);
    EXPECT_FALSE(settings.TryGetInputBindingTipSprite(0, InputActionId::None, InputPromptDeviceType::Gamepad, sprite));
}

TEST_F(Settings, PairsPreferTheEntryWithBothKeys) {
    FXPairConfigSetting effects;
    effects.pairList = {
        {{"All"}, {"stone"}, "dust"}, {{"iron"}, {"stone"}, "spark"}, {{"fire"}, {"All"}, "smoke"}, {{"All"}, {"All"}, "any"}};
    // Two entries match fire and stone with one key each. The last argument decides between them:
    // true prefers the one that names fire, false the one that names stone.
    EXPECT_EQ(effects.GetPairInfo("fire", "stone", true)->obj, "smoke");
    EXPECT_EQ(effects.GetPairInfo("fire", "stone", false)->obj, "dust");
    EXPECT_EQ(effects.GetPairInfo("iron", "stone", false)->obj, "spark");
    EXPECT_EQ(effects.GetPairInfo("iron", "paper", true), nullptr);
}

TEST_F(Settings, AnUnknownIdGivesTheFirstEntry) {
    AIStateConfigManager minds;
    EXPECT_EQ(minds.GetStateGraph(3), nullptr);
    minds.idToAnimationCurveDic = {{1, "chase"}, {2, "flee"}};
    EXPECT_EQ(*minds.GetStateGraph(2), "flee");
    // The first entry comes back for the unknown ID 4, so a caller can't tell from the result that
    // the ID is wrong; the log says so. Null came from the empty dictionary above.
    EXPECT_EQ(*minds.GetStateGraph(4), "chase");
    EXPECT_THAT(log.errors, ElementsAre("AIState with ID 3 not found.", "AIState with ID 4 not found."));
}

}  // namespace
}  // namespace tallivar
