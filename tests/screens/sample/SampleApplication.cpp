// The managers and the start-up of the sample application.

#include "engine/core/Log.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/input/Devices.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/loading/LoaderEngine.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/app/FrameWork.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/spare/Framework/screens/BaseBackManager.h"
#include "game/state/settings/LocalSettings.h"
#include "tests/screens/sample/SampleScreens.h"

namespace tallivar {

// Loads a scene behind the loading page, and shows the game page over it.
class ExampleLevelManager : public BaseLevelManager {
    void OnLoadHandle(const std::string& sceneName, const std::any&) override {
        Log::Info("daiosjhjjjjjjjjjjjjjjjjjjjjjjjjjjashdiuasdghiuasd");  // a scene has been asked for
        Visitor::View()->ChangeView(ExampleLoadingView::Instance());
        if (loader_) {
            loader_->Stop();
            loader_->RemoveAllEvent();
        }
        loader_ = Visitor::Loader()->LoadScene(sceneName);
        loader_->AddListener(NodeAction::COMPLETE, this, &ExampleLevelManager::ShowGame);
        loader_->AddListener(NodeAction::FAIL, this, &ExampleLevelManager::Complain);
    }

    void OnBackToMenu() override {
        Visitor::Loader()->LoadScene("Empty");
        Visitor::View()->ChangeView(ExampleMenuView::Instance());
    }

    void ShowGame() { Visitor::View()->ChangeView(ExampleGameView::Instance()); }
    void Complain(const std::string& reason) { Log::Error("关卡加载错误：{0}", reason); }  // the level can't be loaded

    std::shared_ptr<BaseLoader> loader_;
};

// Escape means back.
class ExampleBackManager : public BaseBackManager {
    void OnUpdate() override {
        if (The<Devices>().WentDown(Key::Escape)) UIBack();
    }
};

// The framework's services with the stock loader and the two managers above, and nothing of the game but its sound.
class ExampleFrameWork : public FrameWork {
    void OnInitialized() override {
        MakeServices();
        The<InstalledServices>().loader = std::make_shared<LoaderEngine>();
        The<InstalledServices>().level = std::make_shared<ExampleLevelManager>();
        back_.Init();
    }

    void OnLaunch() override {
        LocalSettings::Initialize();
        The<InstalledServices>().audio = &The<AudioSystem>();
        Visitor::View()->ChangeView(ExampleMenuView::Instance());
    }

    ExampleBackManager back_;
};
REGISTER(ExampleFrameWork);

}  // namespace tallivar
