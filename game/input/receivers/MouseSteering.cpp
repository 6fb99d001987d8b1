#include "game/input/receivers/MouseSteering.h"

#include "engine/core/scene/SceneObject.h"
#include "engine/input/Devices.h"
#include "engine/render/Camera.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/actions/Actions.h"
#include "game/state/settings/UserData.h"

namespace tallivar {
namespace {

// A character has arrived when the pointer is inside this fraction of its radius, or closer than the least distance.
constexpr float stopShareOfRadius = 0.8f, leastStopDistance = 0.35f;

// Caches the player's setting, because it is read every frame.
struct MouseMoveWish : Object {
    MouseMoveWish() {
        Read();
        Visitor::UserData()->AddUseMouseMoveEvent(this, &MouseMoveWish::Read);
    }
    void Read() { isOn = Visitor::UserData()->GetUseMouseMove(); }

    bool isOn = false;
};

struct IdleMouse {
    std::optional<Vec2> place;
};

}  // namespace

bool MouseSteers() {
    const Devices& devices = The<Devices>();
    if (!devices.HasMouse() || devices.Held(Key::LeftAlt) || devices.Held(Key::RightAlt)) return false;
    std::optional<Vec2>& idle = The<IdleMouse>().place;
    if (idle != devices.MousePosition() || devices.AnyMouseButtonWentDown()) idle.reset();
    return !idle && The<MouseMoveWish>().isOn;
}

void StopMouseSteering() { The<IdleMouse>().place = The<Devices>().MousePosition(); }

std::optional<Vec2> PushTowardsPointer(const Steered& steered) {
    const Camera* camera = Camera::Main();
    const Vec3 position = dynamic_cast<const Component&>(steered).GetObject().Position();
    const std::optional<Vec3> goal = camera ? camera->ScreenToGround(The<Devices>().MousePosition(), position.y) : std::nullopt;
    if (!goal) return std::nullopt;

    const Vec3 way(goal->x - position.x, 0, goal->z - position.z);
    if (glm::length(way) <= std::max(stopShareOfRadius * steered.Radius(), leastStopDistance)) return Vec2(0);
    const Vec3 push = steered.ToMotorFrame(way);
    return Normalised(Vec2(push.x, push.z));
}

}  // namespace tallivar
