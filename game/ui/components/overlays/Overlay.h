#pragma once

#include <memory>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/ui/components/overlays/TopUIManager.h"

namespace tallivar {

// A view in the top layer. Each class has one instance, and a template with the name of the class in content/templates/ui/overlays:
//
//     TopUILayer::instance()->manager->OpenTop(UI_Top_NetworkMask::Instance(), nullptr, nullptr);
//
// Unless the class says otherwise, the code that opens an overlay must also close it. An argument of the wrong type is ignored.
template <class Self, class Param = KeshViewParam>
class Overlay : public KeshExtendView<Param> {
public:
    static std::shared_ptr<Self> Instance() { return Visitor::Logic()->Singleton<Self>(NameOf<Self>()); }

protected:
    void CloseSelf() { TopUILayer::instance()->manager->Close(this); }
};

}  // namespace tallivar
