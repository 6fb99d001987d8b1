#pragma once

#include <memory>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "game/assets/Loan.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class AssetPool;
class CharacterTotalController;
class Template;

// A widget that follows one character. It goes back to its pool when the character is gone, inactive or pooled.
class CharacterForm : public UIComponent {
public:
    static constexpr int order = 2000;  // after the camera and the characters have moved

    CharacterTotalController* Total() const;
    void Bind(CharacterTotalController& character);

    void OnLate() final;

protected:
    virtual void OnBound(CharacterTotalController& character) {}
    // Answers false to hide it.
    virtual bool Follow(CharacterTotalController& character, float deltaTime) = 0;

private:
    Loan<CharacterTotalController> total_;
};

// Shows copies of one template with a `CharacterForm`, at most one for each character.
class EffectHPShowManager : public EffectShowManagerBase {
public:
    EffectHPShowManager();
    ~EffectHPShowManager() override;

    AssetRef<Template> prefab;

    int ShownCount() const;
    void Restart() override;
    static void Describe(Fields<EffectHPShowManager>& f);

protected:
    // Null without a character or a template.
    CharacterForm* Show(CharacterTotalController* character);
    static void Hide(CharacterForm* form);

private:
    std::unique_ptr<AssetPool> pool_;
};

}  // namespace tallivar
