/*
 * Wires the sample's screens to the managers. On initialising, a screen finds its buttons and
 * sliders by their path and gives them listeners, which load levels, change pages, play sounds or
 * store volumes. The audio page also makes a logic object for each piece of music, and each of
 * these steers a track of its own, apart from the background music that the page itself starts,
 * stops and fades.
 */
#include "tests/screens/sample/SampleScreens.h"

#include "engine/core/text/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/drawing/Label.h"
#include "game/Framework/loading/BaseLevelManager.h"
#include "game/Framework/screens/ViewManager.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/state/settings/UserData.h"

namespace tallivar {
namespace {

constexpr const char* pieceIds[] = {"MusicMenu", "MusicHub"};

// The listener ends with the screen.
template <class Listener>
void WhenClicked(KeshComponent& screen, std::string_view path, Listener listener) {
    Ref(screen.GetComponent<Button>(path))->clicked.Add(&screen, listener);
}

}  // namespace

void ExampleMenuView::OnInitialize() {
    WhenClicked(*this, "Layout/StartBtn", [] { Visitor::Level()->LoadScene("TestLevel"); });
    WhenClicked(*this, "Layout/AudioBtn", [] { Visitor::View()->ChangeView(ExampleAudioView::Instance()); });
}

void ExampleBgmLogic::OnInitialize() {
    // The id is read at the press, not while binding, because BindPieces assigns it after the
    // object has been made. The other three buttons act on the track kept from the latest press.
    WhenClicked(*this, "PlayBtn", [this] { track_ = Visitor::Audio()->Music().Play(audioId, true, Asset()->Name()); });
    WhenClicked(*this, "StopBtn", [this] { track_.Stop(); });
    WhenClicked(*this, "PauseBtn", [this] { track_.Pause(); });
    WhenClicked(*this, "UnPauseBtn", [this] { track_.UnPause(); });
}

void ExampleAudioView::OnInitialize() {
    WhenClicked(*this, "BackBtn", [] { Visitor::View()->ChangeView(ExampleMenuView::Instance()); });
    WhenClicked(*this, "Sound/PlayBtn", [] { Visitor::Audio()->Sound().Play("UIClick"); });
    WhenClicked(*this, "Sound/StopAllBtn", [] { Visitor::Audio()->Sound().StopAll(); });
    WhenClicked(*this, "Bgm/PlayBtn", [] { Visitor::Audio()->Music().PlayBgm(pieceIds[0]); });
    WhenClicked(*this, "Bgm/StopBtn", [] { Visitor::Audio()->Music().StopBgm(); });
    WhenClicked(*this, "Bgm/SwitchBtn", [this] { SwitchBgm(); });
    BindPieces();
    BindVolumes();
}

void ExampleAudioView::BindPieces() {
    for (const char* audioId : pieceIds) {
        // The rows count from 1, and the size is read before the new piece is added: the first
        // piece gets "Bgm1", the second "Bgm2".
        SceneObject& row = *GetChild(Format("Bgm{0}", pieces_.size() + 1));
        pieces_.emplace_back(Visitor::Logic()->Instance<ExampleBgmLogic>(row))->audioId = audioId;
    }
}

void ExampleAudioView::BindVolumes() {
    Slider& sound = *GetComponent<Slider>("SoundSlider/Slider");
    // The stored volume is set before the listener is added, so that showing it doesn't write it
    // back. The music slider below keeps the same order.
    sound.Set(Visitor::UserData()->GetSEValue());
    sound.changed.Add(this, [](float volume) { Visitor::UserData()->SetSEValue(volume); });

    Slider& music = *GetComponent<Slider>("BgmSlider/Slider");
    music.Set(Visitor::UserData()->GetBGMValue());
    music.changed.Add(this, [](float volume) { Visitor::UserData()->SetBGMValue(volume); });
}

void ExampleAudioView::SwitchBgm() {
    // Flips between 0 and 1, which fits exactly two pieces; a third would never be reached. As
    // index_ starts at 0, the first switch goes to "MusicHub".
    index_ = 1 - index_;
    AudioSystem& audio = *Visitor::Audio();
    audio.Music().FadeChangeBgm(audio.RawGetter().GetClipByAudioId(pieceIds[index_], this), 1);
}

void ExampleGameView::OnInitialize() {
    WhenClicked(*this, "BackBtn", [] { Visitor::Level()->BackToMenu(); });
}

void ExampleOptionWindow::OnInitialize() {
    WhenClicked(*this, "Button-close", [this] { CloseSelf(); });
}

void ExampleTestWindow::OnInitialize() {
    WhenClicked(*this, "Button-close", [this] { CloseSelf(); });
}

void ExampleTestWindow::OnShowing(const UIParam& param) {
    // Without a parameter of this type the label keeps the text it has.
    if (const auto given = ParamAs<TestParam>(param)) GetComponent<Label>("ParamText")->SetText("接受到传参：" + given->content);
}

}  // namespace tallivar
