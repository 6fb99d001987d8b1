/*
 * Lays out a card for each sound in a grid and renders the grid as one picture. Each SoundCard
 * decodes its file, writes label and waveform as SVG, and has sox draw the spectrum into a PNG
 * that the SVG refers to. All cards share one Workbench with the sheet, and rsvg-convert runs
 * last, when all these images exist.
 */
#include "tools/sounds/SoundSheet.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <sstream>

#include "tools/sounds/OggFile.h"
#include "tools/sounds/Workbench.h"

namespace tallivar {
namespace {

constexpr int sheetWidth = 2000;
constexpr int mostColumns = 10;
constexpr int gap = 8;
constexpr int labelHeight = 30;
constexpr int waveHeight = 44;
constexpr int spectrumHeight = 129;  // sox is quickest at a power of two plus one
constexpr int cardHeight = labelHeight + waveHeight + spectrumHeight + gap;
constexpr double shortestAxis = 0.4;

// The picture of one sound, as SVG with its upper left corner at the origin.
class SoundCard {
public:
    SoundCard(const std::filesystem::path& file, int width) : file_(file), sound_(ReadOgg(file)), width_(width) {}

    void Draw(std::ostream& svg, const Workbench& bench) const {
        svg << "<text y='13' font-weight='bold'>" << file_.stem().string() << "</text>";
        // The stream is already set to fixed notation by DrawSoundSheet, so the precision is the
        // number of decimals. It stays set for what is written next.
        svg << "<text y='27'>" << std::setprecision(2) << sound_.Seconds() << " s, " << std::setprecision(1) << sound_.Loudness()
            << " LUFS, peak " << std::setprecision(0) << sound_.Peak() << "</text>";
        DrawWave(svg);
        DrawSpectrum(svg, bench);
    }

private:
    // Short sounds share one time axis, so that their lengths can be compared.
    double Axis() const { return std::max(sound_.Seconds(), shortestAxis); }

    void DrawWave(std::ostream& svg) const {
        const double peak = sound_.Peak();
        // Maps a pixel column to a frame on the time axis. In a sound of 0.2 seconds, the right
        // half of the columns lies beyond its end, where the peak is minus infinity and the height
        // 0.
        const auto frameAt = [&](int x) { return Samples::FramesIn(Axis() * x / width_); };
        svg << std::setprecision(1) << "<path stroke='#ffb02e' d='";
        for (int x = 0; x < width_; ++x) {
            // Heights are relative to the sound's own peak, so quiet sounds fill the card too. A
            // column 20 dB below the peak is 4.4 pixels high.
            const double height = waveHeight * std::pow(10.0, (sound_.PeakBetween(frameAt(x), frameAt(x + 1)) - peak) / 20);
            // A line one pixel wide has its middle at half a pixel, so it covers just one column.
            svg << 'M' << x + 0.5 << ' ' << labelHeight + (waveHeight - height) / 2 << 'v' << height;
        }
        svg << "'/>";
    }

    void DrawSpectrum(std::ostream& svg, const Workbench& bench) const {
        const std::string name = file_.stem().string() + ".png";
        // The silence that fills a short sound up to the axis, so that the spectrum lines up with
        // the wave above it. It is 0 for longer sounds.
        const std::string silence = std::to_string(Axis() - sound_.Seconds());
        // The sound is mixed to mono and resampled to 16 kHz, so the picture reaches up to 8 kHz.
        // It is normalized before the spectrogram, which shows a range of 80 dB without axes or
        // legend.
        bench.Run({"sox",         file_.string(),
                   "-n",          "remix",
                   "-",           "rate",
                   "16k",         "gain",
                   "-n",          "pad",
                   "0",           silence,
                   "spectrogram", "-r",
                   "-z",          "80",
                   "-x",          std::to_string(width_),
                   "-y",          std::to_string(spectrumHeight),
                   "-o",          bench.PathOf(name)});
        // The name alone is enough, because the SVG is written to the same Workbench.
        svg << "<image href='" << name << "' y='" << labelHeight + waveHeight << "' width='" << width_ << "' height='" << spectrumHeight
            << "' preserveAspectRatio='none'/>";
    }

    std::filesystem::path file_;
    Samples sound_;
    int width_;
};

}  // namespace

void DrawSoundSheet(const std::vector<std::filesystem::path>& sounds, const std::filesystem::path& picture) {
    const int count = static_cast<int>(sounds.size());
    // 22 sounds get 5 columns, and the division below rounds up to 5 rows. Fewer than 8 share one
    // column, and with none at all the lower limit prevents a division by zero.
    const int columns = std::clamp(count / 4, 1, mostColumns);
    const int rows = (count + columns - 1) / columns;
    // Each column includes the gap to its right, and the gap at the left edge is taken off first.
    // With 5 columns that is 398 pixels, of which a card gets 390.
    const int columnWidth = (sheetWidth - gap) / columns;

    const Workbench bench;
    std::ostringstream svg;
    svg << std::fixed << "<svg xmlns='http://www.w3.org/2000/svg' width='" << sheetWidth << "' height='" << rows * cardHeight + gap
        << "' font-family='sans-serif' font-size='12' fill='#f3e9d2'>";
    for (int i = 0; i < count; ++i) {
        svg << "<g transform='translate(" << gap + i % columns * columnWidth << ' ' << gap + i / columns * cardHeight << ")'>";
        SoundCard(sounds[i], columnWidth - gap).Draw(svg, bench);
        svg << "</g>";
    }
    svg << "</svg>";
    WriteWholeFile(bench.PathOf("sheet.svg"), svg.str());
    bench.Run({"rsvg-convert", "--background-color=#1b1830", "--output=" + picture.string(), bench.PathOf("sheet.svg")});
}

}  // namespace tallivar
