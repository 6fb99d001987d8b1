#pragma once

#include <string>

#include "game/world/pickups/BeInteractiveForTake.h"

namespace tallivar {

enum class TokenType;

// Coins or gems on the ground. They are counted during the run, and paid at its end.
class TokenItem : public BeInteractiveForTake {
public:
    static void Describe(Fields<TokenItem>& f);

    TokenType tokenType{1};
    int addTokenNum = 1;
    std::string audioId;

    void Refresh(int id) override { tokenType = TokenType{id}; }
    void OnFocus(SceneObject& entity) override;

protected:
    void TakeOn(SceneObject* taker) override;
    virtual void AddToken(SceneObject* taker);
};

// An experience orb; `addTokenNum` is the experience.
class ExpItem : public TokenItem {
public:
    static void Describe(Fields<ExpItem>& f);

    // Whether the orb was dropped by the mole, which doesn't take such orbs again.
    bool isMoleVer = false;

    bool IsTakenOnSight() const override { return true; }

protected:
    void AddToken(SceneObject* taker) override;
};

}  // namespace tallivar
