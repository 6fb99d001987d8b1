// Components that start the particles of a room.
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/effects/Particles.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// Plays the `Particles` on its object repeatedly at irregular intervals, for drips or welding sparks.
class NowAndThen final : public Component {
public:
    static void Describe(Fields<NowAndThen>& f) { f("interval", &NowAndThen::interval); }

    Vec2 interval{1};  // minimum and maximum in seconds

    void OnEnabled() override { wait_ = The<CosmeticRandom>().Range(0.f, interval.y); }

    void OnFrame() override {
        wait_ -= Time::Delta();
        if (wait_ > 0) return;
        wait_ = The<CosmeticRandom>().Range(interval.x, interval.y);
        GetObject().Need<Particles>().Play();
    }

private:
    float wait_ = 0;
};
REGISTER(NowAndThen);

// Simulates the `Particles` on its object for a while before they are first seen, so that the mist is already there when the hero arrives.
class Prewarm final : public Component {
public:
    static void Describe(Fields<Prewarm>& f) { f("seconds", &Prewarm::seconds); }

    float seconds = 1;

    void OnStarted() override { GetObject().Need<Particles>().Simulate(seconds, Particles::Children::No); }
};
REGISTER(Prewarm);

}  // namespace
}  // namespace tallivar
