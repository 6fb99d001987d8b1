/*
 * Creates the error with which Need and the actions stop a rule.
 */
#include "game/battle/rules/language/Define.h"

#include "engine/core/text/Format.h"

namespace tallivar::rules {

// For example, "attack volume" gives the message "there is no attack volume".
void FailForLackOf(std::string_view what) { throw RuleFailure(Format("there is no {0}", what)); }

}  // namespace tallivar::rules
