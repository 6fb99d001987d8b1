#pragma once

namespace tallivar {

// Counts how often something was entered, minus how often it was left. Surplus exits are ignored.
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
