/*
 * Answers load and save messages from the local `SaveDataService` and turns its outcomes, and
 * exceptions too, into a `NetResult`. The helpers compute the result first, and the handlers then
 * deliver it.
 */
#include "game/state/saving/PlayerDataSenders.h"

#include "engine/core/text/Format.h"
#include "game/services/messages/PlayerDataMessages.h"
#include "game/state/saving/SaveDataService.h"

namespace tallivar {
namespace {

NetResult Failed(std::string error) { return NetResult::CreateFailed(MessageStatus::Failed, std::move(error)); }

NetResult GetPlayerData() try {
    std::string blob;
    // Loading can fill `blob` even when it reports an error, but a failed reply carries just the
    // code and the message.
    const LocalOutcome outcome = SaveDataService::Instance()->TryLoadGameBlob(blob);
    if (!outcome.Ok()) return Failed(Format("Load local save failed. code={0}, message={1}", outcome.code, outcome.message));
    return NetResult::CreateSuccess(GetPlayerDataS2C{outcome.code, outcome.message, std::move(blob)});
} catch (const std::exception& error) {
    return Failed(Format("RequestGetPlayerData exception: {0}", error.what()));
}

NetResult SavePlayerData(const SavePlayerDataC2S* record) try {
    SaveDataService& service = *SaveDataService::Instance();
    const LocalOutcome outcome = record ? service.TrySaveGameBlob(record->blob) : LocalOutcome(service.SaveLocalSaveAsync().Result());
    if (!outcome.Ok()) return Failed(Format("Save local save failed. code={0}, message={1}", outcome.code, outcome.message));
    return NetResult::CreateSuccess(SavePlayerDataS2C{outcome.code, outcome.message});
} catch (const std::exception& error) {
    return Failed(Format("PostSavePlayerData exception: {0}", error.what()));
}

}  // namespace

void HandleRequestGetPlayerData(const std::any&, const std::function<void(const NetResult&)>& onCompleted) {
    // The callback runs outside the helper's try block, so an exception of its own isn't turned
    // into a second reply.
    const NetResult result = GetPlayerData();
    if (onCompleted) onCompleted(result);
}

void HandlePostSavePlayerData(const std::any& request, const std::function<void(const NetResult&)>& onCompleted) {
    // The pointer form of `any_cast` gives null for another type instead of throwing, which
    // selects the mirror.
    const NetResult result = SavePlayerData(std::any_cast<SavePlayerDataC2S>(&request));
    if (onCompleted) onCompleted(result);
}

}  // namespace tallivar
