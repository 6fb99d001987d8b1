#pragma once

#include <cstdint>
#include <map>

#include "engine/core/Event.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

// Any id of the token table is a type too: TokenType{id}.
enum class TokenType { Coin = 1, Gem };

// What the player has of one currency.
struct Token : IStuffData {
    static void Describe(Fields<Token>& f);

    tallivar::StuffType StuffType() const override { return StuffType::Token; }
    int ID() const override { return static_cast<int>(tokenType); }
    int Num() const override { return num; }
    void SetNum(int value) override { num = value; }

    TokenType tokenType{};
    int num = 0;
};

// The currencies that the player owns. Every change is posted as ON_TOKEN_CHANGED, with what has really changed.
class TokenManager : public GameManagerBase<TokenManager> {
public:
    int GetToken(TokenType type) const;
    // A type that was never owned gets an entry with 0.
    const Token& GetTokenStuff(TokenType type) { return EntryOf(type); }

    void SetToken(TokenType type, int num) { Change(type, num); }
    void Add(TokenType type, int num) { Change(type, std::int64_t{GetToken(type)} + num); }
    // Doesn't ask whether there is enough, and may go below 0. Prices are paid through Price.h.
    void Cost(TokenType type, int num);

    // The change, whatever the type.
    Event<int> onTokenChange;

private:
    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    Token& EntryOf(TokenType type);
    void Change(TokenType type, std::int64_t wanted);

    std::map<int, Token> tokenSet_;
};

}  // namespace tallivar
