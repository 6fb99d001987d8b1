#pragma once

#include "engine/core/scene/SceneObject.h"
#include "engine/graph/talks/BasicNodes.h"
#include "engine/graph/talks/TalkRunner.h"
#include "engine/graph/talks/TalkValue.h"

namespace tallivar {

// A task for an actor: the object in `actor`, or else the one on which the dialogue runs.
class ActorTask : public TalkTask {
public:
    TalkValue<Ref<SceneObject>> actor;

protected:
    SceneObject& Performer() const {
        const Ref<SceneObject> named = actor.Get(Variables());
        return named ? *named : Runner().GetObject();
    }
};

}  // namespace tallivar
