#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"

namespace tallivar {

struct LoginSuccessResponse;

// Starts the play-time rules, which limit how long minors may play, when an account with a registered real name logs in. They then use a
// save file for this account.
class LoginAndAnti {
public:
    // Requests the play-time rules for minors at start-up. Does nothing in offline mode.
    static void OnLoad();
    static void InitSystem();

    // Opens the login window. In offline mode, enters the local game instead. Only the callbacks of the first call are used.
    static void OpenLoginWindow(OnResponse<LoginSuccessResponse> success = {}, OnFailure failure = {});

    static void StartUserAntiAddiction(const std::string& userId);
    static void ResaveBirthDay(const std::string& birthday);

private:
    bool hasOpened_ = false;
};

// Called at start-up. Registers the names of the panels' windows without loading them, and then calls `LoginAndAnti::OnLoad`.
void RunAccountLoadHooks();

}  // namespace tallivar
