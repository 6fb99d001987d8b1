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

// The D-pad's mode on the square, where the stick belongs to the hero: the focus moves between the list of achievements and the
// entries, and the hero hears neither dodge nor use. The stick or another device ends it; a window only suspends it.
class OutsideNavigation {
public:
    Ref<KeshOutSideParam> view;

    void SetReceiver(Ref<InputReceiver> receiver);

    // For each frame without a window, and with one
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

    bool isActive_ = false, restoresAfterWindow_ = false;
    Ref<Selectable> lastEntry_;
    int lastAchievementIndex_ = -1;  // counts if there is no last entry
    double nextAllowedTime_ = 0;

    Ref<InputReceiver> receiver_;
    std::vector<Ref<ReceiveButtonBase>> suppressed_;
};

}  // namespace tallivar
