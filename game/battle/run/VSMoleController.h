#pragma once

namespace tallivar {

// The thief who comes for what was left lying. It doesn't appear yet.
class VSMoleController {
public:
    void HandleUpdate(float deltaTime) {}
    void Reset() { expStorageValue = 0; }

    // The experience that it has swallowed, and the drop of some that a hit has shaken out
    int expStorageValue = 0;
    void AddExpDrop(int exp) {}
};

}  // namespace tallivar
