/*
 * Leaves a trail of fading copies behind a figure. MaterialGhost keeps a timer and a ring of
 * slots; when the interval has passed, Spawn takes the next slot, and GhostImage::Show copies the
 * figure's mesh, placement and order into it. From then on the ghost fades by itself and finally
 * deactivates its object, which stays in its slot for reuse. When the ring comes round, the oldest
 * ghost is overwritten, even if it is still visible.
 */
#include "game/presentation/figures/MaterialGhost.h"

#include "engine/animation/KeyedEvent.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/MeshVisual.h"

namespace tallivar {

// A ghost image: a copy of a figure's mesh that stays in place and fades.
class GhostImage final : public MeshVisual {
public:
    void Show(const MeshVisual& source, const MaterialGhost& maker) {
        std::vector<Quad>& quads = copy_->Edit();
        // A copy of the quads, not a reference to the mesh, because the ghost has to keep this
        // pose while the figure moves on.
        quads.assign(source.GetMesh()->Quads().begin(), source.GetMesh()->Quads().end());
        for (Quad& quad : quads) {
            for (Vertex& corner : quad) corner.free = maker.additive ? 255 : 0;
        }
        MeshVisual::Show(copy_);

        const SceneObject& original = source.GetObject();
        // The ghost has no parent, so it needs a world position. The offset is measured along the
        // figure's own z axis and therefore turns with it.
        GetObject().SetPosition(original.ToWorld({0, 0, maker.zOffset}));
        GetObject().SetRotation(original.Rotation());
        GetObject().SetScale(original.Scale());
        GetObject().SetLayer(original.Layer());
        turned = source.turned;
        layer = source.layer;
        SetOrder(source.Order() - (maker.sortWithDistanceOnly ? 0 : 1));

        // A `textureFade` of 0 gives an intensity of 1, 0.5 gives 3 and 1 gives 5.
        Set(values::lightIntensity, Lerp(1.f, flatLight, maker.textureFade));
        colour = maker.additive && maker.color.a == 0 ? maker.color.WithAlpha(1) : maker.color;
        // Kept apart from `colour`, whose alpha OnFrame overwrites with the faded value.
        fullAlpha_ = colour.a;
        fadeSpeed_ = maker.fadeSpeed;
        strength_ = 1;
        age_ = 0;
        GetObject().SetActive(true);
    }

    bool HasMirrorImage() const override { return false; }

    // A ghost is a single even shape: where its parts overlap, only the front one is drawn.
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const override {
        if (turned != Turned::Upright) return MeshVisual::WriteTo(list, view, tint);
        DrawRow row = Begin(list, tint);
        const Vec2 metre = view.metre * Vec2(GetObject().Scale());
        row.origin = view.Point(GetObject().Position());
        row.right = {metre.x, 0, 0};
        row.up = {0, metre.y, 0};
        row.values.x = leastAlpha;
        list.UseRowOnce(row);
        // Reversed, the front parts come first, so that they can keep the parts behind them from
        // being drawn over the same place.
        list.AddReversed(Quads());
    }

    void OnFrame() override {
        age_ += Time::Delta();
        // Takes away a share of what is left, not a fixed amount. With a `fadeSpeed` of 10 and
        // frames of 1/60 second, a sixth goes each time: 1, 0.83, 0.69, and after 22 frames it is
        // below 0.02. The clamp keeps a long frame from pushing the strength below 0.
        strength_ -= strength_ * Clamp01(Time::Delta() * fadeSpeed_);
        colour.a = fullAlpha_ * strength_;
        // The age limit is for a low `fadeSpeed`: at 0 the strength would stay at 1 and the ghost
        // would remain for good.
        if (strength_ < leastStrength || age_ > longestLife) GetObject().SetActive(false);
    }

private:
    static constexpr float flatLight = 5, leastStrength = 0.02f, longestLife = 5, leastAlpha = 0.4f;

