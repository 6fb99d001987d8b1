/*
 * Makes the child "Image" clickable and fades the backdrop as one group.
 */
#include "game/Framework/screens/DarkModal.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Group.h"

namespace tallivar {

void DarkModal::SetAlpha(float alpha) {
    if (Group* group = GetComponent<Group>()) group->SetAlpha(alpha);
}

void DarkModal::OnInitialize() {
    SceneObject* image = GetChild("Image");
    if (!image) return;
    Button& button = image->GetOrAdd<Button>();
    // Removes handlers that the button already has, so that only this one reacts.
    button.clicked.RemoveAll();
    button.clicked.Add(this, &DarkModal::OnClick);
}

}  // namespace tallivar
