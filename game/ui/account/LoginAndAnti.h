#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"

namespace tallivar {

struct LoginSuccessResponse;

// Connects logins with the play-time rules. For an account with a registered real name, the rules use a file of their own and are started.
class LoginAndAnti {
public:
    // Starts the play-time rules, but not in offline mode.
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
