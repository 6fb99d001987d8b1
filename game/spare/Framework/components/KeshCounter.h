#pragma once

namespace tallivar {

// Counts entries minus exits. Surplus exits are ignored.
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
