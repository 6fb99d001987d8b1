// Components that pull pickups from a distance.
#pragma once

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/common/Numerics.h"

namespace tallivar {

class CharacterTotalController;

enum class PickupFilter { All, Experience, ExperienceButMoles };

// Starts or redirects the flight to `target` for every takeable pickup within the radius that passes the filter. Returns their number. If
// `taker` is null, the pickups go to the character that has `target` in its tree of objects, or else to the hero.
int PullPickups(SceneObject& target, float radius, float speed, PickupFilter filter, CharacterTotalController* taker = nullptr);

// The base of small behaviours of a scene object. They are updated while enabled and while the run is running.
class ObjectBehavioursBase : public Component, public IUpdateable {
public:
    bool StopIfNotRunning() const override { return true; }
    void OnEnabled() override;
    void OnDisabled() override;
};

// Pulls pickups within `adsorbRadius` to its own object in every frame.
class AbsorbBehaviour : public ObjectBehavioursBase {
public:
    static void Describe(Fields<AbsorbBehaviour>& f);

    FloatNumeric adsorbRadius, adsorbSpeed;

    // Whether the last update pulled any pickup.
    bool HasTarget() const { return hasTarget_; }
    void HandleUpdate(float deltaTime) override { Absorb(); }

protected:
    int Absorb();

private:
    virtual PickupFilter Filter() const = 0;

    bool hasTarget_ = false;
};

// Pulls pickups of all kinds, or only experience if `onlyAbsorbExp` is set.
class AbsorbCoinItemBehaviour final : public AbsorbBehaviour {
public:
    static void Describe(Fields<AbsorbCoinItemBehaviour>& f);

    bool onlyAbsorbExp = false;

    int DetectionCoinItemAndAbsorb(float deltaTime = 0) { return Absorb(); }

private:
    PickupFilter Filter() const override { return onlyAbsorbExp ? PickupFilter::Experience : PickupFilter::All; }
};

// Pulls experience, and with `absorbMoleExp` also the orbs that the mole has lost.
class AbsorbExpItemBehaviour final : public AbsorbBehaviour {
public:
    static void Describe(Fields<AbsorbExpItemBehaviour>& f);

    bool absorbMoleExp = false;

    int DetectionExpItemAndAbsorb(float deltaTime = 0) { return Absorb(); }

private:
    PickupFilter Filter() const override { return absorbMoleExp ? PickupFilter::Experience : PickupFilter::ExperienceButMoles; }
};

}  // namespace tallivar
