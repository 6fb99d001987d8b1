/*
 * Turns the visuals that Culling found for each camera into draw calls. For each camera,
 * PaintCamera sorts them into sorted_, paints the reflections if there is a wet floor, writes all
 * layers into one draw list and draws it, either straight to the target or through the screen
 * passes. screen_ holds the target of the current camera, and the steps before the final drawing
 * may bind other frame buffers. Culling must have looked before Paint is called.
 */
#include "engine/render/stage/StagePainter.h"

#include <bit>
#include <ranges>

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Scenery.h"
#include "engine/render/materials/ScreenPass.h"
#include "engine/render/stage/CameraPicture.h"
#include "engine/render/stage/Culling.h"
#include "engine/render/stage/MirrorImages.h"

namespace tallivar {
namespace {

constexpr Colour vignetteColour = Colour::Hex(0x060918);
const Area wholePicture{{0, 0}, {1, 1}};

// Combines layer, order and distance into one number with the same sorting order.
std::uint64_t Rank(DrawLayer layer, int order, float distance) {
    // Flipping the top bit makes signed orders sort as unsigned numbers: -1 becomes 0x7fffffff and
    // 0 becomes 0x80000000.
    const std::uint32_t orderBits = static_cast<std::uint32_t>(order) ^ 0x80000000u;
    // Adding 0 turns -0 into +0, which would otherwise get a different rank.
    const std::uint32_t floatBits = std::bit_cast<std::uint32_t>(distance + 0.f);
    // Greater distances get smaller numbers, so that far things are drawn first: 2 gives
    // 0x3fffffff, 1 gives 0x407fffff and -1 gives 0xbf800000. Negative floats already grow as bits
    // the further they lie behind.
    const std::uint32_t nearness = floatBits >> 31 ? floatBits : ~floatBits & 0x7fffffffu;
    // The layer has the top 3 bits, so its value must stay below 8. The order takes the next 32,
    // and the distance the last 29, which costs its 3 lowest bits.
    return static_cast<std::uint64_t>(layer) << 61 | static_cast<std::uint64_t>(orderBits) << 29 | nearness >> 3;
}

// Compares the exact type, so a class derived from WetFloor doesn't count.
bool IsWetFloor(const Visual* visual) { return visual->layer == DrawLayer::Floor && typeid(*visual) == typeid(WetFloor); }
bool StandsBeyondTheEdge(const Visual* visual) { return visual->layer == DrawLayer::Back && visual->HasMirrorImage(); }

}  // namespace

FILL_PLACE(World, [] {
    if (The<Screen>().CanDraw()) The<StagePainter>().Paint();
});

// A single camera is always drawn into the target that the caller has bound.
void StagePainter::Paint(const Camera* only) {
    canDraw_ = The<Screen>().CanDraw();
    if (canDraw_) screen_ = DrawTarget::Current();
    calls_ = 0;
    quadCount_ = 0;
    sorted_.clear();
    const std::span<const Culling::OfCamera> cameras = The<Culling>().All();
    if (rankings_.size() < cameras.size()) rankings_.resize(cameras.size());
    for (size_t i = 0; i < cameras.size(); ++i) {
        const Culling::OfCamera& culled = cameras[i];
        if (only && culled.camera != only) continue;
        if (!culled.camera || !culled.camera->IsActiveAndEnabled()) continue;

        CameraPicture* const picture = canDraw_ && !only ? culled.camera->Get<CameraPicture>() : nullptr;
        const DrawTarget screen = screen_;
        if (picture) {
            picture->Begin(screen.size);
            // Everything below draws to screen_, so swapping it is enough to redirect the camera,
            // including its passes.
            screen_ = DrawTarget::Current();
        }
        PaintCamera(*culled.camera, culled.visuals, rankings_[i]);
        screen_ = screen;
        if (picture) screen_.Use();
    }
}

void StagePainter::PaintCamera(const Camera& camera, std::span<const Visual* const> visuals, Ranking& ranking) {
    const Viewpoint view = camera.View();
    Sort(camera, visuals, ranking);
    // Needs sorted_ in its final order, and binds other surfaces, so it has to come before the
    // target is bound for drawing.
    if (std::ranges::any_of(sorted_, IsWetFloor)) PaintMirrorImages(view);
    WriteLayers(view);

    passes_.clear();
    if (camera.allowsPasses && canDraw_) std::ranges::copy_if(ScreenPass::All(), std::back_inserter(passes_), &ScreenPass::IsActive);
    if (!passes_.empty()) return RunPasses(camera);

    AddVignette(layers_, camera);
    // With a fully transparent background the target keeps what is already in it, such as an
    // earlier camera's picture.
    if (canDraw_) camera.background.a > 0 ? screen_.Clear(camera.background) : screen_.Use();
    Draw(layers_);
}

// The indices in a ranking are always 0 to n - 1, each once. Dropping those that are too high or
// appending the next ones therefore fits it to any number of visuals, even if the camera at this
// place has changed.
void StagePainter::Sort(const Camera& camera, std::span<const Visual* const> visuals, Ranking& ranking) {
    // Height is ignored. Distances aren't measured from the camera, but that shifts all of them
    // equally and leaves the order alone.
    const Vec3 ahead = camera.GetObject().Forward() * Vec3(1, 0, 1);
    // Starts with the order of the last frame, which is nearly right, because few visuals come and go.
    if (ranking.size() > visuals.size()) std::erase_if(ranking, [&](const Entry& entry) { return entry.index >= visuals.size(); });
    while (ranking.size() < visuals.size()) ranking.push_back({.index = static_cast<std::uint32_t>(ranking.size())});
    for (Entry& entry : ranking) {
        const Visual& visual = *visuals[entry.index];
        // A visual disabled since culling keeps its old rank and is left out of sorted_ below.
        if (!visual.IsActiveAndEnabled()) continue;
        entry.rank = Rank(visual.layer, visual.Order(), glm::dot(ahead, visual.GetObject().Position()));
        // Breaks ties between equal ranks, so that such visuals don't swap places from frame to
        // frame.
        entry.age = visual.Id();
    }
    if (!std::ranges::is_sorted(ranking)) std::ranges::sort(ranking);

    sorted_.resize(ranking.size());
    auto next = sorted_.begin();
    for (const Entry& entry : ranking) {
        if (visuals[entry.index]->IsActiveAndEnabled()) *next++ = visuals[entry.index];
    }
    sorted_.erase(next, sorted_.end());
}

void StagePainter::PaintMirrorImages(const Viewpoint& view) {
    MirrorImages& mirror = The<MirrorImages>();
    mirror.Paint(sorted_, view);
    calls_ += mirror.Calls();
    quadCount_ += mirror.QuadCount();
}

void StagePainter::WriteLayers(const Viewpoint& view) {
    layers_.Clear(view.pixels);
    // If A, B, C, D are sorted and B and D stand beyond the edge, the order is A, the images of B
    // and D, then B, C, D. If none does, everything is written here and the rest is empty.
    const auto firstAfloat = std::ranges::find_if(sorted_, StandsBeyondTheEdge);
    for (const Visual* visual : std::span(sorted_.begin(), firstAfloat)) visual->WriteTo(layers_, view);

    // The water shows its own contents sharply, and all reflections are drawn behind them.
    const std::span rest(firstAfloat, sorted_.end());
    for (const Visual* visual : rest | std::views::filter(StandsBeyondTheEdge)) visual->WriteMirrorImage(layers_, view);
    for (const Visual* visual : rest) visual->WriteTo(layers_, view);
}

void StagePainter::RunPasses(const Camera& camera) {
    surfaces_[0].Begin(screen_.size, camera.background);
    Draw(layers_);

    // The surfaces take turns, because a pass can't read the one it draws into. With three passes,
    // the first reads 0 and writes 1, the second reads 1 and writes 0, and the third reads 0 and
    // writes to the target.
    for (size_t i = 0; i < passes_.size(); ++i) {
        pass_.Clear({1, 1});
        pass_.Use(passes_[i]->Prepare(), nullptr, &surfaces_[i % 2].Picture());
        pass_.Add(PlainQuad(wholePicture));
        if (i + 1 < passes_.size()) {
            surfaces_[(i + 1) % 2].Begin(screen_.size);
        } else {
            // Goes into the last pass's list, so that it lies on top and no pass alters it.
            AddVignette(pass_, camera);
            screen_.Use();
        }
        Draw(pass_);
    }
}

void StagePainter::AddVignette(DrawList& list, const Camera& camera) const {
    // At zero or below, nothing is added to the list.
    if (camera.vignette <= 0) return;
    DrawRow row = DrawRow::Pixels({1, 1});
    row.colour = vignetteColour.WithAlpha(camera.vignette);
    list.Use(*vignette_);
    list.UseRow(row);
    list.Add(PlainQuad(wholePicture));
}

void StagePainter::Draw(DrawList& list) {
    list.Draw();
    calls_ += list.Calls();
    quadCount_ += list.Quads().size();
}

}  // namespace tallivar
