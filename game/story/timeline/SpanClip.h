#pragma once

#include <utility>

#include "engine/core/scene/SceneObject.h"
#include "engine/timeline/BaseTimelineBehaviour.h"

namespace tallivar {

// A clip that starts something and must end it. `Finish` is called once after `Begin`: at the clip's end, on a skip, or when the timeline
// is stopped.
class SpanClip : public BaseTimelineBehaviour {
public:
    void OnStart(const Playhead&) final {
        isUnderWay_ = true;
        Begin();
    }
    void OnEnd(const Playhead&) override { FinishOnce(); }
    void OnSkip() override { FinishOnce(); }
    void OnDestroyed() override { FinishOnce(); }

protected:
    virtual void Begin() {}
    virtual void Finish() {}

    // The object to which the track is bound, directly or through one of its components. Null if there is none.
    SceneObject* BoundObject() const {
        const Ref<Component> component = bound.As<Component>();
        return component ? &component->GetObject() : bound.As<SceneObject>().Get();
    }

private:
    void FinishOnce() {
        if (std::exchange(isUnderWay_, false)) Finish();
    }

    bool isUnderWay_ = false;
};

}  // namespace tallivar
