#pragma once

// The two forms that all logins and registrations share. Texts, and what follows a success, are each window's own.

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

// The last account that logged in. Its password is kept in the keyring or not at all.
struct RememberedLogin {
    static RememberedLogin Load();
    static std::string Account();
    void Keep() const;

    std::string account, password;
};

class LoginFields : public Component {
public:
    static void Describe(Fields<LoginFields>& f);

    // Fills both fields, and ticks the box of each that is remembered.
    void Recall();
    // What to remember if this login succeeds.
    RememberedLogin ToRemember() const;

    Ref<InputField> account, password;
    Ref<Toggle> agreement, savePassword;
    Ref<Button> loginButton, registerButton, forgotPasswordButton;

    void OnCreated() override;
};

class RegisterFields : public Component {
public:
    // What to say about each check, in the order of checking.
    struct Complaints {
        const char *agreement, *account, *password, *phone, *code;
    };

    static void Describe(Fields<RegisterFields>& f);

    // Null if all is well.
    const char* FirstComplaint(const Complaints& complaints) const;
    bool HasValidPhone() const;
    AccountPasswordRegisterForm Form() const;
    void Clear();

    // Locks the code's button and counts the seconds on it. Afterwards, or once the form is hidden, it shows the text.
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
