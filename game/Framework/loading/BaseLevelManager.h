#pragma once

#include <any>
#include <string>

#include "game/Framework/events/EventDispatcher.h"

namespace tallivar {

class ISceneMapInitter;

// Manages all changes of scenes: `Visitor::Level()`. The derived class decides what else happens on a change, and defines the meaning of
// `levelParam`.
class BaseLevelManager : public EventDispatcher {
public:
    void LoadScene(const std::string& sceneName, const std::any& levelParam = {}) {
        sceneName_ = sceneName;
        OnLoadHandle(sceneName, levelParam);
    }
    // Loads the last requested scene again, if there is one.
    void RestartScene(const std::any& levelParam = {}) {
        if (!sceneName_.empty()) OnLoadHandle(std::string(sceneName_), levelParam);
    }
    void BackToMenu() { OnBackToMenu(); }

    const std::string& SceneName() const { return sceneName_; }
    virtual ISceneMapInitter* CurrentSceneMapInitter() const { return nullptr; }

    // The derived class raises this when a level is ready.
    Event<> onLoadSuccess;

protected:
    virtual void OnLoadHandle(const std::string& sceneName, const std::any& levelParam) = 0;
    virtual void OnBackToMenu() = 0;

private:
    std::string sceneName_;
};

}  // namespace tallivar
