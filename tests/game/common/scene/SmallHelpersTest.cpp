// One example for each of the smallest helpers.
#include "engine/core/Engine.h"
#include "game/common/Lists.h"
#include "game/common/Numbers.h"
#include "game/common/ObjectLayers.h"
#include "game/common/SceneObjects.h"
#include "game/common/ScreenPoints.h"
#include "game/common/Transforms.h"
#include "game/common/data/Files.h"
#include "game/common/geometry/Shapes.h"
#include "game/common/geometry/Vectors.h"
#include "game/common/text/Encodings.h"
#include "game/common/text/Substrings.h"
#include "game/common/text/Text.h"
#include "game/common/text/Times.h"
#include "game/spare/common/Colours.h"
#include "game/spare/common/geometry/Matrices.h"
#include "game/spare/common/text/ClassNames.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"

namespace tallivar {
namespace {

using testing::ElementsAre;

TEST(SmallHelpers, NumbersAndVectors) {
    EXPECT_EQ(NegativeFallback(-1, 4), 4);
    EXPECT_EQ(NegativeFallback(3, 4), 3);
    EXPECT_EQ(NegativeNull(-1).value_or(9), 9);
    EXPECT_EQ(NegativeNull(0).value_or(9), 0);
    EXPECT_EQ(ZeroToOneExtendValue(1, 10, 5), 1.25f);
    EXPECT_TRUE(LessThanOrApproximately(1.0000001f, 1));
    EXPECT_FALSE(LessThanOrApproximately(1.1f, 1));
    EXPECT_TRUE(GreaterThanOrApproximately(0.9999999f, 1));
    EXPECT_FALSE(GreaterThanOrApproximately(0.9f, 1));
    EXPECT_TRUE(IsEnumValueInMask(4, 2));
    EXPECT_FALSE(IsEnumValueInMask(4, 1));
    EXPECT_TRUE(IsValueInMask(6, 2));
    EXPECT_FALSE(IsValueInMask(6, 3));
    EXPECT_EQ(Summation(std::array{1.f, 2.f, 4.f}), 7);
    EXPECT_EQ(StandardDeviation(std::array{1.f, 5.f}), 2);
    EXPECT_EQ(GetListPageCount(std::vector{1, 2, 3}, 2), 2);
    EXPECT_EQ(FloatGet("lane 12.5 m"), 12.5f);
    EXPECT_EQ(GetTimeStamp(DateTime{1970, 1, 2}), 86400);

    EXPECT_EQ(Ceil(Vec2(1.2f, -1.2f)), Vec2(2, -1));
    EXPECT_EQ(Modulo(Vec2(7, -7), Vec2(4, 4)), Vec2(3, -3));
    EXPECT_EQ(Project({3, 4}, {1, 0}), Vec2(3, 0));
    EXPECT_EQ(Vector3Parse("(1, 2,3)"), Vec3(1, 2, 3));
    EXPECT_EQ(Vector3IntParse("1.9,2,3"), Vec3Int(1, 2, 3));
    EXPECT_EQ(Vector4Parse("1,2,3,4"), Vec4(1, 2, 3, 4));
    EXPECT_EQ(ChangeBoxSizeByYSize(50, Vec2Int(1920, 1080)), Vec2Int(88, 50));
    EXPECT_EQ(ConvertToPixels({{0, 0.75f}, {0.5f, 1}}, {100, 100}, true), (Area{{0, 0}, {50, 25}}));
    EXPECT_EQ(MakePixelPerfect({{0.4f, 1.6f}, {2, 3}}), (Area{{0, 2}, {2, 3}}));
    EXPECT_THAT(GetAutoUV(std::array{Vec3(1, 1, 0), Vec3(3, 5, 0), Vec3(2, 2, 0)}), ElementsAre(Vec2(0), Vec2(1), Vec2(0.5f, 0.25f)));
    EXPECT_EQ(TransposedMatrix(FloatMatrix{{1, 2, 3}}), (FloatMatrix{{1}, {2}, {3}}));
    EXPECT_THAT(GetAllEnum<KeshPivot>(), testing::SizeIs(9));
}

TEST(SmallHelpers, Texts) {
    const std::pair<std::string, std::string> rows[] = {
        {DecimalToHex24(0xFFB02E), "FFB02E"},  {{DecimalToHexChar(11)}, "B"},         {GetLog({{1, 2}, {3, 4}}), "[1,2]\n[3,4]\n"},
        {MakePathPerfect("a\\b\\c"), "a/b/c"}, {GetFileFolder("/a/b/c.txt"), "/a/b"}, {GetFuncName(nullptr, "Ignite"), "<null>"}};
    for (const auto& [result, expected] : rows) EXPECT_EQ(result, expected);
    EXPECT_TRUE(ContainsStringLength("harbour", "arb") && IsPlainASCII("quay") && IsUTF8BytesWithBom("\uFEFFquay"));
    EXPECT_FALSE(ContainsStringLength("harbour", "ark") || IsPlainASCII("码头") || IsUTF8BytesWithBom("quay"));
}

TEST(SmallHelpers, SettersOfSingleAxes) {
    const Engine engine;
    SceneObject& object = SceneObject::Make("Lamp", &SceneObject::Make("Post"));
    object.Parent()->SetPosition({10, 20, 30});
    SetX(object, 1), SetY(object, 2), SetZ(object, 3);
    EXPECT_EQ(Vec3(GetX(object), GetY(object), GetZ(object)), Vec3(1, 2, 3));
    EXPECT_EQ(Vec3(GetLocalX(object), GetLocalY(object), GetLocalZ(object)), Vec3(-9, -18, -27));
    SetLocalX(object, 4), SetLocalY(object, 5), SetLocalZ(object, 6);
    EXPECT_EQ(object.LocalPosition(), Vec3(4, 5, 6));
    SetLocalScaleX(object, 7), SetLocalScaleY(object, 8), SetLocalScaleZ(object, 9);
    EXPECT_EQ(object.LocalScale(), Vec3(7, 8, 9));
    SetLocalAngleX(object, 10), SetLocalAngleY(object, 20), SetLocalAngleZ(object, 30);
    EXPECT_THAT(object.Angles(), LiesAt(Vec3(10, 20, 30)));
    SetAngleX(object, 40), SetAngleY(object, 50), SetAngleZ(object, 60);
    EXPECT_THAT(object.LocalAngles(), LiesAt(Vec3(40, 50, 60)));
    object.SetAngles({});
    LookAtDirection(object, {1, 0}, 5);
    EXPECT_THAT(object.Up(), LiesAt(AngleAxis(-85, {0, 0, 1}) * Vec3(0, 1, 0)));
}

TEST(SmallHelpers, LayersAndObjects) {
    Engine engine;
    SceneObject& post = SceneObject::Make("Post");
    SceneObject &lamp = SceneObject::Make("Lamp", &post), &moth = SceneObject::Make("Moth", &lamp);
    post.SetLayer(3);
    EXPECT_TRUE(IsInLayerMask(post, AddToLayerMask({}, 3)) && IsInLayerMask(35, LayerMask::Of(3)));
    EXPECT_FALSE(IsInLayerMask(post, RemoveFromLayerMask(LayerMask::All(), 3)) || IsInLayerMask(post, "no such layer"));

    EXPECT_TRUE(IsChild(&post, &moth) && IsChild(&post, &post));
    EXPECT_FALSE(IsChild(&moth, &post) || IsChild(nullptr, &post));
    EXPECT_EQ(DebugTransform(&moth), "Post/Lamp/Moth/");
    std::vector<ChangeLayer*> found;
    GetOrAddComponent<ChangeLayer>(post);
    ChangeLayer& deep = GetOrAddComponent<ChangeLayer>(moth);
    EXPECT_EQ(&GetOrAddComponent<ChangeLayer>(deep), &deep);
    GetComponentsInSubset(found, post);
    EXPECT_THAT(found, ElementsAre(&deep));

    SetActiveChildren(post, false);
    EXPECT_TRUE(post.IsActive() && !lamp.IsActive());
    const std::vector<Ref<SceneObject>> gone{lamp, nullptr};
    DestroyObjects(gone);
    engine.Step();
    EXPECT_EQ(post.ChildCount(), 0);
    EXPECT_FALSE(gone[0]);
}

TEST(SmallHelpers, ScreenSizes) {
    const Engine engine;
    EXPECT_EQ(AdjustByDPI(7) % 2, 0);
    EXPECT_EQ(GetCameraSizeInPixel(5.4f), Vec2(The<Screen>().Aspect() * 1080, 1080));

    SceneObject& eye = SceneObject::Make("Eye");
    eye.SetPosition({0, 0, -10});
    Camera& camera = eye.Add<Camera>();
    camera.lens.projection = Projection::Orthographic;
    SceneObject& mark = SceneObject::Make("Mark");
    OverlayPosition(mark, {1, 1, 5}, camera, &camera);
    EXPECT_THAT(mark.Position(), LiesAt(Vec3(1, 1, 5)));
    EXPECT_THAT(GetUVByCamera(camera, std::array{Vec3(-1, -1, -5)}, mark), ElementsAre(LiesAt(Vec2(0.5f))));
}

TEST(SmallHelpers, Files) {
    const Engine engine;
    const ContentRoot files{{"quay/a.txt", "rope"}, {"quay/deep/b.txt", "tar"}};
    const std::filesystem::path& folder = files.Path();
    EXPECT_TRUE(CopyFolder(folder / "quay", folder / "pier"));
    EXPECT_EQ(ReadFile(folder / "pier/deep/b.txt"), "tar");
    EXPECT_THAT(GetSubFolders(folder / "pier"), testing::SizeIs(2));
    const LogTrace log;
    EXPECT_FALSE(CopyFile(folder / "quay/a.txt", folder / "pier/deep/b.txt", false));
    EXPECT_TRUE(CopyFile(folder / "quay/a.txt", folder / "pier/deep/b.txt", true));
    EXPECT_EQ(ReadFile(folder / "pier/deep/b.txt"), "rope");
    DeleteFile(folder / "pier/a.txt");
    EXPECT_FALSE(FileExist(folder / "pier/a.txt"));
}

}  // namespace
}  // namespace tallivar
