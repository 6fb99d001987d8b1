#pragma once

#include <memory>
#include <vector>

#include "engine/core/scene/Component.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Selectable;
class UIListComponent;

// Enhancements as slots, in the order of their rows' `sortRule`, then of their ids. A click opens one's details.
class ComExtraEnhanceList final : public Component {
public:
    static void Describe(Fields<ComExtraEnhanceList>& f);

    Ref<UIListComponent> list;

    void Refresh(std::vector<std::shared_ptr<BaseEnhanceTemplate>> enhancements);

    // Keys and pad can't scroll, so it follows the focus.
    void OnLate() override;

private:
    Ref<Selectable> lastFocus_;
};

}  // namespace tallivar
