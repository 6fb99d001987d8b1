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

// Where particles are born and which way they set out, in their object's space.
struct ParticleSource {
    enum class Shape {
        Point,  // to all sides of the picture
        Ring,   // on the ground, size.x across, outwards
        Cone,   // within the angle around the direction
        Box,    // anywhere in it, in the direction
    };

    static void Describe(Fields<ParticleSource>& f);
    // Place and direction of one more. Round shapes send it to the side that the angle names.
    Ray Draw(Random& dice, float side) const;

    Shape shape = Shape::Point;
    Vec3 place, size;
    Vec3 direction{0, 1, 0};
    float angle = 30;  // degrees to each side
};
ENUM_NAMES(ParticleSource::Shape, Point, Ring, Cone, Box);

// Upright ones take their own turn; a negative x scale of their object mirrors them.
enum class ParticleFacing { Upright, AlongFlight, OnGround };
ENUM_NAMES(ParticleFacing, Upright, AlongFlight, OnGround);

// Many small drawings that are born, fly and fade: sparks, scraps, rain. They run on scaled time and have dice of their own, so that they
// never shift the game's draws. Switched off, they are all gone.
class Particles : public Visual, public SelfChecking {
public:
    static constexpr int order = 900;  // after what moves it in a late hook

    struct Burst {
        static void Describe(Fields<Burst>& f);

        float time = 0;
        int count = 1;
    };
    enum class Children { No, Too };
    enum class Living { Finish, Vanish };

    static void Describe(Fields<Particles>& f);

    // When they are born.
    bool playsWhenEnabled = true;
    bool loops = false;
    float duration = 1;
    float speed = 1;                 // of its own time
    float rate = 0, rateFactor = 1;  // a second
    std::vector<Burst> bursts;
    int most = 1000;
    ParticleSource source;

    // What each is born with. Pairs are the ends of a range; size 1 is as drawn; turns are degrees.
    std::vector<AssetRef<Sprite>> pictures;
    Colour startColour;
    Vec2 life{1}, startSpeed, size{1}, turn, spin;

    // How they go on.
    bool inWorld = true;  // else they move along with their object
    float weight = 0;     // m/s² downwards
    float drag = 0;       // the part of their speed that they lose, as a rate a second
    float windShare = 0;  // of the WindZones' push
    Gradient colourOverLife;
    Curve sizeOverLife = Curve::Constant(1);
    ParticleFacing facing = ParticleFacing::Upright;
    float stretch = 0;   // how much longer than drawn they are for each m/s
    bool glows = false;  // they add light instead of covering

    // Play goes on after a pause, does nothing while it emits, and else starts over beside those that still live.
    void Play(Children children = Children::Too);
    void Pause(Children children = Children::Too);
    void Stop(Living living = Living::Finish, Children children = Children::Too);
    using Visual::Clear;
    void Clear(Children children = Children::Too);
    // Lets so much time pass inside the call. One that isn't playing starts, and is paused afterwards.
    void Simulate(float seconds, Children children = Children::Too);

    // It plays until nothing is emitted any more and the last one is gone. That is told once, in a late step.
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

    // What is the same for all that are written in one go.
    struct Common {
        const Sprite* baseMap;
        float metre, drawingUnit;
        bool mirrored;
    };

    template <class Function>
    void ForEach(Children children, Function function);

    // Without a duration it is over after its bursts at 0, and can't loop.
    float RoundLength() const { return std::max(duration, 1e-4f); }

    void Advance(float seconds);
    void Move(float seconds);
    void Emit(float seconds);
    void Spawn(int count);

    float WorldUnitsPerMetre() const;
    Mat4 OwnSpace() const;
    void WriteOne(DrawList& list, const Viewpoint& view, const Common& common, const Particle& particle) const;

    std::vector<Particle> particles_;  // the oldest first
    Random dice_;
    float time_ = 0, owed_ = 0;
    bool emitting_ = false, paused_ = false;
    bool running_ = false;  // until its end has been told
};

}  // namespace tallivar
