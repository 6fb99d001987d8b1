// Small components for buttons that belong to the play-time rules.

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/Asset.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Picture.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/services/playtime/PlayTimeScreens.h"

namespace tallivar {
namespace {

// Plays a sequence of sprites in the Picture on the same object.
class AntiLoadingAnimation : public Component {
public:
    static void Describe(Fields<AntiLoadingAnimation>& f);

    // Play and PlayReverse set the direction and go on from the current frame. Resume keeps the
    // direction that was set last.
    void Play() { isPlaying_ = isForward_ = true; }
    void PlayReverse() {
        isPlaying_ = true;
        isForward_ = false;
    }
    void Pause() { isPlaying_ = false; }
    void Resume() { isPlaying_ = true; }
    void Stop() {
        SetSprite(0);
        Pause();
    }
    // Also restarts a sequence that has run to its end. Play alone would pause again at the next
    // step there, unless Loop is set.
    void Rewind() {
        SetSprite(0);
        Play();
    }
    // An index outside the list is ignored, and the picture and frame_ stay as they are. With an
    // empty list this is true of every index.
    void SetSprite(int frame) {
        if (frame < 0 || frame >= std::ssize(SpriteFrames)) return;
        frame_ = frame;
        Need<Picture>().SetSprite(SpriteFrames[frame]);
        Need<Picture>().SetNativeSize();
    }

    void OnStarted() override { isPlaying_ = AutoPlay; }
    void OnFrame() override {
        // The order of the tests matters: time is only added up while the animation plays and has
        // sprites. With an FPS of 5, a step is due once more than 0.2 seconds have been added up.
        if (!isPlaying_ || SpriteFrames.empty() || (waited_ += Time::Delta()) <= 1 / FPS) return;
        // Surplus time is dropped and a call moves by one sprite at most, so long frames slow the
        // animation down instead of skipping sprites.
        waited_ = 0;
        const int count = static_cast<int>(SpriteFrames.size()), next = frame_ + (isForward_ ? 1 : -1);
        // Adding count keeps the index from being negative. With 4 sprites, going back from 0
        // gives (-1 + 4) % 4 = 3, and going on from 3 gives (4 + 4) % 4 = 0. Without Loop the
        // sprite at the end stays and playback pauses.
        Loop || (next >= 0 && next < count) ? SetSprite((next + count) % count) : Pause();
    }

    std::vector<AssetRef<Sprite>> SpriteFrames;
    float FPS = 5;
    bool AutoPlay = false, Loop = false;

private:
    int frame_ = 0;
    float waited_ = 0;
    bool isPlaying_ = false, isForward_ = true;
};

void AntiLoadingAnimation::Describe(Fields<AntiLoadingAnimation>& f) {
    f("SpriteFrames", &AntiLoadingAnimation::SpriteFrames);
    f("FPS", &AntiLoadingAnimation::FPS);
    f("AutoPlay", &AntiLoadingAnimation::AutoPlay);
    f("Loop", &AntiLoadingAnimation::Loop);
    f.Operation("Play", &AntiLoadingAnimation::Play);
    f.Operation("PlayReverse", &AntiLoadingAnimation::PlayReverse);
    f.Operation("Pause", &AntiLoadingAnimation::Pause);
    f.Operation("Resume", &AntiLoadingAnimation::Resume);
    f.Operation("Stop", &AntiLoadingAnimation::Stop);
    f.Operation("Rewind", &AntiLoadingAnimation::Rewind);
    f.Operation("SetSprite", &AntiLoadingAnimation::SetSprite);
}
REGISTER(AntiLoadingAnimation);

// Shows the age rating. The button is hidden whenever new settings arrive, and its screen must show it again.
class AgeTipButton : public Component {
public:
    static void Describe(Fields<AgeTipButton>& f);

    void OnCreated() override {
        AntiAddictionSystem::Instance()->OnLoadDataFinishHandle.Add(this, &AgeTipButton::Check);
        Need<Button>().clicked.Add(this, [] { AntiGUIControl().OpenWindow(PlayTimeWindows::ageTip); });
        // The settings may have arrived before this object was created, so the first check doesn't
        // wait for the event.
        Check();
    }

    std::vector<AssetRef<Sprite>> icons;  // by age rating

private:
    void Check() {
        GetObject().SetActive(false);
        // The rating is the index into the icons. With 3 icons, ratings 0 to 2 have a sprite; from
        // 3 on, the hidden button keeps its old one.
        if (AntiSetting::AboveAge() >= std::ssize(icons)) return;
        Need<Picture>().SetSprite(icons[AntiSetting::AboveAge()]);
        Need<Picture>().SetNativeSize();
    }
};

void AgeTipButton::Describe(Fields<AgeTipButton>& f) { f("icons", &AgeTipButton::icons); }
REGISTER(AgeTipButton);

// The button starts hidden and nothing in this class activates it, so the screen that wants it has
// to do so.
struct AntiPrivacyButton : Component {
    void OnCreated() override {
        Need<Button>().clicked.Add(this, [] { AntiAddictionSystem::Instance()->ShowPrivacy(); });
        GetObject().SetActive(false);
    }
};
REGISTER(AntiPrivacyButton);

struct ContactInformationBtn : Component {
    void OnCreated() override {
        GetObject().NeedInChildren<Button>().clicked.Add(this, [] {
            // AntiMessageBoxWindow expects the title first and then the text. The information is
            // read at the click, so it matches the settings of that moment.
            AntiGUIControl().OpenWindow(PlayTimeWindows::messageBox, false,
                                        {std::string("联系方式"), AntiSetting::Instance().ContactInformation()});
        });
    }
};
REGISTER(ContactInformationBtn);

struct GameUrlBtn : Component {
    void OnCreated() override {
        // The address is read at the click, so settings that arrive after creation count as well.
        GetObject().NeedInChildren<Button>().clicked.Add(this, [] { The<System>().OpenAddress(AntiSetting::Instance().GameUrl()); });
    }
};
REGISTER(GameUrlBtn);

struct ShowIfAddictionBusy : Component {
    static void Describe(Fields<ShowIfAddictionBusy>& f);

    void OnStarted() override {
        AntiAddictionSystem::Instance()->OnBusyStateChanged.Add(this, &ShowIfAddictionBusy::Apply);
        // The event reports changes, so the state at the start has to be applied separately.
        Apply();
    }
    void Apply() { dark->SetActive(AntiAddictionSystem::IsBusy()); }

    Ref<SceneObject> dark;
};

void ShowIfAddictionBusy::Describe(Fields<ShowIfAddictionBusy>& f) { f("dark", &ShowIfAddictionBusy::dark); }
REGISTER(ShowIfAddictionBusy);

}  // namespace
}  // namespace tallivar
