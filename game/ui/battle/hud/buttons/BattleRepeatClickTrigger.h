#pragma once

#include <functional>
#include <optional>

#include "engine/core/scene/Component.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

// Clicks once when a short press is released. While it is held, clicks repeatedly at an interval, and not at the release.
class BattleRepeatClickTrigger final : public Component, public DownHandler, public UpHandler, public ExitHandler {
public:
    void Configure(float repeatInterval, std::function<void()> clickAction);

    void OnDown(const PointerEvent& event) override;
    void OnUp(const PointerEvent& event) override;
    void OnExit(const PointerEvent& event) override;
    void OnFrame() override;
    void OnDisabled() override { hold_.reset(); }

private:
    struct Hold {
        int pointer;
        float sinceClick;
        bool hasRepeated;
    };

    void Click() const;

    float repeatInterval_ = 0.3f;
    std::function<void()> clickAction_;
    std::optional<Hold> hold_;
};

}  // namespace tallivar
