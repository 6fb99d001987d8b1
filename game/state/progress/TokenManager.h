#pragma once

#include <cstdint>
#include <map>

#include "engine/core/Event.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// The currencies that the code knows by name. The ids of other rows in the token table are also valid: TokenType{id}.
enum class TokenType { Coin = 1, Gem };

// The amount of one currency that the player owns.
struct Token : IStuffData {
    static void Describe(Fields<Token>& f);

    tallivar::StuffType StuffType() const override { return StuffType::Token; }
    int ID() const override { return static_cast<int>(tokenType); }
    int Num() const override { return num; }
    void SetNum(int value) override { num = value; }

    TokenType tokenType{};
    int num = 0;
};

// The currencies that the player owns. Every change is posted as ON_TOKEN_CHANGED, with the amount that was really added or removed.
class TokenManager : public GameManagerBase<TokenManager> {
public:
    int GetToken(TokenType type) const;
    // Returns the player's amount of a currency. If the player never owned it, an entry with 0 is created.
    const Token& GetTokenStuff(TokenType type) { return EntryOf(type); }

    void SetToken(TokenType type, int num) { Change(type, num); }
    void Add(TokenType type, int num) { Change(type, std::int64_t{GetToken(type)} + num); }
    // Removes an amount, even if the player has less. The rest can then be below 0. To pay a price, use Price.h, which checks this first.
    void Cost(TokenType type, int num);

    // Raised when the amount of any currency has changed. The argument is the difference.
    Event<int> onTokenChange;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    Token& EntryOf(TokenType type);
    void Change(TokenType type, std::int64_t wanted);

    std::map<int, Token> tokenSet_;
};

}  // namespace tallivar
