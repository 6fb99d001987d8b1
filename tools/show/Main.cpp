// show WHAT [--size WxH] [--at SECONDS] [--look X,Z] OUT.png
// Draws a template (by name or file) or a drawing (by address) as it is after so many seconds: through its own camera, on a canvas if it
// belongs on one, else framed as it is. --look has its virtual camera follow a point on the ground.
#include <fstream>
#include <iostream>
#include <sstream>

#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/render/Cutout.h"
#include "engine/render/Scenery.h"
#include "engine/render/camera/CameraBrain.h"

namespace tallivar {
namespace {

constexpr float frameMargin = 1.15f;
constexpr float leastHalfHeight = 1;

DetachedTree TreeOfDrawing(const AssetRef<Sprite>& sprite) {
    DetachedTree tree = SceneObject::MakeDetached(sprite->Name());
    if (sprite->Repeats()) {
        Tiles& tiles = tree->Add<Tiles>();
        tiles.picture = sprite;
        tiles.area = sprite->Frame() * (2 / drawingUnitsPerMetre);
    } else {
        tree->Add<Cutout>().SetPicture(sprite);
    }
    return tree;
}

DetachedTree TreeOf(const std::string& what) {
    if (std::filesystem::is_regular_file(what)) {
        std::ostringstream text;
        text << std::ifstream(what).rdbuf();
        return ReadTree(Json::Parse(text.str()), what);
    }
    if (The<Assets>().TryLoad<Template>(what)) {
        Json json = Json::Record();
        json.Set("include", what);
        return ReadTree(json, what);
    }
    if (const AssetRef<Sprite> sprite = The<Assets>().TryLoad<Sprite>(what)) return TreeOfDrawing(sprite);
    throw std::runtime_error("There is no file, template or drawing \"" + what + "\".");
}

void PutOnStage(DetachedTree tree) {
    const bool needsCanvas = tree->GetPositionKeeper() && !tree->Get<VisualHost>();
    Scenes::Adopt(std::move(tree), needsCanvas ? &Scenes::Adopt(ReadTree(Json::Parse(R"({ "Rect": {}, "Canvas": {} })"))) : nullptr);
    if (!Camera::Main()) CopyTemplate("MainCamera");
}

void LookAt(const std::string& place) {
    Vec3 point;
    if (char comma = 0; !(std::istringstream(place) >> point.x >> comma >> point.z)) throw std::runtime_error("--look wants X,Z.");
    SceneObject& target = SceneObject::Make("Looked at");
    target.SetPosition(point);
    for (VirtualCamera* camera : Scenes::FindAll<VirtualCamera>()) camera->follow = &target;
}

// From the angle of the rooms, but without perspective, so that all visuals just fit.
void Frame(Camera& camera) {
    camera.vignette = 0;
    camera.lens = {.projection = Projection::Orthographic, .halfHeight = 1, .farPlane = 1000};
    SceneObject& object = camera.GetObject();
    object.SetAngles({40, 0, 0});
    object.SetPosition(object.Forward() * -100.f);

    const Viewpoint view = camera.View();
    std::optional<Area> all;
    for (const Visual* visual : Scenes::FindAll<Visual>()) {
        const Bounds bounds = visual->WorldBounds();
        const Area area{Vec2(view.Point(bounds.min)) / view.metre, Vec2(view.Point(bounds.max)) / view.metre};
        all = all ? all->Joined(area) : area;
    }
    if (!all) return;
    const Vec2 half = all->Size() * 0.5f * frameMargin;
    camera.lens.halfHeight = std::max({half.y, half.x * view.pixels.y / view.pixels.x, leastHalfHeight});
    object.SetPosition(object.ToWorld(Vec3(all->Centre(), 0)));
}

void Show(int count, char** words) {
    AppOptions options{.display = Display::Offscreen, .withTestScreens = true};
    options.ReadCommandLine(count, words);
    const double seconds = std::stod(options.TakeOption("--at").value_or("0"));
    const std::optional<std::string> look = options.TakeOption("--look");
    if (options.arguments.size() != 2) throw std::runtime_error("usage: show WHAT [--size WxH] [--at SECONDS] [--look X,Z] OUT.png");

    App app(options);
    PutOnStage(TreeOf(options.arguments[0]));
    if (look) LookAt(*look);
    // One frame at least, in which all starts and finds its place. The picture itself is another.
    app.Run(std::max<double>(seconds - Time::step, Time::step));
    if (const CameraBrain* brain = Camera::Main()->Get<CameraBrain>(); brain && !brain->Live()) Frame(*Camera::Main());
    if (!app.Shoot().Save(options.arguments[1])) throw std::runtime_error(options.arguments[1] + " can't be written.");
}

}  // namespace
}  // namespace tallivar

int main(int count, char** words) {
    try {
        tallivar::Show(count, words);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
