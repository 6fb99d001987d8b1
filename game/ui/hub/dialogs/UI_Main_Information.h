#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/Framework/screens/KeshWindow.h"

namespace tallivar {

class Button;
class Label;
class Rect;

struct InformationParam : IUIParam {
    // The parameters for a message without a button, and for one with a button
    InformationParam(std::string title, std::string content, float width, float height);
    InformationParam(std::string title, std::string content, std::string buttonContent, std::function<void()> buttonClickCallback,
                     float width, float height);

    std::string title, content;
    bool showButton;
    std::string buttonContent;
    std::function<void()> buttonClickCallback;
    float width, height;  // the size that the window's `panel` gets, in canvas units
};

class KeshInformationParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshInformationParam>& f);

    Ref<Rect> panel;
    Ref<Label> titleText, contentText, buttonText;
    Ref<Button> button;
};

// Shows messages of the account windows. Must be opened with an `InformationParam`.
class UI_Main_Information : public KeshExtendWindow<KeshInformationParam> {
public:
    static std::shared_ptr<UI_Main_Information> Instance();

    // Change the open window, such as from a waiting message to an error with a button. Labels are only written if their text changes
    void SetTitle(const std::string& title) { Change(title_, title, WindowParam()->titleText); }
    void SetContent(const std::string& content) { Change(content_, content, WindowParam()->contentText); }
    void SetButtonContent(const std::string& content) { Change(buttonContent_, content, WindowParam()->buttonText); }
    void SetShowButton(bool show);

private:
    void OnInitialize() override;
    void OnShowing(const UIParam& param) override;
    void OnButton();
    static void Change(std::string& shown, const std::string& text, const Ref<Label>& label);

    std::string title_, content_, buttonContent_;
    bool showButton_ = true;
    std::function<void()> buttonClickCallback_;
};

}  // namespace tallivar
