/*
 * Plays short scripts against an App with a knocking door and examines the WAV file that the
 * script's listen command writes. RecordingOf builds a fresh app and returns the bytes of the
 * file, and OnsetsIn turns them into numbers of game frames, which the test compares with the
 * timing of the script.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/app/PlayScript.h"
#include "engine/assets/Assets.h"
#include "engine/audio/Voice.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/input/ActionSet.h"
#include "tests/support/ContentRoot.h"

namespace tallivar {
namespace {

// Knocks when the pad's lower button is pressed.
class Knocker : public Component {
public:
    void OnCreated() override {
        knock_.Add(PadControl::Action1);
        GetObject().Add<Voice>().SetSound(The<Assets>().Load<Sound>("UIClick"));
    }
    void OnFrame() override {
        if (knock_.Pressed()) Get<Voice>()->Play();
    }

private:
    ActionSet actions_;
    // Refers into actions_, which must therefore stay declared before it.
    Action& knock_ = actions_.Make("Knock");
};

std::string RecordingOf(const std::string& lines) {
    const ContentRoot folder({});
    const std::string file = folder.Path() / "heard.wav";
    App app;
    SceneObject::Make("Door").Add<Knocker>();
    EXPECT_EQ(PlayScript(app, "fail-on-error\npad B\nlisten " + file + "\n" + lines).failure, "");
    std::ifstream in(file, std::ios::binary);
    // The app is still alive here, so PlayScript must have completed the file by the time it
    // returns.
    return {std::istreambuf_iterator<char>(in), {}};
}

// The frames of the game in which something begins after a silence.
std::vector<int> OnsetsIn(const std::string& wav) {
    constexpr std::size_t header = 44, bytesInFrame = 800 * 4;
    std::vector<int> onsets;
    bool wasSilent = true;
    for (std::size_t at = header; at < wav.size(); at += bytesInFrame) {
        // If only zeros remain, the search gives npos, the largest value, which counts as silent.
        const bool silent = wav.find_first_not_of('\0', at) >= at + bytesInFrame;
        if (wasSilent && !silent) onsets.push_back(static_cast<int>((at - header) / bytesInFrame));
        wasSilent = silent;
    }
    return onsets;
}

TEST(VoiceInAScript, IsHeardWhereTheScriptSaysAndTwiceAlike) {
    const std::string lines = "run 0.5s\npad A\nrun 1s\npad B\npad A\nrun 0.5s";
    const std::string wav = RecordingOf(lines);
    EXPECT_THAT(wav, testing::StartsWith("RIFF"));
    // Half a second is 30 frames. The second knock follows after 60 frames of running and 4 that
    // pass in the pad commands.
    EXPECT_THAT(OnsetsIn(wav), testing::ElementsAre(30, 94));
    EXPECT_TRUE(wav == RecordingOf(lines));
}

TEST(VoiceInAScript, ARecordingThatCannotBeWrittenFailsIt) {
    App app;
    EXPECT_EQ(PlayScript(app, "listen no/such/folder.wav").failure, "script: cannot write no/such/folder.wav");
}

}  // namespace
}  // namespace tallivar
