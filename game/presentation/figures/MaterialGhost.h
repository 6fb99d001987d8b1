#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class GhostImage;
class MeshVisual;
struct KeyedEvent;

// Creates fading ghost images of the figure at or below this object while ghosting is on.
class MaterialGhost : public Component {
public:
    bool ghostingEnabled = true;
    float spawnInterval = 1.f / 30;
    int maximumGhosts = 10;
    // The fraction of its strength that a ghost image loses per second.
    float fadeSpeed = 10;

    // Appearance. An additive ghost with alpha 0 has full strength
    Colour color{1, 1, 1, 0};
    bool additive = true;
    float textureFade = 1;  // 0 shows the drawing, 1 only the colour

    // Ghosts are drawn one step behind the figure, unless this is set
    bool sortWithDistanceOnly = false;
    float zOffset = 0;

    // Creates the ghost images. With overwrite false, existing ones are kept.
    void Initialize(bool overwrite);
    void Ghosting(float value) { ghostingEnabled = value > 0; }
    // A listener for a figure's events. "Ghosting" switches it on or off by its whole number. The event's number is the interval, and its
    // text the colour.
    void OnEvent(const KeyedEvent& event);
    // For "#FF8000" or "FF800080". Returns magenta for an invalid text.
    static Colour HexToColor(std::string_view hex);

    void OnStarted() override { Initialize(false); }
    void OnFrame() override;
    void OnDestroyed() override { DestroyGhosts(); }
    static void Describe(Fields<MaterialGhost>& f);

private:
    void Spawn(const MeshVisual& source);
    void DestroyGhosts();

    std::vector<Ref<GhostImage>> pool_;
    size_t poolIndex_ = 0;
    double nextSpawnTime_ = 0;
    Ref<MeshVisual> source_;
};

}  // namespace tallivar
