#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/System.h"
#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/world/scenes/SceneWarmUp.h"

namespace tallivar {
namespace {

// The splash, and the first thing that runs: a pause, a word on health for players in Chinese, the logos, and then the main scene.
// Each is revealed and hidden again by fading the cover in front of it. Meanwhile all that menu and square need is read.
class Health : public Component {
public:
    Ref<SceneObject> ground;  // behind everything
    Ref<Picture> bg;          // the cover
    Ref<Label> healthyNotice;
    Ref<SceneObject> publisherLogo;  // may be none
    Ref<Group> makerLogo;            // lies in front of the cover and lights up by itself
    float speed = 1;                 // of the cover's alpha, a second
    std::vector<std::string> warmUpScenes;
    std::vector<std::string> warmUp;  // templates

    void OnCreated() override {
        // Pictures of the game are taken only when this notice is over.
        The<System>().onAskedIfLoading.Add(this, [](bool& loading) { loading = true; });
    }
    void OnStarted() override { Start(Play()); }

    static void Describe(Fields<Health>& f) {
        f("ground", &Health::ground);
        f("bg", &Health::bg);
        f("healthyNotice", &Health::healthyNotice);
        f("publisherLogo", &Health::publisherLogo);
        f("makerLogo", &Health::makerLogo);
        f("speed", &Health::speed);
        f("warmUpScenes", &Health::warmUpScenes);
        f("warmUp", &Health::warmUp);
    }

private:
    static constexpr const char* mainScene = "MainScene";
    static constexpr float pauseSeconds = 1, noticeSeconds = 6, logoSeconds = 3, meltingSeconds = 0.7f;

    Routine Play() {
        // The window is up and all ink before anything is read. While nothing moves yet, a long frame goes unnoticed,
        // and it counts in full towards the pause.
        const Wait pause = RealSeconds(pauseSeconds);
        co_await NextFrame();
        for (const std::string& name : warmUpScenes) WarmUpScene(name);
        for (const std::string& name : warmUp) loads_.push_back(The<Assets>().LoadLater<Template>(name));
        co_await pause;

        if (LocalizationManager::DeviceLanguage() == LanguageId::Chinese) co_await Show(healthyNotice->GetObject(), noticeSeconds);
        if (publisherLogo) co_await Show(*publisherLogo, logoSeconds);
        co_await RevealAndCover(makerLogo->GetObject(), logoSeconds);
        co_await GiveWayToMenu();
    }

    // The mark outlasts the change of scene and melts into its twin in the title picture.
    Routine GiveWayToMenu() {
        Scenes::Keep(GetObject());
        const SceneLoad load = Scenes::Load(mainScene);
        co_await load;
        ground->SetActive(false);
        bg->SetEnabled(false);

        for (float left = meltingSeconds; left > 0; left -= Time::UnscaledDelta()) {
            makerLogo->SetAlpha(Eased(Ease::SineOut, left / meltingSeconds));
            co_await NextFrame();
        }
        Destroy(GetObject());
    }

    Routine Show(SceneObject& item, float seconds) {
        co_await RevealAndCover(item, seconds);
        item.SetActive(false);
    }

    Routine RevealAndCover(SceneObject& item, float seconds) {
        co_await NextFrame();
        item.SetActive(true);
        co_await FadeCover(0);
        co_await Seconds(seconds);
        co_await FadeCover(1);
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

}  // namespace
}  // namespace tallivar
