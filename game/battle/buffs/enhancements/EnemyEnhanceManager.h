#pragma once

#include <memory>
#include <vector>

#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class BaseEnhanceTemplate;
class CharacterTotalController;

// Enhancements that every enemy gets as it spawns. Each enemy has its own copies, until it goes back to its pool.
class EnemyEnhanceManager : public SceneSingleton<EnemyEnhanceManager> {
public:
    using Shared = std::shared_ptr<BaseEnhanceTemplate>;

    static void Describe(Fields<EnemyEnhanceManager>& f);

    // Listens to the spawns. Further calls do nothing.
    void Init() override;
    bool Inited() const { return inited_; }

    // The same object is listed once.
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
