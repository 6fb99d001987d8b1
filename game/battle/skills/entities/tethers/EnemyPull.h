#pragma once

#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/Math.h"
#include "game/assets/Loan.h"

namespace tallivar {

class CharacterTotalController;

// Those whom a returning prop has caught. It drags them along until they are near its caster.
class EnemyPull {
public:
    static constexpr float letGoDistance = 3;

    // Each is caught once.
    void Add(CharacterTotalController& caught);
    void Clear() { caught_.clear(); }
    int Count() const { return static_cast<int>(caught_.size()); }

    // One physics step at that velocity.
    void Drag(const CharacterTotalController* caster, Vec3 velocity) const;
    // The same, but each goes straight towards the caster.
    void DragHome(const CharacterTotalController* caster, float speed) const;

private:
    void DragEach(const CharacterTotalController* caster, FunctionRef<Vec3(Vec3 wayHome)> velocityFor) const;

    std::vector<Loan<CharacterTotalController>> caught_;
};

}  // namespace tallivar
