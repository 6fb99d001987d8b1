/*
 * Brings the game up in two stages. When the component is created, it makes the services, loads
 * the settings and starts `PreInit`; in its first frame it starts `Launch`. Both stages write into
 * the shared `InstalledServices`, from which `Visitor` answers the rest of the game, so the order
 * of the steps decides what later code finds there. While the two routines run, a listener on
 * `System` reports the game as loading.
 */
#include "game/app/FrameWork.h"

#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Scenes.h"
#include "engine/render/Camera.h"
#include "engine/ui/places/Canvas.h"
#include "game/Framework/boot/AdaptionModule.h"
#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/Framework/events/EventName.h"
#include "game/Framework/screens/CameraFade.h"
#include "game/Framework/screens/DarkModal.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/assets/UILoadManager.h"
#include "game/battle/buffs/enhancements/EnhanceTemplateManager.h"
#include "game/common/text/I18n.h"
#include "game/config/settings/HubSettings.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/devtools/stats/MainThreadInfo.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/services/platform/PlatformRuntime.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/state/saving/GameManager.h"
#include "game/state/saving/SaveDataService.h"
#include "game/state/settings/LocalSettings.h"
#include "game/state/settings/UserData.h"
#include "game/ui/account/LoginAndAnti.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/menu/UI_View_Menu.h"
#include "game/world/scenes/DefaultLevelManager.h"
#include "game/world/scenes/TallivarLoaderEngine.h"

