/*
 * Checks the game's sound from outside: the choice of a clip for an id, the repeat limit, track
 * handles over reused voices, the stack of music, and the components that play from scene objects.
 * The fixture points the installed services at the game's settings and at AudioSystem, and the
 * tests reach the sound and music channels through Visitor. Game time moves on through app.Step
 * and app.Run, so a check straight after a call sees what that call did at once. Results are read
 * from voices and handles, from Heard, or from the events that Overhear writes to the trace.
 */
#include <gmock/gmock.h>

#include "engine/app/App.h"
#include "engine/assets/Template.h"
#include "engine/core/The.h"
#include "engine/core/fields/Json.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/boot/InstalledServices.h"
#include "game/Framework/boot/Visitor.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/sound/AudioSourcePool.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/presentation/sound/AudioSystemSetting.h"
#include "game/presentation/sound/BackgroundMusicManager.h"
#include "game/presentation/sound/PlayAudio.h"
#include "game/spare/presentation/sound/OwnVoices.h"
#include "game/state/settings/UserData.h"
#include "tests/support/LogTrace.h"
#include "tests/support/Near.h"
#include "tests/support/Trace.h"

namespace tallivar {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SoundTest : public testing::Test {
protected:
    SoundTest() {
        TallivarGameConfigSetting* setting = TallivarGameConfigSetting::instance();
        // The repeat tests count on these two values: three plays of one id are heard, and a
        // fourth within the window is silent.
        setting->MaxRepeatTimes = 3;
        setting->MinRepeatTimeRatio = 0.2f;
        The<InstalledServices>().tallivarSetting = setting;
        The<InstalledServices>().audio = &The<AudioSystem>();
    }

    static SoundManager& Sounds() { return Visitor::Audio()->Sound(); }
    static MusicManager& Music() { return Visitor::Audio()->Music(); }
    static BackgroundMusicManager& Stack() { return *BackgroundMusicManager::Instance(); }
    // The default track must have a voice by now, since the result is dereferenced; the tests play
    // some music first.
    static Voice& MusicVoice() { return *Music().DefaultBgmTrack().GetVoice(); }
    // One decimal hides differences of a frame, so half way through a fade this reads "MusicMenu
    // 0.5".
    static std::string Heard() { return Format("{0} {1:0.0}", MusicVoice().GetSound()->Name(), MusicVoice().HeardVolume()); }
    static SceneObject& Put(std::string_view json) { return Scenes::Adopt(ReadTree(Json::Parse(json))); }

    void Overhear(const SoundTrack& track) {
        for (const auto* key : {&SoundTrack::START, &SoundTrack::STOP, &SoundTrack::COMPLETE}) {
            // The pointer is captured by value because the loop variable is gone when an event
            // comes; it points at a static key, which remains.
            track.AddListener(*key, &log, [this, key] { trace(key->name); });
        }
    }

