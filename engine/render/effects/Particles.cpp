/*
 * Simulates particles on the processor and writes them to a draw list. Play asks for the late
 * hook, and from then on OnLate calls Advance, which moves the existing particles and lets Emit
 * spawn new ones, until emission has ended and none are left. Particles are stored in world space
 * or, without inWorld, in metres in the object's space; WriteTo converts the latter before
 * WriteOne projects them. Of the three flags, emitting_ and paused_ control the simulation, while
 * running_ tells whether onStopped is still due.
 */
#include "engine/render/effects/Particles.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"
#include "engine/render/DrawList.h"
#include "engine/render/effects/WindZone.h"

namespace tallivar {

void ParticleSource::Describe(Fields<ParticleSource>& f) {
    f("shape", &ParticleSource::shape);
    f("place", &ParticleSource::place);
    f("size", &ParticleSource::size);
    f("direction", &ParticleSource::direction);
    f("angle", &ParticleSource::angle);
}

Ray ParticleSource::Draw(Random& dice, float side) const {
    const Vec2 around(std::cos(Radians(side)), std::sin(Radians(side)));
    switch (shape) {
        case Shape::Point: return {place, Vec3(around, 0)};
        case Shape::Ring: {
            const Vec3 outwards(around.x, 0, around.y);
            return {place + outwards * size.x / 2.f, outwards};
        }
        case Shape::Cone: {
            // The square root spreads directions evenly instead of crowding them around the
            // middle: a random value of 0.25 gives half of the angle, and half of a circle's
            // radius encloses a quarter of its area.
            const float off = Radians(angle) * std::sqrt(dice.Value());
            return {place, glm::quat(Vec3(0, 0, 1), Normalised(direction)) * Vec3(around * std::sin(off), std::cos(off))};
        }
        case Shape::Box: break;
    }
    return {place + (Vec3{dice.Value(), dice.Value(), dice.Value()} - 0.5f) * size, Normalised(direction)};
}

void Particles::Burst::Describe(Fields<Burst>& f) {
    f("time", &Burst::time);
    f("count", &Burst::count);
}

void Particles::Describe(Fields<Particles>& f) {
    f.Base<Visual>();
    f("playsWhenEnabled", &Particles::playsWhenEnabled);
    f("loops", &Particles::loops);
    f("duration", &Particles::duration);
    f("speed", &Particles::speed);
    f("rate", &Particles::rate);
    f("rateFactor", &Particles::rateFactor);
    f("bursts", &Particles::bursts);
    f("most", &Particles::most);
    f("source", &Particles::source);
    f("pictures", &Particles::pictures);
    f("startColour", &Particles::startColour);
    f("life", &Particles::life);
    f("startSpeed", &Particles::startSpeed);
    f("size", &Particles::size);
    f("turn", &Particles::turn);
    f("spin", &Particles::spin);
    f("inWorld", &Particles::inWorld);
    f("weight", &Particles::weight);
    f("drag", &Particles::drag);
    f("windShare", &Particles::windShare);
    f("colourOverLife", &Particles::colourOverLife);
    f("sizeOverLife", &Particles::sizeOverLife);
    f("facing", &Particles::facing);
    f("stretch", &Particles::stretch);
    f("glows", &Particles::glows);
    f("onStopped", &Particles::onStopped);
}
REGISTER(Particles);

namespace {

Vec2 HeadingOf(float turn) { return turn == 0 ? Vec2(1, 0) : Vec2(std::cos(Radians(turn)), std::sin(Radians(turn))); }

// Reads positions from the drawing, not from the new copies, because the processor would have to wait for those to be written.
void AddPlaced(DrawList& list, std::span<const Quad> quads, Vec2 origin, const glm::mat2& axes, std::uint32_t colour, bool glows) {
    const Quad* drawn = quads.data();
    for (Quad& quad : list.Add(quads)) {
        PlaceUpright(*drawn++, origin, axes[0], axes[1], colour, quad);
        quad[0].free = quad[1].free = quad[2].free = quad[3].free = glows ? 255 : 0;
    }
}

template <class Function>
void ForEachBelow(const SceneObject& object, Function& function) {
    for (const SceneObject* child : object.Children()) {
        // An inactive child hides everything below it, while an active one without particles is
        // still searched further.
        if (!child->IsActiveSelf()) continue;
        if (auto* particles = child->Get<Particles>()) function(*particles);
        ForEachBelow(*child, function);
    }
}

}  // namespace

template <class Function>
void Particles::ForEach(Children children, Function function) {
    function(*this);
    if (children == Children::Too) ForEachBelow(GetObject(), function);
}

void Particles::Check(std::vector<std::string>& faults) const {
    for (const Burst& burst : bursts) {
        // Emit leaves out the end of a round, so a burst at exactly that time is too late as well.
        if (burst.time >= RoundLength())
            faults.push_back(Format("the burst at {0} would never come: it is over after {1}", burst.time, duration));
    }
}

// Seeded by a counter of this engine and not of the process, so that a second run in the same program gets the same particles.
void Particles::OnCreated() {
    struct Made {
        std::uint64_t count = 0;
    };
    dice_.Seed(++The<Made>().count);
}

void Particles::Play(Children children) {
    ForEach(children, [](Particles& each) {
        // The exchange has to come first: behind a true emitting_ it would be skipped, and the
        // system would stay paused. A system that was paused while its last particles finished
        // continues without emitting again.
        const bool goesOn = std::exchange(each.paused_, false) || each.emitting_;
        if (!goesOn) each.time_ = each.owed_ = 0;
        each.emitting_ |= !goesOn;
        each.running_ = true;
        each.WantHook(Hook::Late, true);
    });
}

void Particles::Pause(Children children) {
    // A system that isn't running can't be paused. Otherwise the next Play would take it for a
    // continuation and emit nothing.
    ForEach(children, [](Particles& each) { each.paused_ = each.running_; });
}

void Particles::Stop(Living living, Children children) {
    // Ending the pause lets OnLate age the remaining particles and raise onStopped.
    ForEach(children, [](Particles& each) { each.emitting_ = each.paused_ = false; });
    if (living == Living::Vanish) Clear(children);
}

void Particles::Clear(Children children) {
    ForEach(children, [](Particles& each) { each.particles_.clear(); });
}

void Particles::Simulate(float seconds, Children children) {
    ForEach(children, [&](Particles& each) {
        const bool wasPlaying = each.IsPlaying();
        if (!wasPlaying) each.Play(Children::No);
        // Short steps keep the paths close to those of normal play: with a step of 0.02, 0.05
        // seconds become 0.02, 0.02 and 0.01. The tolerance drops what rounding leaves over.
        for (float left = seconds; left > Time::tolerance; left -= Time::step) each.Advance(std::min(left, Time::step));
        each.paused_ = !wasPlaying;
    });
}

void Particles::OnEnabled() {
    Visual::OnEnabled();
    if (playsWhenEnabled) Play(Children::No);
}

void Particles::OnDisabled() {
    Stop(Living::Vanish, Children::No);
    // A system that is cut off by disabling doesn't raise onStopped.
    running_ = false;
    Visual::OnDisabled();
}

void Particles::OnLate() {
    if (paused_) return;
    Advance(Time::Delta());
    if (emitting_ || !particles_.empty()) return;

    // The hook and running_ are both reset before listeners are called, so that a listener can
    // call Play without having it undone here.
    WantHook(Hook::Late, false);
    if (std::exchange(running_, false)) onStopped.Raise();
}

void Particles::Advance(float seconds) {
    Move(seconds * speed);
    if (emitting_) Emit(seconds * speed);
}

void Particles::Move(float seconds) {
    // The exponential makes drag independent of the frame rate: with a drag of 0.5, 0.61 of the
    // speed is left after a second, whether in one step or in sixty. In the object's space
    // velocities are in metres already, so the fall isn't converted there.
    const float kept = std::exp(-drag * seconds), fall = weight * seconds * (inWorld ? WorldUnitsPerMetre() : 1);
    Vec3 push(0, -fall, 0);
    if (windShare != 0)
        push += (inWorld ? Quat() : glm::inverse(GetObject().Rotation())) * WindZone::Acceleration() * (windShare * seconds);
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity = particle.velocity * kept + push;
        particle.position += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
}

void Particles::Emit(float seconds) {
    const float length = RoundLength();
    // Each pass covers one round at most. With a duration of 1 and time_ at 0.9, a step of 0.3
    // emits from 0.9 to 1 and then, if the system loops, from 0 to 0.2.
    while (emitting_ && seconds > 0) {
        const float from = time_, to = std::min(from + seconds, length);
        for (const Burst& burst : bursts) {
            // Includes the start but not the end, so that a burst on the border between two steps
            // comes once.
            if (burst.time >= from && burst.time < to) Spawn(burst.count);
        }
        // Fractions of a particle are carried over: at 10 a second and steps of 0.016, each step
        // adds 0.16, and the seventh creates one particle and keeps 0.12. Particles that don't fit
        // below "most" are dropped, not owed.
        owed_ += rate * rateFactor * (to - from);
        Spawn(static_cast<int>(owed_));
        owed_ -= std::floor(owed_);

        time_ = to;
        if (to < length) break;
        seconds -= to - from;
        time_ = 0;
        // A duration of 0 must not loop, because its round lasts 0.0001 seconds and a single
        // second would take 10000 passes.
        emitting_ = loops && duration > 0;
    }
}

void Particles::Spawn(int count) {
    if (count <= 0) return;
    const auto within = [&](Vec2 range) { return dice_.Range(range.x, range.y); };
    // With inWorld, the object's matrix is applied only here, at the start, so the object can move
    // on without its particles. The w of 0 below keeps its position out of the velocity.
    const Mat4 space = inWorld ? OwnSpace() : Mat4();
    // Particles that start together are distributed evenly. With random directions a few of them would often fly in a clump.
    const float firstSide = dice_.Range(0.f, 360.f);
    for (int i = 0; i < count && Count() < most; ++i) {
        // Each particle gets its own slice of the circle and starts in the first 70% of it. With a
        // count of 4, slices are 90 degrees wide and neighbours at least 27 degrees apart.
        const Ray start = source.Draw(dice_, firstSide + 360 * (i + dice_.Range(0.f, 0.7f)) / count);
        particles_.push_back({.position = space * Vec4(start.origin, 1),
                              .velocity = space * Vec4(start.direction * within(startSpeed), 0),
                              .age = 0,
                              .life = within(life),
                              .size = within(size),
                              .turn = within(turn),
                              .spin = within(spin),
                              .colour = startColour,
                              .picture = static_cast<size_t>(dice_.Range(0, static_cast<int>(pictures.size())))});
    }
}

float Particles::WorldUnitsPerMetre() const { return UnitsPerMetre() * std::abs(GetObject().Scale().y); }

Mat4 Particles::OwnSpace() const { return glm::scale(GetObject().Matrix(), Vec3(UnitsPerMetre())); }

Bounds Particles::WorldBounds() const {
    Bounds bounds = Bounds::Around(GetObject().Position(), {});
    if (inWorld) {
        for (const Particle& particle : particles_) bounds.Include(particle.position);
    } else {
        const Mat4 space = OwnSpace();
        for (const Particle& particle : particles_) bounds.Include(space * Vec4(particle.position, 1));
    }

    // The reach is the distance to the furthest corner, so it holds for any rotation: a picture
    // from (-20, -10) to (30, 40) has a reach of 50.
    float reach = 0, swelling = 0;
    for (const AssetRef<Sprite>& picture : pictures) {
        if (picture) reach = std::max(reach, glm::length(glm::max(picture->Covers().max, -picture->Covers().min)));
    }
    for (const Curve::Key& key : sizeOverLife.Keys()) swelling = std::max(swelling, key.value);
    const Vec3 margin(reach / drawingUnitsPerMetre * std::max(size.x, size.y) * swelling * WorldUnitsPerMetre());
    return {bounds.min - margin, bounds.max + margin};
}

void Particles::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    if (particles_.empty()) return;
    BeginInPixels(list, view, tint);
    const float metre = WorldUnitsPerMetre();
    const Common common{BaseMap(), metre, metre / drawingUnitsPerMetre, GetObject().Scale().x < 0};
    if (inWorld) {
        for (const Particle& particle : particles_) WriteOne(list, view, common, particle);
        return;
    }

