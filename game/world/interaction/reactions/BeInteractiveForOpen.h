#pragma once

#include <memory>

#include "engine/core/fields/EnumNames.h"
#include "game/world/interaction/reactions/BeInteractiveBase.h"

namespace tallivar {

class BaseEnhanceTemplate;

enum class BeinteractiveOpenStatus { Empty, Ready, Clear };
ENUM_NAMES(BeinteractiveOpenStatus, Empty, Ready, Clear);

// Something that can be used only while it is ready.
class BeInteractiveForOpen : public BeInteractiveBase {
public:
    static void Describe(Fields<BeInteractiveForOpen>& f);

    BeinteractiveOpenStatus status = BeinteractiveOpenStatus::Empty;
    Event<> onStatusChange;

    // False, and silent, for the status that it has.
    bool SetStatus(BeinteractiveOpenStatus newStatus);
    // For templates and animations; these raise nothing
    void SetStatusForEmpty() { status = BeinteractiveOpenStatus::Empty; }
    void SetStatusForReady() { status = BeinteractiveOpenStatus::Ready; }
    void SetStatusForClear() { status = BeinteractiveOpenStatus::Clear; }

    bool CanInteractive(RayHandle3DToInteractive&) override { return status == BeinteractiveOpenStatus::Ready; }
};

// A box that opens the choice among its enhancements. That window clears it.
class BeInteractiveForCustomBox final : public BeInteractiveForOpen {
public:
    std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhances;

    void InteractiveAction(RayHandle3DToInteractive& handle) override;
};

// A hero on the square, who becomes the one that the player leads.
class BeInteractiveForBaseSwitchHero final : public BeInteractiveForOpen {
public:
    static void Describe(Fields<BeInteractiveForBaseSwitchHero>& f);

    int currentRoleID = 0;

    void InteractiveAction(RayHandle3DToInteractive& handle) override;
};

}  // namespace tallivar
