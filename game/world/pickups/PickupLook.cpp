#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Cutout.h"
#include "engine/render/effects/Particles.h"
#include "engine/render/effects/Trail.h"
#include "game/world/pickups/TokenItem.h"

namespace tallivar {

// The look of the pickup on the same object: larger for a larger amount, with a tail in flight, and with sparks on arrival.
class PickupLook final : public Component {
public:
    // The look from a certain amount on. Without a picture, that of the previous step stays.
    struct Step {
        static void Describe(Fields<Step>& f) {
            f("from", &Step::from);
            f("scale", &Step::scale);
            f("picture", &Step::picture);
        }

        int from = 0;
        float scale = 1;
        AssetRef<Sprite> picture;
    };

    static void Describe(Fields<PickupLook>& f) {
        f("face", &PickupLook::face_);
        f("tail", &PickupLook::tail_);
        f("steps", &PickupLook::steps_);
        f("sparkColour", &PickupLook::sparkColour_);
    }

    void OnCreated() override {
        BeInteractiveForTake& pickup = Need<BeInteractiveForTake>();
        pickup.onLaunched.Add(this, &PickupLook::ShowAmount);
        pickup.onFlightChanged.Add(this, &PickupLook::ShowTail);
        pickup.onArrived.Add(this, &PickupLook::ShowSparks);
    }

private:
    void ShowAmount() {
        const TokenItem* token = Get<TokenItem>();
        for (const Step& step : steps_) {
            if (!token || token->addTokenNum < step.from) break;
            face_->GetObject().SetLocalScale(Vec3(step.scale));
            if (step.picture) face_->SetPicture(step.picture);
        }
    }

    void ShowTail(bool flying) {
        if (tail_) tail_->SetEnabled(flying);
    }

    // Plays the sparks of the absorber. A new start is ignored while they still emit, which limits how often they appear.
    void ShowSparks(SceneObject& absorber) {
        Particles* sparks = absorber.Get<Particles>();
        if (!sparks || sparks->IsEmitting()) return;
        sparks->startColour = sparkColour_;
        sparks->Play();
    }

    Ref<Cutout> face_;
    Ref<Trail> tail_;
    std::vector<Step> steps_;
    Colour sparkColour_;
};
REGISTER(PickupLook);

}  // namespace tallivar
