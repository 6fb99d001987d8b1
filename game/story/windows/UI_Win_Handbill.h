#pragma once

#include <functional>

#include "engine/core/Math.h"
#include "game/story/windows/StoryWindow.h"

namespace tallivar {

class AnimationController;
class Button;
class Rect;

struct HandbillUIParam : IUIParam {
    explicit HandbillUIParam(Vec3 worldPos) : worldPos(worldPos) {}

    Vec3 worldPos;  // the point from which the handbill slides in
    std::function<void()> onClosing;
};

class KeshHandbillParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshHandbillParam>& f);

    Ref<Rect> goRect;
    Ref<Button> btnFlip, btnClose;
    Ref<AnimationController> animController;  // clip 1 turns to the back, clip 0 to the front

    // Moves the handbill between two positions while the window's own clip is playing.
    void Slide(Vec2 from, Vec2 to);
    void OnLate() override;

private:
    Vec2 from_{}, to_{};
};

// Tom's handbill. It slides from a point of the world to the middle of the screen and back, and can be turned over.
class UI_Win_Handbill final : public StoryWindow<UI_Win_Handbill, KeshHandbillParam> {
public:
    static void Show(Vec3 worldPos, std::function<void()> onClosing);

    bool IsCache() const override { return false; }  // not kept after closing, because a run needs the memory of its drawing
    bool TryHandleConfirm() override;
    bool TryHandleCancelAction() override;

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override;

    void ChangeHandbill(bool showsBack);

    Vec2 oriPos_{};
    bool showsBack_ = false;
    std::function<void()> onClosing_;
};

}  // namespace tallivar
