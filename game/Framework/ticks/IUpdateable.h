#pragma once

#include <cstdint>

namespace tallivar {

class UpdateRunner;

// Something that the `UpdateRunner` ticks: a widget, a projectile, a warning on the ground. It knows its own place in the tick list and
// leaves the list when it dies. Whether its object is active plays no part.
class IUpdateable {
public:
    // Belongs to a fight, and gets no frames unless the run is running.
    virtual bool StopIfNotRunning() const { return false; }

    // Both are given scaled time.
    virtual void HandleUpdate(float deltaTime) {}
    virtual void HandleFixedUpdate(float deltaTime) {}

protected:
    IUpdateable() = default;
    // A copy is in no list.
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
