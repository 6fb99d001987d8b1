/*
 * Drives two numbers that have no visible place of their own: a plain value handed to listeners,
 * and the volume of a sound. Both `Begin` functions get a tweener from `Recycled` and fill in its
 * ends. The volume tween starts from what it reads off the voice beside it, and disables itself
 * when there is none.
 */
#include "game/spare/presentation/tweens/NumberTweeners.h"

#include "engine/audio/Voice.h"
#include "engine/core/Log.h"

namespace tallivar {

void TweenValue::Describe(Fields<TweenValue>& f) {
    f.Base<KeshTweener>();
    f("from", &TweenValue::from);
    f("to", &TweenValue::to);
}
REGISTER(TweenValue);

TweenValue* TweenValue::Begin(SceneObject& object, float duration, float from, float to) {
    TweenValue* tweener = Recycled<TweenValue>(object, duration);
    tweener->from = from;
    tweener->to = to;
    tweener->EndIfInstant();
    return tweener;
}

REGISTER(TweenVolume);

Voice* TweenVolume::FindVoice() {
    Voice* voice = voice_.Beside(*this);
    if (!voice) {
        Log::Error("TweenVolume needs an AudioSource to work with");
        SetEnabled(false);
    }
    return voice;
}

float TweenVolume::Value() {
    const Voice* voice = FindVoice();
    return voice ? voice->volume : 0;
}

// Disabling a voice stops it, so it stays enabled while its volume rises from 0.
void TweenVolume::SetValue(float volume) {
    constexpr float audible = 0.01f;
    Voice* voice = FindVoice();
    if (!voice) return;
    voice->volume = volume;
    // A fade from 0.5 to 0 passes 0.005 heading for 0, so the voice is disabled. A rise from 0 to
    // 0.5 passes 0.005 heading for 0.5, so it stays enabled.
    voice->SetEnabled(volume > audible || (Enabled() && (IsForward() ? to : from) > audible));
}

TweenVolume* TweenVolume::Begin(SceneObject& object, float duration, float targetVolume) {
    TweenVolume* tweener = Recycled<TweenVolume>(object, duration);
    tweener->from = tweener->Value();
    tweener->to = targetVolume;
    if (Voice* voice = tweener->voice_.Beside(*tweener); voice && targetVolume > 0) {
        voice->SetEnabled(true);
        voice->Play();
    }
    return tweener;
}

}  // namespace tallivar
