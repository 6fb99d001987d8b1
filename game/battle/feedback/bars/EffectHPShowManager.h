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
    // Updates the UI element for the character that it follows. Returns false to remove it.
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
    // Returns the copy of `prefab` that follows this character, and creates it if there is none yet. Returns null without a character or a
    // template.
    CharacterForm* Show(CharacterTotalController* character);
    static void Hide(CharacterForm* form);

private:
    std::unique_ptr<AssetPool> pool_;
};

}  // namespace tallivar
