#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "game/ui/focus/pages/FocusPage.h"

namespace tallivar {

class InputReceiver;
class KeshOutSideParam;
class ReceiveButtonBase;
class Selectable;

// Lets the D-pad move the focus between the achievements and the menu buttons that are shown in the square, while the stick moves the hero.
// Meanwhile the hero's buttons for dodging and interacting are disabled. The mode ends when the stick or another device is used. Windows
// only interrupt it.
class OutsideNavigation : public Object {
public:
    Ref<KeshOutSideParam> view;

    void SetReceiver(Ref<InputReceiver> receiver);

    // One of these must be called in every frame: `Update`, or `Suspend` while a window is open, or `Exit` to end the control by D-pad
    void Update();
    void Suspend();
    void Exit(bool restoreLater);

    bool IsActive() const { return isActive_; }

private:
    Vec2 ReadDirection();
    void Enter(Vec2 direction, bool atLastTarget);
    void Move(Vec2 direction);
    void Confirm();
    bool Select(Selectable* target, Vec2 direction);

    std::vector<Selectable*> AchievementItems() const;
    FocusPage Page(Vec2 direction) const;
    Selectable* LastTarget() const;
    void SuppressButtons(bool suppress);
    void ShowHints() const;

    bool isActive_ = false, restoresAfterWindow_ = false;
    Ref<Selectable> lastEntry_;
    int lastAchievementIndex_ = -1;  // the achievement that gets the focus again if `lastEntry_` is null
    double nextAllowedTime_ = 0;

    Ref<InputReceiver> receiver_;
    std::vector<Ref<ReceiveButtonBase>> suppressed_;
};

}  // namespace tallivar
