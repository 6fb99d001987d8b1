#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/System.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/world/roads/SceneWarmUp.h"

namespace tallivar {

// The splash, and the first thing that runs: a pause, a word on health for players in Chinese, the logos, and then the main scene.
// Each is revealed and hidden again by fading the cover in front of it. Meanwhile all that the menu needs is read.
class Health : public Component {
public:
    Ref<Picture> bg;  // the cover
    Ref<Label> healthyNotice;
    Ref<SceneObject> publisherLogo, makerLogo;  // the first may be none
    float speed = 1;                            // of the cover's alpha, a second
    std::vector<std::string> warmUp;            // templates

    void OnCreated() override {
        // Whoever wants to look at the game wants to see more than this.
        The<System>().onAskedIfLoading.Add(this, [](bool& loading) { loading = true; });
    }
    void OnStarted() override { Start(Play()); }

    static void Describe(Fields<Health>& f) {
        f("bg", &Health::bg);
        f("healthyNotice", &Health::healthyNotice);
        f("publisherLogo", &Health::publisherLogo);
        f("makerLogo", &Health::makerLogo);
        f("speed", &Health::speed);
        f("warmUp", &Health::warmUp);
    }

private:
    static constexpr const char* mainScene = "MainScene";
    static constexpr float pauseSeconds = 1, noticeSeconds = 6, logoSeconds = 3;

    Routine Play() {
        // The window is up and all ink before anything is read.
        const Wait pause = Seconds(pauseSeconds);
        co_await NextFrame();
        WarmUpScene(mainScene);
        for (const std::string& name : warmUp) loads_.push_back(The<Assets>().LoadLater<Template>(name));
        co_await pause;

        if (LocalizationManager::DeviceLanguage() == LanguageId::Chinese) co_await Show(healthyNotice->GetObject(), noticeSeconds);
        if (publisherLogo) co_await Show(*publisherLogo, logoSeconds);
        co_await Show(*makerLogo, logoSeconds);
        Scenes::Load(mainScene);
    }

    Routine Show(SceneObject& item, float seconds) {
        co_await NextFrame();
        item.SetActive(true);
        co_await FadeCover(0);
        co_await Seconds(seconds);
        co_await FadeCover(1);
        item.SetActive(false);
    }

    Routine FadeCover(float alpha) {
        while (bg->Alpha() != alpha) {
            bg->SetAlpha(MoveTowards(bg->Alpha(), alpha, speed * Time::Delta()));
            co_await NextFrame();
        }
    }

    std::vector<AssetLoad> loads_;
};
REGISTER(Health);

}  // namespace tallivar
