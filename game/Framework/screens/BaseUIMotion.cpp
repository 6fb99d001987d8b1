/*
 * Guards the running state of a motion, while subclasses supply the animation through hooks.
 */
#include "game/Framework/screens/BaseUIMotion.h"

#include "game/Framework/screens/KeshLogic.h"

namespace tallivar {

void BaseUIMotion::SetAsset(KeshComponent* component) { component_ = component; }

KeshComponent* BaseUIMotion::Content() const { return component_.Get(); }

void BaseUIMotion::Play(bool forward) {
    if (running_) return;
    const auto keepAlive = weak_from_this().lock();
    running_ = true;
    OnPlayHandle(forward);
}

void BaseUIMotion::Stop() {
    if (!running_) return;
    running_ = false;
    OnStopHandle();
    Clear();
}

void BaseUIMotion::Finish() {
    const auto keepAlive = weak_from_this().lock();
    running_ = false;
    // Cleared before the event, so that a listener can set the component for the next run without
    // losing it here.
    Clear();
    DispatchEvent(COMPLETE);
}

}  // namespace tallivar
