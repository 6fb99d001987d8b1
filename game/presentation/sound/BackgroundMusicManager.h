#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/Framework/boot/Singleton.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

// A stack of background music: a room has its music, a skill adds another piece on top and removes it later, and the room's music returns.
// The stack changes at once. After a fade-out, the new top piece starts, or is faded in again if it is still playing.
class BackgroundMusicManager : public Object, public Singleton<BackgroundMusicManager> {
public:
    // An id for silence, which can be used like a piece of music.
    static constexpr std::string_view Silence = "Silence";

    // Add a piece to the top of the stack, and remove a piece from anywhere in it. `volume` and `loop` apply to the piece that is on top
    // afterwards. Without a volume, that of its table row is used. Playing the piece that is already on top does nothing, and neither does
    // stopping one that isn't in the stack.
    void Play(std::string_view audioId, float fadeOut = 0, float fadeIn = 0, std::optional<float> volume = {}, bool loop = true);
    void Stop(std::string_view audioId, float fadeOut = 0, float fadeIn = 0, std::optional<float> volume = {}, bool loop = true);

    // Plays the music of a place: the title, the square or a room. That of the previous place leaves the stack, so it can't return. Its
    // fade-out is short by default, just enough that no note is cut off.
    void PlayInPlace(std::string_view audioId, float fadeOut = 0.3f, float fadeIn = 0);

    // Returns a piece's position in the stack, counted from the bottom, or -1 if it isn't there.
    int FindAudioClipIdIndex(std::string_view audioId) const;
    // The piece on top of the stack, and the one that can be heard. They differ during a fade-out. Empty if there is none
    std::string_view Top() const { return audioClipIds_.empty() ? "" : std::string_view(audioClipIds_.back()); }
    std::string_view Sounding() const;

private:
    // A request for a piece of music, with its fade and volume.
    struct Entrance {
        std::string audioId;
        float fadeIn = 0;
        std::optional<float> volume;
        bool loop = true;
    };

    void ChangeTo(Entrance entrance, float fadeOut);
    void BeginTop();

    std::vector<std::string> audioClipIds_;
    std::string placeId_;
    Entrance entrance_;

    // The piece that was started last, with its track and its file. Other code may play something else on that track
    std::string soundingId_;
    SoundTrack track_;
    AssetRef<Sound> take_;
};

}  // namespace tallivar
