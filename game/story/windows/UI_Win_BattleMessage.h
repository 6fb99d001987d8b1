#pragma once

#include "game/story/windows/BattleMessageTypingController.h"
#include "game/story/windows/StoryWindow.h"

namespace tallivar {

class KeshBattleMessageParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshBattleMessageParam>& f);

    Ref<BattleMessageTypingController> slip;
    Ref<SceneObject> keyPrompt, fingerPrompt;
};

// The line of a tutorial step. It is drawn over UI_Win_BattleMessageMask, which darkens the screen, and takes no input. So presses reach
// the mask, which continues the tutorial.
class UI_Win_BattleMessage final : public StoryWindow<UI_Win_BattleMessage, KeshBattleMessageParam> {
public:
    // Opens the window, or replaces the line of the open one. `id` is the line's row in the table BattleMessage.
    static void Show(int id, float charsPerSecond = 30);

    // Whether the line is still being typed, and a click that completes it. Both return false while the window is closed
    static bool IsTyping();
    static bool TryHandleClick();

    // Moves the line away from the part of the screen that it explains.
    static void KeepClearOf(const Area& place);
    // Shows or hides the hint that a press continues.
    static void ShowPrompt(bool show);

    int SortOrder() const override { return 200; }
    bool NeedReceiver() const override { return false; }
    bool NeedGamePause() const override { return false; }

private:
    static KeshBattleMessageParam* ShownParts();

    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;

    BattleMessageUIParam message_;
};

}  // namespace tallivar
