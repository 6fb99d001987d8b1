#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "game/services/account/Responses.h"

namespace tallivar {

struct LoginSuccessResponse;

// Ties a login to the play-time rules: an account with a real name gets a store of its own, and the rules start for it.
class LoginAndAnti {
public:
    // Offline this does nothing.
    static void OnLoad();
    static void InitSystem();

    // Offline it enters the local game instead. The continuations of the first opening stay in force.
    static void OpenLoginWindow(OnResponse<LoginSuccessResponse> success = {}, OnFailure failure = {});

    static void StartUserAntiAddiction(const std::string& userId);
    static void ResaveBirthDay(const std::string& birthday);

private:
    bool hasOpened_ = false;
};

// For the start-up: registers the panels' windows by name, which loads nothing, and then calls `LoginAndAnti::OnLoad`.
void RunAccountLoadHooks();

}  // namespace tallivar
