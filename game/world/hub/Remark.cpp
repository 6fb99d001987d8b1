#include "game/world/hub/Remark.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void Remark::Describe(Fields<Remark>& f) {
    f.Base<InteractableBase>();
    f("line", &Remark::line);
}
REGISTER(Remark);

bool Remark::IsBeingRead() const { return Time::Now() < readUntil_; }

void Remark::Interact(SceneObject&, std::function<void()> onComplete) {
    readUntil_ = Time::Now() + readingTime;
    if (onComplete) onComplete();
}

void Remark::OnUnfocus(SceneObject& entity) {
    InteractableBase::OnUnfocus(entity);
    readUntil_ = 0;
}

}  // namespace tallivar
