#pragma once

#include <string>

#include "game/Framework/loading/LoaderEngine.h"

namespace tallivar {

// Loads a screen's template through the `UILoadManager`. This completes at once, unless the template is already being loaded in the
// background.
class TallivarGoLoader : public UILoader {
public:
    explicit TallivarGoLoader(std::string id, const Object* owner = nullptr) : UILoader(std::move(id)), owner_(owner) {}

private:
    Routine Load() override;

    Ref<const Object> owner_;
};

}  // namespace tallivar
