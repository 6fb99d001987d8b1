/*
 * Declares the testers' console window, its widgets and the function-free state behind its log and
 * history. The window asks for the game to be paused and handles the cancel action itself by
 * closing.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class Button;
class InputField;
class Label;
class ScrollView;

class KeshQAOptionParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshQAOptionParam>& f);

    Ref<InputField> inputField;
    Ref<ScrollView> logScroll;
    Ref<Label> logText;
    Ref<Button> closeButton;
};

// The console for testers, with a log and a field for the commands of QACommands.h. It only opens if the game was started with -CheatMode.
class UI_Win_QAOption final : public KeshExtendWindow<KeshQAOptionParam>, public IUIInputControl, public UIInputPolicy, public IUpdateable {
public:
    static std::shared_ptr<UI_Win_QAOption> Instance();

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }
    bool TryHandleCancelAction() override;

    // The time isn't needed, because the history reacts to key presses and not to how long a key
    // is held.
    void HandleUpdate(float deltaTime) override { HandleHistoryNavigation(); }

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnShowed() override;
    void OnClosing() override;

    void OnInputSubmit(const std::string& input);
    void AppendToLog(const std::vector<std::string>& lines);
    void HandleHistoryNavigation();

    // The whole text of the log, to which answers are added and which is then shown again in full.
    std::string log_;
    std::vector<std::string> historyCommands_;
    // From 0 to historyCommands_.size(). The size itself means that no earlier command is
    // selected.
    size_t historyIndex_ = 0;
};

}  // namespace tallivar
