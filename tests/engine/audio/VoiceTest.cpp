/*
 * Plays real sounds through Voice and the Mixer and checks both what the voice reports and the
 * samples that come out. The fixture steps an Engine by hand, so durations can be counted in
 * frames of 1/60 s, and records the mixed output as interleaved stereo floats. Listen takes a
 * stretch of that output, and Level and LargestDifference reduce it to numbers. The recording
 * named throughout keeps the device mixing during a test, until a test resets it to see what
 * happens when nobody listens.
 */
#include "engine/audio/Voice.h"

#include <gmock/gmock.h>

#include "engine/assets/Assets.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundRecording.h"
#include "engine/core/Engine.h"
#include "engine/core/SoundListener.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"

namespace tallivar {
namespace {

constexpr int rate = SoundDevice::loopbackRate;
// The values are offsets into a pair of interleaved samples, so Level can start its loop at one of
// them.
enum Side { left, right };

// "SlotSpin" is a mono loop of 1.2 s, "AmbientQuay" a stereo loop of 8 s, which streams.
class VoiceTest : public testing::Test {
protected:
    static AssetRef<Sound> SoundCalled(std::string_view name) { return The<Assets>().Load<Sound>(name); }

    static Voice& VoiceOf(std::string_view sound) {
        Voice& voice = SceneObject::Make("Voice").Add<Voice>();
        voice.SetSound(SoundCalled(sound));
        return voice;
    }

    int FramesUntilSilent(const Voice& voice) {
        int frames = 0;
        // The limit of 1000 frames lets a sound that never ends fail the test instead of hanging
        // it.
        for (; voice.IsPlaying() && frames < 1000; ++frames) engine.Step();
        return frames;
    }

    std::vector<float> Listen(double seconds) {
        const SoundRecording recording;
        engine.Run(seconds);
        // The samples are copied out because the recording ends with this call.
        return {recording.Heard().begin(), recording.Heard().end()};
    }

    static double Level(std::span<const float> heard, Side side) {
        double sum = 0;
        for (std::size_t i = side; i < heard.size(); i += 2) sum += heard[i] * heard[i];
        // The root mean square of one side. That side owns half of the samples, hence the factor
        // 2. An empty recording gives NaN, which fails the comparisons made with it.
        return std::sqrt(2 * sum / static_cast<double>(heard.size()));
    }

    // The first 10 ms are left out: there the mixer still eases into a new sound.
    static float LargestDifference(std::span<const float> a, std::span<const float> b) {
        float largest = 0;
        // Only the length of a limits the index, so b must be at least as long.
        for (std::size_t i = 2 * rate / 100; i < a.size(); ++i) largest = std::max(largest, std::abs(a[i] - b[i]));
        return largest;
    }

