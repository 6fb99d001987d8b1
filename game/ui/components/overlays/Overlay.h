#pragma once

#include <memory>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/KeshExtendView.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/ui/components/overlays/TopUIManager.h"

namespace tallivar {

// A view of the top layer. There is one of each class, and its template in content/templates/ui/overlays bears the name of that class:
//
//     TopUILayer::instance()->manager->OpenTop(UI_Top_NetworkMask::Instance(), nullptr, nullptr);
//
// Unless its class says otherwise, the code that opens an overlay also closes it. An argument of a foreign kind counts as none.
template <class Self, class Param = KeshViewParam>
class Overlay : public KeshExtendView<Param> {
public:
    static std::shared_ptr<Self> Instance() { return Visitor::Logic()->Singleton<Self>(NameOf<Self>()); }

protected:
    void CloseSelf() { TopUILayer::instance()->manager->Close(this); }
};

}  // namespace tallivar
