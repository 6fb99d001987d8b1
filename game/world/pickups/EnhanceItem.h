#pragma once

#include <memory>

#include "game/world/pickups/BeInteractiveForTake.h"

namespace tallivar {

class BaseEnhanceTemplate;

// An enhancement on the ground. It joins the taker even if all module slots are full.
class EnhanceItem : public BeInteractiveForTake {
public:
    static void Describe(Fields<EnhanceItem>& f);

    std::string audioId;

    // Offers a new instance of the enhancement with this id, or exactly the given one
    void Refresh(int id) override;
    void SetEnhance(std::shared_ptr<BaseEnhanceTemplate> enhancement);
    const std::shared_ptr<BaseEnhanceTemplate>& Enhancement() const { return enhancement_; }
    // A fresh copy of what it offers.
    std::shared_ptr<BaseEnhanceTemplate> GetEnhanceTemplate() const;

    bool IsTakenOnSight() const override { return true; }
    void OnFocus(SceneObject& entity) override;
    // If it leaves the room untaken, its copy goes back to the draw pool.
    void OnDisabled() override;

protected:
    void TakeOn(SceneObject* taker) override;

private:
    std::shared_ptr<BaseEnhanceTemplate> enhancement_;
};

}  // namespace tallivar
