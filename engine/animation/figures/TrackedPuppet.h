#pragma once

#include <string>
#include <string_view>

#include "engine/animation/figures/Puppet.h"
#include "engine/animation/figures/Tracks.h"

namespace tallivar {

// A figure whose time comes from its own tracks: what Figure and FigureImage have in common.
// A new Initialise starts the tracks afresh, without their listeners, and plays "animation".
class TrackedPuppet : public Puppet {
public:
    Tracks& GetTracks();

    // What track 0 plays; setting it plays with the loop flag. The empty name clears the track.
    std::string_view Animation() const;
    void SetAnimation(std::string_view name);
    bool loop = false;
    float timeScale = 1;

    // Both can be called from outside, also while the component is switched off.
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
