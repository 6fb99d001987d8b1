/*
 * Calls a subclass's hooks when the component starts, is enabled or has its speed changed, and
 * reports the end of an animation. The speed is multiplied afresh from its factors and handed on
 * through ApplySpeed. PlayOver tells the event's listeners first and the one-time callback second.
 */
#include "game/presentation/clips/NumberedPlayer.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void NumberedPlayer::Describe(Fields<NumberedPlayer>& f) {
    f("oriSpeed", &NumberedPlayer::oriSpeed);
    f("autoPlay", &NumberedPlayer::autoPlay);
    f("onPlayEvent", &NumberedPlayer::onPlayEvent);
    f("onPlayOver", &NumberedPlayer::onPlayOver);
    f.Operation("PlayEvent", &NumberedPlayer::PlayEvent);
    f.Operation("PlayOver", &NumberedPlayer::PlayOver);
    f.Operation("SetCurrentSpeed", &NumberedPlayer::SetCurrentSpeed);
}

void NumberedPlayer::OnStarted() {
    startOver_ = true;
    if (autoPlay) PlayAutomatically();
}

void NumberedPlayer::OnEnabled() {
    TimeScaleInit();
    // An enabling before the start is left to OnStarted, or the first animation would play twice.
    if (startOver_ && autoPlay) PlayAutomatically();
}

void NumberedPlayer::SetCurrentSpeed(float speed) {
    setSpeed_ = speed;
    ApplySpeed();
}

// The interface ignores slow motion.
float NumberedPlayer::GetStateSpeed() {
    const float gameScale = TimeScaleManager::ProjectTimeScale();
    // At a game scale of 0.5 this is 2, and the two cancel out. At 0 it stays 1, which avoids a
    // division by zero.
    const float compensation = Tag() == TimeScaleTag::UI && gameScale > 0 ? 1 / gameScale : 1;
    return setSpeed_ * oriSpeed * TimeScaleRate() * compensation;
}

void NumberedPlayer::SetTimeScale(std::optional<float> scale, int priority) {
    ITimeScaleObj::SetTimeScale(scale, priority);
    ApplySpeed();
}

// The callback is removed first, because it may play the next animation with its own callback.
void NumberedPlayer::PlayOver() {
    const std::function<void()> after = std::exchange(afterPlay_, nullptr);
    onPlayOver.Raise();
    if (after) after();
}

}  // namespace tallivar
