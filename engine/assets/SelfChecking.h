#pragma once

#include <string>
#include <vector>

namespace tallivar {

// For components whose fields must also fit the tree around them: a clip names children, a follower a point of its figure. The content
// check calls Check for each one in every template and scene. No hook has run then.
class SelfChecking {
public:
    // Adds an error message for each thing that is missing.
    virtual void Check(std::vector<std::string>& faults) const = 0;

protected:
    ~SelfChecking() = default;
};

}  // namespace tallivar
