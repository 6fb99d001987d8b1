/*
 * Guides a login from its start to exactly one of two callbacks, and holds the flow that is
 * currently in use. `StartLogin` stores the callbacks and hands over to the concrete flow, which
 * reports back through `LoginSuccessHandle` or `LoginFailHandle`. The default flow loads the
 * player data and boots the game before it reports success.
 */
#include "game/services/platform/LoginFlow.h"

#include <optional>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/time/Task.h"
#include "game/services/messages/NetResult.h"
#include "game/state/Needs.h"
#include "game/state/saving/GameManager.h"
#include "game/state/settings/SaveDataManager.h"
#include "game/state/settings/stores/BaseSaveData.h"
#include "game/state/settings/stores/SaveDataForFile.h"

namespace tallivar {

void BaseLoginFlow::Init(bool enableSlot) {
    if (std::exchange(isInit_, true)) return;
    isEnableSlot_ = enableSlot;
    OnInitHandle();
}

void BaseLoginFlow::StartLogin(SuccessHandle success, FailHandle fail) {
    // A call during a running login is dropped, and its callbacks are neither stored nor called.
    if (std::exchange(isBusy_, true)) return;
    success_ = std::move(success);
    fail_ = std::move(fail);
    OnLoginHandle();
}

void BaseLoginFlow::LoginSuccessHandle() {
    isSuccess_ = true;
    isBusy_ = false;
    fail_ = nullptr;
    // The busy flag and both callbacks are cleared before the call, so the callback itself can
    // start another login.
    if (const SuccessHandle success = std::exchange(success_, nullptr)) success();
}

void BaseLoginFlow::LoginFailHandle(const std::string& reason) {
    isSuccess_ = isBusy_ = false;
    success_ = nullptr;
    if (const FailHandle fail = std::exchange(fail_, nullptr)) fail(reason);
}

void DefaultLoginFlow::StartLoadSaveData(const std::string&) {
    EnsureDefaultSocialPlatform();
    RegisterPlayerDataSenders();
    // Isn't awaited: the outcome arrives only through the success or fail handler.
    LoadThenBootstrap();
}

Task<> DefaultLoginFlow::LoadThenBootstrap() {
    std::optional<std::string> failure;
    try {
        const auto loading = GameManager::instance()->RequestLoadPlayerDataAsync();
        co_await loading;
        if (loading.Result().first == MessageStatus::Success) {
            // Runs inside the `try`, so a standard exception thrown while booting also becomes a
            // failed login.
            GameManager::instance()->BootstrapAfterLogin();
        } else {
            failure = loading.Result().second;
        }
    } catch (const std::exception& error) {
        failure = error.what();
    }
    // Stays outside the `try`, so an exception from a callback isn't mistaken for a failed load
    // and reported a second time.
    failure ? LoginFailHandle(*failure) : LoginSuccessHandle();
}

std::string DefaultLoginFlow::ExchangeFileName(const std::string& fileName, const std::string& userId) {
    // `save` and user `42` give `save_42`, which keeps the files of different users apart.
    return userId.empty() ? fileName : fileName + "_" + userId;
}

std::shared_ptr<BaseSaveData> DefaultLoginFlow::CreateSaveData(const std::string& fileName, bool mainSlot) const {
    SaveSettingForFile setting;
    setting.autoBackup = mainSlot;
    return std::make_shared<SaveDataForFile>("", SaveFolderPath(), fileName, setting);
}

std::filesystem::path DefaultLoginFlow::SaveFolderPath() const { return SaveDataManager::DefaultSaveFolderPath(); }

void LoginFlow::InitLoginFlow(std::shared_ptr<BaseLoginFlow> flow, bool enableSlot) {
    // The flow is initialised before others can get it as the current one. Null is allowed and
    // leaves no current flow.
    if (flow) flow->Init(enableSlot);
    The<LoginFlow>().current_ = std::move(flow);
}

void LoginFlow::Clean() {
    // The flow is removed first, so it is no longer the current one while `Destroy` runs.
    if (const auto flow = std::exchange(The<LoginFlow>().current_, nullptr)) flow->Destroy();
}

}  // namespace tallivar
