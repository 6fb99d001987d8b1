/*
 * Runs a small LoadManager subclass on a content root of four JSON templates and checks how assets
 * are found, lent, pooled, warmed up and released. A typical test borrows an instance with
 * CreateAsset, gives it back by raising its onDespawn event, and then reads pool counts, log
 * warnings or the trace. Work that is spread over frames moves on when a test steps or runs the
 * engine, so those calls must come before the checks that depend on it. The last tests use the
 * shared UI and texture managers instead of the fixture's yard.
 */
#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/core/Engine.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Sprite.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/assets/AssetPool.h"
#include "game/assets/IAssetCache.h"
#include "game/assets/Loan.h"
#include "game/assets/TallivarGoLoader.h"
#include "game/assets/TextureLoadManager.h"
#include "game/assets/UILoadManager.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/sound/PlayAudio.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Returning a crate deactivates it, which raises onDespawn again from within the return. The pool
// has to cope with that second signal.
struct LentCrate : Component, IAssetCache {
    // Many widgets do the same.
    void OnDisabled() override { onDespawn.Raise(); }
};
REGISTER(LentCrate);

// The label "yard" applies when a call names no labels, and it matches the folder of the yard's
// templates. Barrel and Crate can therefore be asked for by their bare names.
struct CrateYard : LoadManager {
    CrateYard() { labels = {"yard"}; }
    bool NeedCache() const override { return pooled; }
    void WarmupSpawnedAsset(SceneObject& instance) override {
        // An empty std::function throws when it is called, and most tests set no hook.
        if (warm) warm(instance);
    }

    bool pooled = true;
    std::function<void(SceneObject&)> warm;
};

class LoadManagerTest : public testing::Test {
protected:
    // The members already exist when this body runs, so the content path is valid. It has to be
    // registered before a test loads its first template.
    LoadManagerTest() { The<Assets>().AddRoot(content.Path()); }

    static void GiveBack(SceneObject* instance) { instance->Get<IAssetCache>()->onDespawn.Raise(); }
    // Counts inactive crates too, so zero means that they are destroyed and not merely resting in
    // a pool.
    static size_t CratesAlive() { return Scenes::FindAll<LentCrate>(Inactive::Too).size(); }
    // Takes the first pool, so a test that uses it should work with a single asset. Before the
    // first pool exists, at() throws.
    const AssetPool& Pool() const { return *yard.AssetCache().at(0); }

    // The folders matter: Ledger lies outside the yard, so the yard can't find it, and Chip lies
    // one level deeper than Ledger, which the test of the groups needs.
    ContentRoot content{{"templates/yard/Crate.json", R"({ "LentCrate": {} })"},
                        {"templates/yard/Barrel.json", "{}"},
                        {"templates/ui/widgets/Chip.json", R"({ "LentCrate": {} })"},
                        {"templates/ui/Ledger.json", "{}"}};
    // Members are destroyed in reverse order, so the log and the trace outlive the engine and the
    // yard, which may still use them.
    LogTrace log;
    Trace trace;
    Engine engine;
    CrateYard yard;
    SceneObject& owner = SceneObject::Make("Owner");
};

TEST_F(LoadManagerTest, AKeyIgnoresTheOrderAndRepetitionOfLabels) {
    using Labels = std::vector<std::string>;
    // Empty and repeated labels are dropped, the rest is sorted with regard to case and joined by
    // underscores, and the name follows after a bar. An empty list means no labels at all, while
    // nullopt falls back to the yard's own.
    const std::pair<AssetLabels, std::string> cases[] = {
        {Labels{"Role", "Enemy", "Role", ""}, "Enemy_Role|E1"},
        {Labels{"role", "Role"}, "Role_role|E1"},
        {Labels{}, "|E1"},
        {std::nullopt, "yard|E1"},
    };
    for (const auto& [labels, key] : cases) EXPECT_EQ(yard.AssetKey("E1", labels), key);
}