    LogTrace log;
    Trace trace;
    // Declared last, so it is up before the constructor's body fills in the services, and is
    // destroyed while log and trace still exist.
    App app{{}};
};

TEST_F(SoundTest, EveryTakeOfEveryIdIsThere) {
    std::vector<std::string> ids, keys;
    AudioRawGetter& getter = Visitor::Audio()->RawGetter();
    for (const AudioParam& row : AudioSystemSetting::instance()->audioParams) ids.push_back(row.audioId);
    // The keys of all ids gather in one list, so its length is the number of progress reports
    // expected below.
    for (const std::string& id : ids) getter.CollectAudioResPathKeys(id, keys);

    std::vector<float> progress;
    const Task<> loading = getter.PreloadAudioByIdsAsync(ids, {}, [&](float share) { progress.push_back(share); });
    while (!loading.Done()) app.Step();
    EXPECT_EQ(progress.size(), keys.size());
    EXPECT_EQ(progress.back(), 1);
    for (const std::string& key : keys) EXPECT_EQ(getter.GetClipByResPath(key)->GetState(), Sound::State::Loaded) << key;
    EXPECT_THAT(log.warnings, IsEmpty());
    EXPECT_THAT(log.errors, IsEmpty());
}

TEST_F(SoundTest, TakesAreEquallyLikelyAndMaterialsMeetInAnyOrder) {
    AudioRawGetter& getter = Visitor::Audio()->RawGetter();
    std::map<std::string, int> drawn;
    // Three takes at equal odds give 300 draws each with a standard deviation of about 14, so a
    // margin of 50 rarely fails by chance.
    for (int i = 0; i < 900; ++i) ++drawn[getter.GetClipByAudioId("UIType")->Name()];
    EXPECT_EQ(drawn.size(), 3u);
    for (const auto& [name, count] : drawn) EXPECT_NEAR(count, 300, 50) << name;

    EXPECT_EQ(getter.GetAudioIdByMaterials({"Wood", "Fist"}), "HitWood");
    EXPECT_EQ(getter.GetAudioIdByMaterials({"Fist", "Wood"}), "HitWood");
    // Order does not matter but case does: "fist" is not "Fist".
    EXPECT_EQ(getter.GetAudioIdByMaterials({"fist", "Wood"}), "");
}

TEST_F(SoundTest, OfTwoRowsAlikeTheFirstCounts) {
    AudioSystemSetting setting;
    setting.audioParams = {{.audioId = "Knock", .name = "first"}, {.audioId = "Knock"}};
    // The two material rows differ just in their order and still clash: both come down to the key
    // Iron_Wood.
    setting.audioMaterials = {{"Knock", {"Iron", "Wood"}}, {"Other", {"Wood", "Iron"}}};
    const AudioRawGetter getter(&setting);
    EXPECT_EQ(getter.GetAudioParam("Knock")->name, "first");
    EXPECT_THAT(log.errors, ElementsAre("Audio键值重复：Knock", "AudioMaterial键值重复：Iron_Wood"));
}

TEST_F(SoundTest, TheFourthBlowInARowIsSilentYetHasATrack) {
    // The pauses add up to 0.2 seconds, the age of the first blow when the fourth falls.
    for (const double pause : {0.1, 0.05, 0.05}) {
        EXPECT_TRUE(Sounds().Play("UIClick").IsPlaying());
        app.Run(pause);
    }
    // The first is exactly as old as the window now, and still counts.
    const SoundTrack fourth = Sounds().Play("UIClick");
    EXPECT_TRUE(fourth);
    EXPECT_FALSE(fourth.IsPlaying());
    // Music keeps its own count, and a clip handed over directly is not held back by the limit of
    // its id.
    EXPECT_TRUE(Music().Play("UIClick").IsPlaying());
    EXPECT_TRUE(Sounds().Play(Visitor::Audio()->RawGetter().GetClipByAudioId("UIClick")).IsPlaying());

    app.Step();
    // One step later the first blow is out of the window and the second and third remain. That
    // this one is heard shows that the silent fourth was not counted.
    EXPECT_TRUE(Sounds().Play("UIClick").IsPlaying());
    // An unknown id gives a false handle, unlike a play silenced by the limit, whose handle is
    // true.
    EXPECT_FALSE(Sounds().Play("NoSuchSound"));
}

TEST_F(SoundTest, TheTakesOfOneSoundShareItsLimit) {
    int heard = 0;
    // No time passes between the blows, so all 30 fall into one window. The limit goes by id:
    // counted by take, more than three could be heard.
    for (int blow = 0; blow < 30; ++blow) heard += Sounds().Play("HitIron").IsPlaying();
    EXPECT_EQ(heard, 3);
    EXPECT_TRUE(Sounds().Play("HitShell").IsPlaying());
}

TEST_F(SoundTest, AnOldHandleLeavesANewSoundAlone) {
    const SoundTrack old = Sounds().Play("UIClick");
    const Voice* voice = old.GetVoice();
    Overhear(old);
    old.Mute(true);
    old.Pause();

    const SoundTrack fresh = Sounds().Play("UIReward");
    // The checks below mean something only if the new sound really got the voice of the old one,
    // hence ASSERT.
    ASSERT_EQ(fresh.GetVoice(), voice);
    EXPECT_FALSE(old);
    old.Stop();
    old.FadeOut(0);
    Sounds().ReleaseTrack(old);
    EXPECT_TRUE(fresh.IsPlaying());
    // The mute set through the old handle must not stick to the voice.
    EXPECT_EQ(voice->HeardVolume(), 1);
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(SoundTest, ATrackTellsOfItsEndOrItsStop) {
    const SoundTrack track = Sounds().Play("UIClick", false, "door", nullptr, true);
    Overhear(track);
    track.Pause();
    app.Run(1);
    EXPECT_EQ(trace.Take(), "");
    track.UnPause();
    app.Run(1);
    EXPECT_EQ(trace.Take(), "COMPLETE");

    track.Replay(-1, false, 1, true);
    // Stopping again from within the STOP event must not tell of a second stop; the trace below
    // holds a single one.
    track.AddListener(SoundTrack::STOP, &log, [&] { track.Stop(); });
    track.Stop();
    // After the stop the handle no longer starts anything, so no second START is traced.
    track.Replay();
    app.Run(1);
    EXPECT_EQ(trace.Take(), "START STOP");
}

TEST_F(SoundTest, AnEndIsToldAlsoIfTheNextPlayTakesTheVoiceFirst) {
    const SoundTrack track = Sounds().Play("UIClick", false, {}, nullptr, true);
    Overhear(track);
    while (track.IsPlaying()) app.Step();
    // This play comes straight after the step in which the sound ended. The end must be told by
    // now, and once, whoever notices it first.
    Sounds().Play("UITab");
    EXPECT_EQ(trace.Take(), "COMPLETE");
}

TEST_F(SoundTest, ChangesOfMusicWithinOneFadeLeaveTheRightPieceOnTop) {
    Stack().Play("MusicMenu");
    Stack().Play("MusicHub", 1, 0.5f);
    app.Run(0.5);
    // Half of the one-second fade-out is over, and the old piece is still the one on the voice.
    EXPECT_EQ(Heard(), "MusicMenu 0.5");
    // MusicHub is covered before it was ever heard. Half a second out and half a second in fit
    // into the 1.1 seconds that follow.
    Stack().Play("MusicMarket", 0.5f, 0.5f);
    app.Run(1.1);
    EXPECT_EQ(Heard(), "MusicMarket 1.0");

    Stack().Stop("MusicMarket", 1, 0.5f, 0.2f);
    app.Run(0.2);
    // MusicHub is next in line while MusicMarket still fades. Taking it away now must turn the
    // running change towards MusicMenu.
    Stack().Stop("MusicHub", 1, 0.5f);
    app.Run(1.5);
    EXPECT_EQ(Heard(), "MusicMenu 1.0");
    EXPECT_EQ(Stack().FindAudioClipIdIndex("MusicHub"), -1);
}

TEST_F(SoundTest, MusicThatIsOnTopAgainSwellsUpInsteadOfStartingOver) {
    Stack().Play("MusicMenu");
    Stack().Play("MusicHub", 1, 1);
    app.Run(0.5);
    Stack().Stop("MusicHub");
    app.Run(1.6);
    EXPECT_EQ(Heard(), "MusicMenu 1.0");
    // Played through, the piece stands at about 0.5 + 1.6 = 2.1 seconds; begun again at the Stop
    // it could have reached 1.6 at most.
    EXPECT_GT(MusicVoice().Time(), 2);
}

TEST_F(SoundTest, TheMusicOfAPlaceStaysBehindWithIt) {
    Stack().PlayInPlace("MusicMenu");
    Stack().PlayInPlace("MusicMarket");
    Stack().Play("MusicTide");
    // MusicMarket is already in the stack below MusicTide, and playing it in place again brings it
    // to the top.
    Stack().PlayInPlace("MusicMarket");
    EXPECT_EQ(Stack().Top(), "MusicMarket");
    Stack().Stop("MusicTide");
    Stack().Stop("MusicMarket");
    EXPECT_EQ(Stack().Top(), "");
}

TEST_F(SoundTest, MusicThatIsRemovedBelowTheTopDoesNotDisturbTheTop) {
    Stack().Play("MusicTide");
    Stack().Play("MusicMenu");
    // A fade wrongly applied to the top would show as 0.5 after half a second.
    Stack().Stop("MusicTide", 1, 1);
    app.Run(0.5);
    EXPECT_EQ(Heard(), "MusicMenu 1.0");
}

TEST_F(SoundTest, MusicThatHasFadedAwayBeginsAnew) {
    Stack().Play("MusicMenu");
    Stack().Stop("MusicMenu", 0.5f);
    app.Run(1);
    // The voice keeps its clip after the fade, so its name can still be read at volume 0.
    EXPECT_EQ(Heard(), "MusicMenu 0.0");
    Stack().Play("MusicMenu");
    EXPECT_EQ(Heard(), "MusicMenu 1.0");
    // Here the fade had run out, so the piece starts from 0, unlike one called back in the middle
    // of its fade.
    EXPECT_EQ(MusicVoice().Time(), 0);
}

TEST_F(SoundTest, AllTracksOfAChannelWaitTogether) {
    // The same id plays on both channels, so the checks tell whether a call goes by channel or by
    // sound.
    const SoundTrack first = Sounds().Play("MusicHub", true), second = Sounds().Play("MusicHub", true), music = Music().PlayBgm("MusicHub");
    Sounds().PauseAll();
    EXPECT_TRUE(!first.IsPlaying() && !second.IsPlaying() && music.IsPlaying());
    Sounds().UnPauseAll();
    Music().PauseBgm();
    EXPECT_TRUE(first.IsPlaying() && second.IsPlaying() && !music.IsPlaying());
    Music().UnPauseBgm();
    EXPECT_TRUE(music.IsPlaying());
    Sounds().StopAll();
    // Stopping ends the handles themselves, whereas pausing leaves them able to go on.
    EXPECT_TRUE(!first && !second && music);
    Music().StopBgm();
    EXPECT_FALSE(music);
}

TEST_F(SoundTest, AnObjectsOwnVoiceWaitsPausedAndStartsOverWhenShownAgain) {
    SceneObject& surf = Put(R"({ "LoopAudioControl": { "audioSource": ".", "audioId": "MusicHub", "isEnablePause": true },
                                 "Voice": { "loop": true }, "VolumeAdaption": { "ratio": 0.5 } })");
    LoopAudioControl& control = *surf.Get<LoopAudioControl>();
    const Voice& voice = *surf.Get<Voice>();
    app.Run(0.5);
    EXPECT_TRUE(voice.IsPaused());
    control.UnPauseAudio();
    app.Run(0.5);
    // Playing what already plays must not start it over: the time stays at the half second that
    // has run.
    control.PlayAudio();
    EXPECT_NEAR(voice.Time(), 0.5, 0.02);
    EXPECT_EQ(voice.HeardVolume(), 0.5f);

    control.ReplayAudio();
    EXPECT_EQ(voice.Time(), 0);
    control.PlayFromRandomTime();
    EXPECT_GT(voice.Time(), 0);

    control.isEnablePause = false;
    // With isEnablePause off, showing the object again starts the voice from 0 at once, without a
    // step.
    surf.SetActive(false);
    surf.SetActive(true);
    EXPECT_TRUE(voice.IsPlaying() && voice.Time() == 0);
}

TEST_F(SoundTest, AChannelKeepsAsManyIdleVoicesAsItsPoolHolds) {
    const int kept = AudioSystemSetting::instance()->maxSoundPool;
    std::vector<SoundTrack> tracks;
    // Three more than the pool keeps. The handles stay in the vector, yet AutoGC still trims the
    // voices to the setting.
    for (int i = 0; i < kept + 3; ++i) tracks.push_back(Sounds().CreateTrack());
    Sounds().AutoGC();
    EXPECT_EQ(Sounds().AudioPool().TotalCount(), kept);
}

TEST_F(SoundTest, ASliderMovedDuringAFadeDisturbsNothing) {
    Stack().Play("MusicMenu", 0, 1);
    const SoundTrack hum = Sounds().Play("UIReward", true);
    const Voice& own = *Put(R"({ "Voice": {}, "MusicVolumeAdaption": { "ratio": 0.5 } })").Get<Voice>();
    EXPECT_TRUE(own.muted);
    app.Run(0.5);

    Visitor::UserData()->SetBGMValue(0.4f);
    // The slider's 0.4 times a fade that is half way gives 0.2. The object's own voice also gets
    // 0.2, from 0.4 times its ratio of 0.5, and the sound channel stays at 1.
    EXPECT_EQ(Heard(), "MusicMenu 0.2");
    EXPECT_FLOAT_EQ(own.HeardVolume(), 0.2f);
    EXPECT_EQ(hum.GetVoice()->HeardVolume(), 1);
    app.Run(0.5);
    // The fade ends at the slider's new value, not at the full volume it set out for.
    EXPECT_EQ(Heard(), "MusicMenu 0.4");
}

TEST_F(SoundTest, ACrossFadeReleasesAndUnloadsTheOldPiece) {
    const SoundTrack old = Music().PlayBgm("MusicMenu");
    const AssetRef<Sound> oldClip = old.Clip();
    Music().FadeChangeBgm(Visitor::Audio()->RawGetter().GetClipByAudioId("MusicHub"), 1);
    app.Run(0.5);
    EXPECT_NEAR(old.GetVoice()->HeardVolume(), 0.5, 0.02);
    // Unlike the stack's change of music, both pieces sound at once here, and the new one is
    // already the default track.
    EXPECT_EQ(Heard(), "MusicHub 0.5");
    app.Run(0.5);
    EXPECT_FALSE(old);
    // The clip is unloaded although this reference still holds it, which is what lets its state be
    // read here.
    EXPECT_EQ(oldClip->GetState(), Sound::State::Unloaded);

    Visitor::Audio()->AutoGC();
    EXPECT_EQ(Music().AudioPool().TotalCount(), 1);
}

TEST_F(SoundTest, WarmUpScopesNestAndCloseInAnyOrder) {
    SceneObject& boat = Put(R"({ "children": [{ "name": "Bell", "PlayAudio": { "audioID": "UIReward", "startPlay": true } }] })");
    SceneObject& bell = boat.ChildAt(0);
    const SceneObject& quay = SceneObject::Make("Quay");
    const auto silent = [&] {
        return Format("{0}{1}", PlayAudio::IsWarmupSuppressed(bell) ? "bell" : "", PlayAudio::IsWarmupSuppressed(quay) ? "quay" : "");
    };

    WarmupSuppressScope first(&boat), everywhere, second(&boat);
    EXPECT_EQ(silent(), "bellquay");
    first.Dispose();
    // A second Dispose of one scope must count for nothing; otherwise it would use up the hold
    // that second has on the boat.
    first.Dispose();
    everywhere.Dispose();
    EXPECT_EQ(silent(), "bell");

    // The bell is shown again while its start is still suppressed. Ending the scope afterwards
    // must not make up for the missed start.
    bell.SetActive(false);
    bell.SetActive(true);
    second.Dispose();
    app.Step();
    EXPECT_EQ(silent(), "");
    EXPECT_FALSE(bell.Get<PlayAudio>()->Track().IsPlaying());
}

TEST_F(SoundTest, AnObjectsSoundFollowsItAndGoesWithIt) {
    SceneObject& bolt = Put(R"({ "PlayAudio": { "audioID": "UIReward", "startPlay": true,
                                                "customData": { "needCustom": true, "needFollow": true, "maxDis": 9 } } })");
    const SoundTrack track = bolt.Get<PlayAudio>()->Track();
    const Voice& voice = *track.GetVoice();
    bolt.SetPosition({3, 0, 1});
    app.Step();
    EXPECT_TRUE(voice.inWorld);
    EXPECT_THAT(voice.GetObject().Position(), LiesAt(Vec3(3, 0, 1)));

    bolt.SetActive(false);
    EXPECT_FALSE(track.IsPlaying());
    bolt.SetActive(true);
    // The handle taken before the object was hidden is still good for the sound that starts again.
    EXPECT_TRUE(track.IsPlaying());
    app.Run(5);
    EXPECT_FALSE(track);

    // The voice's next sound comes from nowhere in particular again.
    ASSERT_EQ(Sounds().Play("UIClick").GetVoice(), &voice);
    EXPECT_FALSE(voice.inWorld);
}

}  // namespace
}  // namespace tallivar
