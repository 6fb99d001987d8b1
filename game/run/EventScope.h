#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace tallivar {

// Collects subscriptions to other objects, and ends them all together, the last one first. The scope can be used again afterwards.
class EventScope {
public:
    // One subscription of the scope. It is ended once, by hand or by its scope.
    class Link {
    public:
        explicit Link(std::function<void()> unbind) : unbind_(std::move(unbind)) {}

        void Dispose() {
            if (const std::function<void()> unbind = std::exchange(unbind_, nullptr)) unbind();
        }

    private:
        std::function<void()> unbind_;
    };

    // Calls `bind` at once, if there is one. `unbind` is called when the returned link or its scope is disposed of, whichever comes first.
    std::shared_ptr<Link> Track(const std::function<void()>& bind, std::function<void()> unbind) {
        if (bind) bind();
        return links_.emplace_back(std::make_shared<Link>(std::move(unbind)));
    }

    void Dispose() {
        for (auto links = std::exchange(links_, {}); !links.empty(); links.pop_back()) links.back()->Dispose();
    }

private:
    std::vector<std::shared_ptr<Link>> links_;
};

}  // namespace tallivar
