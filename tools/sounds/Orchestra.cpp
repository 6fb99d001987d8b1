/*
 * Turns a recipe into finished samples. Record writes the score to a file, has csound render it as
 * raw floats, and loads these. Perform then shapes a loop, sets the loudness and trims what isn't
 * a loop. Folding adds samples together and so changes the loudness, which is why it comes before
 * the measurement.
 */
#include "tools/sounds/Orchestra.h"

#include <cmath>
#include <cstring>
#include <sstream>
#include <stdexcept>

#include "tools/sounds/Workbench.h"

namespace tallivar {
namespace {

// How long is listened beyond a loop's end. Also the most that a sound can take, well above what its family allows.
constexpr double ringingSeconds = 5;
constexpr double silence = -70;

std::string WholeScore(const Recipe& recipe, int take) {
    std::ostringstream score;
    score << "#define TAKE #" << take << "#\n";
    score << "C 0\n";  // what a note leaves out is 0, not what the note before had
    score << recipe.score << '\n';
    // The room plays from the start until 5 seconds after the loop's end: 13 seconds for a loop of
    // 8, and 5 for a sound without a loop.
    score << "i \"room\" 0 " << recipe.loopSeconds + ringingSeconds << ' ' << recipe.family->roomShare << ' ' << recipe.family->roomSize
          << '\n';
    return score.str();
}

Samples Record(const Recipe& recipe, int take, const std::filesystem::path& instruments) {
    const Workbench bench;
    const std::string score = bench.PathOf(recipe.id + ".sco");
    const std::string recording = bench.PathOf("recording.raw");
    WriteWholeFile(score, WholeScore(recipe, take));
    bench.Run({"csound", "--nodisplays", "--messagelevel=0", "-+msg_color=0", "--sample-accurate", "--format=raw", "--format=float",
               "--sample-rate=" + std::to_string(Samples::rate), "--ksmps=32", "--nchnls=" + std::to_string(recipe.family->channels),
               "--omacro:SEED=" + std::to_string(take + 1), "--output=" + recording, instruments.string(), score});

    const std::string bytes = ReadWholeFile(recording);
    // A raw file has no header, so its size alone gives the number of samples.
    Samples sound{recipe.family->channels, std::vector<float>(bytes.size() / sizeof(float))};
    std::memcpy(sound.values.data(), bytes.data(), sound.values.size() * sizeof(float));
    return sound;
}

}  // namespace

Samples Perform(const Recipe& recipe, int take, const std::filesystem::path& instruments) {
    Samples sound = Record(recipe, take, instruments);
    if (recipe.IsLoop()) {
        sound.FoldIntoLoop(recipe.loopSeconds);
        sound.BeginEarlier(recipe.leadIn);
    }
    const double loudness = sound.Loudness();
    // Silence measures as minus infinity, and the gain in the next step would be infinite.
    if (!std::isfinite(loudness)) throw std::runtime_error(recipe.id + " is silent");
    sound.Amplify(recipe.family->loudness - loudness);
    // The level counts from full scale, so trimming has to follow the gain. A loop keeps its exact
    // length, or it would lose its beat at the seam.
    if (!recipe.IsLoop()) sound.TrimBelow(silence);
    return sound;
}

}  // namespace tallivar
