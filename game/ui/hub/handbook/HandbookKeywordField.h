#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// The search text of the handbook, on the object of its InputField. It is updated with every letter.
class HandbookKeywordField final : public Component {
public:
    // Returns the text without surrounding spaces, and without the zero-width spaces that some keyboards insert.
    static std::string Normalize(std::string text);

    const std::string& Keyword() const { return keyword_; }
    bool IsEditing() const;
    // Clears the search text and ends editing, without raising `onChanged`.
    void Clear();

    Event<> onChanged;

    void OnCreated() override;

private:
    void Apply(const std::string& text);

    std::string keyword_;
};

}  // namespace tallivar
