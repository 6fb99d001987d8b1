#pragma once

#include <span>

#include "engine/audio/Mixer.h"
#include "engine/core/The.h"
#include "tools/bench/Bench.h"

namespace tallivar {

// Keeps the loopback device mixing, which it does only while somebody listens.
class Audience : public Object {
public:
    Audience() { The<Mixer>().onMixed.Add(this, &Audience::Hear); }

private:
    void Hear(std::span<const float> samples) { KeepResult(samples); }
};

}  // namespace tallivar
