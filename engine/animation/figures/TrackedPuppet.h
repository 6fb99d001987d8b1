#pragma once

#include <string>
#include <string_view>

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/figures/Tracks.h"

namespace tallivar {

// A figure that is animated by its own tracks: the common base of Figure and FigureImage. Initialise resets the tracks, removes their
// listeners, and plays the animation that the field "animation" names.
class TrackedPuppet : public Puppet {
public:
    Tracks& GetTracks();

    // The animation that is playing on track 0. SetAnimation plays another one, repeatedly if "loop" is set. The empty name clears the
    // track.
    std::string_view Animation() const;
    void SetAnimation(std::string_view name);
    bool loop = false;
    float timeScale = 1;

    // Update advances the tracks, and MakeMesh builds the quads to draw. Other code may call both, even while the component is disabled.
    virtual void Update(float seconds);
    virtual void MakeMesh() = 0;

    static void Describe(Fields<TrackedPuppet>& f);

protected:
    ~TrackedPuppet() = default;

    void OnBuilt() override;

private:
    Tracks tracks_;
    std::string animation_;
};

}  // namespace tallivar
