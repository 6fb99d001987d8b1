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

// A row about one talent of a tree, which can be taken at its first level. No screen uses it yet.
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
    // Null without a talent.
    std::unique_ptr<TalentEntityBase> GetCurrentTalentEntity() const;

    // As the last of its children.
    void SetParent(SceneObject& parent);
    // Locked, unless it already stands under that one.
    void SetLock(const SceneObject& parent) const;

private:
    Ref<const TalentDataBase> talent_;
};

}  // namespace tallivar
