#include "game/ui/components/pages/PageBinding.h"

#include "engine/core/curves/Ease.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {

// ---- Following a controller

void PageBinding::Describe(Fields<PageBinding>& f) { f("controller", &PageBinding::controller); }

UIController* PageBinding::FindController() {
    if (!controller) controller = GetObject().InParents<UIController>(Inactive::Too);
    return controller.Get();
}

void PageBinding::Listen() {
    if (heard_ || !FindController()) return;
    heard_ = controller;
    heard_->onChanged.Add(this, &PageBinding::ControllerSync);
}

void PageBinding::OnEnabled() {
    Listen();
    Sync(Arrival::Enabled);
}

void PageBinding::OnDisabled() {
    if (heard_) heard_->onChanged.Remove(this, &PageBinding::ControllerSync);
    heard_ = nullptr;
}

void PageBinding::Sync(Arrival arrival) { ShowPage(FindController() ? std::string_view(controller->SelectedPageName()) : "", arrival); }

// ---- Gradual changes

void GlidingPageBinding::Describe(Fields<GlidingPageBinding>& f) {
    f.Base<PageBinding>();
    f("mode", &GlidingPageBinding::mode);
    f("lerpDuration", &GlidingPageBinding::lerpDuration);
    f("useUnscaledTime", &GlidingPageBinding::useUnscaledTime);
    f("ease", &GlidingPageBinding::ease);
}

void GlidingPageBinding::OnEnabled() {
    StopGliding();
    PageBinding::OnEnabled();
}

void GlidingPageBinding::Glide(Arrival arrival) {
    const bool atOnce = arrival == Arrival::Enabled || mode == PageApplyMode::SetImmediately || lerpDuration <= 0;
    elapsed_ = 0;
    WantHook(Hook::Frame, !atOnce);
    if (atOnce) ShowShare(1);
}

void GlidingPageBinding::OnFrame() {
    static constexpr Ease curves[] = {Ease::Linear, Ease::QuadIn, Ease::QuadOut, Ease::QuadInOut};
    elapsed_ += useUnscaledTime ? Time::UnscaledDelta() : Time::Delta();
    const float progress = elapsed_ < lerpDuration ? elapsed_ / lerpDuration : 1;
    if (progress == 1) StopGliding();
    ShowShare(Eased(curves[static_cast<int>(ease)], progress));
}

}  // namespace tallivar
