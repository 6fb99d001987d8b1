/*
 * Runs the testers' console: it passes submitted lines to ExecuteQACommand, appends the answers to
 * a log and brings back earlier commands with the arrow keys. ToggleQAConsole opens or closes the
 * window. While it is shown, the UpdateRunner calls it so that it can check the arrow keys. The
 * submit handler and the arrow keys share the history and the index into it.
 */
#include "game/devtools/qa/UI_Win_QAOption.h"

#include "engine/core/fields/Fields.h"
#include "engine/input/Devices.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/places/Layout.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/Needs.h"
#include "game/devtools/qa/LaunchOptionUtility.h"
#include "game/devtools/qa/QACommands.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void KeshQAOptionParam::Describe(Fields<KeshQAOptionParam>& f) {
    f.Base<KeshWindowParam>();
    f("inputField", &KeshQAOptionParam::inputField);
    f("logScroll", &KeshQAOptionParam::logScroll);
    f("logText", &KeshQAOptionParam::logText);
    f("closeButton", &KeshQAOptionParam::closeButton);
}
REGISTER(KeshQAOptionParam);

std::shared_ptr<UI_Win_QAOption> UI_Win_QAOption::Instance() { return Visitor::Logic()->Singleton<UI_Win_QAOption>("UI_Win_QAOption"); }
REGISTER_SCREEN(UI_Win_QAOption);

void ToggleQAConsole() {
    WindowManager* windows = Visitor::Window();
    // Checked before Instance is called, so the console isn't even requested when cheat mode is
    // off.
    if (!windows || !LaunchOptionUtility::IsCheatModeEnabled()) return;
    const std::shared_ptr<UI_Win_QAOption> console = UI_Win_QAOption::Instance();
    windows->IsOpened(console.get()) ? windows->Close(console) : windows->Open(console);
}

void UI_Win_QAOption::OnInitialize() {
    WindowParam()->inputField->ended.Add(this, &UI_Win_QAOption::OnInputSubmit);
    // Keeps the backquote out of the text, even if its key is pressed while the field is being
    // edited.
    WindowParam()->inputField->accepts = [](char32_t letter) { return letter != U'`'; };
    WindowParam()->closeButton->clicked.Add(this, &UI_Win_QAOption::CloseSelf);
}

void UI_Win_QAOption::OnShowing(const UIParam&) {
    // Repeats the check of ToggleQAConsole for the case that the window is opened in another way.
    if (!LaunchOptionUtility::IsCheatModeEnabled()) CloseSelf();
}

void UI_Win_QAOption::OnShowed() {
    UpdateRunner::instance()->AddUpdateable(this);
    WindowParam()->inputField->Activate();
}

void UI_Win_QAOption::OnClosing() {
    // Undoes the registration of OnShowed. The runner may no longer exist at this point, so it is
    // tested first.
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

bool UI_Win_QAOption::TryHandleCancelAction() {
    CloseSelf();
    return true;
}

// Checks for the Return key, because an edit also ends when the field loses the focus.
void UI_Win_QAOption::OnInputSubmit(const std::string& input) {
    if (!The<Devices>().WentDown(Key::Return) && !The<Devices>().WentDown(Key::PadEnter)) return;
    if (!Trimmed(input).empty()) {
        historyCommands_.push_back(input);
        // One past the newest entry, so that the next press of the up key brings back the command
        // that was just run. Blank lines aren't stored, but failed commands are, so they can be
        // corrected.
        historyIndex_ = historyCommands_.size();
        AppendToLog(ExecuteQACommand(historyCommands_.back()).lines);
    }
    WindowParam()->inputField->Set("");
    // Pressing Return has ended the edit, so the field is activated again for the next command.
    WindowParam()->inputField->Activate();
}

void UI_Win_QAOption::AppendToLog(const std::vector<std::string>& lines) {
    for (const std::string& line : lines) log_.append(log_.empty() ? "" : "\n").append(line);
    SetText(WindowParam()->logText, log_);
    // The layout has to take in the new text before scrolling, or the position would be applied to
    // the old height.
    Layout::UpdateNow();
    WindowParam()->logScroll->SetPosition(Vertical, 0);
}

void UI_Win_QAOption::HandleHistoryNavigation() {
    InputField& field = *WindowParam()->inputField;
    const bool up = The<Devices>().WentDown(Key::UpArrow), down = The<Devices>().WentDown(Key::DownArrow);
    if (!field.Editing() || historyCommands_.empty() || !(up || down)) return;

    // The index runs from 0 to the number of commands, where the last value stands for an empty
    // field. With 3 commands and index 3, up gives 2, the newest, and down gives 3 again. Taking
    // at least 1 before subtracting keeps the unsigned index from wrapping at 0. If both keys go
    // down in one frame, up wins.
    historyIndex_ = up ? std::max<size_t>(historyIndex_, 1) - 1 : std::min(historyIndex_ + 1, historyCommands_.size());
    field.Set(historyIndex_ < historyCommands_.size() ? historyCommands_[historyIndex_] : "");
    field.CaretToEnd();
}

}  // namespace tallivar
