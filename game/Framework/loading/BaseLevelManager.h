#pragma once

#include <any>
#include <string>

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class ISceneMapInitter;

// Every change of scene goes through this: `Visitor::Level()`. What comes with a change is the derived manager's business, and so is the
// meaning of `levelParam`.
class BaseLevelManager : public EventDispatcher {
public:
    void LoadScene(const std::string& sceneName, const std::any& levelParam = {}) {
        sceneName_ = sceneName;
        OnLoadHandle(sceneName, levelParam);
    }
    // The scene last asked for, if any.
    void RestartScene(const std::any& levelParam = {}) {
        if (!sceneName_.empty()) OnLoadHandle(std::string(sceneName_), levelParam);
    }
    void BackToMenu() { OnBackToMenu(); }

    const std::string& SceneName() const { return sceneName_; }
    virtual ISceneMapInitter* CurrentSceneMapInitter() const { return nullptr; }

    // For the derived manager to raise when a level stands.
    Event<> onLoadSuccess;

protected:
    virtual void OnLoadHandle(const std::string& sceneName, const std::any& levelParam) = 0;
    virtual void OnBackToMenu() = 0;

private:
    std::string sceneName_;
};

}  // namespace tallivar
