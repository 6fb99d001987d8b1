#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "game/services/panels/ServiceStore.h"

namespace tallivar {

// The data that the play-time rules save for a player. Setting a value doesn't write the file yet: call `SaveNow`.
class AntiSaveDB {
public:
    struct StoredInt {
        int Get() const { return File().GetInt(key); }
        void Set(int value) const { File().SetInt(key, value); }
        std::string_view key;
    };
    struct StoredText {
        std::string Get() const { return File().GetString(key); }
        void Set(std::string value) const { File().SetString(key, std::move(value)); }
        std::string_view key;
    };

    // The store for what the play-time rules save. It belongs to the whole device until `SetCustomSaveFile` sets that of a user. Called
    // without a store, that function switches back
    static ServiceStore FileOf(const std::string& account) { return ServiceStore("Anti_", account); }
    static ServiceStore& File() { return The<AntiSaveDB>().file_; }
    static void SetCustomSaveFile(std::optional<ServiceStore> file) { File() = file.value_or(FileOf("")); }
    static void SaveNow() { File().Save(); }

    // Dates are saved as "yyyy-MM-dd", birthdays also as "yy-MM-dd". Flags are saved as 1, amounts in fen, a hundredth of a yuan
    static constexpr StoredText BirthDay{"BirthDay"}, PlayDay{"PlayDay"};
    static constexpr StoredInt HasAgreePrivacy{"HasAgreePrivacy"}, IsGuest{"IsGuest"};
    static constexpr StoredInt PlaySeconds{"PlaySeconds"}, GuestPlaySeconds{"GuestPlaySeconds"};
    static constexpr StoredInt PayAmount_Day{"PayAmount_Day"}, PayAmount_Week{"PayAmount_Week"}, PayAmount_Month{"PayAmount_Month"},
        PayAmount_Year{"PayAmount_Year"}, PayAmount_Permanent{"PayAmount_Permanent"};
    static constexpr StoredInt PayYear{"PayYear"}, PayMonth{"PayMonth"}, PayDay{"PayDay"}, PayWeek{"PayWeek"};

    static void CleanPlayInfo() {
        PlayDay.Set("");
        for (const StoredInt& value : {PlaySeconds, GuestPlaySeconds, IsGuest, HasAgreePrivacy}) value.Set(0);
    }

private:
    ServiceStore file_ = FileOf("");
};

}  // namespace tallivar
