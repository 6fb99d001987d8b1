#pragma once

#include <memory>

#include "engine/core/fields/EnumNames.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

class BaseEnhanceTemplate;

enum class BeinteractiveOpenStatus { Empty, Ready, Clear };
ENUM_NAMES(BeinteractiveOpenStatus, Empty, Ready, Clear);

// An object that can only be used while its status is Ready. Empty means that it can't be used yet, and Clear that it has been used up.
// Templates and other code set the status.
class BeInteractiveForOpen : public BeInteractiveBase {
public:
    static void Describe(Fields<BeInteractiveForOpen>& f);

    BeinteractiveOpenStatus status = BeinteractiveOpenStatus::Empty;
    Event<> onStatusChange;

    // Changes the status and raises `onStatusChange`. If the object already has this status, it raises no event and returns false.
    bool SetStatus(BeinteractiveOpenStatus newStatus);
    // Change the status without raising an event, for templates and animations
    void SetStatusForEmpty() { status = BeinteractiveOpenStatus::Empty; }
    void SetStatusForReady() { status = BeinteractiveOpenStatus::Ready; }
    void SetStatusForClear() { status = BeinteractiveOpenStatus::Clear; }

    bool CanInteractive(RayHandle3DToInteractive&) override { return status == BeinteractiveOpenStatus::Ready; }
};

// A box that opens a window for choosing among its enhancements. Once one was taken, the window sets the box to Clear, so that it can't be
// used again.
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
