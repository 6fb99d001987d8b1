#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class Director;
class PlayableDirectorSkip;

// Where a clip lies on its timeline, in seconds.
struct TimelineClip {
    double start = 0;
    double duration = 0;

    double End() const { return start + duration; }
    // 0 at the start, 1 at the end, and beyond them outside.
    double ProgressAt(double time) const { return (time - start) / duration; }
};

// What a clip's hooks learn of the frame.
struct Playhead {
    double time = 0;  // on the timeline, like the clip's start and end
    float deltaTime = 0;
    float weight = 0;  // 1 from the clip's start to before its end, else 0
};

// One kind of clip: something that happens during a stretch of a timeline. A kind describes its settings, is registered by name, and
// overrides the hooks it needs. Each play of a director runs on its own copy, so nothing is ever written into the timeline.
//
// A clip starts, ends and pauses its director at most once in a play. Hooks may call the director back; one that throws is logged.
class BaseTimelineBehaviour : public Object {
public:
    // Settings. With "needPause" the director pauses once, when the clip's progress has reached "pauseTime". The game resumes it.
    TimelineClip timelineClip;
    bool needPause = false;
    float pauseTime = 0;

    // Of this play. The skip component is the one on the director's object, and "bound" is what the track is bound to; both may be none.
    Ref<Director> director;
    Ref<PlayableDirectorSkip> directorSkip;
    Ref<Object> bound;
    bool pauseOver = false;
    bool IsStart() const { return started_; }
    bool IsEnd() const { return ended_; }

    // The copy is complete, and the play about to begin.
    virtual void OnCreated() {}
    // In the frame that passes the clip's start.
    virtual void OnStart(const Playhead& playhead) {}
    // In each frame that lies wholly inside it.
    virtual void OnUpdate(const Playhead& playhead) {}
    // In the frame that passes its end. A clip that was jumped over gets this when the timeline ends; one that is stopped, not at all.
    virtual void OnEnd(const Playhead& playhead) {}
    // The timeline is skipped while the clip has started and not ended.
    virtual void OnSkip() {}
    // The play is over, however it ended.
    virtual void OnDestroyed() {}

    static void Describe(Fields<BaseTimelineBehaviour>& f);

private:
    friend class TimelineGraph;

    void StartStep(const Playhead& playhead);
    void UpdateStep(const Playhead& playhead);
    void EndStep(const Playhead& playhead);
    void PauseAction(const Playhead& playhead);
    // No further hook will come, and no event reaches it any more.
    void Abandon() { Retire(); }

    bool started_ = false;
    bool ended_ = false;
};

}  // namespace tallivar
