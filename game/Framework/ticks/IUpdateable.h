#pragma once

#include <cstdint>

namespace tallivar {

class UpdateRunner;

// Something that the `UpdateRunner` calls in each frame: a widget, a projectile, a warning on the ground. It unregisters itself when it is
// destroyed. It is called even if its object is inactive.
class IUpdateable {
public:
    // Returns true for items of a fight. `HandleUpdate` is only called for them in frames in which the run is running.
    virtual bool StopIfNotRunning() const { return false; }

    // Called with scaled time: `HandleUpdate` in each frame, `HandleFixedUpdate` in each physics step
    virtual void HandleUpdate(float deltaTime) {}
    virtual void HandleFixedUpdate(float deltaTime) {}

protected:
    IUpdateable() = default;
    // A copy isn't registered with the `UpdateRunner`, even if the original is.
    IUpdateable(const IUpdateable&) {}
    IUpdateable& operator=(const IUpdateable&) { return *this; }
    virtual ~IUpdateable();

private:
    friend UpdateRunner;
    enum class Listing : std::uint8_t { Joining, Listed, Leaving };

    UpdateRunner* runner_ = nullptr;
    int place_ = 0;
    Listing listing_ = Listing::Joining;
};

}  // namespace tallivar
