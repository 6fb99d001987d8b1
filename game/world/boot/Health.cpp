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
#include "game/input/bindings/GameInputActionSet.h"
#include "game/input/bindings/InputCenter.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/world/scenes/SceneWarmUp.h"

namespace tallivar {
namespace {

// The splash screen, which runs first: a pause, a health notice for players in Chinese, the logos, and then the main scene. Each is shown
// and hidden by fading the cover in front of it. Meanwhile everything that the menu and the square need is loaded.
class Health : public Component {
public:
    Ref<SceneObject> ground;  // behind everything
    Ref<Picture> bg;          // the cover
    Ref<Label> healthyNotice;
    Ref<SceneObject> publisherLogo;  // optional
    Ref<Group> makerLogo;            // in front of the cover, and fades in by itself
    float speed = 1;                 // of the cover's alpha, per second
    std::vector<std::string> warmUpScenes;
    std::vector<std::string> warmUp;  // names of templates

    void OnCreated() override {
        // Screenshots of the game wait until the splash screen is over.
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
        // Loading starts once the window is open and completely covered. Nothing moves yet, so a long frame isn't noticed, and its time
        // counts towards the pause.
        const Wait pause = RealSeconds(pauseSeconds);
        co_await NextFrame();
        for (const std::string& name : warmUpScenes) WarmUpScene(name);
        for (const std::string& name : warmUp) loads_.push_back(The<Assets>().LoadLater<Template>(name));
        // From here on, the game notices which device the player uses, so that the menu names its keys.
        InputCenter::GetInputActionSet(0);
        co_await pause;

        if (LocalizationManager::DeviceLanguage() == LanguageId::Chinese) co_await Show(healthyNotice->GetObject(), noticeSeconds);
        if (publisherLogo) co_await Show(*publisherLogo, logoSeconds);
        co_await RevealAndCover(makerLogo->GetObject(), logoSeconds);
        co_await GiveWayToMenu();
    }

    // Keeps the logo during the change of scene, and fades it into the same logo in the title picture.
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
