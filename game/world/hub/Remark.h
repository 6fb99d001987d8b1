#pragma once

#include <string>

#include "game/world/interaction/Interactable.h"

namespace tallivar {

// A thing on the square with a name. Using it uses the BeInteractiveBase beside it; without one that can be used, it shows its line.
class Remark final : public InteractableBase {
public:
    static constexpr float readingTime = 4;

    static void Describe(Fields<Remark>& f);

    std::string line;  // the id of its text

    // From the look until the reading time is over, or the reader walks off.
    bool IsBeingRead() const;

    void Interact(SceneObject& entity, std::function<void()> onComplete) override;
    void OnUnfocus(SceneObject& entity) override;

private:
    double readUntil_ = 0;
};

}  // namespace tallivar
