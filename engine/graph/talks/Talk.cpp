/*
 * Turns the JSON of a talk into a list of nodes linked by index, and copies that list so that a
 * run can change its nodes freely. CopyNodes keeps the order, because the indices must also hold
 * for the copies.
 */
#include "engine/graph/talks/Talk.h"

#include <algorithm>

#include "engine/assets/AssetKind.h"
#include "engine/assets/JsonPlaces.h"
#include "engine/core/fields/DeepCopy.h"
#include "engine/core/fields/JsonFields.h"
#include "engine/core/text/Format.h"
#include "engine/graph/GraphFile.h"

namespace tallivar {

REGISTER_ASSET(Talk, .folder = "talks");

void Talk::Read(const AssetFile& file, std::string bytes) { Load(Json::Parse(bytes)); }

void Talk::Load(const Json& json) {
    ExpectOnly(json, {"actors", "variables", "nodes"});
    if (json.Find("variables")) GraphFile::At("variables", [&] { FromJson(variables_, json["variables"]); });
    const std::span<const Json> actors = ItemsOf(json["actors"]);

    const GraphFile file(json["nodes"], "node");
    nodes_.clear();
    file.ForEach([&](std::size_t, const Json& entry) {
        DialogueNode& node = *nodes_.emplace_back(GraphFile::Make<DialogueNode>(entry));
        GraphFile::Fill(ViewOf(node), entry, {"next"});
        // A misspelt name would otherwise only show up as a missing speaker during the talk.
        if (!node.actor.empty() && std::ranges::find(actors, Json(node.actor)) == actors.end()) {
            throw JsonError(Format("\"{0}\" is not among the actors", node.actor));
        }
        // The names become indices: ["Again", null] gives the index of "Again", then -1. The file
        // object is made from all entries beforehand, so a node can lead to a later one.
        for (const Json& next : ItemsOf(entry["next"])) {
            node.outputs_.push_back(next.IsNull() ? DialogueNode::unconnected : file.IndexOf(next.Text()));
        }
    });
}

std::vector<std::unique_ptr<DialogueNode>> Talk::CopyNodes() const {
    std::vector<std::unique_ptr<DialogueNode>> copies;
    // The outputs aren't among the fields that DialogueNode describes, so they are copied
    // separately.
    for (const auto& node : nodes_) copies.emplace_back(Clone(*node))->outputs_ = node->outputs_;
    return copies;
}

}  // namespace tallivar
