#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// The word that filters the handbook, beside its InputField. It follows what is typed, letter by letter.
class HandbookKeywordField final : public Component {
public:
    // Without surrounding blanks, and without the zero-width spaces that some keyboards add.
    static std::string Normalize(std::string text);

    const std::string& Keyword() const { return keyword_; }
    bool IsEditing() const;
    // Ends an edit too. It doesn't raise `onChanged`.
    void Clear();

    Event<> onChanged;

    void OnCreated() override;

private:
    void Apply(const std::string& text);

    std::string keyword_;
};

}  // namespace tallivar
