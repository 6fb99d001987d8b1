#pragma once

#include <string>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Picture;
class UIController;
class UIListComponent;

// The square's entry to the passes. Its red dot shows while a reward waits. With several unlocked passes their icons take turns.
class BtnBattlePassEntry final : public Component {
public:
    static constexpr float secondsAnIcon = 2;
    static void Describe(Fields<BtnBattlePassEntry>& f);

    Ref<Picture> icon;
    Ref<UIController> ctrlRedPoint;
    Ref<UIListComponent> listPoints;  // one for each pass; page 1 of its controller marks the one that is shown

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
