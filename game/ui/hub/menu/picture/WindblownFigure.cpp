#include <cmath>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/drawing/FigureImage.h"
#include "game/ui/hub/menu/picture/HarbourWind.h"

namespace tallivar {
namespace {

// A part that hangs in the wind: a length of scarf, a lantern, a flag. All angles are degrees.
struct LoosePart {
    std::string part;
    float flutter = 0;  // to either side at full strength
    float lean = 0;     // how far a gust bends it
    float period = 2;   // seconds while the wind rests
    float lag = 0;      // a share of that, by which a wave runs down a chain

    int bone = Skeleton::none;
    float turned = 0;

    static void Describe(Fields<LoosePart>& f) {
        f("part", &LoosePart::part);
        f("flutter", &LoosePart::flutter);
        f("lean", &LoosePart::lean);
        f("period", &LoosePart::period);
        f("lag", &LoosePart::lag);
    }
};

// A figure of the title picture. The wind moves its loose parts on top of its animation, and one child is pinned to a point of it.
class WindblownFigure : public FigureImage {
public:
    Ref<HarbourWind> wind;
    std::vector<LoosePart> loose;
    Ref<SceneObject> pinned;
    std::string pinnedTo;

    void Update(float seconds) override {
        // What the animation doesn't key keeps its turn from frame to frame, so the wind's share is taken out first.
        Prepare();
        for (const LoosePart& part : loose) Turn(part, -part.turned);
        FigureImage::Update(seconds);
        for (LoosePart& part : loose) {
            part.turned = wind ? Blow(part) : 0;
            Turn(part, part.turned);
        }
        Stand();
        CarryPinned();
    }

    static void Describe(Fields<WindblownFigure>& f) {
        f.Base<FigureImage>();
        f("wind", &WindblownFigure::wind);
        f("loose", &WindblownFigure::loose);
        f("pinned", &WindblownFigure::pinned);
        f("pinnedTo", &WindblownFigure::pinnedTo);
    }

protected:
    void OnBuilt() override {
        FigureImage::OnBuilt();
        pin_ = Find(pinnedTo);
        for (LoosePart& part : loose) {
            const std::optional<FigurePoint> joint = Find(part.part);
            part.bone = joint ? joint->bone : Skeleton::none;
            part.turned = 0;
        }
    }

private:
    std::optional<FigurePoint> Find(const std::string& name) const {
        if (!Built() || name.empty()) return std::nullopt;
        const std::optional<FigurePoint> point = Built()->FindPoint(name);
        if (!point) Log::WarningOnce("{0} has no point \"{1}\"", Built()->Name(), name);
        return point;
    }

    float Blow(const LoosePart& part) const {
        return part.lean * wind->Gust() + part.flutter * wind->Strength() * Swing(wind->Blown(), part.period, -part.lag);
    }

    void Turn(const LoosePart& part, float degrees) {
        if (part.bone != Skeleton::none) ChangePose().bones[part.bone].turn += degrees;
    }

    void CarryPinned() {
        if (!pinned || !pin_) return;
        const Vec2 right = StandOf(pin_->bone).right;
        pinned->SetLocalPosition({PlaceOf(*pin_) * drawingUnitsPerMetre, 0});
        pinned->SetLocalAngles({0, 0, Degrees(std::atan2(right.y, right.x))});
    }

    std::optional<FigurePoint> pin_;
};
REGISTER(WindblownFigure);

}  // namespace
}  // namespace tallivar
