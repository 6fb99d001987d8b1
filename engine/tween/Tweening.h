#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/core/curves/Curve.h"
#include "engine/tween/Tween.h"

namespace tallivar {

// The implementation behind a Tween handle: delay, loops and listeners. Subclasses define what happens within a loop.
class Tweening : public Object {
public:
    // The tween's settings: see Tween.
    Ease ease = Ease::QuadOut;
    std::optional<Curve> curve;
    float delay = 0;
    int loops = 1;
    LoopKind loopKind = LoopKind::StartOver;
    bool unscaled = false;
    TweenPass pass = TweenPass::Frame;
    float speed = 1;
    bool kept = false;

    void SetTarget(Object& target) { targets_.emplace_back(&target); }
    bool HasTarget(const Object& target) const;
    Event<>& News(TweenMoment moment) { return news_[static_cast<size_t>(moment)]; }

    // Functions that control the tween. They do what Tween describes.
    void Play();
    void Pause();
    void Restart();
    void Rewind();
    void Complete();
    virtual void Kill();
    void Advance(float seconds);

    // Whether the tween still exists, is playing or has completed, and how far it is.
    bool IsAlive() const;
    bool IsPlaying() const { return playing_; }
    bool IsComplete() const { return complete_; }
    bool RunsIn(TweenPass now, long frame) const { return playing_ && pass == now && !isMember_ && frame != startedInFrame_; }
    double Duration() const;
    double Elapsed() const { return elapsed_; }

    // Makes the tween a member of a sequence, which updates it from now on. It then stays after its end, and plays once if it would loop
    // for ever.
    void BecomeMember();
    void MoveTo(double elapsed);
    void BackToStart();

protected:
    Tweening();

    virtual double RoundLength() const = 0;
    virtual void ReadStart() {}
    virtual void Show(float share) = 0;
    virtual void ShowStart() = 0;

    // A number that changes with each call that controls the tween. An update compares it after calling game code, and stops if it has
    // changed.
    int Steerings() const { return steerings_; }

private:
    bool Begin();
    bool PassRoundsUpTo(int round);
    bool ShowInRound(double share);
    void Finish();
    bool TellStep();
    bool Tell(TweenMoment moment);

    std::vector<Ref<Object>> targets_;
    std::array<Event<>, static_cast<size_t>(TweenMoment::Rewind) + 1> news_;

    double elapsed_ = 0;
    int round_ = 0;
    int steerings_ = 0;
    long startedInFrame_ = 0;
    bool playing_ = true;
    bool started_ = false;
    bool playTold_ = false;
    bool tellingStep_ = false;
    bool underWay_ = false;
    bool complete_ = false;
    bool killed_ = false;
    bool isMember_ = false;
};

}  // namespace tallivar
