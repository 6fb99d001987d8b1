#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/render/effects/Particles.h"

namespace tallivar {

// Controls the `Particles` of a character or a prop by name or number. Unknown ones are ignored.
class ParticleSysController : public Component {
public:
    struct ParticleSysForm {
        std::string name;
        int id = 0;
        Ref<Particles> particle;

        static void Describe(Fields<ParticleSysForm>& f);
    };
    using NameOrId = std::variant<std::string_view, int>;

    std::vector<ParticleSysForm> list;
    const ParticleSysForm* GetSysForm(NameOrId which) const;

    void PlayParticle(NameOrId which, Particles::Children children = Particles::Children::Too) const;
    void StopParticle(NameOrId which, Particles::Children children = Particles::Children::Too,
                      Particles::Living living = Particles::Living::Finish) const;

    // Move the particles to a place in the world, by default this object's. Their parent becomes `ParticlePar`, an object that all
    // controllers share, or this object if `isWorld` isn't set
    void PlaceParticle(NameOrId which) const;
    void PlaceParticle(NameOrId which, Vec3 position, Quat rotation, bool isWorld = true) const;
    // Makes the particles children of this object, and moves them to the world's origin.
    void CollectParticle(NameOrId which) const { PlaceParticle(which, {}, {}, false); }
    static SceneObject& ParticlePar();

    static void Describe(Fields<ParticleSysController>& f);

private:
    Particles* ParticlesOf(NameOrId which) const;

    // For templates
    void PlayNamed(std::string_view name) const { PlayParticle(name); }
    void StopNamed(std::string_view name) const { StopParticle(name); }
    void PlaceNamed(std::string_view name) const { PlaceParticle(name); }
    void CollectNamed(std::string_view name) const { CollectParticle(name); }
};

}  // namespace tallivar
