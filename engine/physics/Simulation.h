// Solids that push each other. Nothing above this knows the physics library; volumes never come here.
#pragma once

#include <array>
#include <memory>

#include "engine/assets/Layers.h"
#include "engine/core/Object.h"
#include "engine/physics/Shape.h"

namespace tallivar {

// For each layer, those that it meets.
using LayerMeetings = std::array<LayerMask, layerCount>;

// The world in which solids fall and push, step by step.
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

// One solid collider, in the space of the solid that it is part of.
struct SolidPart {
    ObjectId collider;
    PlacedShape shape;
    int layer;
};

// A body, or a collider without one, as the simulation has it. It is put together, enters, and stays as it is; to change its parts or
// its kind, make another. Whatever slept on it wakes when it goes.
class Solid {
public:
    enum class Kind { Fixed, Kinematic, Free };
    struct Nature {
        float mass, friction;
        Vec3 gravity;
        Vec3 moves, turns;  // 1 for a free axis, 0 for a locked one.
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
    // Whether it has this part, as near as rounding lets one tell.
    bool Has(const SolidPart& part) const;

    // Put is there at once; Sweep takes the next step to get there.
    void Put(Vec3 position, Quat rotation);
    void Sweep(Vec3 position, Quat rotation);
    Quat Rotation() const;
    Vec3 Position(Quat rotation) const;

    void SetNature(const Nature& nature);
    Motion GetMotion() const;
    void SetMotion(const Motion& motion);
    bool IsSleeping() const;
    void Sleep();

private:
    struct Inside;

    std::unique_ptr<Inside> inside_;
};

}  // namespace tallivar
