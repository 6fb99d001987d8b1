/*
 * Checks when a singleton is made, found, kept or refused, for one kind that lives in the scene
 * and one that is loaded from a file. Most tests open their own Engine, and its end at the close
 * of a scope serves as the moment of quitting. Components asked during that shutdown report
 * through a pointer to a bool outside the scope.
 */
#include <gtest/gtest.h>

#include "game/Framework/boot/AssetSingleton.h"
#include "game/Framework/boot/SceneSingleton.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

struct Harbourmaster : SceneSingleton<Harbourmaster> {
    void Init() override { ++inits; }
    int inits = 0;
};

struct LateAsker : Component {
    // Asks in both ways while the engine is shutting down. The flag starts as true, so a false
    // result also proves that this ran.
    void OnDestroyed() override { *gotOne = Harbourmaster::instance() || Harbourmaster::CurrentInstance(); }
    bool* gotOne = nullptr;
};

struct LateLooker : Component {
    void OnDestroyed() override { *sawOne = Harbourmaster::HasInstance(); }
    bool* sawOne = nullptr;
};

struct SettingsWithoutAFile : AssetSingleton<SettingsWithoutAFile> {
    int lamps = 3;
};

TEST(SceneSingleton, OneMadeOnDemandIsKeptAndReady) {
    Engine engine;
    EXPECT_FALSE(Harbourmaster::HasInstance());
    Harbourmaster* made = Harbourmaster::instance();
    EXPECT_EQ(Harbourmaster::instance(), made);
    EXPECT_EQ(made->inits, 1);
    EXPECT_EQ(made->ObjectName(), "Singleton of " + QualifiedNameOf<Harbourmaster>());
    EXPECT_TRUE(Scenes::IsKept(made->GetObject()));
}

TEST(SceneSingleton, TheSecondStandsByAndIsFoundWithoutInit) {
    Engine engine;
    Harbourmaster& first = SceneObject::Make("First").Add<Harbourmaster>();
    Harbourmaster& second = SceneObject::Make("Second").Add<Harbourmaster>();
    EXPECT_EQ(Harbourmaster::instance(), &first);

    DestroyNow(first.GetObject());
    // Destroying the first does not promote the second. It is found when instance() is next
    // called, and then neither gets Init nor is kept across scenes.
    EXPECT_FALSE(Harbourmaster::HasInstance());
    EXPECT_EQ(Harbourmaster::instance(), &second);
    EXPECT_EQ(second.inits, 0);
    EXPECT_FALSE(Scenes::IsKept(second.GetObject()));
}

TEST(SceneSingleton, NothingIsMadeWhileQuitting) {
    bool gotOne = true;
    {
        Engine engine;
        SceneObject::Make("Asker").Add<LateAsker>().gotOne = &gotOne;
    }
    EXPECT_FALSE(gotOne);
}

TEST(SceneSingleton, TheLivingOneIsNotCurrentWhileQuitting) {
    bool sawOne = true;
    {
        Engine engine;
        SceneObject::Make("Looker").Add<LateLooker>().sawOne = &sawOne;
        Harbourmaster::instance();
    }
    EXPECT_FALSE(sawOne);
}

TEST(AssetSingleton, AMissingFileIsLoggedOnceWhoeverAsks) {
    Engine engine;
    LogTrace log;
    const Task<SettingsWithoutAFile*> later = SettingsWithoutAFile::LoadInstanceAsync();
    // The direct request comes while the asynchronous one may still be open. Both must end at the
    // same object, with one log line between them.
    EXPECT_EQ(SettingsWithoutAFile::instance()->lamps, 3);
    engine.Step();
    EXPECT_EQ(later.Result(), SettingsWithoutAFile::instance());
    EXPECT_TRUE(SettingsWithoutAFile::LoadInstanceAsync().Done());
    EXPECT_EQ(log.lines.size(), 1u);
}

}  // namespace
}  // namespace tallivar
