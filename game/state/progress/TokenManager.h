#pragma once

#include <cstdint>
#include <map>

#include "engine/core/Event.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// The ids of other rows in the token table are also valid types: TokenType{id}.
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

// The currencies that the player owns. Every change is posted as ON_TOKEN_CHANGED, with the actual difference.
class TokenManager : public GameManagerBase<TokenManager> {
public:
    int GetToken(TokenType type) const;
    // Creates an entry with 0 if the player never owned this currency.
    const Token& GetTokenStuff(TokenType type) { return EntryOf(type); }

    void SetToken(TokenType type, int num) { Change(type, num); }
    void Add(TokenType type, int num) { Change(type, std::int64_t{GetToken(type)} + num); }
    // Doesn't check whether there is enough, so the amount can fall below 0. Prices are paid through Price.h.
    void Cost(TokenType type, int num);

    // Raised with the difference, for every currency.
    Event<int> onTokenChange;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    Token& EntryOf(TokenType type);
    void Change(TokenType type, std::int64_t wanted);

    std::map<int, Token> tokenSet_;
};

}  // namespace tallivar
