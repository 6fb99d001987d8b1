#pragma once

#include <cstdint>

namespace tallivar {

// The moments at which waits are looked at: a coroutine's turn in the frame, the frame's end, and the sweep that only ends those
// whose owner has died.
enum class WaitMoment { Turn, FrameEnd, Sweep };

// Something that a coroutine waits for. It lives in that coroutine's memory.
class Awaited {
public:
    virtual bool Poll(WaitMoment moment) = 0;

protected:
    ~Awaited() = default;
};

// What a routine or task is waiting for, as a value that another one can await in its stead.
class Wait {
public:
    enum class Kind { Seconds, RealSeconds, EndOfFrame, Something, Routine };

    Wait() = default;
    Wait(Kind kind, float seconds);
    Wait(Kind kind, Awaited& awaited);

    bool IsOver(WaitMoment moment) const;
    // The scaled time before which it can't be over.
    double NotBefore() const { return kind_ == Kind::Seconds ? until_ : 0; }

private:
    Kind kind_ = Kind::Seconds;
    std::int64_t begun_ = 0;  // The frame, or for EndOfFrame the count of ends so far.
    double until_ = 0;
    Awaited* awaited_ = nullptr;
};

// All of these end in a later frame, but EndOfFrame: that ends in this one, if its end is still to come.
inline Wait Seconds(float scaled) { return {Wait::Kind::Seconds, scaled}; }
inline Wait RealSeconds(float unscaled) { return {Wait::Kind::RealSeconds, unscaled}; }
inline Wait NextFrame() { return Seconds(0); }
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame, 0.f}; }

// co_await Until([this] { return ready; }) asks once a frame, and costs no frame if it holds already.
template <class Question>
class Until {
public:
    explicit Until(Question question) : question_(static_cast<Question&&>(question)) {}
    bool Done() const { return question_(); }

private:
    Question question_;
};

}  // namespace tallivar
