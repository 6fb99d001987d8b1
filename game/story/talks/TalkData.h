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

// A line of a talk, or an option of a choice.
class TalkData final : public TalkStatement {
public:
    static void Describe(Fields<TalkData>& f);

    std::string textID, meta;
    AssetRef<Sound> audio;
    // As an option: whether it may be chosen, and the bool variable that decides that instead
    bool canInteract = true;
    std::string canInteractBBKey;

    std::string Text() const override;
    AnyAssetRef Audio() const override { return audio; }
    std::string Meta() const override { return meta; }
    void SetText(std::string text) { text_ = std::move(text); }

    // A copy in which each "[name]" is that variable's value, or the bare name if there is no such variable.
    std::shared_ptr<TalkData> BlackboardReplace(const Blackboard& variables) const;

private:
    std::optional<std::string> text_;
};

}  // namespace tallivar
