/*
 * Puts a template's text into the scene's tips label: the operation passes `context` to the
 * scene's `TipsText`, which writes it to `txt_Tips`.
 */
#include "game/spare/ui/components/motion/TipsText.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Label.h"

namespace tallivar {
namespace {

class StartTips : public Component {
public:
    std::string context;

    void Tips() {
        // Without a `TipsText` in the scene, the text is dropped and not shown later.
        if (TipsText* tips = TipsText::instance()) tips->SetTips(context);
    }

    static void Describe(Fields<StartTips>& f) {
        f("context", &StartTips::context);
        f.Operation("Tips", &StartTips::Tips);
    }
};
REGISTER(StartTips);

}  // namespace

void TipsText::Describe(Fields<TipsText>& f) { f("txt_Tips", &TipsText::txt_Tips); }
REGISTER(TipsText);

void TipsText::SetTips(std::string_view text) {
    if (txt_Tips) txt_Tips->SetText(text);
}

}  // namespace tallivar
