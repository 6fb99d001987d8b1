#pragma once

#include <functional>
#include <optional>
#include <utility>

#include "game/story/windows/StoryWindow.h"

namespace tallivar {

class AnimationController;
class Button;

struct TutorialComicUIParam : IUIParam {
    static void Describe(Fields<TutorialComicUIParam>& f);

    int startIndex = 0, endIndex = -1;  // the first and the last clip to play; by default all
    std::function<void()> onClose;
};

class KeshTutorialComicParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshTutorialComicParam>& f);

    // The animations of the comic's panels. Each panel has two clips in succession: its entrance, and a loop that plays until the next
    // press.
    Ref<AnimationController> animationController;
    Ref<Button> btnNext;
};

// Shows panels of the comic. A press ends a panel's entrance, and the next press shows the next panel.
class UI_Win_TutorialComic final : public StoryWindow<UI_Win_TutorialComic, KeshTutorialComicParam> {
public:
    static void Show(int startIndex, int endIndex, std::function<void()> onClose = {});

    // Returns the entrance clips of the first and the last panel to show, when `startIndex` and `endIndex` are any clips of these panels. A
    // panel has two clips, its entrance and then a loop, and is left out if the loop doesn't exist. Empty if there is no panel.
    static std::optional<std::pair<int, int>> PanelsOf(int startIndex, int endIndex, int clipCount);

    int SortOrder() const override { return 1000; }
    bool IsCache() const override { return false; }  // not kept after closing, because a run needs the memory of its drawings
    bool TryHandleConfirm() override { return OnClick(), true; }
    bool TryHandleNavigation(Vec2) override { return true; }
    bool AllowCancel() const override { return false; }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnClosing() override;

    void OnClick();
    void PlayEntrance(int pairStart);
    void PlayLoop();

    int currentPairStart_ = 0, lastPairStart_ = 0;
    bool isLooping_ = false;
    std::function<void()> onClose_;
};

}  // namespace tallivar
