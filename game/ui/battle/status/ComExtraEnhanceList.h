#pragma once

#include <memory>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Selectable;
class UIListComponent;

// Shows enhancements as slots, sorted by `sortRule` and then by id. A click shows the details.
class ComExtraEnhanceList final : public Component {
public:
    static void Describe(Fields<ComExtraEnhanceList>& f);

    Ref<UIListComponent> list;

    void Refresh(std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhancements);

    // Scrolls to the focused slot, because keys and gamepad can't scroll.
    void OnLate() override;

private:
    Ref<Selectable> lastFocus_;
};

}  // namespace tallivar
