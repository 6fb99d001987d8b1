#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Visual.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"

namespace tallivar {
namespace {

// Darkens enemies around the hero if there are many of them. The visual on the same object is drawn just below the hero's outline, so the
// hero, warnings and projectiles aren't darkened. Large enemies count as several small ones.
class CrowdShade final : public Component {
public:
    static void Describe(Fields<CrowdShade>& f) {
        f("radius", &CrowdShade::radius);
        f("enemies", &CrowdShade::enemies);
        f("mostAlpha", &CrowdShade::mostAlpha);
    }

    float radius = 3;
    Vec2 enemies{8, 30};  // small enemies within the radius at which the shade starts, and at which it is darkest
    float mostAlpha = 0.65f;

    void OnCreated() override { shade_ = GetObject().Need<Visual>(); }

    void OnFrame() override {
        const TargetQuery near = TargetQuery::Radius(EntityTag::Enemy, GetObject().Position(), radius, nullptr, false);
        constexpr float smallRadius = 0.4f;
        float crowd = 0;
        for (const CharacterTotalController* enemy : FindTotalManager::Instance()->QueryTargetsRecycle(near))
            crowd += std::pow(enemy->Radius() / smallRadius, 2.f);
        alpha_ = MoveTowards(alpha_, mostAlpha * InverseLerp(enemies.x, enemies.y, crowd), Time::Delta());
        shade_->colour.a = alpha_;
        shade_->SetEnabled(alpha_ > 0);
    }

private:
    Ref<Visual> shade_;
    float alpha_ = 0;
};
REGISTER(CrowdShade);

}  // namespace
}  // namespace tallivar
