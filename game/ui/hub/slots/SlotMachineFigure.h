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

// The machine in its window. It only shows a turn that has been drawn already.
class SlotMachineFigure final : public Component {
public:
    static void Describe(Fields<SlotMachineFigure>& f);

    Ref<SkeletonGraphicAnimationController> body;  // idle, start, spinning, stopping, won, reset
    std::vector<Ref<Picture>> reels;
    std::vector<AssetRef<Sprite>> symbols;  // from 1
    float loopTime = 2;

    // `onShown` is called when the symbols have been read, unless the spin is cut short.
    void Spin(const LaohujiRewardVO& result, std::function<void()> onShown);

    // Both end a spin and its sound: with the lever going up, or at once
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
