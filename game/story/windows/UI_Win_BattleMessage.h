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

// The line of a tutorial step. It lies over the mask and takes no input, so presses reach the mask.
class UI_Win_BattleMessage final : public StoryWindow<UI_Win_BattleMessage, KeshBattleMessageParam> {
public:
    // Opens it, or replaces its line.
    static void Show(int id, float charsPerSecond = 30);

    // Both are false while it is closed
    static bool IsTyping();
    static bool TryHandleClick();

    // Its line doesn't lie over what it speaks of.
    static void KeepClearOf(const Area& place);
    // The hint that a press goes on.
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
