#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/audio/Sound.h"
#include "engine/graph/talks/TalkRequests.h"

namespace tallivar {

class Blackboard;
template <class T>
class Fields;

// A line of a dialogue, or an option of a choice.
class TalkData final : public TalkStatement {
public:
    static void Describe(Fields<TalkData>& f);

    std::string textID, meta;
    AssetRef<Sound> audio;
    // Whether an option can be selected: the value of the bool variable with the name in `canInteractBBKey`, or `canInteract` if there is
    // no such variable. Without a name the option can always be selected
    bool canInteract = true;
    std::string canInteractBBKey;

    std::string Text() const override;
    AnyAssetRef Audio() const override { return audio; }
    std::string Meta() const override { return meta; }
    void SetText(std::string text) { text_ = std::move(text); }

    // Returns a copy in which each "[name]" is replaced by that variable's value, or by the name if there is no such variable.
    std::shared_ptr<TalkData> BlackboardReplace(const Blackboard& variables) const;

private:
    std::optional<std::string> text_;
};

}  // namespace tallivar
