/*
 * Saves a hero's enhancements as preset files and checks what comes back when they are loaded,
 * listed or deleted. The cases go through the static storage functions and real files in one
 * preset location, some of them with text written by hand. Success is judged by the hero's
 * attributes, the enhancement list and the logged errors.
 */
#include "engine/core/files/Disk.h"
#include "game/devtools/presets/EnhancePresetStorage.h"
#include "tests/game/battle/buffs/BuffArena.h"

namespace tallivar {
namespace {

class Presets : public BuffArena {
protected:
    using Storage = EnhancePresetStorage;
    static constexpr PresetLocation home = PresetLocation::PersistentDataPath;

    // The late update comes first because attribute changes can wait for it; without it, two
    // heroes could be compared before their enhancements count.
    static std::vector<float> Attributes(const Character& who) {
        who.status->HandleLateUpdate();
        std::vector<float> values;
        for (int kind = 0; kind < CharacterStatus::kindCount; ++kind) values.push_back(who.status->FinalValue(static_cast<Stat>(kind)));
        return values;
    }
    bool LoadText(std::string_view text) {
        Storage::ListPresets(home);
        Disk::Real().Write(Storage::GetPresetPath("written", home), text);
        return Storage::Load(hero, "written", home);
    }
};

TEST_F(Presets, GiveAnotherHeroTheSameAttributes) {
    // Repeated ids share an entry: these eleven joins make seven distinct enhancements, the 7
    // expected after each failed load below.
    for (const int id : {101, 101, 101, 201, 301, 302, 302, 401, 402, 1306, 1306}) Enhances().JoinEnhance(Module(id));
    // Saving cleans the name: the outer spaces go and the slash becomes an underscore, so it loads
    // as "a_b".
    ASSERT_TRUE(Storage::Save(hero, " a/b ", home, "six and a dish"));
    Character& other = Make("Neva");
    other.enhanceManager->JoinEnhance(Module(403));
    ASSERT_TRUE(Storage::Load(&other, "a_b", home));
    EXPECT_THAT(Attributes(other), testing::Pointwise(testing::FloatNear(1e-3f), Attributes(*hero)));

    const std::string text = *Disk::Real().Read(Storage::GetPresetPath("a_b", home));
    EXPECT_THAT(text, testing::StartsWith("\xEF\xBB\xBF{\n  \"version\": 1,\n"));
    for (const std::string& broken : {text.substr(0, text.size() / 2), std::string(), std::string("null"), std::string("[]")}) {
        EXPECT_FALSE(LoadText(broken));
        EXPECT_EQ(Enhances().EnhanceList().size(), 7);
    }
}

TEST_F(Presets, AnEntryWithoutJsonIsACopyOfItsPrototype) {
    EXPECT_FALSE(LoadText(R"({ "entries": [
        { "enhanceTemplateID": 201, "level": 1, "typeName": "BuffEntity" },
        { "enhanceTemplateID": 77777, "level": 1, "typeName": "AddEffectEnhanceTemplate" },
        { "enhanceTemplateID": 101, "level": 2, "typeName": "AddEffectEnhanceTemplate", "fullJson": "{ \"is\": \"BuffEntity\" }" }] })"));
    // Loading goes on past a bad entry: the three give two errors and one enhancement, yet the
    // result is false.
    EXPECT_EQ(log.errors.size(), 2);
    EXPECT_EQ(Enhances().EnhanceList().size(), 1);
    EXPECT_NEAR(Value(Stat::attackValue), 11.881, 1e-3);
    EXPECT_TRUE(LoadText("{}"));
}

TEST_F(Presets, AreListedByNameAndCanBeDeleted) {
    EXPECT_THAT(Storage::ListPresets(home), testing::IsEmpty());
    for (const std::string_view name : {"Zed", " ", "alpha"}) Storage::Save(hero, name, home);
    // A blank name is stored as "preset". The order ignores case, as byte order would put "Zed"
    // first.
    EXPECT_THAT(Storage::ListPresets(home), testing::ElementsAre("alpha", "preset", "Zed"));
    EXPECT_TRUE(Storage::DeletePreset("Zed", home) && Storage::DeletePreset("Zed", home));
    EXPECT_FALSE(Storage::Load(hero, "Zed", home) || Storage::SaveCurrentMain("nobody", home));
}

}  // namespace
}  // namespace tallivar
