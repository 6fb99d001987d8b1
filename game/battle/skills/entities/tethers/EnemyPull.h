#pragma once

#include <vector>

#include "engine/core/FunctionRef.h"
#include "engine/core/Math.h"
#include "game/assets/Loan.h"

namespace tallivar {

class CharacterTotalController;

// The characters that a returning boomerang has caught. They are dragged along until they are near the character that has thrown it.
class EnemyPull {
public:
    static constexpr float letGoDistance = 3;

    // Adds a character that the returning boomerang has caught, so that the functions below drag it along. Does nothing if it was already
    // caught.
    void Add(CharacterTotalController& caught);
    void Clear() { caught_.clear(); }
    int Count() const { return static_cast<int>(caught_.size()); }

    // Drags all caught characters at this velocity for one physics step.
    void Drag(const CharacterTotalController* caster, Vec3 velocity) const;
    // Drags each caught character straight towards the caster for one physics step.
    void DragHome(const CharacterTotalController* caster, float speed) const;

private:
    void DragEach(const CharacterTotalController* caster, FunctionRef<Vec3(Vec3 wayHome)> velocityFor) const;

    std::vector<Loan<CharacterTotalController>> caught_;
};

}  // namespace tallivar
