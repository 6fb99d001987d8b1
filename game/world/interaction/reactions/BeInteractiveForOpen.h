#pragma once

#include <memory>

#include "engine/core/fields/EnumNames.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

class BaseEnhanceTemplate;

enum class BeinteractiveOpenStatus { Empty, Ready, Clear };
ENUM_NAMES(BeinteractiveOpenStatus, Empty, Ready, Clear);

// An object that can only be used while its status is Ready.
class BeInteractiveForOpen : public BeInteractiveBase {
public:
    static void Describe(Fields<BeInteractiveForOpen>& f);

    BeinteractiveOpenStatus status = BeinteractiveOpenStatus::Empty;
    Event<> onStatusChange;

    // Returns false and raises no event if the object already has this status.
    bool SetStatus(BeinteractiveOpenStatus newStatus);
    // For templates and animations. These functions raise no event
    void SetStatusForEmpty() { status = BeinteractiveOpenStatus::Empty; }
    void SetStatusForReady() { status = BeinteractiveOpenStatus::Ready; }
    void SetStatusForClear() { status = BeinteractiveOpenStatus::Clear; }

    bool CanInteractive(RayHandle3DToInteractive&) override { return status == BeinteractiveOpenStatus::Ready; }
};

// A box that opens a window for choosing among its enhancements. The window sets the box to Clear.
class BeInteractiveForCustomBox final : public BeInteractiveForOpen {
public:
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhances;

    void InteractiveAction(RayHandle3DToInteractive& handle) override;
};

// A hero on the square. Using this object makes the player control that hero.
class BeInteractiveForBaseSwitchHero final : public BeInteractiveForOpen {
public:
    static void Describe(Fields<BeInteractiveForBaseSwitchHero>& f);

    int currentRoleID = 0;

    void InteractiveAction(RayHandle3DToInteractive& handle) override;
};

}  // namespace tallivar
