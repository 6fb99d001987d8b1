#pragma once

#include "game/battle/actions/ActionManager.h"
#include "game/story/timeline/SpanClip.h"

namespace tallivar {

// A clip that makes a character act, through the same actions as input and AI. If the character lacks the action, the clip does nothing.
class PlayActionBehaviour : public SpanClip {
public:
    void OnCreated() override {
        if (const SceneObject* object = BoundObject()) actionManager_ = object->InChildren<ActionManager>(Inactive::Too);
    }

protected:
    template <class T, class... Filter>
    T* Action(const Filter&... filter) const {
        return actionManager_ ? actionManager_->FindAction<T>(filter...) : nullptr;
    }

    CharacterTotalController* Total() const;
    // The character's root, or the bound object if that isn't a character.
    SceneObject* Body() const;

    Ref<ActionManager> actionManager_;
};

}  // namespace tallivar
