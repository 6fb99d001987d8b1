#pragma once

#include <memory>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

// The base of the story's windows. Each class has a single instance, and a template with the name of the class. By default such a window
// takes the controls and pauses the run.
template <class Self, class Param>
class StoryWindow : public KeshExtendWindow<Param>, public IUIInputControl, public UIInputPolicy {
public:
    static std::shared_ptr<Self> Instance() { return Visitor::Logic()->Singleton<Self>(NameOf<Self>()); }

    static bool IsOpened() { return Visitor::Window() && Visitor::Window()->IsOpened<Self>(); }
    static void Hide() {
        if (IsOpened()) Visitor::Window()->Close(Instance());
    }

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

protected:
    Param& Parts() const { return *this->WindowParam(); }
};

}  // namespace tallivar
