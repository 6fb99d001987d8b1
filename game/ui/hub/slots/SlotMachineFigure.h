#pragma once

#include <array>
#include <functional>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Routine.h"
#include "engine/render/Sprite.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

class Picture;
class SkeletonGraphicAnimationController;
struct LaohujiRewardVO;

// The slot machine in its window. It only displays a result that has already been drawn.
class SlotMachineFigure final : public Component {
public:
    static void Describe(Fields<SlotMachineFigure>& f);

    Ref<SkeletonGraphicAnimationController> body;  // clips: idle, start, spinning, stopping, won, reset
    std::vector<Ref<Picture>> reels;
    std::vector<AssetRef<Sprite>> symbols;  // symbol 1 is the first
    float loopTime = 2;

    // Spins the machine's reels until they show this result. `onShown` is called after the player had time to read the symbols, unless the
    // spin is interrupted.
    void Spin(const LaohujiRewardVO& result, std::function<void()> onShown);

    // Stop the machine's reels and their sound. The first function also moves the lever up after a spin
    void PlayReset();
    void Rest();

    void OnDisabled() override { spinSound_.Stop(); }

private:
    Routine PlaySpin(std::array<int, 3> numbers, std::function<void()> onShown);
    Routine PlayClip(int index);
    void DropIn(Picture& reel, int number) const;

    SoundTrack spinSound_;
};

}  // namespace tallivar
