/*
 * Gathers asset ids by walking the described fields of a value for marked strings; the overload
 * for a scene tree hands its components and state behaviours to the overload for a single value,
 * so one filter serves both.
 */
#include "game/run/warmup/MarkedTexts.h"

#include <algorithm>
#include <cctype>

#include "engine/animation/machines/MachinePlan.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/FieldWalker.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/text/Text.h"

namespace tallivar {

bool LessIgnoringCase::operator()(std::string_view a, std::string_view b) const {
    // Takes an unsigned char because `std::tolower` is undefined for negative values, which a
    // plain char can have.
    const auto lower = [](unsigned char letter) { return std::tolower(letter); };
    return std::ranges::lexicographical_compare(a, b, {}, lower, lower);
}

void CollectMarkedTexts(ValueView value, const MarkKind& mark, IdSet& ids) {
    FieldWalker([&](const WalkStep& step) {
        if (step.value.type == &TypeOf<std::string>() && step.FindMark(mark)) {
            const std::string& text = *static_cast<const std::string*>(step.value.address);
            // Trimming only decides whether the text is blank; the stored id keeps its spaces. If
            // "Hit" is already in the set, "hit" isn't added.
            if (!Trimmed(text).empty()) ids.insert(text);
        }
        return true;
    }).Walk(value);
}

void CollectMarkedTexts(const SceneObject& root, const MarkKind& mark, IdSet& ids) {
    for (const Component* component : root.AllInChildren<Component>(Inactive::Too)) CollectMarkedTexts(ViewOf(*component), mark, ids);
    for (const StateMachine* machine : root.AllInChildren<StateMachine>(Inactive::Too)) {
        if (!machine->Controller()) continue;
        for (const auto& behaviour : machine->Controller()->behaviours) CollectMarkedTexts(ViewOf(*behaviour), mark, ids);
    }
}

}  // namespace tallivar
