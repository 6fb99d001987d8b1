#pragma once

#include <span>
#include <vector>

#include "engine/core/Ref.h"

namespace tallivar {

class Camera;
class Visual;

// Which camera sees what. It is worked out in every frame, drawn or not, or a scripted game would run differently from a played one.
class Culling {
public:
    // The visuals are good until the end of the frame, but may have been switched off meanwhile.
    struct OfCamera {
        Ref<Camera> camera;
        std::vector<const Visual*> visuals;
    };

    void Add(Visual& visual);
    void Remove(Visual& visual);
    // All that are switched on, seen or not.
    std::span<Visual* const> Visuals() const { return visuals_; }

    // Lets each camera look, then tells the watchers what has changed.
    void Look();
    std::span<const OfCamera> All() const { return {cameras_.data(), cameraCount_}; }

private:
    void Cull(OfCamera& culled);
    void TellChanges();

    std::vector<Visual*> visuals_;
    std::vector<OfCamera> cameras_;  // never shrinks, so that the lists keep their memory
    size_t cameraCount_ = 0;
    std::vector<Visual*> changed_;
};

}  // namespace tallivar
