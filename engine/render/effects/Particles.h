#pragma once

#include <vector>

#include "engine/assets/SelfChecking.h"
#include "engine/core/Event.h"
#include "engine/core/Random.h"
#include "engine/core/curves/Curve.h"
#include "engine/core/curves/Gradient.h"
#include "engine/render/Sprite.h"
#include "engine/render/Visual.h"

namespace tallivar {

// Where particles start and in which direction, in their object's space.
struct ParticleSource {
    enum class Shape {
        Point,  // from one point, in all directions of the picture
        Ring,   // from a ring on the ground, size.x metres in diameter, outwards
        Cone,   // from one point, within "angle" around "direction"
        Box,    // from anywhere inside a box of "size", along "direction"
    };

    static void Describe(Fields<ParticleSource>& f);
    // Picks a random start and direction for one particle. "side" is the angle in degrees at which it flies: from the x axis, in
    // the picture for a Point and on the ground for a Ring, or around the direction for a Cone. A Box ignores it.
    Ray Draw(Random& dice, float side) const;

    Shape shape = Shape::Point;
    Vec3 place, size;
    Vec3 direction{0, 1, 0};
    float angle = 30;  // for a cone: degrees to each side of the direction
};
ENUM_NAMES(ParticleSource::Shape, Point, Ring, Cone, Box);

// How a particle is turned. Upright ones have their own rotation, and a negative x scale of their object mirrors them.
enum class ParticleFacing { Upright, AlongFlight, OnGround };
ENUM_NAMES(ParticleFacing, Upright, AlongFlight, OnGround);

// A particle system for sparks, scraps or rain. It runs on scaled time, and has its own random numbers, so that it doesn't affect those of
// the game. Disabling it removes all particles.
class Particles : public Visual, public SelfChecking {
public:
    static constexpr int order = 900;  // runs after the late hooks that may move the object

    struct Burst {
        static void Describe(Fields<Burst>& f);

        float time = 0;
        int count = 1;
    };
    enum class Children { No, Too };
    enum class Living { Finish, Vanish };

    static void Describe(Fields<Particles>& f);

    // When, where and how many particles are created
    bool playsWhenEnabled = true;
    bool loops = false;
    float duration = 1;
    float speed = 1;                 // a factor for the time of this particle system
    float rate = 0, rateFactor = 1;  // particles a second, and a factor for that
    std::vector<Burst> bursts;
    int most = 1000;
    ParticleSource source;

    // The values with which a particle starts. A Vec2 is a range from which a random value is taken. A size of 1 shows the picture as
    // drawn. Angles are in degrees.
    std::vector<AssetRef<Sprite>> pictures;
    Colour startColour;
    Vec2 life{1}, startSpeed, size{1}, turn, spin;

    // Movement and appearance over time
    bool inWorld = true;  // if false, particles move with their object
    float weight = 0;     // the downward acceleration of particles in m/s²
    float drag = 0;       // the share of its speed that a particle loses per second
    float windShare = 0;  // the share of the WindZones' acceleration that affects particles
    Gradient colourOverLife;
    Curve sizeOverLife = Curve::Constant(1);
    ParticleFacing facing = ParticleFacing::Upright;
    float stretch = 0;   // by how much a particle gets longer for each m/s of speed, as a share of its length
    bool glows = false;  // particles add light instead of covering

    // Starts the system, or continues it after a pause. If it is already emitting, nothing changes. If it starts again, particles that
    // still exist stay.
    void Play(Children children = Children::Too);
    void Pause(Children children = Children::Too);
    void Stop(Living living = Living::Finish, Children children = Children::Too);
    using Visual::Clear;
    void Clear(Children children = Children::Too);
    // Simulates this many seconds at once. If the system isn't playing, it is started, and is paused afterwards.
    void Simulate(float seconds, Children children = Children::Too);

    // Whether the system still emits or shows particles, and isn't paused. Once it emits nothing any more and the last particle is gone,
    // onStopped is raised once, in a late hook.
    bool IsPlaying() const { return !paused_ && (emitting_ || !particles_.empty()); }
    bool IsPaused() const { return paused_; }
    bool IsEmitting() const { return emitting_; }
    int Count() const { return static_cast<int>(particles_.size()); }
    Event<> onStopped;

    Bounds WorldBounds() const override;
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

    void Check(std::vector<std::string>& faults) const override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLate() override;

private:
    struct Particle {
        Vec3 position, velocity;
        float age, life, size, turn, spin;
        Colour colour;
        size_t picture;
    };

    // Values that are the same for all particles in one call of WriteTo.
    struct Common {
        const Sprite* baseMap;
        float metre, drawingUnit;
        bool mirrored;
    };

    template <class Function>
    void ForEach(Children children, Function function);

    // The length in seconds of one cycle of emission. With a duration of 0, only the bursts at time 0 are emitted, and the system can't
    // loop.
    float RoundLength() const { return std::max(duration, 1e-4f); }

    void Advance(float seconds);
    void Move(float seconds);
    void Emit(float seconds);
    void Spawn(int count);

    float WorldUnitsPerMetre() const;
    Mat4 OwnSpace() const;
    void WriteOne(DrawList& list, const Viewpoint& view, const Common& common, const Particle& particle) const;

    std::vector<Particle> particles_;  // oldest first
    Random dice_;
    float time_ = 0, owed_ = 0;
    bool emitting_ = false, paused_ = false;
    bool running_ = false;  // from the start until listeners were notified of the end
};

}  // namespace tallivar