    const Mat4 space = OwnSpace();
    // Works on a copy, because the stored particle has to stay in the object's space.
    for (Particle particle : particles_) {
        particle.position = space * Vec4(particle.position, 1);
        particle.velocity = space * Vec4(particle.velocity, 0);
        WriteOne(list, view, common, particle);
    }
}

void Particles::WriteOne(DrawList& list, const Viewpoint& view, const Common& common, const Particle& particle) const {
    // The index is checked because pictures may be empty, or may have become shorter since the
    // particle was created.
    const Sprite* sprite = common.baseMap                       ? common.baseMap
                           : particle.picture < pictures.size() ? pictures[particle.picture].Get()
                                                                : nullptr;
    const Viewpoint::Spot spot = view.SpotOf(particle.position);
    if (!sprite || spot.scale == 0) return;

    // The size on the picture of one drawing unit to the right and one up.
    const float share = InverseLerp(0, particle.life, particle.age);
    const float unit = particle.size * sizeOverLife.Evaluate(share) * common.drawingUnit;
    const auto onPicture = [&](Vec3 step) { return view.SpotOf(particle.position + step).pixel - spot.pixel; };
    Vec2 heading;
    glm::mat2 axes(unit * spot.scale);
    if (facing == ParticleFacing::AlongFlight) {
        heading = Normalised(onPicture(particle.velocity * Time::step));
    } else if (facing == ParticleFacing::OnGround && !IsHosted()) {
        // Measures in pixels what 0.1 units along the world's x and z axes cover, and scales that
        // up by 10. A short step follows perspective near the particle more closely than a whole
        // unit would.
        axes = glm::mat2(onPicture({0.1f, 0, 0}), onPicture({0, 0, 0.1f})) * (unit * 10);
    } else if (common.mirrored) {
        axes[0] = -axes[0];
    }
    if (heading == Vec2()) heading = HeadingOf(particle.turn);
    // Dividing by metre gives the speed in m/s: with a stretch of 0.5, a particle at 4 m/s is
    // drawn 3 times as long. The lower limit prevents a division by zero when the object's scale
    // is 0.
    const float length = stretch == 0 ? 1 : 1 + stretch * glm::length(particle.velocity) / std::max(common.metre, 1e-6f);
    axes *= glm::mat2(heading * length, Vec2(-heading.y, heading.x));

    AddPlaced(list, sprite->Quads(), spot.pixel, axes, (particle.colour * colourOverLife.Evaluate(share)).Packed(), glows);
}

}  // namespace tallivar
