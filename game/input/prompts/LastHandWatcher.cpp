#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/input/Devices.h"
#include "engine/input/Pads.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {

// Tells the prompts of every press, also of those that no action is bound to: whoever puts the pad down and clicks reads keys again.
class LastHandWatcher : public Component {
public:
    static constexpr int order = -100;

    void OnFrame() override {
        if (const InputKind kind = UsedNow(); kind != InputKind::None) InputPromptService::MarkBindingSource(kind);
    }

private:
    static InputKind UsedNow() {
        const Devices& devices = The<Devices>();
        if (!devices.Touches().empty()) return InputKind::Touch;
        if (devices.AnyMouseButtonWentDown()) return InputKind::Mouse;
        if (devices.AnyKeyWentDown()) return InputKind::Key;
        Pads& pads = The<Pads>();
        for (int index = 0; index < pads.Count(); ++index) {
            if (pads.At(index).WasUsed()) return pads.At(index).Kind();
        }
        return InputKind::None;
    }
};
REGISTER(LastHandWatcher);

}  // namespace tallivar
