/*
 * Runs one layer of a state machine: moves its time on, tells the events passed, and changes state
 * on request or by transition. The Plan methods don't change state themselves but append steps to
 * steps_, which RunSteps executes in order. While a blend lasts, current_ is the visit being left
 * and next_ the one being entered; transitions, clips and events follow Main, which is next_ if
 * there is one. Behaviours and listeners may call back into the layer at many points, so begun_,
 * requests_ and the visit numbers are compared again after such calls.
 */
#include "engine/animation/machines/MachineLayer.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/animation/machines/MachineRun.h"

namespace tallivar {
namespace {

constexpr int none = MachineState::none;
constexpr int mostTransitionsAnUpdate = 8;
constexpr double slack = 1e-5;  // tolerance for rounding errors in sums of frame times

}  // namespace

MachineLayer::MachineLayer(MachineRun& run, const MachineLayerPlan& plan, int index)
    : showings(plan.states.size()), run_(&run), plan_(&plan), index_(index) {
    Rebind();
}

// Emptying steps_ ends a RunSteps loop that is still going on further up the stack. visits_ goes
// on counting, so that an interrupted update doesn't take the new visit for the one it was working
// on.
void MachineLayer::Rebind() {
    current_ = {.state = plan_->EntryOf(0), .number = ++visits_};
    next_ = {};
    begun_ = false;
    weight = plan_->weight;
    request_.reset();
    steps_.clear();
    stepsDone_ = 0;
}

// A second request before the next update replaces the first. requests_ lets GoOn notice one made
// during its own steps.
void MachineLayer::Request(int stateOrGroup, float time, float blend) {
    request_ = Destination{plan_->EntryOf(stateOrGroup), time, blend};
    ++requests_;
}

// Every call to game code may rebind the machine. "begun_" is then false, and the rest of the update is skipped.
void MachineLayer::Update(float seconds, bool withUpdateSteps) {
    // In an update called from a behaviour, this finishes the change of state that the outer
    // update had begun.
    RunSteps();
    // A state entered during this update gets its first OnUpdate in the next one. Numbers start at
    // 1, so 0 matches no visit.
    const int visitsBefore[] = {begun_ ? current_.number : 0, next_.number};
    const bool followedRequest = begun_ ? GoOn(seconds) : Begin();
    if (!followedRequest) TakeTransitions();
    // A state entered just now hasn't been shown by GoOn, so its first moment and the events there
    // would otherwise wait for the next update.
    if (Main().told == EventWalk::beforeStart) ShowMain();
    if (!withUpdateSteps) return;
    for (const int number : visitsBefore) RunUpdateSteps(number);
}

// A request made before the first update replaces the plan's first state, which is then not
// entered at all. Its time is kept and its blend ignored.
bool MachineLayer::Begin() {
    begun_ = true;
    const std::optional<Destination> request = std::exchange(request_, std::nullopt);
    if (request) current_ = {.state = request->state, .time = request->time, .number = ++visits_};
    PlanEnter(current_.state, none);
    RunSteps();
    return request.has_value();
}

bool MachineLayer::GoOn(float seconds) {
    RunTime(seconds);
    ShowMain();
    // A Play from OnLeave takes effect in the next update.
    const int requestsBefore = requests_;
    // Frame times that add up to 0.299995 still complete a blend of 0.3.
    if (next_ && blended_ + slack >= blend_) {
        PlanArrival(current_.state, next_.state);
        RunSteps();
    }
    if (!begun_ || !request_ || requests_ != requestsBefore) return false;
    Follow(*std::exchange(request_, std::nullopt));
    return true;
}

StateInfo MachineLayer::Info(const Visit& visit) const {
    if (!visit) return {};
    const MachineState& state = plan_->states[visit.state];
    const PlayedPart& part = showings[visit.state].part;
    const float speed = SpeedOf(state);
    // A part of 3 seconds at speed -2 lasts 1.5 seconds. At speed 0 the length is infinite, so
    // that TimeOf adds nothing for its seconds.
    const float length = speed == 0 ? std::numeric_limits<float>::infinity() : part.Length() / std::abs(speed);
    return {state.name, state.path, state.tag, static_cast<float>(visit.time), length, speed, part.loop};
}

float MachineLayer::MomentOf(const Visit& visit) const {
    const PlayedPart& part = showings[visit.state].part;
    return part.MomentAt(visit.time * part.Length());
}

float MachineLayer::TimeOfEvent(std::uint32_t name) const {
    const Showing& showing = showings[Main().state];
    const auto event = std::ranges::find(showing.events, name, &KeyedEvent::hash);
    return event == showing.events.end() ? 0.5f : (event->time - showing.part.first) / showing.part.Length();
}

float MachineLayer::TimeOf(const StateTime& moment) const {
    const float time = moment.eventHash ? TimeOfEvent(moment.eventHash) : moment.normalised;
    return moment.seconds == 0 ? time : time + moment.seconds / Info(Main()).length;
}

float MachineLayer::SpeedOf(const MachineState& state) const {
    return state.speedValue == none ? state.speed : static_cast<float>(run_->values[state.speedValue]);
}

void MachineLayer::RunTime(float seconds) {
    for (Visit* visit : {&current_, &next_}) {
        if (!*visit) continue;
        // 0.1 seconds at speed 2 in a part of 0.5 seconds add 0.4. The time isn't wrapped here, so
        // it can grow past 1, or fall below 0 at a negative speed.
        visit->time += static_cast<double>(seconds) * SpeedOf(plan_->states[visit->state]) / showings[visit->state].part.Length();
    }
    blended_ += std::abs(seconds);
}

// Writes the values first, so that listeners to the end of a clip find them updated. Clips don't blend: only that of the main state is
// shown.
void MachineLayer::ShowMain() {
    if (!begun_) return;
    const Visit& main = Main();
    const AssetRef<Clip>& clip = plan_->states[main.state].clip;
    if (clip && weight > 0) run_->ShowClip(clip, MomentOf(main), main.told == EventWalk::beforeStart);
    TellEvents();
}

void MachineLayer::TellEvents() {
    if (!begun_) return;
    Visit& main = next_ ? next_ : current_;
    const Showing& showing = showings[main.state];
    const double played = main.time * showing.part.Length();
    // In a new visit the walk starts just before the present moment: an event exactly there is
    // told, but those before a later starting time are skipped.
    const double told = main.told == EventWalk::beforeStart ? EventWalk::JustBefore(played) : main.told;
    // Stored before any listener runs, so that a nested update goes on from here and doesn't tell
    // the same events again.
    main.told = played;
    if (showing.events.empty()) return;

    EventWalk walk(showing.events, showing.part, told, played);
    for (const int number = main.number; Main().number == number;) {
        const std::optional<EventWalk::Passed> passed = walk.Next();
        if (!passed) return;
        if (passed->event) run_->Tell(*passed->event);
    }
}

void MachineLayer::RunUpdateSteps(int visitNumber) {
    for (size_t i = 0;; ++i) {
        // Looked up anew for each behaviour, because the previous one may have ended the visit or
        // moved it from next_ to current_.
        const Visit& visit = current_.number == visitNumber ? current_ : next_;
        if (!visit || visit.number != visitNumber) return;
        const std::vector<int>& behaviours = plan_->states[visit.state].behaviours;
        if (i >= behaviours.size()) return;
        run_->Call(&StateBehaviour::OnUpdate, behaviours[i], Info(visit), index_);
    }
}

void MachineLayer::Follow(Destination request) {
    if (request.blend > 0) {
        PlanTransition(request);
    } else {
        PlanPlay(request);
    }
    RunSteps();
}

// Transitions without blending can follow one another within one update, up to the limit, which
// keeps a circle of them from looping forever. One that blends ends the round, and a waiting
// request goes first.
void MachineLayer::TakeTransitions() {
    for (int taken = 0; taken < mostTransitionsAnUpdate && begun_ && !request_; ++taken) {
        const MachineTransition* transition = FirstThatHolds();
        if (!transition) return;
        for (const MachineTransition::Condition& condition : transition->conditions) run_->SpendTrigger(condition.value);
        PlanTransition({plan_->EntryOf(transition->target), 0, transition->over});
        RunSteps();
        if (transition->over > 0) return;
    }
}

const MachineTransition* MachineLayer::FirstThatHolds() const {
    const int main = Main().state;
    for (const MachineTransition& transition : plan_->fromAny) {
        // Without "again", a target group also counts as reached while the layer is in one of its
        // members. Otherwise the transition would restart the state as long as its conditions
        // hold.
        if (Holds(transition) && (transition.again || !plan_->IsWithin(main, transition.target))) return &transition;
    }
    return FirstOutOf(main);
}

// A group's transitions are checked before those of its members, as are those from any state.
const MachineTransition* MachineLayer::FirstOutOf(int stateOrGroup) const {
    if (stateOrGroup == none) return nullptr;
    const MachineState& state = plan_->states[stateOrGroup];
    if (const MachineTransition* outer = FirstOutOf(state.group)) return outer;
    for (const MachineTransition& transition : state.transitions) {
        if (Holds(transition)) return &transition;
    }
    return nullptr;
}

bool MachineLayer::Holds(const MachineTransition& transition) const {
    if (transition.after && Main().time + slack < TimeOf(*transition.after)) return false;
    return std::ranges::all_of(transition.conditions, [&](const auto& condition) { return condition.Holds(run_->values); });
}

// A blend still in progress is completed first. If A blends into B and C interrupts, the steps
// are: leave A, arrive in B, begin C, enter C. B is left when the blend into C ends, or at once if
// there is none. Begin must precede the Enter steps, which pass on the info of the main visit.
void MachineLayer::PlanTransition(Destination to) {
    const int from = Main().state;
    if (next_) PlanArrival(current_.state, from);
    steps_.push_back({Step::Kind::Begin, 0, to});
    PlanEnter(to.state, from);
    if (to.blend <= 0) PlanArrival(from, to.state);
}

// Unlike a transition without blending, this leaves the old state before it enters the new one.
void MachineLayer::PlanPlay(Destination to) {
    const int from = Main().state;
    if (next_) PlanArrival(current_.state, from);
    steps_.push_back({Step::Kind::Begin, 0, to});
    PlanArrival(from, to.state);
    PlanEnter(to.state, from);
}

// Leaves the current state and each group around it that doesn't contain the new one. Then the new state is current.
void MachineLayer::PlanArrival(int from, int to) {
    PlanSteps(Step::Kind::Leave, from);
    for (int group = plan_->states[from].group; group != none && !plan_->IsWithin(to, group); group = plan_->states[group].group) {
        PlanSteps(Step::Kind::Leave, group);
    }
    steps_.push_back({Step::Kind::Arrive, 0, {}});
}

void MachineLayer::PlanEnter(int state, int from) {
    PlanEnterGroups(plan_->states[state].group, from);
    PlanSteps(Step::Kind::Enter, state);
}

// Calls PlanEnter for the group, which first comes back here for the next group outwards, so the
// outermost is entered first. Groups that already contain the old state aren't entered again; with
// none as the old state, all are.
void MachineLayer::PlanEnterGroups(int group, int from) {
    if (group != none && !plan_->IsWithin(from, group)) PlanEnter(group, from);
}

void MachineLayer::PlanSteps(Step::Kind kind, int stateOrGroup) {
    for (const int behaviour : plan_->states[stateOrGroup].behaviours) steps_.push_back({kind, behaviour, {}});
}

// The step is copied and counted before it runs, because a behaviour may add steps or run a nested
// update that empties the list. The outer loop then finds nothing left and ends.
void MachineLayer::RunSteps() {
    while (stepsDone_ < steps_.size()) Run(Step(steps_[stepsDone_++]));
    steps_.clear();
    stepsDone_ = 0;
}

void MachineLayer::Run(const Step& step) {
    switch (step.kind) {
        case Step::Kind::Begin:
            next_ = {.state = step.destination.state, .time = step.destination.time, .number = ++visits_};
            blend_ = step.destination.blend;
            blended_ = 0;
            break;
        case Step::Kind::Enter: run_->Call(&StateBehaviour::OnEnter, step.behaviour, Info(Main()), index_); break;
        case Step::Kind::Leave: run_->Call(&StateBehaviour::OnLeave, step.behaviour, Info(current_), index_); break;
        case Step::Kind::Arrive: current_ = std::exchange(next_, {}); break;
    }
}

}  // namespace tallivar
