#pragma once

#include "engine/core/Ref.h"

namespace tallivar {

class Director;
class PlayableDirectorSkip;

// A clip's position on its timeline, in seconds.
struct TimelineClip {
    double start = 0;
    double duration = 0;

    double End() const { return start + duration; }
    // How much of the clip has passed at this time: 0 at its start and 1 at its end. Less than 0 before the clip, more than 1 after it.
    double ProgressAt(double time) const { return (time - start) / duration; }
};

// The current frame, as passed to a clip's hooks.
struct Playhead {
    double time = 0;  // the playhead's position on the timeline, in seconds
    float deltaTime = 0;
    float weight = 0;  // 1 from the clip's start until just before its end, otherwise 0
};

// A kind of clip: something that happens during a section of a timeline. Each kind describes its settings, is registered by name, and
// overrides the hooks that it needs. Each play of a director uses its own copy, so nothing is ever written into the timeline.
//
// In each play, a clip starts at most once, ends at most once, and pauses its director at most once. Hooks may call the director.
// Exceptions that leave a hook are logged.
class BaseTimelineBehaviour : public Object {
public:
    // The clip's settings. With "needPause", the director pauses once when the clip's progress reaches "pauseTime". The game must resume
    // it.
    TimelineClip timelineClip;
    bool needPause = false;
    float pauseTime = 0;

    // Set each time the timeline is played: the director, the skip component on its object, and the object that the clip's track is bound
    // to. The last two may be null.
    Ref<Director> director;
    Ref<PlayableDirectorSkip> directorSkip;
    Ref<Object> bound;
    bool pauseOver = false;
    bool IsStart() const { return started_; }
    bool IsEnd() const { return ended_; }

    // Called right before playing starts, when all fields of the clip are set.
    virtual void OnCreated() {}
    // Called in the frame that passes the clip's start.
    virtual void OnStart(const Playhead& playhead) {}
    // Called in each frame that lies completely within the clip.
    virtual void OnUpdate(const Playhead& playhead) {}
    // Called in the frame that passes the clip's end. If the clip was jumped over, it is called when the timeline ends. If the director is
    // stopped, it isn't called.
    virtual void OnEnd(const Playhead& playhead) {}
    // Called if the timeline is skipped after the clip's start and before its end.
    virtual void OnSkip() {}
    // Called at the end of playing, whatever the reason.
    virtual void OnDestroyed() {}

    static void Describe(Fields<BaseTimelineBehaviour>& f);

private:
    friend class TimelineGraph;

    void StartStep(const Playhead& playhead);
    void UpdateStep(const Playhead& playhead);
    void EndStep(const Playhead& playhead);
    void PauseAction(const Playhead& playhead);
    // Makes sure that no more hooks are called and no more events are received.
    void Abandon() { Retire(); }

    bool started_ = false;
    bool ended_ = false;
};

}  // namespace tallivar
