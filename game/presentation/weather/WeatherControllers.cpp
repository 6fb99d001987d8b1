#include "game/presentation/weather/WeatherControllers.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Particles.h"
#include "engine/render/effects/WindZone.h"
#include "engine/ui/controls/Slider.h"

namespace tallivar {

void EmissionController::Describe(Fields<EmissionController>& f) {
    f("rain1", &EmissionController::rain1);
    f("rain2", &EmissionController::rain2);
    f("value", &EmissionController::value);
}

void EmissionController::SetRate(float rate) const {
    for (const Ref<Particles>& particles : {rain1, rain2}) {
        if (particles) particles->rate = rate;
    }
}

void EmissionController::PlayBoth() const {
    for (const Ref<Particles>& particles : {rain1, rain2}) {
        if (particles) particles->Play();
    }
}

void RainController::Describe(Fields<RainController>& f) {
    f.Base<EmissionController>();
    f("maxEmission", &RainController::maxEmission);
    f.Operation("StartRain", &RainController::StartRain);
}
REGISTER(RainController);

void RainController::SetValue(float newValue) {
    value = newValue;
    SetValue();
}

REGISTER(MistController);

void MistController::SetValue() {
    SetRate(value);
    PlayBoth();
}

void WindController::Describe(Fields<WindController>& f) {
    f("isLeft", &WindController::isLeft);
    f("force", &WindController::force);
}
REGISTER(WindController);

void WindController::SetValue() {
    WindZone* zone = Get<WindZone>();
    if (!zone) return;
    GetObject().SetAngles({0, isLeft ? -90 : 90, 0});
    zone->strength = force;
}

void WeatherController::Describe(Fields<WeatherController>& f) {
    f("rain", &WeatherController::rain);
    f("mist", &WeatherController::mist);
    f("wind", &WeatherController::wind);
    f("rainController", &WeatherController::rainController);
    f("mistController", &WeatherController::mistController);
    f("windController", &WeatherController::windController);
}
REGISTER(WeatherController);

void WeatherController::OnStarted() {
    const auto follow = [this](const Ref<Slider>& slider, void (WeatherController::*change)(float)) {
        if (!slider) return;
        slider->changed.Add(this, change);
        (this->*change)(slider->Value());
    };
    follow(rain, &WeatherController::RainChange);
    follow(mist, &WeatherController::MistChange);
    follow(wind, &WeatherController::WindChange);
}

void WeatherController::RainChange(float value) {
    if (rainController) rainController->SetValue(value * 500);
}

void WeatherController::MistChange(float value) {
    if (!mistController) return;
    mistController->value = value * 5;
    mistController->SetValue();
}

void WeatherController::WindChange(float value) {
    if (!windController) return;
    windController->isLeft = value <= 0.5f;
    windController->force = std::abs(value - 0.5f) * (windController->isLeft ? 5 : 14);
    windController->SetValue();
}

}  // namespace tallivar
