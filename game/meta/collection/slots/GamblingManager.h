#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class ISaveData;
class UserSaveData;
struct LaohujiRewardVO;

// One turn of the slot machine. It is drawn first, then settled (paid and recorded), and then its reward is granted.
struct GamblingData {
    int resultID = 0;
    bool isAd = false;  // whether this is the free turn of the day
    bool rewardGranted = false, settlementCompleted = false;
};

struct GamblingHistoryRecord {
    static void Describe(Fields<GamblingHistoryRecord>& f);

    std::int64_t time = 0;  // when the turn was taken, in Unix seconds
    int resultID = 0;
    bool isAd = false;
};

// The rules of the slot machine: one free turn per calendar day, any number of paid turns, and the history. All results, which are the rows
// of the table LaohujiReward, are equally likely.
class GamblingManager final : public GameManagerBase<GamblingManager> {
public:
    using Callback = std::function<void()>;
    using Rows = std::vector<const LaohujiRewardVO*>;
    using ZoneProvider = std::function<int(std::int64_t unixSeconds)>;  // seconds east of UTC

    // Whether the player may take a turn: today's free one with `isAd`, otherwise a paid one, which is always allowed. If the free turn is
    // used up, `CanGambling` also shows a notice to the player
    bool CanGambling(bool isAd) const;
    bool CanDraw(bool isAd, std::int64_t nowUnixSeconds) const;
    bool HasDailyFreeDrawAvailable() const;

    // Day numbers, counted from 1970. `zone` is in seconds east of UTC. Without a function that provides the time zone, the device's is
    // used
    static int GetDayKey(std::int64_t unixSeconds, int zone);
    int GetDayKeyForCurrentZone(std::int64_t unixSeconds) const;
    void SetTimeZoneProvider(ZoneProvider provider) { timeZoneProvider_ = std::move(provider); }

    // Paid turns: their price, in the currency that GlobalDefine names, and how many of them the player can afford
    static int GetSinglePaidGamblingCost();
    static int GetPaidGamblingTotalCost(int count);
    static int GetMaxPaidGamblingCount();

    // Take one or several turns: today's free one with `isAd`, otherwise paid ones. Either `onSuccess` or `onFailed` is called, possibly
    // within the call. If RESET_GAMBLINGMECHINE is posted after a success, the turn's result is dropped and `onReset` is called
    void RequestGambling(bool isAd, Callback onSuccess = {}, Callback onReset = {}, Callback onFailed = {},
                         bool grantRewardImmediately = true, bool settleImmediately = true);
    void RequestGamblingMultiple(int count, std::function<void(const Rows&)> onSuccess = {}, Callback onFailed = {});

    // The current turn is the one drawn last, until it is cleared or aborted here, or a request for another turn fails
    const std::optional<GamblingData>& GamblingResult() const { return gamblingResult_; }
    const LaohujiRewardVO* CurrentRow() const;
    bool TryFinalizeCurrentGambling(bool grantRewardImmediately = true);
    bool GrantCurrentReward();
    void ClearCurrentGamblingRuntimeState();
    void AbortCurrentGambling(bool invokeResetCallback = false);

    // The history of turns, and the day of the last turn
    void MarkDrawn(bool isAd, std::int64_t nowUnixSeconds);
    void AddHistoryRecord(int resultID, bool isAd, std::int64_t unixSeconds);
    std::vector<GamblingHistoryRecord> GetHistoryDescending() const;

private:
    struct GamblingSaveDataSnapShot {
        static void Describe(Fields<GamblingSaveDataSnapShot>& f);

        std::int64_t preGamblingTime = 0, preAdGamblingTime = 0;  // not used, but kept in the save
        int lastPaidDrawDayKey = -1, lastAdDrawDayKey = -1;
        std::vector<GamblingHistoryRecord> gamblingHistory;  // oldest first
    };

    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    bool DrawOne(bool isAd);
    Rows DrawAndGrant(int count);
    void Fail(const Callback& onFailed);
    void OnReset() { AbortCurrentGambling(true); }

    GamblingSaveDataSnapShot state_;
    std::optional<GamblingData> gamblingResult_;
    Callback onReset_;
    ZoneProvider timeZoneProvider_;
};

}  // namespace tallivar
