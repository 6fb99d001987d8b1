/*
 * Implements a sequence as a tween whose value is its own time. Append, Join and Insert add a
 * member to the SequenceTweening behind the handle, and do nothing if either tween is no longer
 * alive. While playing, Show turns the share into seconds and moves each member to that time,
 * counted from the member's own start.
 */
#include <algorithm>
#include <ranges>

#include "engine/tween/RunningTweens.h"
#include "engine/tween/Tween.h"

namespace tallivar {
namespace {

class SequenceTweening final : public Tweening {
public:
    // Linear, so that time passes evenly for the members, which have eases of their own.
    SequenceTweening() { ease = Ease::Linear; }

    void Append(Tweening& member) {
        // Stored before Insert lengthens the sequence, so that Join finds the start of this
        // member. Appending 0.2 s, waiting 1 s and appending 0.3 s puts the second member at 1.2
        // and gives a length of 1.5.
        lastAppendedAt_ = length_;
        Insert(length_, member);
    }

    void Join(Tweening& member) { Insert(lastAppendedAt_, member); }

    void Insert(double at, Tweening& member) {
        member.BecomeMember();
        members_.insert(std::ranges::upper_bound(members_, at, {}, &Member::at), {at, Ref<Tweening>(&member)});
        length_ = std::max(length_, at + member.Duration());
    }

    void Wait(double seconds) {
        // A Join after a Wait therefore starts with the wait, not after it.
        lastAppendedAt_ = length_;
        length_ += seconds;
    }

    void Kill() override {
        Tweening::Kill();
        for (const Member& member : members_) {
            if (Tweening* tween = member.tween.Get()) tween->Kill();
        }
    }

private:
    struct Member {
        double at;
        Ref<Tweening> tween;
    };

    double RoundLength() const override { return length_; }

    // Members are updated in chronological order, so that each one reads the values that the one before has written.
    void Show(float share) override {
        const double time = share * length_;
        // A lower time than the one shown last means going backwards, and the members are then
        // walked from the end. The walk stops once an update changes Steerings().
        const bool forwards = time >= std::exchange(shown_, time);
        const int before = Steerings();
        for (size_t i = 0; i < members_.size() && Steerings() == before; ++i) {
            const Member& member = members_[forwards ? i : members_.size() - 1 - i];
            // Negative before the member's start: at 0.75 s, a member at 1.2 gets -0.45.
            if (Tweening* tween = member.tween.Get()) tween->MoveTo(time - member.at);
        }
    }

    void ShowStart() override {
        shown_ = 0;
        // In reverse, so that the earliest of several members that change the same value is put
        // back last.
        for (const Member& member : std::views::reverse(members_)) {
            if (Tweening* tween = member.tween.Get()) tween->BackToStart();
        }
    }

    std::vector<Member> members_;  // Sorted by start time.
    double length_ = 0;
    double lastAppendedAt_ = 0;
    double shown_ = 0;
};

SequenceTweening* AsSequence(Tweening* tween) { return static_cast<SequenceTweening*>(tween); }

}  // namespace

Sequence::Sequence() : Tween(The<RunningTweens>().Make<SequenceTweening>()) {}

Sequence Sequence::Append(const Tween& member) const {
    if (*this && member) AsSequence(Live())->Append(*member.Live());
    return *this;
}

Sequence Sequence::Join(const Tween& member) const {
    if (*this && member) AsSequence(Live())->Join(*member.Live());
    return *this;
}

Sequence Sequence::Insert(float at, const Tween& member) const {
    if (*this && member) AsSequence(Live())->Insert(at, *member.Live());
    return *this;
}

Sequence Sequence::Wait(float seconds) const {
    if (*this) AsSequence(Live())->Wait(seconds);
    return *this;
}

// An empty sequence has length 0, so its completion marks this point in time.
Sequence Sequence::Call(std::function<void()> listener) const { return Append(Sequence().Then(std::move(listener))); }

}  // namespace tallivar
