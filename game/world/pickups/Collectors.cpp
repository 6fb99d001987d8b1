// Two components that take everything near them at once, without focus or flight.
#include <array>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/Fields.h"
#include "engine/physics/Physics.h"
#include "game/battle/actions/Actions.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/spawning/VSMoleController.h"
#include "game/world/pickups/Absorbers.h"
#include "game/world/pickups/TokenItem.h"

namespace tallivar {
namespace {

// The search area of a collector.
struct CollectorReach {
    static constexpr int MaxInteractables = 64;

    // The query writes into a fixed buffer on the stack, so one pass handles at most 64 colliders
    // and allocates nothing for the results. Colliders without an IInteractable are skipped.
    // `visit` runs inside the loop, before the next collider is looked at.
    void ForEachAround(Vec3 centre, FunctionRef<void(IInteractable&)> visit) const {
        std::array<Collider*, MaxInteractables> buffer;
        const int count = Physics::Overlap(PlacedShape::Sphere(centre, interactionRange), buffer, interactableLayer);
        for (const Collider* collider : std::span(buffer).first(count)) {
            if (IInteractable* found = collider->Get<IInteractable>()) visit(*found);
        }
    }

    float interactionRange = 2.5f;
    LayerMask interactableLayer = BeInteractiveForTake::Layers();
};

}  // namespace

// Uses everything in its reach on behalf of the hero.
class PortalHandleExpInteractManager final : public ObjectBehavioursBase, public CollectorReach {
public:
    static void Describe(Fields<PortalHandleExpInteractManager>& f) {
        f("interactionRange", &PortalHandleExpInteractManager::interactionRange);
        f("interactableLayer", &PortalHandleExpInteractManager::interactableLayer);
    }

    void HandleUpdate(float) override {
        // The hero is looked up once per update and captured for the whole pass. Without a hero
        // the search still runs, but nothing is taken.
        const Ref<CharacterTotalController> hero = RoleAssetManager::Hero();
        ForEachAround(GetObject().Position(), [&](IInteractable& found) {
            // Interact skips the `Interactable` check that the pickups make in OnFocus, so a
            // pickup whose delay is still running is taken here too.
            if (hero) found.Interact(hero->GetObject(), {});
        });
    }
};
REGISTER(PortalHandleExpInteractManager);

// Lets the mole take the orbs in its reach, except those that it has dropped itself.
class MoleHandleTakeItemAction final : public ActionBase, public CollectorReach {
public:
    static void Describe(Fields<MoleHandleTakeItemAction>& f) {
        f("interactionRange", &MoleHandleTakeItemAction::interactionRange);
        f("interactableLayer", &MoleHandleTakeItemAction::interactableLayer);
    }

    MoleHandleTakeItemAction() { needUpdate_ = true; }

    void UpdateAction(float) override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        if (!run) return;
        ForEachAround(GetObject().Position(), [&](IInteractable& found) {
            auto* orb = dynamic_cast<ExpItem*>(&found);
            // The cast lets through ExpItem and classes derived from it. Coins and enhancements
            // lie in the same layers by default, but stay where they are.
            if (!orb || orb->isMoleVer) return;
            run->Mole->expStorageValue += orb->addTokenNum;
            // Despawn is used instead of Interact because Interact would also apply the orb's own
            // effect. The experience goes to the mole's storage alone: an orb with 5 raises it by
            // 5. The amount is read first, since the orb goes back to its pool here.
            orb->Despawn();
        });
    }
};
REGISTER(MoleHandleTakeItemAction);

}  // namespace tallivar
