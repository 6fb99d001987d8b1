/*
 * Gathers the modules of the account service in one object, through which the game reaches them.
 */
#pragma once

#include "game/services/account/modules/MailModules.h"
#include "game/services/account/modules/SensitiveModule.h"
#include "game/services/account/modules/TrackingPointModule.h"
#include "game/services/account/modules/UserModule.h"

namespace tallivar {

// All modules of the account service: `Visitor::Account()`.
struct AccountModules {
    // RequestManager::SendRequest reads the token from this module for each method that isn't
    // listed in ignoreTokenMethods.
    UserModule user;
    SensitiveModule sensitive;
    EMailModule email;
    NoticeModule notice;
    CaptchaModule captchaModule;
    TrackingPointModule trackingPoint;
};

}  // namespace tallivar
