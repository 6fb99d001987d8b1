#pragma once

// Tweeners of numbers that aren't seen.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

class Voice;

// Tells its number to its listeners.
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

// The volume of its object's voice, which is off while it can't be heard.
class TweenVolume : public TypedTweener<TweenVolume, float> {
public:
    TweenVolume() : TypedTweener(1) {}

    float Value();
    void SetValue(float volume);

    // Towards a volume above 0 the voice starts to play. This one never jumps inside the call.
    static TweenVolume* Begin(SceneObject& object, float duration, float targetVolume);

private:
    Voice* FindVoice();

    Neighbour<Voice> voice_;
};

}  // namespace tallivar