    // Declared before the recording, so that the engine exists first and is destroyed last.
    Engine engine;
    // The device mixes only while somebody listens.
    std::optional<SoundRecording> throughout{std::in_place};
};

TEST_F(VoiceTest, EndsInItsFrameWhateverTheTimeScale) {
    Time::SetScale(0);
    Voice& voice = VoiceOf("SlotSpin");
    voice.pitch = 2;
    voice.Play();
    // 1.2 s at double pitch last 0.6 s, which is 36 frames, although scaled time stands still.
    EXPECT_EQ(FramesUntilSilent(voice), 36);

    voice.pitch = 1;
    voice.SetTime(1);
    voice.Play();
    // From second 1 to the end at 1.2 s there are 0.2 s left, or 12 frames.
    EXPECT_EQ(FramesUntilSilent(voice), 12);

    voice.Play();
    engine.Step(1.2);
    EXPECT_FALSE(voice.IsPlaying()) << "a long frame counts in full";
}

TEST_F(VoiceTest, TheMixerTellsWhenASoundBeginsAndWhenItContinues) {
    Voice& voice = VoiceOf("SlotSpin");
    std::vector<double> times;
    The<Mixer>().onBegun.Add(&voice, [&](const Sounding& sounding) { times.push_back(sounding.time); });
    voice.Play();
    engine.Run(0.5);
    voice.Pause();
    engine.Run(0.5);
    voice.Resume();
    engine.Run(0.5);
    // Resuming is announced like a beginning, but with the position reached. The tolerance of 0.02
    // s is a little more than one frame.
    EXPECT_THAT(times, testing::ElementsAre(0, testing::DoubleNear(0.5, 0.02)));
}

TEST_F(VoiceTest, AnOldHandleCannotStopTheNextSound) {
    Voice& voice = VoiceOf("UIClick");
    const Playing ended = voice.Play();
    engine.Run(0.5);
    EXPECT_FALSE(ended);
    const Playing replaced = voice.Play();
    // Playing again replaces the running sound, so the handle from the line before goes stale
    // while the voice plays on.
    const Playing current = voice.Play();

    ended.Stop();
    replaced.Pause();
    EXPECT_TRUE(voice.IsPlaying());
    current.Pause();
    // A paused sound still belongs to its handle, although the voice no longer counts as playing.
    EXPECT_TRUE(current && !voice.IsPlaying());
    DestroyNow(voice.GetObject());
    EXPECT_FALSE(current);
    // The voice is gone by now. The handle must notice this and do nothing.
    current.Resume();
    engine.Step();
}

TEST_F(VoiceTest, PauseKeepsThePositionAndDisablingStops) {
    Voice& voice = VoiceOf("SlotSpin");
    voice.Play();
    engine.Run(0.5);
    voice.Pause();
    // Lets the output settle after the pause, so that no remainder falls into the two seconds that
    // must be silent.
    engine.Run(0.1);
    EXPECT_LT(Level(Listen(2), left), 1e-6);
    voice.Resume();
    EXPECT_NEAR(voice.Time(), 0.5, 1e-4);
    EXPECT_GT(Level(Listen(0.2), left), 1e-3);

    voice.GetObject().SetActive(false);
    EXPECT_FALSE(voice.IsPlaying());
    // On an inactive object Play starts nothing and returns a handle that is false.
    EXPECT_FALSE(voice.Play());
}

TEST_F(VoiceTest, ASoundFromPlayOnceCountsAsPlayingAndMayLastLonger) {
    Voice& voice = VoiceOf("UIClick");
    const Playing click = voice.Play();
    voice.PlayOnce(SoundCalled("SlotSpin"));
    engine.Run(0.5);
    EXPECT_FALSE(click);
    // The click is over, but the 1.2 s sound begun beside it has 0.7 s to go, which is 42 frames.
    EXPECT_EQ(FramesUntilSilent(voice), 42);
}

TEST_F(VoiceTest, VolumeMayChangeDuringAFadeAndStopCancelsIt) {
    Voice& voice = VoiceOf("AmbientQuay");
    int done = 0;
    voice.Play();
    voice.Fade(0, 1, [&] { ++done; });
    engine.Run(0.5);
    voice.volume = 0.4f;
    // The fade is a factor of its own beside the volume: halfway from 1 to 0 it is 0.5, and 0.5 *
    // 0.4 = 0.2.
    EXPECT_NEAR(voice.HeardVolume(), 0.2, 1e-5);
    engine.Run(0.5);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(voice.HeardVolume(), 0);

    voice.Fade(1, 1, [&] { ++done; });
    engine.Run(0.5);
    voice.Stop();
    engine.Run(1);
    // Stop drops the second fade without calling its function, and the factor returns to 1, which
    // leaves the plain volume of 0.4.
    EXPECT_EQ(done, 1);
    EXPECT_FLOAT_EQ(voice.HeardVolume(), 0.4f);
}

TEST_F(VoiceTest, TheEndOfAFadeMayBeginTheNextSoundEvenAfterTheOldHasEnded) {
    Voice& voice = VoiceOf("UIClick");
    voice.Play();
    // The click ends long before this fade does, yet the function must still be called after one
    // second.
    voice.Fade(0, 1, [&] {
        voice.SetSound(SoundCalled("AmbientQuay"));
        voice.Play();
        // A fade of no duration sets the factor to 0 at once, so that the next one rises from
        // silence. Half a second later it has reached 0.5.
        voice.Fade(0, 0);
        voice.Fade(1, 1);
    });
    engine.Run(1.5);
    EXPECT_TRUE(voice.IsPlaying());
    EXPECT_NEAR(voice.HeardVolume(), 0.5, 1e-5);
}

TEST_F(VoiceTest, WhatIsPlayedOnceDoesNotInheritTheFadeOfASoundThatIsOver) {
    Voice& voice = VoiceOf("UIClick");
    voice.Play();
    voice.Fade(0, 0.02f);
    engine.Run(0.5);
    // The earlier fade ended at 0. If its factor still applied, this sound would be inaudible.
    voice.PlayOnce(SoundCalled("SlotSpin"));
    EXPECT_GT(Level(Listen(0.5), left), 1e-3);
}

TEST_F(VoiceTest, SoundsComeFromTheirSideAndFadeWithDistance) {
    Voice& voice = VoiceOf("SlotSpin");
    voice.inWorld = true;
    voice.nearest = 2;
    voice.farthest = 10;
    const auto heardFrom = [&](Vec3 place) {
        voice.GetObject().SetPosition(place);
        voice.Play();
        // 1.5 s outlast the sound of 1.2 s, so one measurement leaves nothing behind for the next.
        return Listen(1.5);
    };

    const double near = Level(heardFrom({0, 0, 2}), left);
    // Loudness falls evenly between nearest and farthest: at 6 it is (10 - 6) / (10 - 2) = 0.5.
    // Beyond 10 nothing is heard.
    EXPECT_NEAR(Level(heardFrom({0, 0, 6}), left) / near, 0.5, 0.01);
    EXPECT_LT(Level(heardFrom({0, 0, 11}), left), 1e-6);
    const std::vector<float> beside = heardFrom({2, 0, 0});
    EXPECT_GT(Level(beside, right), 4 * Level(beside, left));

    // Looking along +x from there, what lies further into the picture is on the left.
    The<SoundListener>() = {{20, 0, 0}, FromAngles({0, 90, 0})};
    const std::vector<float> turned = heardFrom({20, 0, 2});
    EXPECT_GT(Level(turned, left), 4 * Level(turned, right));

    voice.inWorld = false;
    // Outside the world the position has no effect, so even 100 units to the left the right side
    // is at full level.
    EXPECT_NEAR(Level(heardFrom({-100, 0, 0}), right) / near, 1, 0.01);
}

TEST_F(VoiceTest, ASoundThatIsCutOffFadesOutInsteadOfClicking) {
    const auto largestStep = [&](std::size_t from) {
        const std::span<const float> heard = throughout->Heard();
        float largest = 0;
        // Neighbours of the same side are two samples apart. A click would show as an unusually
        // large step between them.
        for (std::size_t i = from + 2; i < heard.size(); ++i) largest = std::max(largest, std::abs(heard[i] - heard[i - 2]));
        return largest;
    };
    for (const char* name : {"FerryHorn", "MusicHub"}) {
        float playing = 0, cut = 0;
        for (int i = 0; i < 5; ++i) {
            // Begins a new recording, so that index 0 belongs to this voice.
            throughout.emplace();
            Voice& voice = VoiceOf(name);
            voice.Play();
            // Each round runs 33 ms longer than the one before, which cuts the sound at another
            // point of its wave.
            engine.Run(1 + 0.033 * i);
            playing = std::max(playing, largestStep(0));
            // Starts at the last pair before the cut, so that the step across the cut is measured
            // too.
            const std::size_t end = throughout->Heard().size() - 2;
            voice.Stop();
            engine.Run(0.1);
            cut = std::max(cut, largestStep(end));
            // The last 10 ms of both sides: by then the fade-out must be complete.
            EXPECT_LT(Level(throughout->Heard().last(rate / 50), left), 1e-6) << name;
        }
        EXPECT_LE(cut, playing) << name;
    }
}

TEST_F(VoiceTest, ALoopsThirdRoundEqualsItsSecond) {
    for (const char* name : {"SlotSpin", "AmbientQuay"}) {
        Voice& voice = VoiceOf(name);
        const double length = voice.GetSound()->Length();
        voice.loop = true;
        voice.Play();
        // The first round is passed over, because there the mixer eases the sound in.
        engine.Run(length);
        const std::vector<float> second = Listen(length);
        const SoundRecording third;
        engine.Step(length);  // in one frame, which a stream must bear

        // Must hold before the comparison below, which indexes both recordings by the length of
        // the second round.
        ASSERT_EQ(third.Heard().size(), second.size());
        // Without this, two silent rounds would pass as equal.
        EXPECT_GT(Level(second, left), 1e-3) << name;
        EXPECT_LT(LargestDifference(second, third.Heard()), 1e-6) << name;
        voice.Stop();
    }
}

TEST_F(VoiceTest, ANewDeviceContinuesAtTheSamePositions) {
    Voice& water = VoiceOf("AmbientQuay");
    Voice& bell = VoiceOf("WaveEnd");
    const auto secondHalf = [&](bool unplug) {
        water.Play();
        bell.Play();
        engine.Run(0.5);
        if (unplug) The<Mixer>().DropDevice();
        // Happens in both runs, so that they differ only in the dropped device. The bell must
        // sound on without its loaded data.
        bell.GetSound()->Unload();
        return Listen(0.5);
    };
    const std::vector<float> undisturbed = secondHalf(false);
    const std::vector<float> unplugged = secondHalf(true);
    // Skips another 50 ms, rate / 10 being samples of both sides, in which the new device may
    // still ease in.
    EXPECT_LT(LargestDifference(std::span(undisturbed).subspan(rate / 10), std::span(unplugged).subspan(rate / 10)), 1e-4);
}

TEST_F(VoiceTest, ALateListenerHearsSoundsAtTheirCurrentPosition) {
    Voice& water = VoiceOf("AmbientQuay");
    Voice& bell = VoiceOf("WaveEnd");
    Voice& overByThen = VoiceOf("SlotSpin");
    const auto lateHalfSecond = [&] {
        water.Play();
        overByThen.Play();
        engine.Run(1.5);
        bell.Play();
        engine.Run(0.5);
        return Listen(0.5);
    };
    const std::vector<float> heardThroughout = lateHalfSecond();
    // From here on nobody listens until Listen records, so the sounds must advance without being
    // mixed. By then SlotSpin is over and must not be heard, while the bell is half a second in.
    throughout.reset();
    const std::vector<float> heardLate = lateHalfSecond();
    EXPECT_GT(Level(heardLate, left), 1e-3);
    EXPECT_LT(LargestDifference(std::span(heardThroughout).subspan(rate / 10), std::span(heardLate).subspan(rate / 10)), 1e-4);
}

TEST_F(VoiceTest, WithoutAFreeChannelSoundsStaySilentAndLoopsWaitForOne) {
    for (int i = 0; i < SoundDevice::channelCount; ++i) {
        Voice& crowd = VoiceOf("SlotSpin");
        // A muted voice still occupies a channel, so the crowd fills the device without being
        // heard.
        crowd.muted = true;
        crowd.Play();
    }
    engine.Step();
    Voice& late = VoiceOf("WaveEnd");
    Voice& loop = VoiceOf("AmbientQuay");
    loop.loop = true;
    late.Play();
    loop.Play();

    EXPECT_LT(Level(Listen(1), left), 1e-6);
    EXPECT_TRUE(late.IsPlaying());
    engine.Run(1);
    // Its time ran on without a channel, so it is over after two seconds and was never heard. The
    // loop took a channel once the crowd had ended at 1.2 s.
    EXPECT_FALSE(late.IsPlaying());
    EXPECT_GT(Level(Listen(1), left), 1e-3);
}

TEST_F(VoiceTest, AFileThatIsNoSoundIsLoggedAndPlaysNothing) {
    // The content starts with the mark of an Ogg file, so the error has to come from decoding what
    // follows.
    const ContentRoot root({{"sounds/Broken.ogg", "OggS and then nonsense"}});
    The<Assets>().AddRoot(root.Path());
    const LogTrace log;
    EXPECT_FALSE(VoiceOf("Broken").Play());
    EXPECT_THAT(log.errors, testing::Contains("sounds/Broken.ogg: expected Ogg Vorbis"));
}

}  // namespace
}  // namespace tallivar
