/*
 * Plays a step sound that suits the ground. Events of the state machine arrive in Hear, which
 * looks up the surface under the figure and picks the sound by its material.
 */
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Physics.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/character/motion/GroundSmoothComponent.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {
namespace {

// Lets each step of the figure below it sound like the ground that it comes down on.
class Footsteps final : public Component {
public:
    static void Describe(Fields<Footsteps>& f) { f("groundLayers", &Footsteps::groundLayers); }

    LayerMask groundLayers;

    void OnCreated() override { GetObject().NeedInChildren<StateMachine>().onEvent.Add(this, &Footsteps::Hear); }

private:
    static constexpr std::uint32_t stepEvent = NameHash("step");
    static constexpr float reach = 0.5f;  // above and below the feet

    void Hear(const KeyedEvent& event) {
        if (event.hash != stepEvent || !Visitor::Audio()) return;
        // Stays silent if the ray hits nothing, or hits a collider without a
        // GroundSmoothComponent.
        if (const GroundSmoothComponent* ground = GroundBelow()) {
            PlaySound(Visitor::Audio()->RawGetter().GetAudioIdByMaterials({"Step", ground->audioMaterialID}));
        }
    }

    const GroundSmoothComponent* GroundBelow() const {
        // Starts half a unit above the feet and reaches one unit down, so ground is found from 0.5
        // above to 0.5 below them. A ray from the feet themselves would miss ground that they have
        // sunk into.
        const Ray down{GetObject().Position() + Vec3(0, reach, 0), {0, -1, 0}};
        const std::optional<RayHit> hit = Physics::Cast(down, 2 * reach, groundLayers);
        return hit ? hit->collider->Get<GroundSmoothComponent>() : nullptr;
    }
};
REGISTER(Footsteps);

}  // namespace
}  // namespace tallivar
