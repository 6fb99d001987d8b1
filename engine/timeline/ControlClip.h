#pragma once

#include <string>

#include "engine/timeline/BaseTimelineBehaviour.h"

namespace tallivar {

// Plays another object's director from its beginning, synchronised with this one: it is paused and skipped together with this one, and
// stops when the clip ends.
class ControlClip : public BaseTimelineBehaviour {
public:
    // The name of the object whose director this clip plays. Director::SetReference sets which object has that name.
    std::string source;

    // The director that this clip controls when the director "outer" plays the clip. Null if there is none.
    Director* PlayedFor(const Director& outer) const;

    void OnStart(const Playhead& playhead) override;
    void OnUpdate(const Playhead& playhead) override;
    void OnEnd(const Playhead& playhead) override;
    void OnSkip() override;
    void OnDestroyed() override;
    static void Describe(Fields<ControlClip>& f);

private:
    // The director that this clip is controlling now. Null once it has finished or other code has stopped it.
    Director* Led() const;

    Ref<Director> nested_;
};

}  // namespace tallivar
