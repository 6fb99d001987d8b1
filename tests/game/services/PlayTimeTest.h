/*
 * Prepares an online game whose test server already answers for settings and holidays, so a test
 * needs only Init to have the rules loaded. Check then puts the time rule in force, and Pays asks
 * for a payment and books it in one step. The helpers share the list of heard callbacks and the
 * one instance of the rules.
 */
#pragma once

#include <filesystem>
#include <initializer_list>
#include <string>
#include <utility>

#include "engine/app/AppOptions.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/files/Disk.h"
#include "engine/core/files/Preferences.h"
#include "engine/core/time/Calendar.h"
#include "engine/ui/Visible.h"
#include "game/common/text/Text.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/LoginAndAnti.h"
#include "tests/game/services/OnlineTest.h"

namespace tallivar {

// The rules allow two minutes a day between 20:00 and 21:00. Payments are limited to 50 yuan at once, 60 a day and 100 a week. For children
// under eight the limits are 1 yuan a month, 1.5 a year and 1.8 in total.
class PlayTime : public OnlineTest {
protected:
    explicit PlayTime(AppOptions options = {}) : OnlineTest(std::move(options)) {
        The<Calendar>().Set({2025, 12, 28, 20, 30});  // a Sunday
        AntiSetting::Instance().projectName = AccountLoginSettings::Instance().projectName = "test";
        AntiSetting::Instance().isAntiDataUrl = server.Url() + "/settings";
        AntiSetting::Instance().isOfflineMode = false;
        // Amounts are in fen, so 5000 is 50 yuan, and 120 is the daily play time in seconds. Both
        // age brackets name 8, which belongs to the upper one because maxAge is exclusive.
        std::string settings = R"({"data":{"projectSettingData":{"hasPayContent":true},"generalSettingData":{
            "isHolidayUrl":"URL/holiday","isRealIdUrl":"URL/real","payText":"Too much",
            "isGameEnUrl":"https://tallivar.invalid/en","warningText":"Who are you?","timeEndText":"Time is up",
            "limitHourText":"Bedtime","playTimeText":"{0} of {1}","registerSuccessText_UnderAge":"Young",
            "paySetting":{"limitSettings":[{"minAge":8,"maxAge":18,"payDatas":{"datas":[{"payLimitType":0,"limitValue":5000},
                {"payLimitType":1,"limitValue":6000},{"payLimitType":2,"limitValue":10000}]}},
                {"minAge":0,"maxAge":8,"payDatas":{"datas":[{"payLimitType":3,"limitValue":100},
                {"payLimitType":4,"limitValue":150},{"payLimitType":5,"limitValue":180}]}}]},
            "timeLimitSetting":{"settings":[{"limitMode":[0],"dayLimitData":{"setting":{"isLimitAccumulative":true,
                "limitAccumulativeValue":120,"isLimitTimePeriod":true,"startTime":{"hour":20},"endTime":{"hour":21}}}}]}}}})";
        // The server's address is known only at run time. The keys spell it "Url" and so stay as
        // they are.
        ReplaceAll(settings, "URL", server.Url());
        server.Answer("/settings", settings);
        // The only time rule has limitMode 0, the value this reply gives.
        server.Answer("/holiday", R"({"result":0})");
    }

    void Init() {
        // Subscribes before the load starts, so that the event cannot be missed. Outcome also
        // empties the list, so no "loaded" is left for a later check.
        const Subscription loaded = rules.OnLoadDataFinishHandle.Add([this] { heard.push_back("loaded"); });
        LoginAndAnti::InitSystem();
        Outcome();
    }
    void Check() {
        rules.RestartSystem();
        // The reply is awaited in frames of zero length, so no play time passes.
        WaitFor([&] { return rules.TimeLimitData().has_value(); });
    }
    bool Pays(int amount) {
        const bool allowed = rules.CheckPayAvailable(amount);
        EXPECT_EQ(FindVisible("Too much") == nullptr, allowed);
        // Checking books nothing, so an allowed amount is recorded here. After a refusal the
        // window is closed, or its text would still be visible at the next payment.
        allowed ? rules.RecordPayAmount(amount) : AntiGUIControl().CloseAllWindows();
        return allowed;
    }
    void ExpectNoLeak(std::initializer_list<std::string> secrets) {
        std::string all;
        // Searches the raw contents of the files in and below the preferences folder, together
        // with the log. A file that cannot be read counts as empty.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(Preferences::File().parent_path()))
            if (entry.is_regular_file()) all += Disk::Real().Read(entry).value_or("");
        for (const std::string& line : log.lines) all += line;
        for (const std::string& secret : secrets) EXPECT_EQ(all.find(secret), all.npos) << secret;
    }

    // Initialised after the base class, so the app already exists when the instance is requested.
    AntiAddictionSystem& rules = *AntiAddictionSystem::Instance();
};

}  // namespace tallivar
