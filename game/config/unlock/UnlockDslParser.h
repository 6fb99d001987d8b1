#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

// Converts the name of an achievement to its id, when a condition such as "achievementcomplete(3)" is read.
class IUnlockNameResolver {
public:
    virtual ~IUnlockNameResolver() = default;

    virtual int ResolveAchievement(std::string_view text) const = 0;
    virtual int ResolveAgent(std::string_view text) const = 0;
    virtual int ResolveAgentSkill(std::string_view text) const = 0;
};

// Only accepts ids as names, which are written as numbers. Any other text gives 0.
class DefaultUnlockNameResolver : public IUnlockNameResolver {
public:
    int ResolveAchievement(std::string_view text) const override;
    int ResolveAgent(std::string_view text) const override { return ResolveAchievement(text); }
    int ResolveAgentSkill(std::string_view text) const override { return ResolveAchievement(text); }
};

// The language of unlock conditions. Letter case doesn't matter, and each English word also has Chinese ones:
//
//     achievementcomplete(3)    achievementclaimed(3)    achievement(3) == false
//     achievementcompletecount>=5    achievementclaimedcount<2
//
// `achievement(3)` is true if the achievement is complete, and must be compared with true or false. Conditions are joined by && or AND, and
// groups of them by || or OR. Brackets can't be nested.
namespace UnlockDslParser {

// Reads a formula. An invalid atom is logged, added to `unknownAtoms`, and always false. A count that is too large throws
// std::invalid_argument.
UnlockFormula Parse(std::string_view text, const IUnlockNameResolver* resolver = nullptr, std::vector<std::string>* unknownAtoms = nullptr);

std::string_view SignOf(CompareOp op);

}  // namespace UnlockDslParser

}  // namespace tallivar
