#pragma once

namespace tallivar {

// Counts how many have come in and not yet left. Leaving too often does no harm.
class KeshCounter {
public:
    void EnterOnce() { ++count_; }
    void ExitOnce() {
        if (HasCounter()) --count_;
    }
    bool HasCounter() const { return count_ > 0; }

private:
    int count_ = 0;
};

}  // namespace tallivar
