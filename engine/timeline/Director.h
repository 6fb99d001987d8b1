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

// Plays a timeline, on game time. It is stopped, playing or paused; unless stopped it has a graph: its own copies of the clips.
//
//                 stopped                   playing                        paused
//     Play        builds a graph, plays     -                              goes on
//     Resume      -                         -                              goes on
//     Pause       -                         pauses, raises "paused"        -
//     Stop        -                         the graph goes, time 0         the same
//     Evaluate    -                         runs the clips at this time    the same
//     Rebuild     -                         a new graph at this time       the same, stays paused
//
// Pausing and stopping end no clip, unless the timeline is within a frame of its end. One that has finished is stopped, and so is one
// that is switched off. Clips and receivers may call all of this; after Stop no further hook runs.
class Director : public Component {
public:
    // What it plays. Changes count from the next graph.
    AssetRef<Timeline> timeline;
    Event<Director&> paused;

    // Tracks are bound by name, to a scene object or a component.
    void Bind(std::string_view trackName, Object* target);
    Object* Binding(std::string_view trackName) const;
    // A timeline can't point into a scene, so its clips name what they need and the director knows it.
    void SetReference(std::string_view name, SceneObject* target);
    SceneObject* Reference(std::string_view name) const;
    // The directors that the timeline's control clips play.
    std::vector<Director*> NestedDirectors() const;

    void Play();
    void Resume();
    void Pause();
    void Stop();
    // Once, with a delta of 0 and without markers.
    void Evaluate();
    void Rebuild();

    // A stopped director answers "paused" too.
    bool IsPaused() const { return !playing_; }
    bool HasGraph() const { return graph_ != nullptr; }

    // A new time is where the next frame goes on from; markers that were jumped over stay silent.
    double Time() const { return time_; }
    void SetTime(double seconds) { time_ = seconds; }
    double Duration() const;
    // Belongs to the graph: a new one has 1.
    float RootSpeed() const { return speed_; }
    void SetRootSpeed(float speed) { speed_ = speed; }

    void OnDisabled() override { Stop(); }
    static void Describe(Fields<Director>& f);

private:
    friend class ControlClip;
    friend class Directors;
    class Evaluation;

    void BuildGraph();
    void Rewind();

    // One frame: by the game's clock, or to a time that a control clip names.
    void Tick();
    void TickTo(double time, float deltaTime);
    void PostMarkers(const Timeline& played, double after, double upTo);
    void Post(const Timeline::PlacedMarker& placed);
    void PauseStep(float deltaTime);

    std::map<std::string, Ref<Object>, std::less<>> bindings_;
    std::map<std::string, Ref<SceneObject>, std::less<>> references_;

    std::shared_ptr<TimelineGraph> graph_;  // shared with the evaluation that is under way
    double time_ = 0;
    float speed_ = 1;
    float lastDelta_ = 0;
    bool playing_ = false;
    bool isFirstTick_ = false;
    bool evaluating_ = false;
    bool led_ = false;                       // by a control clip, instead of the clock
    std::uint64_t run_ = 0;                  // counts the stops, so a hook's Stop and Play is told from its Rebuild
    std::optional<double> markersPostedAt_;  // the time of the last tick of this run
};

}  // namespace tallivar
