// How a talk is shown to the player. The talk displays nothing itself, but asks its listeners to show a line or offer a choice.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Asset.h"

namespace tallivar {

class SceneObject;

// A speaker in a talk. It must be an Object, usually a component.
class TalkActor {
public:
    virtual std::string ActorName() const = 0;
    virtual AnyAssetRef Portrait() const = 0;
    virtual Colour DialogueColour() const = 0;
    // The position of the speech bubble, and the object that it follows.
    virtual Vec3 DialoguePosition() const = 0;
    virtual SceneObject* Body() const = 0;

protected:
    ~TalkActor() = default;
};

// The text of a line that somebody says, or that the player can choose.
class TalkStatement {
public:
    virtual ~TalkStatement() = default;
    virtual std::string Text() const = 0;
    virtual AnyAssetRef Audio() const { return {}; }
    virtual std::string Meta() const { return {}; }
};

// A request to show a line. It may be copied and stored. Calling "proceed" after the talk has continued or ended does nothing.
struct TalkLine {
    Ref<TalkActor> actor;  // null for a speaker who isn't present
    std::shared_ptr<const TalkStatement> statement;
    std::function<void()> proceed;
};

struct TalkChoice {
    struct Option {
        std::shared_ptr<const TalkStatement> statement;
        int output = 0;
    };

    Ref<TalkActor> actor;
    std::vector<Option> options;
    float availableTime = 0;
    bool showLastStatement = false;
    std::function<void(int output)> select;
};

// Raised when any running talk wants to show a line or offer a choice: The<TalkRequests>().
struct TalkRequests {
    Event<const TalkLine&> onLine;
    Event<const TalkChoice&> onChoice;
};

}  // namespace tallivar
