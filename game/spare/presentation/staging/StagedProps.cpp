// Small components for staged scenes.
#include <vector>

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// Creates a series of explosions every few seconds, each at another point of a grid on the ground.
class RandomBoom final : public Component {
public:
    static void Describe(Fields<RandomBoom>& f) {
        f("range", &RandomBoom::range);
        f("posNum", &RandomBoom::posNum);
        f("boomNum", &RandomBoom::boomNum);
        f("boomCd", &RandomBoom::boomCd);
        f("boom", &RandomBoom::boom);
    }

    Vec4 range{-15, -10, 30, 20};  // minimum x and z, width and depth
    Vec2Int posNum{7, 5};          // columns and rows
    int boomNum = 20;
    float boomCd = 3;
    AssetRef<Template> boom;

    void OnFrame() override {
        waited_ += Time::Delta();
        if (waited_ < boomCd || !boom) return;
        waited_ -= boomCd;

        std::vector<Vec3> free = GridPoints();
        for (int i = 0; i < boomNum && !free.empty(); ++i) {
            const auto point = free.begin() + The<CosmeticRandom>().Range(0, static_cast<int>(free.size()));
            Copy(boom->Root(), *point, Quat());
            free.erase(point);
        }
    }

private:
    std::vector<Vec3> GridPoints() const {
        const Vec2 step = Vec2(range.z, range.w) / Vec2(glm::max(posNum - 1, 1));
        std::vector<Vec3> points;
        for (int row = 0; row < posNum.y; ++row) {
            for (int column = 0; column < posNum.x; ++column) points.emplace_back(range.x + step.x * column, 0, range.y + step.y * row);
        }
        return points;
    }

    float waited_ = 0;
};
REGISTER(RandomBoom);

// Moves its object from point to point in a loop.
class MoveTest final : public Component {
public:
    static void Describe(Fields<MoveTest>& f) {
        f("speed", &MoveTest::speed);
        f("list", &MoveTest::list);
        f("currentIndex", &MoveTest::currentIndex);
    }

    float speed = 10;
    std::vector<Ref<SceneObject>> list;
    int currentIndex = 0;

    void OnFrame() override {
        constexpr float arrivedWithin = 0.1f;
        if (list.empty()) return;
        const Ref<SceneObject>& goal = list[currentIndex % list.size()];
        const Vec3 position = GetObject().Position();
        if (goal && glm::distance(position, goal->Position()) > arrivedWithin) {
            GetObject().SetPosition(MoveTowards(position, goal->Position(), speed * Time::Delta()));
        } else {
            currentIndex = (currentIndex + 1) % static_cast<int>(list.size());
        }
    }
};
REGISTER(MoveTest);

// Marks where another figure may be placed. It does nothing itself.
class AddOtherNPC final : public Component {
public:
    static void Describe(Fields<AddOtherNPC>& f) {
        f("npc", &AddOtherNPC::npc);
        f("isRandom", &AddOtherNPC::isRandom);
        f("xRange", &AddOtherNPC::xRange);
        f("zRange", &AddOtherNPC::zRange);
    }

    AssetRef<Template> npc;
    bool isRandom = false;
    Vec2 xRange, zRange;
};
REGISTER(AddOtherNPC);

// A placeholder for templates.
class script final : public Component {};
REGISTER(script);

}  // namespace
}  // namespace tallivar
