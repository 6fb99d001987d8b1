/*
 * Paints the town from copies of one sprite and fades its windows in and out. `OnCreated` records
 * each sprite part in `parts_` under the same index as in the sprite, and sorts the indices of
 * windows into `lit_` and `dark_`. `OnFrame` switches the targets and moves the alphas towards
 * them, and `Paint` uses these alphas for every copy, so all copies show the same windows.
 */
#include <cmath>
#include <vector>

#include "engine/core/Random.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Painter.h"

namespace tallivar {
namespace {

// The town across the bay, repeated over the whole width of the rectangle. Every few seconds one window goes dark and another is lit.
// Windows are the sprite's parts named "window_...". Those that are hidden start dark.
class FarTown : public Graphic {
public:
    FarTown() { hits = false; }

    AssetRef<Sprite> drawing;

    void OnCreated() override {
        if (!drawing) return;
        for (const SpritePart& part : drawing->Parts()) {
            // The size before the `push_back` below is the index that this part is about to get.
            if (part.name.starts_with("window_")) (part.hidden ? dark_ : lit_).push_back(parts_.size());
            parts_.push_back({.isShown = !part.hidden, .alpha = part.hidden ? 0.f : 1.f});
        }
    }

    void OnFrame() override {
        constexpr float fadeSeconds = 0.3f;
        const float delta = Time::UnscaledDelta();
        if ((untilChange_ -= delta) <= 0) ChangeTwoWindows();
        for (Part& part : parts_) part.alpha = MoveTowards(part.alpha, part.isShown ? 1.f : 0.f, delta / fadeSeconds);
    }

    void Paint(Painter& painter) override {
        // Also covers a missing sprite, since `OnCreated` then adds no parts.
        if (parts_.empty()) return;
        const Area box = GetRect().Box(), frame = drawing->Frame();
        const float width = frame.Size().x;
        // Starts with the last copy whose left edge is at or before that of the box. With a width
        // of 100, a frame from -50 and a box from -130, floor(-0.8) is -1, so x starts at -100 and
        // that copy begins at -150.
        for (float x = width * std::floor((box.min.x - frame.min.x) / width); x + frame.min.x < box.max.x; x += width) {
            for (size_t i = 0; i < parts_.size(); ++i) painter.AddPiece(drawing->Parts()[i].quad, {x, 0}, parts_[i].alpha);
        }
    }

    static void Describe(Fields<FarTown>& f) {
        f.Base<Graphic>();
        f("drawing", &FarTown::drawing);
    }

private:
    struct Part {
        bool isShown;
        float alpha;
    };

    void ChangeTwoWindows() {
        untilChange_ = dice_.Range(1.5f, 3.5f);
        // The timer is already set, so a town without a pair to exchange tries again seconds
        // later, not in every frame.
        if (lit_.empty() || dark_.empty()) return;
        size_t &sleeper = AnyOf(lit_), &riser = AnyOf(dark_);
        parts_[sleeper].isShown = false;
        parts_[riser].isShown = true;
        // Both are references into the lists, so this moves each index to the other list. With 4
        // and 7 lit and 2 dark, choosing 7 and 2 leaves 4 and 2 lit and 7 dark. The number of lit
        // windows never changes.
        std::swap(sleeper, riser);
    }

    size_t& AnyOf(std::vector<size_t>& windows) { return windows[dice_.Range(0, static_cast<int>(windows.size()))]; }

    std::vector<Part> parts_;
    std::vector<size_t> lit_, dark_;
    Random dice_{3};
    float untilChange_ = 2;
};
REGISTER(FarTown);

}  // namespace
}  // namespace tallivar
