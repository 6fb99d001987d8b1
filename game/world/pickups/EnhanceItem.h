#pragma once

#include <memory>

#include "game/world/pickups/BeInteractiveForTake.h"

namespace tallivar {

class BaseEnhanceTemplate;

// An enhancement on the ground. The taker gets it even if all module slots are full.
class EnhanceItem : public BeInteractiveForTake {
public:
    static void Describe(Fields<EnhanceItem>& f);

    std::string audioId;

    // Set the enhancement that the pickup offers: a new instance of the one with this id, or exactly the given instance
    void Refresh(int id) override;
    void SetEnhance(std::shared_ptr<BaseEnhanceTemplate> enhancement);
    const std::shared_ptr<BaseEnhanceTemplate>& Enhancement() const { return enhancement_; }
    // Returns a new copy of the offered enhancement.
    std::shared_ptr<BaseEnhanceTemplate> GetEnhanceTemplate() const;

    bool IsTakenOnSight() const override { return true; }
    void OnFocus(SceneObject& entity) override;
    // If the pickup leaves the room without being taken, its enhancement returns to the run's pool of enhancements.
    void OnDisabled() override;

protected:
    void TakeOn(SceneObject* taker) override;

private:
    std::shared_ptr<BaseEnhanceTemplate> enhancement_;
};

}  // namespace tallivar
