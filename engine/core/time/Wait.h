#pragma once

#include <cstdint>

namespace tallivar {

// The moments of a frame at which waits are checked: the coroutine's turn, the end of the frame, and a last check that only ends coroutines
// whose owner was destroyed.
enum class WaitMoment { Turn, FrameEnd, Sweep };

// Something that a coroutine waits for. It is stored in the coroutine's own memory.
class Awaited {
public:
    virtual bool Poll(WaitMoment moment) = 0;

protected:
    ~Awaited() = default;
};

// What a routine or task is waiting for, as a value that another one can await instead.
class Wait {
public:
    enum class Kind { Seconds, RealSeconds, EndOfFrame, Something, Routine };

    Wait() = default;
    Wait(Kind kind, float seconds);
    Wait(Kind kind, Awaited& awaited);

    bool IsOver(WaitMoment moment) const;
    // The scaled time before which the wait can't end.
    double NotBefore() const { return kind_ == Kind::Seconds ? until_ : 0; }

private:
    Kind kind_ = Kind::Seconds;
    std::int64_t begun_ = 0;  // The frame in which the wait began. For EndOfFrame, the count of frame ends.
    double until_ = 0;
    Awaited* awaited_ = nullptr;
};

// What a coroutine can await. Seconds, RealSeconds and NextFrame end in a later frame. EndOfFrame ends in the current one, if its end is
// still to come.
inline Wait Seconds(float scaled) { return {Wait::Kind::Seconds, scaled}; }
inline Wait RealSeconds(float unscaled) { return {Wait::Kind::RealSeconds, unscaled}; }
inline Wait NextFrame() { return Seconds(0); }
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame, 0.f}; }

// co_await Until([this] { return ready; }) checks the condition once a frame. If it already holds, no frame passes.
template <class Question>
class Until {
public:
    explicit Until(Question question) : question_(static_cast<Question&&>(question)) {}
    bool Done() const { return question_(); }

private:
    Question question_;
};

}  // namespace tallivar
