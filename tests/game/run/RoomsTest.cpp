// The walls of a room, and functions of rooms and loaders that no run calls.
#include <ranges>

#include "engine/assets/Template.h"
#include "engine/core/Screen.h"
#include "engine/core/scene/Scenes.h"
#include "engine/physics/Collider.h"
#include "engine/physics/MoveMap.h"
#include "engine/render/Camera.h"
#include "game/Framework/routines/CoroutineManager.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/run/registries/VSProjectileController.h"
#include "game/run/warmup/BattleAudioWarmup.h"
#include "game/spare/world/rooms/RoundCollider2DSpawner.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "game/world/loaders/RoomAssetLoadManager.h"
#include "game/world/rooms/RoomCreateForm.h"
#include "game/world/rooms/RoomEdgeColliderGenerator.h"
#include "game/world/rooms/SceneMapInitter.h"
#include "game/world/scenes/ISceneMapInitter.h"
#include "tests/screens/run/RunTest.h"

namespace tallivar {

namespace {

class Rooms : public RunTest {};

// Lists the walls as "LeftWall -1,-1 1x3": the name, the near left corner and the size.
std::vector<std::string> WallsOf(std::vector<std::string> rows, EdgeGenerateType type) {
    // The component works on the rows of the MoveMap on the same object, so the map has to be
    // added and filled first.
    SceneObject& object = SceneObject::Make("Map");
    object.Add<MoveMap>().rows = std::move(rows);
    RoomEdgeColliderGenerator& generator = object.Add<RoomEdgeColliderGenerator>();
    generator.edgeGenerateType = type;
    generator.Generate();
    // The second call checks that generating again replaces the walls. If they piled up, the
    // callers' exact lists would find each wall twice.
    generator.Generate();

    std::vector<std::string> walls;
    for (const Collider* wall : object.AllInChildren<Collider>()) {
        const Bounds box = wall->WorldBounds();
        walls.push_back(Format("{0} {1},{2} {3}x{4}", wall->ObjectName().substr(15), box.min.x, box.min.z, box.Size().x, box.Size().z));
    }
    return walls;
}

TEST_F(Rooms, WallCellsAreMergedAndNamedByTheirSide) {
    using testing::ElementsAre;
    // The eight cells around the single one are covered without overlap: 2 on the right, 1 above,
    // 2 on the left and 3 below. ElementsAre also fixes the order in which the walls are made.
    EXPECT_THAT(WallsOf({"#"}, EdgeGenerateType::Enclose),
                ElementsAre("RightWall 1,0 1x2", "Vertical 0,1 1x1", "LeftWall -1,1 1x1", "LeftWall -1,0 1x1", "DownWall -1,-1 3x1"));
    // The last row of text lies at z 0. The five cells become two walls, 3 + 2, and the corner
    // cell belongs only to the horizontal one.
    EXPECT_THAT(WallsOf({"#..", "#..", "###"}, EdgeGenerateType::Cover), ElementsAre("UpWall 0,0 3x1", "LeftWall 0,1 1x2"));
}

TEST(RoundCollider, TheOutlineSurroundsTheStrip) {
    // All points have z 9, while the second coordinates expected below are 0, so the outline is
    // taken from x and y.
    const Vec3 strip[] = {{0, 0, 9}, {1, 0, 9}, {2, 0, 9}, {3, 0, 9}, {4, 0, 9}};
    EXPECT_EQ(RoundCollider2DSpawner::OutlineOf(strip), (std::vector<Vec2>{{0, 0}, {2, 0}, {0, 0}, {3, 0}, {1, 0}}));
}

TEST_F(Rooms, TheHeroIsVisibleInEveryCornerAtEveryScreenSize) {
    Begin();
    // The height stays the same and only the aspect changes, from 4:3 over 16:9 to 20:9. The
    // narrowest view shows the least to the sides.
    for (const Vec2Int& size : {Vec2Int(1440, 1080), Vec2Int(1920, 1080), Vec2Int(2400, 1080)}) {
        The<Screen>().Resize(size);
        for (const Vec3& corner : {Vec3(-9.6f, 0, -10.6f), Vec3(9.6f, 0, -10.6f), Vec3(-9.6f, 0, 4.6f), Vec3(9.6f, 0, 4.6f)}) {
            // The camera gets 60 frames to follow. The position is set again before each step, so
            // that nothing which moves the hero during a step can add up.
            for (int frame = 0; frame < 60; ++frame, app.Step()) Hero().GetObject().SetPosition(corner);
            // These are opposite ends of the figure: the feet 0.6 to the left and a point 2 high,
            // 0.6 to the right. View coordinates between 0 and 1 are on the screen.
            for (const Vec3& part : {Vec3(-0.6f, 0, 0), Vec3(0.6f, 2, 0)}) {
                const Vec3 point = Camera::Main()->WorldToView(corner + part);
                EXPECT_TRUE(point.x > 0 && point.x < 1 && point.y > 0 && point.y < 1) << Format("{0} at {1}: {2}", corner, size, point);
            }
        }
    }
}

// Returns how much of the middle line of a closed gap isn't covered by props.
float OpenLengthOf(const SceneObject& gap, const std::vector<Collider*>& solids) {
    constexpr int samples = 100;
    // The placed shape holds half sizes, so the length is twice its z.
    const float length = 2 * gap.Need<Collider>().Placed().half.z;
    const auto isOpen = [&](int sample) {
        // Samples lie in the middle of their hundredth, from -0.495 to 0.495 of the length, and so
        // don't fall on the ends of the gap.
        const Vec3 place = gap.Position() + gap.Forward() * length * ((sample + 0.5f) / samples - 0.5f);
        return std::ranges::none_of(solids, [&](const Collider* solid) {
            return solid->ObjectName() == "Prop" && glm::distance(solid->GetObject().Position(), place) < solid->Placed().radius;
        });
    };
    // The length is a float and is multiplied first, so the division isn't one of integers: 25
    // open samples in a gap of length 4 give 1.
    return length * std::ranges::count_if(std::views::iota(0, samples), isOpen) / samples;
}

TEST_F(Rooms, OnlyGapsThatLookImpassableAreClosed) {
    Begin();
    for (const std::string& name : RoomAssetLoadManager::GetFilePrefabs({"rooms"}, "_fight")) {
        SceneObject& room = *CopyTemplate(name);
        const std::vector<Collider*> solids = room.Child("Fight/Obstacles")->AllInChildren<Collider>();
        // Without this, a room whose obstacles weren't found would pass with nothing checked.
        EXPECT_FALSE(solids.empty());
        for (const Collider* solid : solids) {
            if (solid->ObjectName() != "Gap") continue;
            // The hero needs an opening as wide as its diameter. All open stretches of the gap are
            // added up, so two narrow ones can fail together although neither would let the hero
            // through.
            EXPECT_LT(OpenLengthOf(solid->GetObject(), solids), 2 * Hero().Radius())
                << Format("{0} at {1}", name, solid->GetObject().Position());
        }
    }
}

TEST_F(Rooms, TheOldRoomAndItsTemplateAreReleasedAfterAChange) {
    Begin();
    const Task<> restoring = SceneMapInitter::instance()->RestoreRoomForReconnectAsync(2);
    // The task has to outlive the wait, since its state is asked for on each round.
    ASSERT_TRUE(RunUntil([&] { return restoring.Done(); }));
    app.Run(0.1);
    // Inactive rooms are counted too, so an old room that was only hidden would be noticed.
    EXPECT_EQ(Scenes::FindAll<RoomCreateForm>(Inactive::Too).size(), 1u);
    // Index 2 counts from 0 and is the scene with id 3. Rooms are 100 apart along x, so the camera
    // belongs at 200.
    EXPECT_EQ(VSBattleManager::currentRoom()->sceneId, 3);
    EXPECT_NEAR(Camera::Main()->GetObject().Position().x, 200, 0.1f);
    EXPECT_EQ(RoomAssetLoadManager::instance()->GetDemandAssetData("saltmarket_fight"), nullptr);
}

TEST_F(Rooms, RoomFilesAreListedForTools) {
    // Names are expected without folder or extension. Other files may be listed as well, so a new
    // room doesn't break this test.
    EXPECT_THAT(RoomAssetLoadManager::GetFiles({"art", "rooms"}, "rooms/"), testing::Contains("saltmarket"));
    EXPECT_THAT(RoomAssetLoadManager::GetFilePrefabs({"rooms"}, "_fight"),
                testing::IsSupersetOf({"glass_arcade_fight", "last_slip_fight", "saltmarket_fight"}));
}

TEST_F(Rooms, TheSceneScanFindsMarkedSoundsAndThoseOfMaterials) {
    Begin();
    IdSet ids;
    BattleAudioWarmup::CollectSceneAudioIds(ids, "a test");
    EXPECT_THAT(ids, testing::IsSupersetOf({"MusicBoss", "AmbientQuay"}));
}

TEST_F(Rooms, ProjectilesAreClearedOverSeveralFrames) {
    Begin();
    // In a paused run the shots shouldn't end by themselves, so the exact counts below depend on
    // the clearing alone.
    VSBattleManager::instance()->Pause(true);
    for (int made = 0; made < 100; ++made) ProjectileLoadManager::CreateAssetProjectileBase("any/folder/neva_shot", &Hero())->Init(Hero());
    const ManagedCoroutine clearing =
        UICoroutineManager::instance()->StartManagedCoroutine(Session().Projectile->ClearProjectileListBudgeted(32));

    std::vector<int> left;
    // The count is taken before each step, so the first entry shows what starting the coroutine
    // has already removed.
    for (; !clearing.Done(); app.Step()) left.push_back(Report().shots);
    // 100 - 32 = 68, then 36, then 4. The last step removes these 4 and finishes the coroutine, so
    // no 0 is recorded.
    EXPECT_EQ(left, (std::vector{68, 36, 4}));
    EXPECT_EQ(Report().shots, 0);
}

}  // namespace

}  // namespace tallivar
