/*
 * Keeps the amount of each currency in a map, in which a missing entry reads as 0. Setting, adding
 * and removing all end in `Change`, which limits the amount, stores it and reports the difference.
 * Loading fills the map directly and reports nothing.
 */
#include "game/state/progress/TokenManager.h"

#include <optional>

#include "game/Framework/events/EventName.h"
#include "game/state/progress/goods/Amounts.h"

namespace tallivar {

void Token::Describe(Fields<Token>& f) {
    f("tokenType", &Token::tokenType);
    f("num", &Token::num);
}

int TokenManager::GetToken(TokenType type) const {
    const auto found = tokenSet_.find(static_cast<int>(type));
    return found == tokenSet_.end() ? 0 : found->second.num;
}

void TokenManager::Cost(TokenType type, int num) {
    if (!tokenSet_.contains(static_cast<int>(type))) return Log::Error("想要消耗不拥有的代币");  // the player has no such token
    // The difference is formed in 64 bits, so it can't overflow before `Change` limits it.
    Change(type, std::int64_t{GetToken(type)} - num);
}

Token& TokenManager::EntryOf(TokenType type) {
    Token& token = tokenSet_[static_cast<int>(type)];
    token.tokenType = type;
    return token;
}

void TokenManager::Change(TokenType type, std::int64_t wanted) {
    const int after = ClampedAmount(wanted);
    // Stores the new amount and keeps the old one for the report: from 5 to 3, listeners get -2.
    const int before = std::exchange(EntryOf(type).num, after);
    MarkDirty();
    TellChange(std::int64_t{after} - before, [&](int change) {
        onTokenChange.Raise(change);
        PostGuarded(ON_TOKEN_CHANGED, static_cast<int>(type), change);
    });
}

void TokenManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "tokenSet", tokenSet_); }

void TokenManager::OnDeExpose(const ISaveData& leaf) {
    std::map<int, std::optional<Token>> saved;
    // The tokens can't be read, perhaps because the save is too old, and have been reset.
    ReadEntry(leaf, "tokenSet", saved, "Token反序列化失败，可能是存档版本过低导致，已重置代币数据，e={0}");
    tokenSet_.clear();
    for (const auto& [type, token] : saved) {
        // Entries without a value are skipped. The key decides the currency, because `EntryOf`
        // sets `tokenType` from it.
        if (token) EntryOf(TokenType{type}).num = token->num;
    }
}

}  // namespace tallivar
