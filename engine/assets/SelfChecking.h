#pragma once

#include <string>
#include <vector>

namespace tallivar {

// A component whose fields must also fit the tree around it: a clip names children, a follower a point of its figure.
// The content check asks each one in every template and scene; no hook has run there.
class SelfChecking {
public:
    // Adds a line for each thing that it would miss when it runs.
    virtual void Check(std::vector<std::string>& faults) const = 0;

protected:
    ~SelfChecking() = default;
};

}  // namespace tallivar
