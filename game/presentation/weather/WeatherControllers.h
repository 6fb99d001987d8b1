// Rain, mist and wind, and a panel with three sliders that control them. Missing references are ignored.
#pragma once

#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class Particles;
class Slider;

// Controls two `Particles`. Both create the same number of particles per second, which subclasses calculate from `value`.
class EmissionController : public Component {
public:
    Ref<Particles> rain1, rain2;
    float value = 0;

    static void Describe(Fields<EmissionController>& f);

protected:
    void SetRate(float rate) const;
    void PlayBoth() const;
};

class RainController : public EmissionController {
public:
    // How many drops are created per second if `value` is 1.
    int maxEmission = 0;

    // Apply `value` to the rain, or set it to a new one first
    void SetValue() { SetRate(value * maxEmission); }
    void SetValue(float newValue);
    void StartRain() { PlayBoth(); }

    void OnStarted() override { SetValue(); }
    static void Describe(Fields<RainController>& f);
};

class MistController : public EmissionController {
public:
    // Applies `value`, which is the number of particles per second.
    void SetValue();
};

// Turns the `WindZone` on its object to the left or right.
class WindController : public Component {
public:
    bool isLeft = false;
    float force = 0;

    void SetValue();

    void OnStarted() override { SetValue(); }
    static void Describe(Fields<WindController>& f);
};

class WeatherController : public Component {
public:
    Ref<Slider> rain, mist, wind;
    Ref<RainController> rainController;
    Ref<MistController> mistController;
    Ref<WindController> windController;

    // Listeners to the sliders `rain`, `mist` and `wind`, whose values go from 0 to 1. In the middle of its slider there is no wind
    void RainChange(float value);
    void MistChange(float value);
    void WindChange(float value);

    void OnStarted() override;
    static void Describe(Fields<WeatherController>& f);
};

}  // namespace tallivar