    std::shared_ptr<Mesh> copy_ = std::make_shared<Mesh>();
    float fullAlpha_ = 1, fadeSpeed_ = 0, strength_ = 0, age_ = 0;
};

void MaterialGhost::Describe(Fields<MaterialGhost>& f) {
    f("ghostingEnabled", &MaterialGhost::ghostingEnabled);
    f("spawnInterval", &MaterialGhost::spawnInterval);
    f("maximumGhosts", &MaterialGhost::maximumGhosts);
    f("fadeSpeed", &MaterialGhost::fadeSpeed);
    f("color", &MaterialGhost::color);
    f("additive", &MaterialGhost::additive);
    f("textureFade", &MaterialGhost::textureFade);
    f("sortWithDistanceOnly", &MaterialGhost::sortWithDistanceOnly);
    f("zOffset", &MaterialGhost::zOffset);
    f.Operation("Ghosting", &MaterialGhost::Ghosting);
}
REGISTER(MaterialGhost);

void MaterialGhost::Initialize(bool overwrite) {
    // A change of `maximumGhosts` therefore has no effect on an existing pool unless `overwrite`
    // is true.
    if (!pool_.empty() && !overwrite) return;
    DestroyGhosts();
    // Makes empty slots only; Spawn fills them. A count of 0 or less leaves the pool empty, which
    // OnFrame checks, so Spawn doesn't divide by a size of 0.
    pool_.resize(std::max(maximumGhosts, 0));
    poolIndex_ = 0;
    nextSpawnTime_ = Time::Now() + spawnInterval;
}

void MaterialGhost::DestroyGhosts() {
    for (const Ref<GhostImage>& ghost : std::exchange(pool_, {})) {
        if (ghost) Destroy(ghost->GetObject());
    }
}

void MaterialGhost::OnFrame() {
    // The tolerance matters when the interval is a whole number of frames. At 60 frames a second,
    // 1/30 second is two frames, and a rounding error could otherwise delay the ghost to the
    // third.
    if (!ghostingEnabled || pool_.empty() || Time::Now() + Time::tolerance < nextSpawnTime_) return;
    // The figure is remembered and searched for again only when it is gone or switched off. If
    // none is found, the timer stays due and the next frame tries again.
    if (!source_ || !source_->IsActiveAndEnabled()) source_ = GetObject().InChildren<MeshVisual>();
    if (source_ && source_->GetMesh()) Spawn(*source_);
}

// Ghosts are root objects of the scene. Each is created on first use, and again if a change of scenes has destroyed it.
void MaterialGhost::Spawn(const MeshVisual& source) {
    Ref<GhostImage>& ghost = pool_[poolIndex_];
    if (!ghost) ghost = SceneObject::Make(ObjectName() + " Ghost").Add<GhostImage>();
    ghost->Show(source, *this);
    poolIndex_ = (poolIndex_ + 1) % pool_.size();
    // Counted from now, not from the time that was due, so a long frame yields one ghost and no
    // burst to catch up.
    nextSpawnTime_ = Time::Now() + spawnInterval;
}

void MaterialGhost::OnEvent(const KeyedEvent& event) {
    if (event.name != "Ghosting") return;
    ghostingEnabled = event.intValue > 0;
    // A number of 0 or less and an empty text count as not given, and the present interval and
    // colour stay.
    if (event.floatValue > 0) spawnInterval = event.floatValue;
    if (!event.text.empty()) color = HexToColor(event.text);
}

Colour MaterialGhost::HexToColor(std::string_view hex) {
    constexpr Colour magenta{1, 0, 1, 1};
    std::string digits(hex);
    std::erase(digits, '#');
    if (digits.size() < 6) return magenta;
    // Eight digits are kept, alpha included; any other length from six up is cut to the first six.
    // "#FF8000" and "FF8000A" both become "#FF8000", while "F80" has already been turned away as
    // too short.
    return Colour::Parse('#' + (digits.size() == 8 ? digits : digits.substr(0, 6))).value_or(magenta);
}

}  // namespace tallivar
