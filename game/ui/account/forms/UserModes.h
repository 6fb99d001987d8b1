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

// One way of logging in or registering. It consists of a few forms and the action that is possible when all are valid.
class UI_UserModeBase : public Component {
public:
    static void Describe(Fields<UI_UserModeBase>& f);

    void Init();
    // Checks all forms and shows the tips of those that are invalid. `CheckAction` then returns whether all are valid.
    void CheckInputToAction();
    bool CheckAction() const { return checkAction_; }
    // Logs in or registers with the texts in the forms, if they were valid at the last `CheckInputToAction`. Returns whether this was
    // started.
    bool UserUrl(OnResponse<BaseResponse> success, OnFailure failure) {
        return checkAction_ && Act(std::move(success), std::move(failure));
    }
    // Shows a text for three seconds of unscaled time.
    void ShowTips(const std::string& text);

    std::string switchStr;  // the text id for the button that changes to another mode
    Ref<Label> tipsText;
    std::vector<Ref<InputForm>> forms;  // first the account or phone number, then the password or code
    Ref<CaptchaButtonForm> captchaButton;

protected:
    virtual bool Act(OnResponse<BaseResponse> success, OnFailure failure) = 0;
    const std::string& Input(std::size_t form) const;

    // Create handlers that show a tip and then call `next`. With `namesUser`, the user's id is added to the tip. The tip for a failure is
    // followed by its message
    OnResponse<BaseResponse> Telling(std::string tip, bool namesUser, OnResponse<BaseResponse> next = {});
    OnFailure TellingFailure(std::string tip, OnFailure next = {});

private:
    Task<> ClearTipsLater(int tip);

    bool checkAction_ = false;
    int tips_ = 0;
};

// A panel for logging in or for registering. It shows one of several modes, and its button runs the action of the visible mode.
class UI_UserBackBase : public Component {
public:
    static void Describe(Fields<UI_UserBackBase>& f);

    virtual void Init();
    void SwitchMode(bool initialise);
    void ActionToUrl();
    // Hides this panel and shows the other one, for registration or login.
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
