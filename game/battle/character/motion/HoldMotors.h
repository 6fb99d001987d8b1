#pragma once

namespace tallivar {

// Pauses or resumes all motors. Needed while characters aren't updated, because their motors would keep the last input.
void HoldMotors(bool hold);

}  // namespace tallivar
