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

// An additional argument of `FXBase::Release`. For a line, these are its two ends and a duration; for an effect with variants, the
// character it belongs to.
using FXArgument = std::variant<float, Ref<SceneObject>, Ref<Component>>;

// The root component of an effect's template. `Release` starts playing it; afterwards the effect returns to its pool.
//
//     if (FXBase* spark = FXManager::CreateAssetFX("hit", this)) spark->Release(point);
//
// Store an effect as a `Loan<FXBase>`, because the same object is reused for others after it has played.
class FXBase : public Component, public IAssetCache, public ITimeScaleObj, public SelfChecking {
public:
    std::string id;
    // Whether an effect with a figure restarts the figure's animation each time that it is enabled.
    bool playOnEnable = false;
    // Whether the effect is on a canvas. It then keeps playing during a pause, and its scale is relative to its parent.
    bool isUIFx = false;
    // Further effects in the same template that are restarted together with this one.
    std::vector<Ref<FXBase>> extraFxList;
    Ref<RotationFollwer> rotationFollwer;

    // Raised when the effect starts and when it is over. Their listeners are removed after one play
    Event<FXBase&> onReleaseEnter, onReleaseOver;

    // Starts playing with the template's appearance, whatever the last play has changed. Position, scale and rotation are in world
    // coordinates, so set the parent first
    void Release(Vec3 position, Vec3 scale = Vec3(1), Quat rotation = {}, std::span<const FXArgument> arguments = {});
    void Release(Vec3 position, Vec3 scale, Quat rotation, std::initializer_list<FXArgument> arguments) {
        Release(position, scale, rotation, std::span(arguments.begin(), arguments.size()));
    }
    // Ends the effect at once and returns it to its pool, even if it was never started. If it is already over, nothing happens.
    void ReleaseOver();
    bool IsPlaying() const { return phase_ == Phase::Playing; }
    // Returns whether the effect ends by itself. If not, it plays until `ReleaseOver` is called.
    virtual bool EndsByItself() const { return false; }

    // Change the speed and the colour of the current play only, so call them after `Release`
    virtual void ControlSpeed(float speed) {}
    virtual void ControlColor(Colour colour) {}

    // Called when the effect is taken from its pool.
    void Init();
    virtual void ResetFX();

    TimeScaleTag Tag() const override { return isUIFx ? TimeScaleTag::UI : TimeScaleTag::GameObj; }

    // Hooks of the engine. A subclass that overrides one of these must also call the one of this class
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Check(std::vector<std::string>& faults) const override {}
    static void Describe(Fields<FXBase>& f);

protected:
    // The arguments with which `Release` was called.
    struct Request {
        Vec3 position, scale;
        Quat rotation;
        std::span<const FXArgument> arguments;
    };

    // Starts the animation. By default it calls `PlaceInWorld`, then `Begin`.
    virtual void OnRelease(const Request& request);
    // Stops the animation, and undoes what this play has changed, such as colours. Called when the effect is over, and before it restarts.
    virtual void OnReleaseOver() {}

    void PlaceInWorld(const Request& request);
    // Restarts the effect and raises `onReleaseEnter`.
    void Begin();

private:
    enum class Phase { Ready, Playing, Over };

    void Restore();
    void RemovePlayListeners();

    Phase phase_ = Phase::Ready;
    Vec3 originScale_{1};
};

}  // namespace tallivar
