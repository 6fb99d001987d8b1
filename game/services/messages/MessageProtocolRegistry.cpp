/*
 * Maps message ids to the record types of request and reply, so that code holding only an id and a
 * `std::any` can check, create and convert records. `TryGetProtocol` searches a single table, and
 * the other two lookups pick one side of the entry it finds.
 */
#include "game/services/messages/MessageProtocolRegistry.h"

#include <map>

#include "engine/core/fields/Fields.h"
#include "game/common/data/JsonUtil.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/messages/MessageRecords.h"
#include "game/services/messages/PlayerDataMessages.h"

namespace tallivar {

namespace {

// `toJson` throws `std::bad_any_cast` if the value holds another type than `T`, so compare with
// `type` before calling it.
template <class T>
const MessageRecordType* RecordOf() {
    // There is one static per `T`, so the pointer stays valid while the program runs and can be
    // stored, as `NetRequest` does.
    static const MessageRecordType type{
        .type = typeid(T),
        .make = [] { return std::any(T{}); },
        .toJson = [](const std::any& record) { return JsonUtil::ToJson(std::any_cast<const T&>(record)); },
        .fromJson =
            [](std::string_view json) {
                std::optional<T> record = ServiceJson::FromJson<T>(json);
                return record ? std::any(std::move(*record)) : std::any();
            },
    };
    return &type;
}

}  // namespace

const MessageProtocol* MessageProtocolRegistry::TryGetProtocol(MessageID id) {
    using enum MessageID;
    // An omitted side is null: `RequestUnlockDrink` names no reply type, while
    // `RequestRandomDrink` needs an explicit `nullptr` to name only its reply. `None` is found and
    // has two nulls, unlike a number outside the table.
    static const std::map<MessageID, MessageProtocol> protocols = {
        {None, {}},
        {RequestStartBattle, {RecordOf<StartBattleC2S>()}},
        {RequestUnlockDrink, {RecordOf<UnlockDrinkC2S>()}},
        {RequestRandomDrink, {nullptr, RecordOf<RandomDrinkS2C>()}},
        {RequestBattleSettlement, {RecordOf<BattleSettlementC2S>()}},
        {RequestPurchaseBattlePass, {RecordOf<PurchaseBattlePassC2S>()}},
        {RequestPurchaseBattlePassLevel, {RecordOf<PurchaseBattlePassLevelC2S>()}},
        {RequestRewardBattlePassLevel, {RecordOf<RewardBattlePassLevelC2S>(), RecordOf<RewardBattlePassLevelS2C>()}},
        {RequestQuickRewardBattlePass, {RecordOf<QuickRewardBattlePassC2S>(), RecordOf<QuickRewardBattlePassS2C>()}},
        {RequestSetBattlePassQuest, {RecordOf<SetBattlePassQuestC2S>()}},
        {RequestStartGambling, {RecordOf<StartGamblingC2S>(), RecordOf<StartGamblingS2C>()}},
        {RequestLogin, {RecordOf<LoginC2S>(), RecordOf<LoginS2C>()}},
        {RequestGetPlayerData, {RecordOf<GetPlayerDataC2S>(), RecordOf<GetPlayerDataS2C>()}},
        {PostSavePlayerData, {RecordOf<SavePlayerDataC2S>(), RecordOf<SavePlayerDataS2C>()}},
    };
    const auto found = protocols.find(id);
    return found == protocols.end() ? nullptr : &found->second;
}

// Null means either an unknown id or a message without a fixed request type. `NetManager` skips
// its type check in both cases.
const MessageRecordType* MessageProtocolRegistry::GetRequestType(MessageID id) {
    const MessageProtocol* protocol = TryGetProtocol(id);
    return protocol ? protocol->RequestType : nullptr;
}

const MessageRecordType* MessageProtocolRegistry::GetResponseType(MessageID id) {
    const MessageProtocol* protocol = TryGetProtocol(id);
    return protocol ? protocol->ResponseType : nullptr;
}

}  // namespace tallivar
