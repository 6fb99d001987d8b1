/*
 * Plays clips on the objects below a component. Play binds a clip to its targets and marks it as
 * playing. Update then advances each playing clip, writes its values and raises the events that it
 * passed. Play and Stop increase steerings_, by which Advance notices that a callback has steered
 * the clip it is working on.
 */
#include "engine/animation/clips/ClipPlayer.h"

#include <algorithm>

#include "engine/animation/EventOperations.h"
#include "engine/animation/clips/BoundClip.h"
#include "engine/core/Log.h"
#include "engine/core/scene/Roster.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"

namespace tallivar {
namespace {

// The pointer is passed by value, so the binding lives until Show returns, even if an object
// activated by it calls Play and bound_ is replaced.
void ShowNow(std::shared_ptr<BoundClip> bound, const ClipState& state) { bound->Show(state.GetClip()->Whole().MomentAt(state.Time())); }

}  // namespace

float ClipState::Length() const { return clip_->length; }

void ClipState::Stop() {
    playing_ = false;
    time_ = 0;
    ++steerings_;
}

ClipState& ClipPlayer::AddClip(const AssetRef<Clip>& clip, std::string_view name) {
    if (name.empty()) name = clip->Name();
    ClipState* state = State(name);
    if (!state) return *states_.emplace_back(std::make_unique<ClipState>(std::string(name), clip));
    // The state object is kept, so references to it stay valid. Its binding has to go, because it
    // was made for the tracks of the old clip. Adding the same clip again changes nothing, and it
    // goes on playing.
    if (state->clip_ != clip) {
        state->Stop();
        state->clip_ = clip;
        state->bound_ = nullptr;
    }
    return *state;
}

ClipState* ClipPlayer::State(std::string_view name) {
    const auto found = std::ranges::find(states_, name, &ClipState::name_);
    return found == states_.end() ? nullptr : found->get();
}

std::vector<AssetRef<Clip>> ClipPlayer::Clips() const {
    std::vector<AssetRef<Clip>> clips;
    for (const auto& state : states_) clips.push_back(state->clip_);
    return clips;
}

// Destroys all states, so references from AddClip and State become invalid. Null entries are
// skipped, and of several clips with the same name the last one remains.
void ClipPlayer::SetClips(const std::vector<AssetRef<Clip>>& clips) {
    states_.clear();
    for (const AssetRef<Clip>& clip : clips) {
        if (clip) AddClip(clip);
    }
}

bool ClipPlayer::Play(std::string_view name, ClipPlayMode mode) {
    ClipState* state = name.empty() && !states_.empty() ? states_.front().get() : State(name);
    if (!state) {
        Log::WarningOnce("{0} has no clip \"{1}\"", GetObject().Name(), name);
        return false;
    }
    for (const auto& other : states_) {
        // This loop also meets the clip to be played. If it is playing, Stop returns it to time 0.
        // If not, its time is left alone, so that a time set before Play is kept.
        if (other->playing_ && (mode == ClipPlayMode::StopAll || other->clip_->layer == state->clip_->layer)) other->Stop();
    }
    if (state->bound_ && state->bound_->StillFits(GetObject())) {
        state->bound_->Restart();
    } else {
        state->bound_ = std::make_shared<BoundClip>(state->clip_, GetObject());
    }
    // Makes the next Advance show the current time as it is, without adding the seconds of that
    // frame.
    state->told_ = EventWalk::beforeStart;
    state->playing_ = true;
    ++state->steerings_;
    return true;
}

void ClipPlayer::Stop(std::string_view name) {
    if (ClipState* state = State(name)) state->Stop();
}

void ClipPlayer::Stop() {
    for (const auto& state : states_) state->Stop();
}

bool ClipPlayer::IsPlaying() const { return std::ranges::any_of(states_, &ClipState::playing_); }

void ClipPlayer::Sample() {
    // Counts by index and reads the size anew each time, because showing values may activate
    // objects that add clips, which would invalidate iterators.
    for (size_t i = 0; i < states_.size(); ++i) {
        if (states_[i]->playing_) ShowNow(states_[i]->bound_, *states_[i]);
    }
}

void ClipPlayer::Update(float seconds) {
    for (size_t i = 0; i < states_.size(); ++i) {
        if (states_[i]->playing_) Advance(*states_[i], seconds);
    }
}

void ClipPlayer::Advance(ClipState& state, float seconds) {
    // This reference keeps the events alive during the walk, even if a listener gives the state
    // another clip or removes it.
    const AssetRef<Clip> clip = state.clip_;
    const bool first = state.told_ == EventWalk::beforeStart;
    if (!first) state.time_ += static_cast<double>(seconds) * state.speed;
    const double time = std::max(state.time_, 0.0);
    // The first walk begins just before the time shown, so a clip started at 0.5 doesn't raise its
    // earlier events.
    EventWalk walk(clip->events, clip->Whole(), first ? EventWalk::JustBefore(time) : state.told_, time);
    // Stored before anything is called. If it came later, it would overwrite the mark that a Play
    // from a callback sets.
    state.told_ = time;

    // Objects that the clip activates, and its listeners, may stop it, restart it or remove it from the player.
    const auto undisturbed = [alive = Ref<ClipState>(&state), before = state.steerings_] { return alive && alive->steerings_ == before; };
    ShowNow(state.bound_, state);
    if (!undisturbed()) return;

    // With a length of 0.3, a step from 0.28 to 0.31 ends a clip that doesn't loop. A clip with
    // negative speed ends in its first frame unless a positive time was set before Play.
    const bool over = state.speed < 0 ? time == 0 : !clip->loop && time + EventWalk::slack >= clip->length;
    if (over) {
        // Ended before the events are raised, so listeners find the clip stopped and can play it
        // again. As steerings_ isn't changed here, the last events are still raised.
        state.playing_ = false;
        state.time_ = 0;
    }
    while (undisturbed()) {
        const std::optional<EventWalk::Passed> passed = walk.Next();
        if (!passed) return;
        if (!passed->event) continue;
        onEvent.Raise(*passed->event);
        CallOperations(GetObject(), *passed->event);
    }
}

void ClipPlayer::OnEnabled() {
    The<Roster<ClipPlayer>>().Add(*this);
    if (autoPlay) Play();
}

void ClipPlayer::OnDisabled() {
    The<Roster<ClipPlayer>>().Remove(*this);
    Stop();
}

void ClipPlayer::Check(std::vector<std::string>& faults) const {
    for (const auto& state : states_) BoundClip::Check(*state->clip_, GetObject(), faults);
}

void ClipPlayer::Describe(Fields<ClipPlayer>& f) {
    f("clips", &ClipPlayer::Clips, &ClipPlayer::SetClips);
    f("autoPlay", &ClipPlayer::autoPlay);
    f.Operation("PlayClip", &ClipPlayer::PlayNamed);
}
REGISTER(ClipPlayer);

// Only enabled players are in the roster, so disabled ones don't advance.
FILL_PLACE(Clips, [] { The<Roster<ClipPlayer>>().ForEach([](ClipPlayer& player) { player.Update(Time::Delta()); }); });

}  // namespace tallivar
