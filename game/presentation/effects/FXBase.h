#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "engine/assets/SelfChecking.h"
#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"
#include "game/assets/IAssetCache.h"

namespace tallivar {

class RotationFollwer;

// An extra value for one play. Lines take their two ends and a lifetime; an effect with variants takes the character it belongs to.
using FXArgument = std::variant<float, Ref<SceneObject>, Ref<Component>>;

// The root component of an effect's template. To "release" an effect is to start a play; at its end the effect returns to its pool.
//
//     if (FXBase* spark = FXManager::CreateAssetFX("hit", this)) spark->Release(point);
//
// Keep an effect as a `Loan<FXBase>`: after its play the same object is lent to another user.
class FXBase : public Component, public IAssetCache, public ITimeScaleObj, public SelfChecking {
public:
    std::string id;
    // Effects with a figure rewind it whenever they are enabled.
    bool playOnEnable = false;
    // It stands on a canvas: it plays on behind a pause, and its scale is relative to its parent.
    bool isUIFx = false;
    // Further effects in the same template that are rewound with this one.
    std::vector<Ref<FXBase>> extraFxList;
    Ref<RotationFollwer> rotationFollwer;

    // The listeners of both last for one play
    Event<FXBase&> onReleaseEnter, onReleaseOver;

    // Starts a play, which looks as the template does whatever the last one was given. The pose is in the world, so set the parent first
    void Release(Vec3 position, Vec3 scale = Vec3(1), Quat rotation = {}, std::span<const FXArgument> arguments = {});
    void Release(Vec3 position, Vec3 scale, Quat rotation, std::initializer_list<FXArgument> arguments) {
        Release(position, scale, rotation, std::span(arguments.begin(), arguments.size()));
    }
    // Ends it at once and returns it to its pool, even if it never started. Further calls do nothing.
    void ReleaseOver();
    bool IsPlaying() const { return phase_ == Phase::Playing; }
    // False for one that plays until `ReleaseOver` is called.
    virtual bool EndsByItself() const { return false; }

    // For the current play, so call them after `Release`
    virtual void ControlSpeed(float speed) {}
    virtual void ControlColor(Colour colour) {}

    // Called when it is taken from its pool.
    void Init();
    virtual void ResetFX();

    TimeScaleTag Tag() const override { return isUIFx ? TimeScaleTag::UI : TimeScaleTag::GameObj; }

    // A subclass that overrides one of these calls it too
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Check(std::vector<std::string>& faults) const override {}
    static void Describe(Fields<FXBase>& f);

protected:
    // What `Release` was given.
    struct Request {
        Vec3 position, scale;
        Quat rotation;
        std::span<const FXArgument> arguments;
    };

    // Starts the kind's animation. The default is `PlaceInWorld`, then `Begin`.
    virtual void OnRelease(const Request& request);
    // Stops it, and undoes all that the play changed.
    virtual void OnReleaseOver() {}

    void PlaceInWorld(const Request& request);
    // Rewinds the effect and raises `onReleaseEnter`.
    void Begin();

private:
    enum class Phase { Ready, Playing, Over };

    void Restore();
    void RemovePlayListeners();

    Phase phase_ = Phase::Ready;
    Vec3 originScale_{1};
};

}  // namespace tallivar