namespace tallivar {
namespace {

// A key for `ToLocalizeStr`, not the text that the player sees.
constexpr std::string_view cantSaveText = "78_25";

// Logs each step before it begins, so that the last line of the log names the step that failed.
void Announce(std::string_view step) { Log::Info("Start-up: {0}", step); }

// `Visitor` hands out these four pointers as they are stored here, with no fallback, so code that
// needs them has to run after this.
void LoadSettings() {
    InstalledServices& services = The<InstalledServices>();
    services.tallivarSetting = TallivarGameConfigSetting::instance();
    services.enhanceTemplateManager = EnhanceTemplateManager::instance();
    services.iapPayDataSetting = IAPPayDataSetting::instance();
    services.leadIntroduceSetting = LeadIntroduceConfigSetting::instance();
}

}  // namespace

void BaseFrameWork::OnCreated() {
    // The scene has been loaded a second time. The services of the first start-up stay.
    if (Visitor::IsReady()) {
        // Returns before `OnInitialized`, so this copy neither replaces the services nor starts a
        // second `PreInit`.
        GetObject().SetActive(false);
        return Destroy(GetObject());
    }
    Scenes::Keep(GetObject());
    // Set before `OnInitialized` runs. Being ready therefore means that a first framework has
    // taken charge, not that all services exist: they are filled in one by one after this.
    The<InstalledServices>().isReady = true;
    OnInitialized();
}

// Needs the game centre, which `MakeServices` creates as its first service.
void BaseFrameWork::FakeLowMemory() { Visitor::GameCenter()->DispatchEvent(LOW_MEMORY); }

void FrameWork::Describe(Fields<FrameWork>& f) {
    f("rootCanvas", &FrameWork::rootCanvas);
    f("rootCamera", &FrameWork::rootCamera);
    f("viewLayer", &FrameWork::viewLayer);
    f("windowLayer", &FrameWork::windowLayer);
    f("topLayer", &FrameWork::topLayer);
    f("darkModalPrefab", &FrameWork::darkModalPrefab);
    f("cameraFacadePrefab", &FrameWork::cameraFacadePrefab);
    f.Operation("FakeLowMemory", &FrameWork::FakeLowMemory);
}
REGISTER(FrameWork);

void FrameWork::OnInitialized() {
    The<System>().frameRate = 60;
    The<System>().onAskedIfLoading.Add(this, &FrameWork::SayIfLoading);
    MakeServices();
    Announce("settings");
    LoadSettings();
    MainThreadInfo::CaptureMainThreadInfo();
    RunAccountLoadHooks();
    // Started last, because it builds on the services and settings above. The handle is kept for
    // `SayIfLoading`.
    preInit_ = Start(PreInit());
}

void FrameWork::OnLaunch() {
    // Until this is set, `launch_` holds no started routine, so `SayIfLoading` needs the flag to
    // tell "not begun" from "done".
    hasLaunched_ = true;
    launch_ = Start(Launch());
}

// The order matters: the logic manager has to exist before the backdrop and the camera fade, since
// it creates the assets of both.
void FrameWork::MakeServices() {
    InstalledServices& services = The<InstalledServices>();
    Announce("game centre");
    services.gameCenter = std::make_shared<GameCenter>();
    Announce("loader");
    services.loader = std::make_shared<TallivarLoaderEngine>();
    Announce("logic objects");
    services.logic = std::make_shared<LogicManager>();
    Announce("views");
    services.view = std::make_shared<ViewManager>(viewLayer);

    Announce("backdrop and windows");
    // Made before the window manager, which receives it in its constructor. Its asset hangs under
    // the window layer, like the windows it belongs to.
    const auto backdrop = std::make_shared<DarkModal>();
    services.logic->CreateAsset(*backdrop, darkModalPrefab, windowLayer.Get());
    services.window = std::make_shared<WindowManager>(windowLayer, backdrop);
    // The text is looked up when saving fails, not here, because the languages are only
    // initialized later, in `Launch`.
    SaveDataService::Instance()->onSavingFails.Add(this, [] { UI_Win_MessageTip::ShowTip(ToLocalizeStr(cantSaveText)); });

    Announce("adaption to the screen");
    services.adaption = std::make_shared<AdaptionModule>(rootCamera, rootCanvas);
    Announce("levels");
    services.level = std::make_shared<DefaultLevelManager>();
    Announce("camera fade");
    // The logic manager supplies this instance. Its asset goes under the top layer, apart from the
    // views and windows.
    services.cameraFade = services.logic->Instance<CameraFade>();
    services.logic->CreateAsset(*services.cameraFade, cameraFacadePrefab, topLayer.Get());
}

Routine FrameWork::PreInit() {
    Announce("interface assets");
    // The task is kept in a variable because its result is read after the wait.
    const Task<UILoadManager*> loading = UILoadManager::LoadInstanceAsync();
    co_await loading;
    const Task<> warming = loading.Result()->WarmupAssetAsync("LoadingView", "", nullptr);
    co_await warming;

    Announce("platform");
    const bool platformIsUp = co_await PlatformRuntimeInitializer::InitializeAsync();
    // Ends only this sequence. No game is entered and the play time check doesn't start, but
    // `Launch` still brings up the menu, and `preInit_` counts as done.
    if (!platformIsUp) co_return;

    Announce("the player's game");
    GameManager::instance()->EnterSinglePlayerGame();
    StartPlayTimeCompliance();
}

Routine FrameWork::Launch() {
    Announce("local settings");
    LocalSettings::Initialize();
    LocalSettings::ApplyStartupDisplayMode();
    Announce("sound");
    // `Visitor::Audio()` returns this pointer as it is, so code that may run earlier has to check
    // it for null.
    The<InstalledServices>().audio = &The<AudioSystem>();
    Announce("languages");
    LocalizationManager::Instance()->Init(Visitor::UserData()->LanguageId());

    // Lets a frame pass between the set-up above and the creation of the menu.
    co_await NextFrame();
    Announce("menu");
    Visitor::View()->ChangeView(UI_View_Menu::Instance());
}

// The game counts as loading until both sequences have ended and its view has been created.
void FrameWork::SayIfLoading(bool& loading) const {
    if (!Enabled()) return;
    const KeshScreen* view = Visitor::View()->CurrentView();
    // Uses `|=` so that it can add a reason to wait but never cancel one: if another listener has
    // already answered true, the result stays true even when all four conditions here are false.
    // Having no current view is not a reason to wait.
    loading |= !hasLaunched_ || !launch_.Done() || !preInit_.Done() || (view && !view->IsCreateComplete());
}

}  // namespace tallivar
