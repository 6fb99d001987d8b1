/*
 * Opens the handbill window through an operation and raises an event from the callback that it
 * hands to the window.
 */
#include "engine/core/Event.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "game/story/windows/UI_Win_Handbill.h"

namespace tallivar {

// Allows an event in a template to open the handbill.
class OpenWindow final : public Component {
public:
    static void Describe(Fields<OpenWindow>& f);

    Event<> onCloseWindow;

    void OpenHandbillWindow() {
        // The callback holds a `Ref` and checks it, so it raises nothing if this component is gone
        // by then.
        UI_Win_Handbill::Show({10, 0, 0}, [self = Ref(this)] {
            if (self) self->onCloseWindow.Raise();
        });
    }
};

void OpenWindow::Describe(Fields<OpenWindow>& f) {
    f("onCloseWindow", &OpenWindow::onCloseWindow);
    f.Operation("OpenHandbillWindow", &OpenWindow::OpenHandbillWindow);
}
REGISTER(OpenWindow);

}  // namespace tallivar
