// The simulation of solid bodies. Code that includes this file needn't know the physics library. Volumes aren't part of the simulation.
#pragma once

#include <array>
#include <memory>

#include "engine/assets/Layers.h"
#include "engine/core/Object.h"
#include "engine/physics/Shape.h"

namespace tallivar {

// For each layer, the layers that it collides with.
using LayerMeetings = std::array<LayerMask, layerCount>;

// The world in which solids fall and push each other.
class Simulation {
public:
    explicit Simulation(const LayerMeetings& meetings);
    ~Simulation();

    void Step(float seconds);

private:
    friend class Solid;
    struct Inside;

    std::unique_ptr<Inside> inside_;
};

// One of the colliders that a Solid consists of, with its place in the Solid's space.
struct SolidPart {
    ObjectId collider;
    PlacedShape shape;
    int layer;
};

// The physics library's counterpart of a body, or of a collider without a body. Its parts and kind are fixed when it is added to the world;
// to change them, create a new one. Bodies that sleep on it wake up when it is removed.
class Solid {
public:
    enum class Kind { Fixed, Kinematic, Free };
    struct Nature {
        float mass, friction;
        Vec3 gravity;
        Vec3 moves, turns;  // 1 for a free axis, 0 for a locked one
    };
    struct Motion {
        Vec3 velocity, spin;
    };

    explicit Solid(Simulation& simulation);
    ~Solid();
    static void* operator new(std::size_t size);
    static void operator delete(void* memory);

    void Add(const SolidPart& part);
    void Enter(Kind kind, Vec3 position, Quat rotation);
    // Whether the simulated body has this part, apart from rounding errors.
    bool Has(const SolidPart& part) const;

    // Move the simulated body. Put does so at once, Sweep during the next step.
    void Put(Vec3 position, Quat rotation);
    void Sweep(Vec3 position, Quat rotation);
    Quat Rotation() const;
    Vec3 Position(Quat rotation) const;

    void SetNature(const Nature& nature);
    Motion GetMotion() const;
    void SetMotion(const Motion& motion);
    void SetOnFoot(bool onFoot);
    bool IsSleeping() const;
    void Sleep();

private:
    struct Inside;

    std::unique_ptr<Inside> inside_;
};

}  // namespace tallivar
