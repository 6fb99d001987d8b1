#pragma once

namespace tallivar {

// The thief who comes for what was left lying. It doesn't appear yet.
class VSMoleController {
public:
    void HandleUpdate(float deltaTime) {}
    void Reset() {}
};

}  // namespace tallivar
