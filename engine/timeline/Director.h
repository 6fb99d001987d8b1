#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "engine/timeline/Timeline.h"

namespace tallivar {

class TimelineGraph;

// Plays a timeline on game time. A director is stopped, playing or paused. Unless it is stopped, it has a graph: its own copies of the
// clips.
//
//                 stopped                   playing                        paused
//     Play        builds a graph, plays     -                              continues
//     Resume      -                         -                              continues
//     Pause       -                         pauses, raises "paused"        -
//     Stop        -                         deletes the graph, time 0      the same
//     Evaluate    -                         runs the clips at this time    the same
//     Rebuild     -                         a new graph at this time       the same, stays paused
//
// Pausing and stopping end no clip, unless the timeline is within a frame of its end. A director stops when it has finished and when
// it is disabled. Clips and marker receivers may call all of these functions. After Stop no further hook runs.
class Director : public Component {
public:
    // The timeline to play. If it is changed while the director is playing or paused, the old one goes on until Rebuild, or until the
    // director is stopped and played again.
    AssetRef<Timeline> timeline;
    Event<Director&> paused;

    // Binds the track with this name to a scene object or a component.
    void Bind(std::string_view trackName, Object* target);
    Object* Binding(std::string_view trackName) const;
    // Sets the object for a name that clips use. They can't refer to scene objects directly, because timelines are shared assets.
    void SetReference(std::string_view name, SceneObject* target);
    SceneObject* Reference(std::string_view name) const;
    // The directors that the timeline's control clips play.
    std::vector<Director*> NestedDirectors() const;

    void Play();
    void Resume();
    void Pause();
    void Stop();
    // Runs the clips once for the current time, as if no time had passed. Markers aren't triggered.
    void Evaluate();
    void Rebuild();

    // Whether the director isn't playing. Also true for a stopped one.
    bool IsPaused() const { return !playing_; }
    bool HasGraph() const { return graph_ != nullptr; }

    // The position on the timeline in seconds. After a new one is set, the next frame continues from there. Markers that were jumped over
    // aren't triggered.
    double Time() const { return time_; }
    void SetTime(double seconds) { time_ = seconds; }
    double Duration() const;
    // Sets the speed of playing. It is 1 again after Rebuild, and after each Play that starts a stopped director.
    void SetRootSpeed(float speed) { speed_ = speed; }

    void OnDisabled() override { Stop(); }
    static void Describe(Fields<Director>& f);

private:
    friend class ControlClip;
    friend class Directors;
    class Evaluation;

    void BuildGraph();
    void Rewind();

    // Plays one frame: by the game's clock, or up to a time that a control clip sets.
    void Tick();
    void TickTo(double time, float deltaTime);
    void PostMarkers(const Timeline& played, double after, double upTo);
    void Post(const Timeline::PlacedMarker& placed);
    void PauseStep(float deltaTime);

    std::map<std::string, Ref<Object>, std::less<>> bindings_;
    std::map<std::string, Ref<SceneObject>, std::less<>> references_;

    std::shared_ptr<TimelineGraph> graph_;  // shared with a running update, because a clip may stop the director
    double time_ = 0;
    float speed_ = 1;
    float lastDelta_ = 0;
    bool playing_ = false;
    bool isFirstTick_ = false;
    bool evaluating_ = false;
    bool led_ = false;                       // advanced by another director's control clip instead of the clock
    std::uint64_t run_ = 0;                  // counts the stops, so that an update notices if a hook has stopped the director
    std::optional<double> markersPostedAt_;  // the time up to which this run's markers were triggered
};

}  // namespace tallivar
