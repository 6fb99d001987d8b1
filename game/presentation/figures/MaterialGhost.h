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
    // How fast a ghost image fades. Within 1 / `fadeSpeed` seconds its strength falls to about a third, and at 2 % it disappears.
    float fadeSpeed = 10;

    // The colour of the ghost images, whose alpha is their strength. With `additive`, an alpha of 0 counts as 1
    Colour color{1, 1, 1, 0};
    bool additive = true;
    float textureFade = 1;  // 0 shows the drawing, 1 only the colour

    // Ghost images are drawn behind the figure. If this is set, whichever is nearer to the camera is drawn in front
    bool sortWithDistanceOnly = false;
    float zOffset = 0;

    // Creates the ghost images. With overwrite false, existing ones are kept.
    void Initialize(bool overwrite);
    void Ghosting(float value) { ghostingEnabled = value > 0; }
    // Can be added as a listener to a figure's events. An event "Ghosting" switches the ghost images on if its whole number is above 0,
    // otherwise off. Its decimal number sets the seconds between two images, and its text their colour.
    void OnEvent(const KeyedEvent& event);
    // Reads a colour such as "#FF8000" or "FF800080". Returns magenta if the text is invalid.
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
