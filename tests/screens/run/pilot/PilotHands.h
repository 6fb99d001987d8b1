#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "engine/core/Math.h"
#include "engine/input/Controls.h"

namespace tallivar {

// The pilot's hands on the script's gamepad. They keep a record, which can be played back without the pilot.
class PilotHands {
public:
    // A button, or without one the left stick. It is made between two frames, after the one with this number.
    struct Move {
        void Make() const;

        std::int64_t frame = 0;
        PadControl button = PadControl::None;
        bool down = false;
        Vec2 stick;
    };

    // What is so already is left alone
    void Set(PadControl button, bool down);
    void Push(Vec2 stick);
    void LetGo();

    bool Holds(PadControl button) const { return held_.contains(button); }
    const std::vector<Move>& Record() const { return record_; }

private:
    void Make(Move move);

    std::set<PadControl> held_;
    Vec2 stick_;
    std::vector<Move> record_;
};

// The buttons, by what they do.
namespace pad {
inline constexpr PadControl A = PadControl::Action1, B = PadControl::Action2, X = PadControl::Action3, Y = PadControl::Action4;
inline constexpr PadControl props[] = {PadControl::LeftBumper, PadControl::LeftTrigger};
}  // namespace pad

}  // namespace tallivar
