#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "engine/graph/GraphValue.h"
#include "engine/graph/talks/DialogueNode.h"

namespace tallivar {

// A conversation or a scripted scene from content/talks/NAME.json. It begins with its first node. "next" lists a node's outputs in order,
// with null for one that leads nowhere.
//
//     { "actors": ["Player", "Keeper"],
//       "variables": { "metBefore": false },
//       "nodes": { "Known?": { "is": "ConditionNode", "condition": { ... }, "next": ["Again", "Hello"] },
//                  "Hello":  { "is": "TalkNode", "actor": "Keeper", ... }, ... } }
class Talk : public Asset {
public:
    // The initial values of the talk's variables. A variable that the TalkRunner already has keeps its value.
    const std::map<std::string, GraphValue>& Variables() const { return variables_; }
    std::vector<std::unique_ptr<DialogueNode>> CopyNodes() const;

    // Reads the talk. Both functions throw JsonError for the first error.
    void Read(const AssetFile& file, std::string bytes) override;
    void Load(const Json& json);

private:
    std::map<std::string, GraphValue> variables_;
    std::vector<std::unique_ptr<DialogueNode>> nodes_;
};

}  // namespace tallivar