TEST_F(LoadManagerTest, AnInstanceReturnsOnceAndIsReusedWithoutItsListeners) {
    SceneObject* crate = yard.CreateAsset("Crate", &owner);
    IAssetCache& cached = *crate->Get<IAssetCache>();
    // The owner passed to CreateAsset doesn't become the parent. A fresh instance sits below the
    // cache object until the borrower moves it.
    EXPECT_EQ(crate->Path(), "Cache-CrateYard/Crate");
    EXPECT_TRUE(crate->IsActive() && cached.IsActive());
    EXPECT_EQ(cached.ID(), "Crate");

    crate->SetParent(&owner, Keep::LocalValues);
    // The listener writes down the parent's name at the time of the call, which shows that the
    // crate is already back below the cache when listeners hear of it.
    cached.onDespawn.Add(&owner, [&] { trace(crate->Parent()->Name()); });
    GiveBack(crate);
    // The second return must neither call the listener again nor add the crate to the pool twice,
    // or two later borrowers would share one object.
    GiveBack(crate);
    EXPECT_EQ(trace.Take(), "Cache-CrateYard");
    EXPECT_FALSE(crate->IsActive() || cached.IsActive());
    EXPECT_EQ(Pool().DeactiveCount(), 1);

    EXPECT_EQ(yard.CreateAsset("Crate", &owner), crate);
    // The listener of the first loan is gone, so this return leaves no trace.
    GiveBack(crate);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(LoadManagerTest, ALoanStaysFalseWhenItsObjectIsReused) {
    SceneObject* crate = yard.CreateAsset("Crate", &owner);
    const Loan<LentCrate> first = crate->Get<LentCrate>();
    // A Ref follows the object and stays true through reuse, whereas a Loan ends with the return.
    // A Loan made from the same Ref after the reuse belongs to the new borrower and is true again.
    const Ref<LentCrate> plain = first.Get();
    EXPECT_TRUE(first);
    GiveBack(crate);
    EXPECT_FALSE(first);
    ASSERT_EQ(yard.CreateAsset("Crate", &owner), crate);
    EXPECT_FALSE(first);
    EXPECT_TRUE(plain);
    EXPECT_TRUE(Loan<LentCrate>(plain));
}

TEST_F(LoadManagerTest, RecycleEntityEndsAllLoansWithoutCallingListeners) {
    SceneObject* crate = yard.CreateAsset("Crate", &owner);
    const Loan<LentCrate> loan = crate->Get<LentCrate>();
    loan->onDespawn.Add(&owner, [&] { trace("told"); });
    crate->SetParent(&owner, Keep::LocalValues);
    yard.CreateAsset("Barrel", &owner);

    // Takes back both instances, including the crate that was moved below the owner, hence two
    // children. The listener is dropped without being called, so the later return is silent as
    // well.
    yard.RecycleEntity(false);
    EXPECT_FALSE(loan);
    EXPECT_EQ(yard.CacheParent()->ChildCount(), 2);
    EXPECT_EQ(yard.CreateAsset("Crate", &owner), crate);
    GiveBack(crate);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(LoadManagerTest, AnInstanceIsRescuedFromADestroyedParentButADestroyedOneLeavesThePool) {
    const Ref<SceneObject> spared = yard.CreateAsset("Crate", &owner);
    spared->SetParent(&owner, Keep::LocalValues);
    // This crate is destroyed itself and must leave the pool's count. The spared one merely loses
    // its parent and has to be moved back before it is destroyed along with it.
    Destroy(yard.CreateAsset("Crate", &owner));
    Destroy(owner);
    engine.Step();
    EXPECT_EQ(Pool().TotalCount(), 1);
    EXPECT_EQ(Ref(yard.CreateAsset("Crate", nullptr)), spared);
    EXPECT_TRUE(spared->Get<LentCrate>()->IsActiveAndEnabled());
}

TEST_F(LoadManagerTest, CopiesReturnToThePool) {
    SceneObject* crate = yard.CreateAsset("Crate", &owner);
    SceneObject& copy = yard.CopyObject(*crate);
    // The copy didn't come from CreateAsset, yet it joins the pool of its original. The original
    // is still lent, so the next request gets the copy.
    GiveBack(&copy);
    EXPECT_EQ(yard.CreateAsset("Crate", &owner), &copy);
}

TEST_F(LoadManagerTest, WithoutPoolsEachInstanceIsAPlainCopy) {
    yard.pooled = false;
    EXPECT_EQ(yard.CreateAsset("Crate", &owner)->Parent(), nullptr);
    // There is no pool to fill, so the warm-up is done at once and adds no instance. The one crate
    // alive is that of the line before.
    EXPECT_TRUE(yard.WarmupAssetAsync("Crate").Done());
    EXPECT_EQ(CratesAlive(), 1u);
    EXPECT_EQ(yard.CacheParent(), nullptr);
}

TEST_F(LoadManagerTest, AMissingAssetIsLoggedOnceUntilAllIsCleared) {
    // An empty name gives null without a warning, which is why the list below holds just the one
    // for Ledger.
    EXPECT_EQ(yard.CreateAsset("", &owner), nullptr);
    EXPECT_EQ(yard.CreateAsset("Ledger", &owner), nullptr);
    EXPECT_EQ(yard.CreateAsset("Ledger", &owner), nullptr);
    EXPECT_THAT(log.warnings, ElementsAre("CrateYard加载资源Ledger失败"));
    // Clearing also forgets which failures were reported, so the next failure is logged again.
    yard.ClearAllCachePools(true);
    yard.CreateAsset("Ledger", &owner);
    EXPECT_EQ(log.warnings.size(), 2u);
}

TEST_F(LoadManagerTest, CreateAssetReturnsNullDuringABackgroundLoad) {
    const Task<Ref<SceneObject>> later = yard.CreateAssetAsync("Crate", &owner);
    // While the background load is under way, a synchronous request gives null instead of waiting
    // or loading a second time.
    EXPECT_EQ(yard.CreateAsset("Crate", &owner), nullptr);
    engine.Run(0.05);
    EXPECT_TRUE(later.Result());
    EXPECT_NE(yard.CreateAsset("Crate", &owner), nullptr);
}

TEST_F(LoadManagerTest, AnAssetStaysLoadedWhileAnOwnerExists) {
    SceneObject& other = SceneObject::Make("Other");
    const std::string key = yard.RegisterDemandAsset("Crate", &owner);
    yard.RegisterDemandAsset("Crate", &other);
    // Registering the same owner twice counts once, so a single cancellation is enough for it
    // below.
    yard.RegisterDemandAsset("Crate", &other);
    yard.RegisterDemandAsset("Barrel", &owner);

    yard.CancellationDemandAsset(key, &owner);
    // Barrel was never cancelled, but its one owner no longer exists, so the clean-up drops it.
    // Crate survives through the other owner and goes as soon as that one cancels, without another
    // clean-up.
    DestroyNow(owner);
    yard.ClearUnUseAsset();
    EXPECT_TRUE(yard.GetDemandAssetData("Crate"));
    EXPECT_FALSE(yard.GetDemandAssetData("Barrel"));
    yard.CancellationDemandAsset(key, &other);
    EXPECT_FALSE(yard.GetDemandAssetData("Crate"));
}

TEST_F(LoadManagerTest, ThePoolsAreEmptyAfterThreeRunsThatLoadAndRelease) {
    const std::function<void()> releases[] = {
        [&] { yard.ClearUnUseAsset(); },
        [&] { yard.ClearAsset(); },
        [&] { yard.ClearAllCachePools(true); },
    };
    for (const auto& release : releases) {
        SceneObject& room = SceneObject::Make("Room");
        // The straggler is still lent when the asset is released. Its return comes after its pool
        // is gone, so it must be destroyed instead of kept.
        SceneObject* straggler = yard.CreateAsset("Crate", &room);
        GiveBack(yard.CreateAsset("Crate", &room));
        DestroyNow(room);
        release();
        GiveBack(straggler);
        engine.Step();
        EXPECT_EQ(CratesAlive(), 0u);
    }
    EXPECT_THAT(yard.AssetCache(), IsEmpty());
    EXPECT_EQ(yard.CacheParent()->ChildCount(), 0);
}

TEST_F(LoadManagerTest, ABatchIsWarmedUpSilentlyOverSeveralFramesAndReturnsToThePool) {
    // Loads the template beforehand, so that the first batch runs inside the warm-up call and
    // `first` is set when it is read right after it.
    yard.Demand("Barrel", &owner);
    Ref<SceneObject> first;
    yard.warm = [&](SceneObject& instance) {
        if (!first) first = instance;
        const bool isHidden = instance.Position() == LoadManager::WarmupHiddenWorldPosition && PlayAudio::IsWarmupSuppressed(instance);
        trace(isHidden ? "warm" : "seen");
    };
    const Task<> warming = yard.WarmupAssetAsync("Barrel", 5, 2);
    EXPECT_TRUE(PlayAudio::IsWarmupSuppressed(*first));
    EXPECT_FALSE(PlayAudio::IsWarmupSuppressed(owner));
    while (!warming.Done()) {
        trace("|");
        engine.Step();
    }
    // Five instances at two a frame make batches of 2, 2 and 1. The first runs within the call,
    // and the last ends the task in the same step.
    EXPECT_EQ(trace.Take(), "warm warm | warm warm | warm");
    EXPECT_EQ(Pool().DeactiveCount(), 5);
    EXPECT_FALSE(PlayAudio::IsWarmupSuppressed(*first));
}

TEST_F(LoadManagerTest, AFailedBatchReturnsItsInstancesToThePool) {
    int warmed = 0;
    yard.warm = [&](SceneObject&) {
        // The third instance is the first of the second batch. It has to come back although its
        // own warm-up threw, so three are at rest and none is left active.
        if (++warmed == 3) throw std::runtime_error("rotten");
    };
    const Task<> warming = yard.WarmupAssetAsync("Crate", 5, 2);
    engine.Run(0.1);
    EXPECT_TRUE(warming.Failed());
    EXPECT_EQ(Pool().ActiveCount(), 0);
    EXPECT_EQ(Pool().DeactiveCount(), 3);
    EXPECT_FALSE(PlayAudio::IsGlobalWarmupSuppressed());
}

TEST_F(LoadManagerTest, ASynchronousLoadDuringAFightIsReportedOnce) {
    yard.Demand("Barrel", &owner);
    // Barrel was loaded before the fight and gives no warning. Crate is loaded twice during it,
    // because ClearAsset drops it in between, but is reported once.
    BattleFlags::Now().isRunning = true;
    for (int run = 0; run < 2; ++run) {
        yard.Demand("Crate", &owner);
        yard.ClearAsset();
    }
    EXPECT_THAT(log.warnings, ElementsAre(HasSubstr("yard|Crate")));
    EXPECT_EQ(BattleRuntimeStats::GetSnapshot().syncLoadWarningCount, 1);
}

TEST_F(LoadManagerTest, TheInterfaceFindsItsTemplatesByGroup) {
    UILoadManager& ui = *UILoadManager::instance();
    EXPECT_TRUE(ui.CreateAsset("Chip", &owner, ui.uiGroup));
    // The group leads to the widgets folder, where Chip is but Ledger isn't. An unknown group
    // doesn't fail and still finds Ledger.
    EXPECT_FALSE(ui.CreateAsset("Ledger", &owner, ui.uiGroup));
    EXPECT_TRUE(ui.CreateAsset("Ledger", &owner, "no such group"));

    EXPECT_TRUE(ui.WarmupAssetAsync("Chip", "", nullptr).Done());
    EXPECT_EQ(CratesAlive(), 1u);
}

TEST_F(LoadManagerTest, AScreensLoaderCompletesAtOnceUnlessItsTemplateIsBeingLoaded) {
    const auto started = [](const char* id) {
        auto loader = std::make_shared<TallivarGoLoader>(id);
        loader->Start();
        return loader;
    };
    EXPECT_TRUE(started("Chip")->Asset());
    EXPECT_TRUE(started("Nothing")->IsFail());

    // Starts a background load of Ledger, so the loader below has to wait for it. Without that,
    // Start finishes within the call, whether it succeeds or fails.
    UILoadManager::instance()->CreateAssetRole("Ledger", &owner);
    const auto waiting = started("Ledger");
    EXPECT_FALSE(waiting->Done());
    engine.Run(0.05);
    EXPECT_TRUE(waiting->IsComplete() && waiting->Asset());
}

TEST_F(LoadManagerTest, AnIconIsReturnedEvenIfItIsBeingPreloaded) {
    EXPECT_FALSE(TextureLoadManager::instance()->PreloadSpriteAssetAsync("").Result());
    EXPECT_FALSE(TextureLoadManager::instance()->PreloadSpriteAssetAsync("token_1").Done());
    // Unlike CreateAsset, this doesn't give null during a background load but returns the finished
    // sprite at once.
    EXPECT_EQ(LoadIconSprite("token_1")->Address(), "icon/token_1.png");
    EXPECT_FALSE(LoadIconSprite("no_such_icon"));
}

}  // namespace
}  // namespace tallivar
