#include "engine/tween/Tweening.h"

#include <algorithm>
#include <limits>

#include "engine/core/time/Time.h"

namespace tallivar {

Tweening::Tweening() : startedInFrame_(Time::Frame()) {}

bool Tweening::HasTarget(const Object& target) const {
    return std::ranges::any_of(targets_, [&](const Ref<Object>& mine) { return mine.Get() == &target; });
}

void Tweening::Play() {
    if (complete_) return Restart();
    if (playing_) return;
    playing_ = true;
    startedInFrame_ = Time::Frame();
}

void Tweening::Pause() {
    if (!playing_) return;
    playing_ = false;
    if (std::exchange(playTold_, false)) Tell(TweenMoment::Pause);
}

void Tweening::Restart() {
    ++steerings_;
    playing_ = true;
    startedInFrame_ = Time::Frame();
    BackToStart();
}

void Tweening::Rewind() {
    ++steerings_;
    playing_ = false;
    const bool hadMoved = elapsed_ > 0 || underWay_;
    BackToStart();
    if (hadMoved) Tell(TweenMoment::Rewind);
}

void Tweening::Complete() {
    if (complete_ || loops == Tween::forEver) return;
    ++steerings_;
    MoveTo(Duration());
}

void Tweening::Kill() {
    ++steerings_;
    killed_ = true;
    playing_ = false;
}

void Tweening::Advance(float seconds) {
    if (playing_) MoveTo(std::max(0.0, elapsed_ + static_cast<double>(seconds) * speed));
}

bool Tweening::IsAlive() const {
    return !killed_ && std::ranges::all_of(targets_, [](const Ref<Object>& target) { return target.Get() != nullptr; });
}

double Tweening::Duration() const {
    if (loops == Tween::forEver && RoundLength() > 0) return std::numeric_limits<double>::infinity();
    return delay + RoundLength() * std::max(loops, 1);
}

void Tweening::BecomeMember() {
    isMember_ = true;
    kept = true;
    loops = std::max(loops, 1);
}

void Tweening::MoveTo(double elapsed) {
    if (!IsAlive()) return;
    const bool over = elapsed + Time::tolerance >= Duration();
    if (over && complete_) return;

    const double played = elapsed - delay;
    if (played + Time::tolerance < 0) BackToStart();
    elapsed_ = std::clamp(elapsed, 0.0, Duration());
    complete_ = false;
    if (played + Time::tolerance < 0 || !Begin()) return;

    const double length = RoundLength();
    const int round = over ? (length > 0 ? loops - 1 : 0) : static_cast<int>((played + Time::tolerance) / length);
    if (!PassRoundsUpTo(round)) return;
    if (!ShowInRound(over ? 1 : std::max(0.0, played / length - round))) return;
    if (TellStep() && over) Finish();
}

void Tweening::BackToStart() {
    elapsed_ = 0;
    round_ = 0;
    complete_ = false;
    playTold_ = false;
    if (std::exchange(underWay_, false) && IsAlive()) ShowStart();
}

bool Tweening::Begin() {
    underWay_ = true;
    if (!std::exchange(started_, true)) {
        ReadStart();
        if (!Tell(TweenMoment::Start)) return false;
    }
    return std::exchange(playTold_, true) || Tell(TweenMoment::Play);
}

// Each loop is played to its end, even if a long frame jumps over it, because a sequence may have members there.
bool Tweening::PassRoundsUpTo(int round) {
    while (round_ < round) {
        if (!ShowInRound(1)) return false;
        ++round_;
        if (!Tell(TweenMoment::LoopEnd)) return false;
        if (loopKind == LoopKind::StartOver) ShowStart();
        if (!IsAlive()) return false;
    }
    round_ = round;
    return true;
}

bool Tweening::ShowInRound(double share) {
    const int before = steerings_;
    const bool backwards = loopKind == LoopKind::BackAndForth && round_ % 2 == 1;
    const auto along = static_cast<float>(backwards ? 1 - share : share);
    Show(curve ? curve->Evaluate(along) : Eased(ease, along));
    return steerings_ == before && IsAlive();
}

void Tweening::Finish() {
    const int before = steerings_;
    complete_ = true;
    playing_ = false;
    if (Tell(TweenMoment::LoopEnd)) Tell(TweenMoment::Complete);
    if (!kept && steerings_ == before) Kill();
}

// A listener to Step may complete the tween. It isn't notified of that last write, otherwise it would complete it again, endlessly.
bool Tweening::TellStep() {
    if (std::exchange(tellingStep_, true)) return true;
    const bool undisturbed = Tell(TweenMoment::Step);
    tellingStep_ = false;
    return undisturbed;
}

bool Tweening::Tell(TweenMoment moment) {
    const int before = steerings_;
    News(moment).Raise();
    return steerings_ == before && IsAlive();
}

}  // namespace tallivar
