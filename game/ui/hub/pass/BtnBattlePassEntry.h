#pragma once

#include <string>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Picture;
class UIController;
class UIListComponent;

// The button in the square that opens the battle passes. It has a red dot while a reward can be claimed. If several passes are unlocked, it
// shows their icons in turn.
class BtnBattlePassEntry final : public Component {
public:
    static constexpr float secondsAnIcon = 2;
    static void Describe(Fields<BtnBattlePassEntry>& f);

    Ref<Picture> icon;
    Ref<UIController> ctrlRedPoint;
    Ref<UIListComponent> listPoints;  // one for each pass; page 1 marks the current one

    void Refresh();

    void OnEnabled() override { Refresh(); }
    void OnFrame() override;

private:
    void ShowCurrent();

    std::vector<std::string> icons_;
    int currentIndex_ = 0;
    float timeLeft_ = secondsAnIcon;
};

}  // namespace tallivar
