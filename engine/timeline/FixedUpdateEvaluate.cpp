/*
 * Looks up the director once, when created, and evaluates it from OnStep; without a director it
 * does nothing.
 */
#include "engine/timeline/FixedUpdateEvaluate.h"

#include "engine/core/fields/Fields.h"
#include "engine/timeline/Director.h"

namespace tallivar {

REGISTER(FixedUpdateEvaluate);

void FixedUpdateEvaluate::OnCreated() { playableDirector_ = Get<Director>(); }

void FixedUpdateEvaluate::OnStep() {
    if (playableDirector_) playableDirector_->Evaluate();
}

}  // namespace tallivar
