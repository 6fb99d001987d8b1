#pragma once

#include <string>

#include "game/world/interaction/Interactable.h"

namespace tallivar {

// A named object on the square. Using it uses the BeInteractiveBase on the same object. If that is missing or not usable, it starts the
// dialogue on its object, or else shows its line.
class Remark final : public InteractableBase {
public:
    static constexpr float readingTime = 4;

    static void Describe(Fields<Remark>& f);

    std::string line;  // a text id

    // Whether the line is being shown: for `readingTime` after the use, or until the hero walks away.
    bool IsBeingRead() const;

    void Interact(SceneObject& entity, std::function<void()> onComplete) override;
    void OnUnfocus(SceneObject& entity) override;

private:
    double readUntil_ = 0;
};

}  // namespace tallivar
