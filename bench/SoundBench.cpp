#include "bench/Audience.h"
#include "engine/assets/Assets.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/OggDecoder.h"
#include "engine/audio/Voice.h"
#include "engine/core/Engine.h"
#include "engine/core/scene/SceneObject.h"
#include "tools/bench/Bench.h"

namespace tallivar {
namespace {

constexpr double frame = 1.0 / 60;

void PlayLoop(std::string_view name) {
    Voice& voice = SceneObject::Make("Voice").Add<Voice>();
    voice.SetSound(The<Assets>().Load<Sound>(name));
    voice.loop = true;
    voice.inWorld = true;
    voice.Play();
}

// The loopback device mixes inside the frame, which a real one does on a thread of its own: these figures are the worse for it.
BENCH(Sound) {
    Engine engine;
    Audience audience;
    PlayLoop("MusicMarket");
    const AssetRef<Sound> music = The<Assets>().Load<Sound>("MusicMarket");
    OggDecoder decoder(music->File());
    std::vector<std::int16_t> room(2 * music->Rate() / 60);
    const auto decode = [&] {
        if (decoder.Read(room).empty()) decoder.Seek(0);
    };
    bench.Compare(
        "streaming and mixing music", [] { The<Mixer>().PlayFrame(frame); }, "decoding it", decode, 2);

    for (int i = 0; i < 30; ++i) PlayLoop("SlotSpin");
    bench.Time("that and 30 voices in the world", [] { The<Mixer>().PlayFrame(frame); });
}

}  // namespace
}  // namespace tallivar
