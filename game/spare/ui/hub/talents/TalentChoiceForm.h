#pragma once

#include <memory>

#include "engine/core/scene/Component.h"

namespace tallivar {

class Label;
class LocalizationLabel;
class Picture;
class SceneObject;
class TalentDataBase;
class TalentEntityBase;

// A row for a talent, which can be taken at its first level. No screen uses it yet.
class TalentChoiceForm final : public Component {
public:
    static constexpr unsigned CurrentLevel = 1;

    static void Describe(Fields<TalentChoiceForm>& f);

    Ref<Picture> icon;
    Ref<LocalizationLabel> txtName;
    Ref<Label> txtLv;
    Ref<SceneObject> lock;

    void SetTalentInfo(const TalentDataBase& talent);
    void ClearInfo() { talent_ = nullptr; }
    // Creates the talent at its first level. Null if no talent is set.
    std::unique_ptr<TalentEntityBase> GetCurrentTalentEntity() const;

    // Adds the row as the last child.
    void SetParent(SceneObject& parent);
    // Shows this row's lock, or hides it if the row is in the list `parent`, so that unlocked talents can have a list of their own.
    void SetLock(const SceneObject& parent) const;

private:
    Ref<const TalentDataBase> talent_;
};

}  // namespace tallivar
