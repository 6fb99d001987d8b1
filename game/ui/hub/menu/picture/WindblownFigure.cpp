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

// A part of a figure that moves in the wind, such as a piece of a scarf, a lantern or a flag. Angles are in degrees.
struct LoosePart {
    std::string part;
    float flutter = 0;  // to each side at full strength
    float lean = 0;     // how far a gust turns the part
    float period = 2;   // seconds without wind
    float lag = 0;      // share of the period; delays each part of a chain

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

// A figure in the title picture. The wind moves its loose parts in addition to the animation, and one child object follows a point of the
// figure.
class WindblownFigure : public FigureImage {
public:
    Ref<HarbourWind> wind;
    std::vector<LoosePart> loose;
    Ref<SceneObject> pinned;
    std::string pinnedTo;

    void Update(float seconds) override {
        // Parts that the animation doesn't change keep their rotation from the last frame. So the rotation by the wind is removed first.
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
