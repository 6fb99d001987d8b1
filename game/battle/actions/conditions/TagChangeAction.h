#pragma once

#include <optional>

#include "game/battle/actions/Actions.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

// Moves a character to another side of the fight.
class TagChangeAction final : public ActionBase {
public:
    // Replaces all tags of the character by this one, until it is revived.
    void TagChange(EntityTag tag);

    void ResetAction() override;

private:
    void SetTags(const EntityTagList& tags);

    std::optional<EntityTagList> ownTags_;
};

}  // namespace tallivar
