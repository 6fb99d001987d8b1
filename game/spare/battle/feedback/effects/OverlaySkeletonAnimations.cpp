/*
 * Opens an overlay when a figure's animation enters a time window and closes it when the window is
 * left. The shared template does both, and its argument selects the view.
 */
#include "engine/core/fields/Fields.h"
#include "game/spare/presentation/figures/SkeletonWindows.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/overlays/PlainOverlays.h"

namespace tallivar {
namespace {

// A window needs only its range, because the view is the same for all windows of a component.
struct OverlayWindow {
    static void Describe(Fields<OverlayWindow>& f) { f("range", &OverlayWindow::range); }

    ValidRange range;
};

// Shows an overlay while the animation of the figure on the same object is within a time range.
template <class View>
class OverlaySkeletonAnimation : public SkeletonWindows<OverlayWindow> {
    void Enter(const OverlayWindow&, float) override {
        TopUILayer::instance()->manager->OpenTop(View::Instance(), std::make_shared<AnimationMotion>());
    }
    void Leave(const OverlayWindow&) override {
        // The layer may be gone by now, and then there is nothing to close.
        if (const TopUILayer* layer = TopUILayer::CurrentInstance()) layer->manager->Close(View::Instance());
    }
};

class OpenCrackMaskSkeletonAnimation final : public OverlaySkeletonAnimation<UI_Top_CrackMask> {
public:
    // Binds the inherited windows to a field name of this component.
    static void Describe(Fields<OpenCrackMaskSkeletonAnimation>& f) { f("openCrackMaskInfos", &OpenCrackMaskSkeletonAnimation::windows); }
};
REGISTER(OpenCrackMaskSkeletonAnimation);

class OpenDashMaskSkeletonAnimation final : public OverlaySkeletonAnimation<UI_Top_DashMask> {
public:
    static void Describe(Fields<OpenDashMaskSkeletonAnimation>& f) { f("openDashMaskInfos", &OpenDashMaskSkeletonAnimation::windows); }
};
REGISTER(OpenDashMaskSkeletonAnimation);

}  // namespace
}  // namespace tallivar
