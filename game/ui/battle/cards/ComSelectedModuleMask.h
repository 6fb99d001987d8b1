#pragma once

#include <memory>

#include "engine/core/scene/Component.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Button;
class ComEnhanceDes;

// The part of a ComSelectedModuleMask that shows a single card.
class ComModuleShow final : public Component {
public:
    static void Describe(Fields<ComModuleShow>& f);

    Ref<ComEnhanceDes> comEnhanceDes;
};

// The part of a ComSelectedModuleMask that shows two cards: an owned enhancement on the left, and the one that would replace it on the
// right.
class ComModuleComparer final : public Component {
public:
    static void Describe(Fields<ComModuleComparer>& f);

    Ref<ComEnhanceDes> leftEnhanceDes, rightEnhanceDes;
};

// Darkens a window and shows one or two cards above it.
class ComSelectedModuleMask final : public Component {
public:
    static void Describe(Fields<ComSelectedModuleMask>& f);

    Ref<Button> maskButton;
    Ref<ComModuleComparer> comModuleComparer;
    Ref<ComModuleShow> comModuleShow;

    // Hides both the single card and the comparison of two, and lets a click on the dark background hide the mask.
    void Initialize();
    void SetActive(bool active);
    // Shows a single card. That of an offer also marks the level that the hero would get.
    void RefreshShow(std::shared_ptr<BaseEnhanceTemplate> enhance, bool isOffered);
    void RefreshComparer(std::shared_ptr<BaseEnhanceTemplate> left, std::shared_ptr<BaseEnhanceTemplate> right);
};

}  // namespace tallivar
