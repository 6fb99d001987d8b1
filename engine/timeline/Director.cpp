#include "engine/timeline/Director.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"
#include "engine/timeline/ControlClip.h"
#include "engine/timeline/TimelineGraph.h"

namespace tallivar {

// All directors that have a graph, in the order of playing. One that starts during a pass joins the next one.
class Directors {
public:
    void Add(Director& director) { entries_.push_back({director, director.run_}); }

    void Tick() {
        for (std::size_t i = 0, count = entries_.size(); i < count; ++i) {
            if (!IsOver(entries_[i])) entries_[i].director->Tick();
        }
        std::erase_if(entries_, IsOver);
    }

private:
    struct Entry {
        Ref<Director> director;
        std::uint64_t run;
    };

    static bool IsOver(const Entry& entry) { return !entry.director || entry.director->run_ != entry.run; }

    std::vector<Entry> entries_;
};

FILL_PLACE(Timelines, [] {
    if (Directors* directors = TheIfAny<Directors>()) directors->Tick();
});

// Used while hooks run. Keeps the graph's memory whatever the hooks do to the director, and marks the director as evaluating.
class Director::Evaluation {
public:
    explicit Evaluation(Director& director)
        : graph(director.graph_), director_(director), wasEvaluating_(std::exchange(director.evaluating_, true)) {}
    Evaluation(const Evaluation&) = delete;
    ~Evaluation() { director_.evaluating_ = wasEvaluating_; }

    const std::shared_ptr<TimelineGraph> graph;

private:
    Director& director_;
    bool wasEvaluating_;
};

void Director::Describe(Fields<Director>& f) {
    f("timeline", &Director::timeline);
    f("bindings", &Director::bindings_);
    f("references", &Director::references_);
    f.Operation("Play", &Director::Play);
    f.Operation("Resume", &Director::Resume);
    f.Operation("Pause", &Director::Pause);
    f.Operation("Stop", &Director::Stop);
}
REGISTER(Director);

void Director::Bind(std::string_view trackName, Object* target) { bindings_[std::string(trackName)] = target; }

Object* Director::Binding(std::string_view trackName) const {
    const auto found = bindings_.find(trackName);
    return found == bindings_.end() ? nullptr : found->second.Get();
}

void Director::SetReference(std::string_view name, SceneObject* target) { references_[std::string(name)] = target; }

SceneObject* Director::Reference(std::string_view name) const {
    const auto found = references_.find(name);
    return found == references_.end() ? nullptr : found->second.Get();
}

std::vector<Director*> Director::NestedDirectors() const {
    std::vector<Director*> nested;
    if (!timeline) return nested;
    for (const TimelineTrack& track : timeline->Tracks()) {
        for (const auto& clip : track.clips) {
            const auto* control = dynamic_cast<const ControlClip*>(clip.get());
            if (Director* played = control ? control->PlayedFor(*this) : nullptr) nested.push_back(played);
        }
    }
    return nested;
}

double Director::Duration() const {
    if (graph_) return graph_->GetTimeline().Duration();
    return timeline ? timeline->Duration() : 0;
}

void Director::Play() {
    if (graph_) return Resume();
    if (!timeline || !Enabled() || !GetObject().IsActive()) return;
    playing_ = true;
    The<Directors>().Add(*this);
    BuildGraph();
}

void Director::Resume() { playing_ = HasGraph(); }

void Director::Pause() {
    if (!std::exchange(playing_, false)) return;
    paused.Raise(*this);
    // Inside an evaluation the pause step is delayed until its end. Otherwise a clip near the timeline's end would end twice.
    if (!evaluating_ && !playing_) PauseStep(lastDelta_);
}

void Director::Stop() {
    if (!graph_) return;
    const std::uint64_t run = run_;
    playing_ = false;
    if (!evaluating_) PauseStep(lastDelta_);
    if (run == run_) Rewind();
}

void Director::Evaluate() {
    if (!graph_ || evaluating_) return;
    Evaluation(*this).graph->FrameStep(std::min(time_, Duration()), 0);
}

void Director::Rebuild() {
    if (!graph_) return;
    if (!timeline) return Stop();
    BuildGraph();
}

void Director::BuildGraph() {
    const auto old = std::exchange(graph_, std::make_shared<TimelineGraph>(*this, timeline));
    speed_ = 1;
    lastDelta_ = 0;
    isFirstTick_ = true;
    const Evaluation evaluation(*this);
    if (old) old->Abandon();
    evaluation.graph->Create();
}

// Clips are notified last, so that they find the director stopped.
void Director::Rewind() {
    const auto old = std::move(graph_);
    ++run_;
    time_ = 0;
    playing_ = false;
    led_ = false;
    markersPostedAt_.reset();
    old->Abandon();
}

void Director::Tick() {
    if (led_) return;
    const float deltaTime = Time::Delta() * speed_;
    TickTo(isFirstTick_ ? time_ : time_ + deltaTime, deltaTime);
}

void Director::TickTo(double time, float deltaTime) {
    if (!playing_ || evaluating_) return;
    const Evaluation evaluation(*this);
    TimelineGraph& graph = *evaluation.graph;
    const double duration = Duration();
    time = std::clamp(time, 0.0, duration);

    // The first tick also triggers the markers exactly at its time, unless the previous graph has done so.
    const bool includesOwnTime = std::exchange(isFirstTick_, false) && markersPostedAt_ != time_;
    const double after = includesOwnTime ? std::nextafter(std::min(time_, time), -HUGE_VAL) : time_;
    const std::uint64_t run = run_;
    time_ = time;
    markersPostedAt_ = time;
    lastDelta_ = deltaTime;

    graph.FrameStep(time, deltaTime);
    if (run == run_) PostMarkers(graph.GetTimeline(), after, time);
    if (graph.IsAbandoned()) return;

    if (!playing_) {
        PauseStep(deltaTime);
    } else if (time == duration && time_ == time) {
        graph.EndAll(time, deltaTime);
        if (run == run_) Rewind();
    }
}

void Director::PostMarkers(const Timeline& played, double after, double upTo) {
    const std::uint64_t run = run_;
    for (const Timeline::PlacedMarker& placed : played.MarkersInOrder()) {
        if (placed.marker->time > upTo || run != run_) return;
        if (placed.marker->time > after) Post(placed);
    }
}

void Director::Post(const Timeline::PlacedMarker& placed) {
    const Ref<Object> bound = placed.track ? Binding(placed.track->name) : &GetObject();
    const Ref<Component> component = bound.As<Component>();
    const Ref<SceneObject> object = component ? &component->GetObject() : bound.As<SceneObject>().Get();
    const std::uint64_t run = run_;
    for (std::size_t i = 0; object && i < object->Components().size() && run == run_; ++i) {
        auto* receiver = dynamic_cast<MarkerReceiver*>(object->Components()[i].get());
        if (receiver) Guarded(object->Name(), [&] { receiver->OnNotify(this, placed.marker, bound.Get()); });
    }
}

// A pause in the middle ends nothing. Within a frame of the end, it ends every clip.
void Director::PauseStep(float deltaTime) {
    if (graph_ && time_ + deltaTime > Duration()) Evaluation(*this).graph->EndAll(time_, deltaTime);
}

}  // namespace tallivar
