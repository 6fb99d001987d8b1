// Components that move and activate characters in prepared scenes.
#include <algorithm>
#include <array>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Touch.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/conditions/AlphaAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/common/Transforms.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// Moves objects that touch it to a random position and fades them in. With `isCount` it only counts the touches.
class RefreshPos final : public Component, public TouchListener {
public:
    static void Describe(Fields<RefreshPos>& f) {
        f("xRange", &RefreshPos::xRange);
        f("zRange", &RefreshPos::zRange);
        f("IsCount", &RefreshPos::isCount);
        f("count", &RefreshPos::count);
        f("onCountOver", &RefreshPos::onCountOver);
    }

    Vec2 xRange, zRange;
    bool isCount = false;
    int count = 0;
    // Raised when the count is reached, and at each further touch.
    Event<> onCountOver;

    void OnTouch(const ColliderTouch& touch) override {
        if (touch.phase == TouchPhase::Begins) RefreshPosition(touch.other);
    }

private:
    void RefreshPosition(const Collider& collider) {
        if (isCount) return Count();
        constexpr float appearSpeed = 10;
        Random& dice = The<CosmeticRandom>();
        SetPosition(collider.GetObject(), Vec3{dice.Range(xRange.x, xRange.y), 0, dice.Range(zRange.x, zRange.y)});

        const auto* character = collider.Get<CharacterTotalController>();
        AlphaAction* fade = character && character->actionManager ? character->actionManager->FindAction<AlphaAction>() : nullptr;
        if (fade) fade->Appear(appearSpeed, false);
    }

    void Count() {
        Log::Info("{0}", ++currentCount_);
        if (currentCount_ >= count) onCountOver.Raise();
    }

    int currentCount_ = 0;
};
REGISTER(RefreshPos);

// Activates four groups of enemies one after another. Each group appears when the previous one is dead.
class EnemyShower final : public Component {
public:
    static void Describe(Fields<EnemyShower>& f) {
        f("list1", &EnemyShower::list1);
        f("list2", &EnemyShower::list2);
        f("list3", &EnemyShower::list3);
        f("list4", &EnemyShower::list4);
    }

    using Enemies = std::vector<Ref<CharacterTotalController>>;
    Enemies list1, list2, list3, list4;

    void OnFrame() override {
        const std::array groups{&list1, &list2, &list3, &list4};
        const auto isDead = [](const Ref<CharacterTotalController>& enemy) { return !enemy || enemy->IsDead(); };
        if (shownGroups_ == groups.size() || (shownGroups_ > 0 && !std::ranges::all_of(*groups[shownGroups_ - 1], isDead))) return;
        for (const Ref<CharacterTotalController>& enemy : *groups[shownGroups_++]) {
            if (enemy) enemy->GetObject().SetActive(true);
        }
    }

private:
    size_t shownGroups_ = 0;
};
REGISTER(EnemyShower);

}  // namespace
}  // namespace tallivar
