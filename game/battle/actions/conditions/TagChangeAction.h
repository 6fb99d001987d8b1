#pragma once

#include <optional>

#include "game/battle/actions/Actions.h"
#include "game/battle/character/EntityTag.h"

namespace tallivar {

// Lets a character change sides.
class TagChangeAction final : public ActionBase {
public:
    // Replaces all its tags by this one, until it is revived.
    void TagChange(EntityTag tag);

    void ResetAction() override;

private:
    void SetTags(const EntityTagList& tags);

    std::optional<EntityTagList> ownTags_;
};

}  // namespace tallivar
