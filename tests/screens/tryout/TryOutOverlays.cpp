#include "engine/core/fields/Fields.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/overlays/ComSelector.h"
#include "game/ui/components/overlays/TopUIManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// One overlay, opened as a cutscene does it: by the names of classes and fields.
struct TryOutCue {
    std::string overlay;
    std::string argument, field, text;
    float seconds = 2;  // 0 for one that has a button to close it

    static void Describe(Fields<TryOutCue>& f) {
        f("overlay", &TryOutCue::overlay);
        f("argument", &TryOutCue::argument);
        f("field", &TryOutCue::field);
        f("text", &TryOutCue::text);
        f("seconds", &TryOutCue::seconds);
    }
};

// A button for each cue.
class TryOutOverlays final : public UIListComponent {
public:
    std::vector<TryOutCue> cues;

    static void Describe(Fields<TryOutOverlays>& f) {
        f.Base<UIListComponent>();
        f("cues", &TryOutOverlays::cues);
    }

private:
    void OnStart() override {
        Rebuild(std::ssize(cues), [this](int index, SceneObject& button) {
            SetText(button.InChildren<Label>(), cues[index].overlay);
            button.Get<UIComponent>()->onUIBeClick.Add(this, [this, index] { Start(Play(cues[index])); });
        });
    }

    Routine Play(TryOutCue cue) {
        std::vector<ParamField> fields;
        if (!cue.field.empty()) fields.push_back({cue.field, cue.text});
        const auto overlay = std::dynamic_pointer_cast<KeshView>(NamedScreens::Find("UI_Top_" + cue.overlay));
        const UIParam param = cue.argument.empty() ? nullptr : MakeUIParam(cue.argument, fields);

        TopUILayer::instance()->manager->OpenTop(overlay, std::make_shared<AnimationMotion>(), param);
        if (cue.seconds <= 0) co_return;
        co_await RealSeconds(cue.seconds);
        TopUILayer::instance()->manager->Close(overlay);
    }
};
REGISTER(TryOutOverlays);

// Puts the three focus frames below it round their parents, each in another state.
class TryOutFrames final : public Component {
public:
    void OnFrame() override {
        int state = 0;
        for (ComSelector* frame : GetObject().AllInChildren<ComSelector>()) {
            frame->Show(frame->GetRect().ParentRect(), static_cast<UISelectorVisualState>(state++));
        }
    }
};
REGISTER(TryOutFrames);

}  // namespace tallivar
