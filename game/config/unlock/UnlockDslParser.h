#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

// Turns what stands between an atom's brackets into an id.
class IUnlockNameResolver {
public:
    virtual ~IUnlockNameResolver() = default;

    virtual int ResolveAchievement(std::string_view text) const = 0;
    virtual int ResolveAgent(std::string_view text) const = 0;
    virtual int ResolveAgentSkill(std::string_view text) const = 0;
};

// Ids are numbers; anything else is 0.
class DefaultUnlockNameResolver : public IUnlockNameResolver {
public:
    int ResolveAchievement(std::string_view text) const override;
    int ResolveAgent(std::string_view text) const override { return ResolveAchievement(text); }
    int ResolveAgentSkill(std::string_view text) const override { return ResolveAchievement(text); }
};

// The language of conditions, in any letter case, and with Chinese words for each English one:
//
//     achievementcomplete(3)    achievementclaimed(3)    achievement(3) == false
//     achievementcompletecount>=5    achievementclaimedcount<2
//
// joined by && or AND, and those by || or OR. Brackets don't nest.
namespace UnlockDslParser {

// An atom that isn't understood is logged, added to `unknownAtoms`, and never holds. A count that is too large throws
// std::invalid_argument.
UnlockFormula Parse(std::string_view text, const IUnlockNameResolver* resolver = nullptr, std::vector<std::string>* unknownAtoms = nullptr);

std::string_view SignOf(CompareOp op);

}  // namespace UnlockDslParser

}  // namespace tallivar
