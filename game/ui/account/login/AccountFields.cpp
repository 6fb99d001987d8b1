#include "game/ui/account/login/AccountFields.h"

#include <utility>

#include "engine/app/Keyring.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Routine.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Label.h"
#include "game/services/account/ServiceConfig.h"
#include "game/services/account/modules/UserRecords.h"
#include "game/services/panels/ServiceStore.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

const std::string accountKey = "AccountSystem_account", passwordKey = "AccountSystem_password";

ServiceStore AccountStore() { return ServiceStore("AccountSystem_"); }

}  // namespace

std::string RememberedLogin::Account() { return AccountStore().GetString(accountKey); }
RememberedLogin RememberedLogin::Load() { return {Account(), The<Keyring>().Read(passwordKey).value_or("")}; }

void RememberedLogin::Keep() const {
    AccountStore().SetString(accountKey, account);
    AccountStore().Save();
    password.empty() ? The<Keyring>().Forget(passwordKey) : The<Keyring>().Keep(passwordKey, password);
}

void LoginFields::Describe(Fields<LoginFields>& f) {
    f("account", &LoginFields::account);
    f("password", &LoginFields::password);
    f("agreement", &LoginFields::agreement);
    f("savePassword", &LoginFields::savePassword);
    f("loginButton", &LoginFields::loginButton);
    f("registerButton", &LoginFields::registerButton);
    f("forgotPasswordButton", &LoginFields::forgotPasswordButton);
}
REGISTER(LoginFields);

void LoginFields::OnCreated() { forgotPasswordButton->clicked.Add(&LoginConfig::ForgotPassword); }

void LoginFields::Recall() {
    const RememberedLogin last = RememberedLogin::Load();
    account->Set(last.account);
    password->Set(last.password);
    agreement->Set(!last.account.empty());
    savePassword->Set(!last.password.empty());
}

RememberedLogin LoginFields::ToRemember() const { return {account->Text(), savePassword->IsOn() ? password->Text() : ""}; }

void RegisterFields::Describe(Fields<RegisterFields>& f) {
    f("account", &RegisterFields::account);
    f("password", &RegisterFields::password);
    f("phone", &RegisterFields::phone);
    f("code", &RegisterFields::code);
    f("agreement", &RegisterFields::agreement);
    f("sendSmsButton", &RegisterFields::sendSmsButton);
    f("sendSmsButtonText", &RegisterFields::sendSmsButtonText);
    f("registerButton", &RegisterFields::registerButton);
    f("backButton", &RegisterFields::backButton);
    f("seconds", &RegisterFields::seconds);
}
REGISTER(RegisterFields);

const char* RegisterFields::FirstComplaint(const Complaints& complaints) const {
    const ServiceFormatConfig& format = ServiceFormatConfig::Instance();
    if (!agreement->IsOn()) return complaints.agreement;
    if (!format.CheckMatchForAccount(account->Text())) return complaints.account;
    if (!format.CheckMatchForPassWord(password->Text())) return complaints.password;
    if (!HasValidPhone()) return complaints.phone;
    return code->Text().empty() ? complaints.code : nullptr;
}

bool RegisterFields::HasValidPhone() const { return ServiceFormatConfig::Instance().CheckMatchForPhone(phone->Text()); }
AccountPasswordRegisterForm RegisterFields::Form() const { return {account->Text(), password->Text(), "", phone->Text(), code->Text()}; }

void RegisterFields::Clear() {
    for (const Ref<InputField>& field : {account, password, phone, code}) field->Set("");
}

void RegisterFields::StartCountdown(std::string idleText) {
    idleText_ = std::move(idleText);
    countdown_.Stop();
    countdown_ = Start(CountDown());
}

Routine RegisterFields::CountDown() {
    sendSmsButton->SetInteractable(false);
    for (int left = seconds; left > 0; --left) {
        SetText(sendSmsButtonText, "{0}", left);
        co_await Seconds(1);
    }
    EndCountdown();
}

void RegisterFields::EndCountdown() {
    if (idleText_.empty() || !sendSmsButton) return;
    sendSmsButton->SetInteractable(true);
    SetText(sendSmsButtonText, std::exchange(idleText_, {}));
}

}  // namespace tallivar
