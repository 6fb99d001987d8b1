#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Label;

// Shows the number of the wave and its remaining seconds.
class ImportentTargetUI final : public Component {
public:
    static constexpr int LastSeconds = 5;

    static void Describe(Fields<ImportentTargetUI>& f);

    Ref<Label> txtNextSupport, textTime;
    Colour normalColor, lastSecondsColor;
    // Raised once for each of the wave's last five seconds.
    Event<> onTick;

    void ChangeAllVisibleState(bool visible) { ChangeAllVisibleState(visible, visible); }
    void ChangeAllVisibleState(bool visible, bool timeTextVisible);
    bool TimeTextVisible() const;
    void SetTimeTextVisible(bool visible);

    void SetTime(float seconds);
    void SetWaveText(int wave);

    void OnCreated() override;

private:
    int currentTime_ = -1, wave_ = 0;
};

}  // namespace tallivar
