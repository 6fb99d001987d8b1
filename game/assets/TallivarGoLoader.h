#pragma once

#include <string>

#include "game/Framework/loading/LoaderEngine.h"

namespace tallivar {

// Fetches a screen's template through the `UILoadManager`. It ends inside the call that starts it, unless the template is loading in the
// background already.
class TallivarGoLoader : public UILoader {
public:
    explicit TallivarGoLoader(std::string id, const Object* owner = nullptr) : UILoader(std::move(id)), owner_(owner) {}

private:
    Routine Load() override;

    Ref<const Object> owner_;
};

}  // namespace tallivar
