#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/places/Rect.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"

namespace tallivar {

// Fades the Group on the same object while it covers the hero, so that players never lose sight of him.
class SeeThrough final : public RectComponent {
public:
    void OnLate() override {
        constexpr float faded = 0.35f, alphaASecond = 5;
        shown_ = MoveTowards(shown_, CoversHero() ? faded : 1, alphaASecond * Time::UnscaledDelta());
        Need<Group>().SetAlpha(shown_);
    }

private:
    bool CoversHero() const {
        const Area aroundFeet{{-0.6f, -0.2f}, {0.6f, 2}};  // in metres
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        if (!hero || !hero->GetObject().IsActive() || !Camera::Main()) return false;
        const Viewpoint::Spot feet = Camera::Main()->View().SpotOf(hero->Position());
        const Area seen{feet.pixel + aroundFeet.min * feet.scale, feet.pixel + aroundFeet.max * feet.scale};
        return !GetRect().ScreenBox().Within(seen).Empty();
    }

    float shown_ = 1;
};
REGISTER(SeeThrough);

}  // namespace tallivar
