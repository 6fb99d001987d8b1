#pragma once

// The forms that all login and registration windows share. The windows add their own messages and their reaction to a success.

#include <string>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Routine.h"
#include "game/services/account/modules/UserRecords.h"

namespace tallivar {

class Button;
class InputField;
class Label;
class Toggle;

// The account that logged in last. The password is stored in the system's keyring, or not at all.
struct RememberedLogin {
    static RememberedLogin Load();
    static std::string Account();
    void Keep() const;

    std::string account, password;
};

class LoginFields : public Component {
public:
    static void Describe(Fields<LoginFields>& f);

    // Fills in the stored account and password, and ticks the matching boxes.
    void Recall();
    // The data to store if this login succeeds.
    RememberedLogin ToRemember() const;

    Ref<InputField> account, password;
    Ref<Toggle> agreement, savePassword;
    Ref<Button> loginButton, registerButton, forgotPasswordButton;

    void OnCreated() override;
};

class RegisterFields : public Component {
public:
    // The messages for invalid input, in the order in which it is checked.
    struct Complaints {
        const char *agreement, *account, *password, *phone, *code;
    };

    static void Describe(Fields<RegisterFields>& f);

    // Returns the message for the first invalid input, or null if everything is valid.
    const char* FirstComplaint(const Complaints& complaints) const;
    bool HasValidPhone() const;
    AccountPasswordRegisterForm Form() const;
    void Clear();

    // Disables the button that requests a code by text message, and shows the remaining seconds on it. At the end, or when the form is
    // disabled, the button shows the given text.
    void StartCountdown(std::string idleText);
    bool SmsIsBusy() const { return !countdown_.Done(); }

    Ref<InputField> account, password, phone, code;
    Ref<Toggle> agreement;
    Ref<Button> sendSmsButton, registerButton, backButton;
    Ref<Label> sendSmsButtonText;
    int seconds = 60;

    void OnDisabled() override { EndCountdown(); }

private:
    Routine CountDown();
    void EndCountdown();

    RoutineHandle countdown_;
    std::string idleText_;
};

}  // namespace tallivar
