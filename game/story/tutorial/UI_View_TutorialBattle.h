#pragma once

#include <memory>

#include "game/ui/battle/hud/UI_View_Battle.h"

namespace tallivar {

// The battle view of the tutorial. Its parts appear in stages, as they are explained.
class UI_View_TutorialBattle final : public UI_View_Battle {
public:
    static std::shared_ptr<UI_View_TutorialBattle> Instance();

    void SetButtonShowStageState(int stage, bool active);

    bool IsCache() const override { return false; }
};

}  // namespace tallivar
