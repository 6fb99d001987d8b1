#pragma once

#include "engine/core/scene/Component.h"
#include "game/config/enums/InputActionId.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

class Picture;

// Clicks the button on the same object after the player has held `action`, which is confirm or cancel, for a moment. Meanwhile the button
// fills up.
class HoldButton final : public Component {
public:
    static constexpr float HoldSeconds = 0.45f;
    static void Describe(Fields<HoldButton>& f);

    InputActionId action = InputActionId::UIConfirm;
    Ref<Picture> fill;

    // Whether the button's action is held with a press that began in this window and hasn't taken effect yet.
    bool IsHeldFor(const Object& window) const;
    // Must be called by the window in every frame. If `allowed` is false, a hold that this window has begun is cancelled. After a completed
    // hold, releasing the button does nothing.
    void Update(const Object& window, bool allowed);
    void Reset();
    // If the button's action is held now, ignores it until it is released.
    void IgnoreCurrentPress() const;

    void OnEnabled() override { Reset(); }
    void OnDisabled() override { Reset(); }

private:
    void ShowProgress(float progress);

    float progress_ = 0;
    ObjectId heldIn_ = 0;  // the window that has begun the hold: the button's own or, in the tutorial, the one above it
    SoundTrack sound_;
};

}  // namespace tallivar
