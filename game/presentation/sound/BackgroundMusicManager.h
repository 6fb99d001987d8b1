#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/Singleton.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

// The music as a stack: a room lays its piece on top, a skill lays another over that and takes it off again, and the room's comes back.
// The stack changes inside the call. When a fade-out ends, what is on top then begins, or swells up again if it is what sounds already.
class BackgroundMusicManager : public Object, public Singleton<BackgroundMusicManager> {
public:
    // An id that can be laid on top like a piece.
    static constexpr std::string_view Silence = "Silence";

    // Volume and loop are those of the piece that is on top afterwards; without a volume it has that of its row.
    // Playing what is on top already, and stopping what isn't in the stack, do nothing.
    void Play(std::string_view audioId, float fadeOut = 0, float fadeIn = 0, std::optional<float> volume = {}, bool loop = true);
    void Stop(std::string_view audioId, float fadeOut = 0, float fadeIn = 0, std::optional<float> volume = {}, bool loop = true);

    // From the bottom; -1 if it isn't there.
    int FindAudioClipIdIndex(std::string_view audioId) const;
    // What should be heard, and what is on the track: they differ during a fade-out. Empty for none
    std::string_view Top() const { return audioClipIds_.empty() ? "" : std::string_view(audioClipIds_.back()); }
    std::string_view Sounding() const;

private:
    // How a piece was asked to come in.
    struct Entrance {
        std::string audioId;
        float fadeIn = 0;
        std::optional<float> volume;
        bool loop = true;
    };

    void ChangeTo(Entrance entrance, float fadeOut);
    void BeginTop();

    std::vector<std::string> audioClipIds_;
    Entrance entrance_;

    // What was last begun, on which track and as which take: others may play on that track too
    std::string soundingId_;
    SoundTrack track_;
    AssetRef<Sound> take_;
};

}  // namespace tallivar
