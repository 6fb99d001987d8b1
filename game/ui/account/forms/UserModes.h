#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Task.h"
#include "game/services/account/Responses.h"

namespace tallivar {

class Button;
class CaptchaButtonForm;
class InputForm;
class Label;
class LocalizationLabel;

// One way of logging in or registering: a few forms, and the action that they allow.
class UI_UserModeBase : public Component {
public:
    static void Describe(Fields<UI_UserModeBase>& f);

    void Init();
    // Every failing form shows its tip at once.
    void CheckInputToAction();
    bool CheckAction() const { return checkAction_; }
    // Answers whether an action was started.
    bool UserUrl(OnResponse<BaseResponse> success, OnFailure failure) {
        return checkAction_ && Act(std::move(success), std::move(failure));
    }
    // For three real seconds.
    void ShowTips(const std::string& text);

    std::string switchStr;  // a text id for the switch, while this mode is shown
    Ref<Label> tipsText;
    std::vector<Ref<InputForm>> forms;  // the account or phone first, then the password or code
    Ref<CaptchaButtonForm> captchaButton;

protected:
    virtual bool Act(OnResponse<BaseResponse> success, OnFailure failure) = 0;
    const std::string& Input(std::size_t form) const;

    // Handlers that show a tip and then go on. That of a login ends with the user's id, that of a failure with its message
    OnResponse<BaseResponse> Telling(std::string tip, bool namesUser, OnResponse<BaseResponse> next = {});
    OnFailure TellingFailure(std::string tip, OnFailure next = {});

private:
    Task<> ClearTipsLater(int tip);

    bool checkAction_ = false;
    int tips_ = 0;
};

// Holds several modes, shows one of them, and drives their one action button.
class UI_UserBackBase : public Component {
public:
    static void Describe(Fields<UI_UserBackBase>& f);

    virtual void Init();
    void SwitchMode(bool initialise);
    void ActionToUrl();
    // Hides this panel and shows the other: the registration, or the login.
    void ToOtherBack();

    Ref<Button> button_Action;
    std::vector<Ref<UI_UserModeBase>> modeArr;
    Ref<LocalizationLabel> text_Switch;
    Ref<UI_UserBackBase> otherBack;

    void OnStarted() override;
    void OnFrame() override;

protected:
    virtual void UrlSuccess() {}
    virtual void UrlFail() {}
    OnResponse<BaseResponse> SuccessHandler();
    OnFailure FailureHandler();

private:
    std::size_t current_ = 0;
};

}  // namespace tallivar
