#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <typeinfo>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/time/Task.h"
#include "game/state/settings/stores/BaseSaveData.h"

namespace tallivar {

// A platform's steps from the start of the program to a loaded save.
class BaseLoginFlow : public Object {
public:
    using SuccessHandle = std::function<void()>;
    using FailHandle = std::function<void(const std::string& reason)>;

    // Prepares the login. Only the first call has an effect. `enableSlot` is only remembered for `IsEnableSlot`, which the game doesn't
    // use.
    void Init(bool enableSlot);
    // Starts the login. Does nothing while another login is in progress.
    void StartLogin(SuccessHandle success, FailHandle fail);
    void Destroy() { OnDestroyHandle(); }

    bool IsEnableSlot() const { return isEnableSlot_; }
    bool IsSuccess() const { return isSuccess_; }
    bool IsBusy() const { return isBusy_; }

protected:
    virtual void OnInitHandle() {}
    // Does the platform's login. It must end with a call of `LoginSuccessHandle` or `LoginFailHandle`, at once or later.
    virtual void OnLoginHandle() = 0;
    virtual void OnDestroyHandle() {}
    void LoginSuccessHandle();
    void LoginFailHandle(const std::string& reason);

private:
    SuccessHandle success_;
    FailHandle fail_;
    bool isBusy_ = false, isInit_ = false, isEnableSlot_ = false, isSuccess_ = false;
};

// Loads the local save and starts the game's modules.
class DefaultLoginFlow : public BaseLoginFlow {
public:
    void StartLoadSaveData(const std::string& userId = {});

    static std::string ExchangeFileName(const std::string& fileName, const std::string& userId = {});
    virtual std::shared_ptr<BaseSaveData> CreateSaveData(const std::string& fileName, bool mainSlot) const;
    virtual std::filesystem::path SaveFolderPath() const;
    virtual std::string SaveFileName() const { return "savedata"; }

protected:
    void OnLoginHandle() override { StartLoadSaveData(); }

private:
    Task<> LoadThenBootstrap();
};

// Placeholders for the consoles' own logins.
class PS4LoginFlow : public DefaultLoginFlow {
    void OnLoginHandle() override { LoginSuccessHandle(); }
};

class XBoxLoginFlow : public BaseLoginFlow {
    void OnLoginHandle() override { LoginSuccessHandle(); }
};

// Holds the `BaseLoginFlow` with which the program logs in. `InitLoginFlow` sets it. Without that, the first `CreateLoginFlow` creates one.
class LoginFlow {
public:
    static void InitLoginFlow(std::shared_ptr<BaseLoginFlow> flow, bool enableSlot = true);
    static BaseLoginFlow* CurrentLoginFlow() { return The<LoginFlow>().current_.get(); }
    static void Clean();

    // Return the current flow, or create one. `CreateCustomLoginFlow` throws std::bad_cast if the current one isn't a T
    static BaseLoginFlow& CreateLoginFlow() { return CurrentLoginFlow() ? *CurrentLoginFlow() : CreateCustomLoginFlow<DefaultLoginFlow>(); }
    static BaseLoginFlow& SmartLoginFlow() { return CreateLoginFlow(); }
    template <class T>
    static T& CreateCustomLoginFlow(bool enableSlot = true) {
        if (!CurrentLoginFlow()) InitLoginFlow(std::make_shared<T>(), enableSlot);
        return dynamic_cast<T&>(*CurrentLoginFlow());
    }

private:
    std::shared_ptr<BaseLoginFlow> current_;
};

}  // namespace tallivar
