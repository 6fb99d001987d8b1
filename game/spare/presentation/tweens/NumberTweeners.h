#pragma once

// Tweeners for values that aren't visible.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

class Voice;

// Passes its number to its listeners.
class TweenValue : public KeshTweener {
public:
    float from = 0, to = 1;
    Event<float> OnValueHandle;

    void UpdateValue(float value) { OnValueHandle.Raise(value); }

    static TweenValue* Begin(SceneObject& object, float duration, float from, float to);
    static void Describe(Fields<TweenValue>& f);

private:
    void OnUpdate(float factor, bool) override { UpdateValue(Lerp(from, to, factor)); }
};

// Changes the volume of the voice on its object. The voice is disabled while it is silent.
class TweenVolume : public TypedTweener<TweenVolume, float> {
public:
    TweenVolume() : TypedTweener(1) {}

    float Value();
    void SetValue(float volume);

    // Starts the object's voice if the target volume is above 0. The volume doesn't change before the next update, even if the duration is
    // 0.
    static TweenVolume* Begin(SceneObject& object, float duration, float targetVolume);

private:
    Voice* FindVoice();

    Neighbour<Voice> voice_;
};

}  // namespace tallivar
