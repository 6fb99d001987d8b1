#pragma once

namespace tallivar {

// While nobody ticks the characters, their motors would keep the last push.
void HoldMotors(bool hold);

}  // namespace tallivar
