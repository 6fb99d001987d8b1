#pragma once

#include "engine/core/scene/Component.h"
#include "game/config/enums/InputActionId.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

class Picture;

// Lets confirm or cancel, held for a moment, press the button on the same object. The button fills meanwhile.
class HoldButton final : public Component {
public:
    static constexpr float HoldSeconds = 0.45f;
    static void Describe(Fields<HoldButton>& f);

    InputActionId action = InputActionId::UIConfirm;
    Ref<Picture> fill;

    // Whether the action is held, with a press that belongs to this window and hasn't acted yet.
    bool IsHeldFor(const Object& window) const;
    // Called by the window in each frame. Once a hold is full, the release that follows does nothing.
    void Update(const Object& window, bool allowed);
    void Reset();
    // If the action is held now, that press doesn't count.
    void IgnoreCurrentPress() const;

    void OnEnabled() override { Reset(); }
    void OnDisabled() override { Reset(); }

private:
    void ShowProgress(float progress);

    float progress_ = 0;
    SoundTrack sound_;
};

}  // namespace tallivar
