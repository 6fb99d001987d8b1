#pragma once

#include <string>
#include <vector>

namespace tallivar {

// For components whose fields must also fit the tree around them: a clip names children, a follower a point of its figure. The content
// check calls Check for each one in every template and scene. No hook has run then.
class SelfChecking {
public:
    // Adds a message for each mistake in the template, such as a child or component that this component needs and that isn't there.
    virtual void Check(std::vector<std::string>& faults) const = 0;

protected:
    ~SelfChecking() = default;
};

}  // namespace tallivar
