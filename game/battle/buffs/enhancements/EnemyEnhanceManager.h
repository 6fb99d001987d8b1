#pragma once

#include <memory>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;

// Gives enhancements to all enemies when they spawn. Each enemy has its own copies until it returns to its pool.
class EnemyEnhanceManager : public SceneSingleton<EnemyEnhanceManager> {
public:
    using Shared = std::shared_ptr<BaseEnhanceTemplate>;

    static void Describe(Fields<EnemyEnhanceManager>& f);

    // Starts to listen for spawned enemies. Further calls do nothing.
    void Init() override;
    bool Inited() const { return inited_; }

    // Adds an enhancement that all enemies get when they spawn. Adding the same object again does nothing.
    void AddEnhance(Shared enhance);
    void AddTestEnhance() { AddEnhance(TestEnhance); }
    const std::vector<Shared>& EnhanceTemplates() const { return enhanceTemplates_; }

    void OnSpawn(CharacterTotalController& enemy);

    Shared TestEnhance;

private:
    std::vector<Shared> enhanceTemplates_;
    bool inited_ = false;
};

}  // namespace tallivar
