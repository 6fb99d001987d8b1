#pragma once

#include <string>

#include "engine/timeline/BaseTimelineBehaviour.h"

namespace tallivar {

// Plays another object's director, from its beginning and in step with this one: it waits while this one is paused, is skipped with it,
// and stops when the clip ends.
class ControlClip : public BaseTimelineBehaviour {
public:
    // The other object, as one of the director's references.
    std::string source;

    // The director that this clip plays when "outer" plays the clip, or null.
    Director* PlayedFor(const Director& outer) const;

    void OnStart(const Playhead& playhead) override;
    void OnUpdate(const Playhead& playhead) override;
    void OnEnd(const Playhead& playhead) override;
    void OnSkip() override;
    void OnDestroyed() override;
    static void Describe(Fields<ControlClip>& f);

private:
    // Null once it has finished, or was stopped by other code.
    Director* Led() const;

    Ref<Director> nested_;
};

}  // namespace tallivar
