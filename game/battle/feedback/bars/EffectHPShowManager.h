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

// A UI element that follows a character. It returns to its pool when the character is destroyed, inactive or back in its own pool.
class CharacterForm : public UIComponent {
public:
    static constexpr int order = 2000;  // update order: after the camera and the characters have moved

    CharacterTotalController* Total() const;
    void Bind(CharacterTotalController& character);

    void OnLate() final;

protected:
    virtual void OnBound(CharacterTotalController& character) {}
    // Updates the element. Returns false to hide it.
    virtual bool Follow(CharacterTotalController& character, float deltaTime) = 0;

private:
    Loan<CharacterTotalController> total_;
};

// Shows UI elements that follow characters. They are copies of a template with a `CharacterForm`, and each character has at most one.
class EffectHPShowManager : public EffectShowManagerBase {
public:
    EffectHPShowManager();
    ~EffectHPShowManager() override;

    AssetRef<Template> prefab;

    int ShownCount() const;
    void Restart() override;
    static void Describe(Fields<EffectHPShowManager>& f);

protected:
    // Shows the element for this character. Returns null if there is no character or no template.
    CharacterForm* Show(CharacterTotalController* character);
    static void Hide(CharacterForm* form);

private:
    std::unique_ptr<AssetPool> pool_;
};

}  // namespace tallivar
