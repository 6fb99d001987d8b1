#include <gmock/gmock.h>

#include <map>

#include "engine/assets/Assets.h"
#include "engine/assets/CheckContent.h"
#include "engine/assets/Setting.h"
#include "engine/core/Engine.h"
#include "tests/support/ContentRoot.h"
#include "tests/support/LogTrace.h"
#include "tests/support/TestScreens.h"

namespace tallivar {
namespace {

using testing::Contains, testing::StartsWith;

TEST(Content, NamesOnlyWhatExists) {
    Engine engine;
    LogTrace quiet;
    AddTestScreens();
    for (const std::string& fault : CheckContent()) ADD_FAILURE() << fault;
}

TEST(Content, SettingsThatAreCutInHalfHaveDefaults) {
    std::map<std::string, std::string> halves;
    {
        Engine engine;
        for (const AssetFile* file : The<Assets>().Files().Below("settings")) {
            const std::string text = file->ReadBytes();
            halves[file->name] = text.substr(0, text.size() / 2);
        }
    }
    for (const auto& [name, half] : halves) {
        Engine engine;
        LogTrace log;
        const ContentRoot damaged{{"settings/" + name + ".json", half}};
        The<Assets>().AddRoot(damaged.Path());
        const ClassType* type = ClassType::Find(name);
        ASSERT_TRUE(type) << name;
        EXPECT_TRUE(FindSetting(*type)) << name;
        EXPECT_EQ(FindSetting(*type), FindSetting(*type));
        EXPECT_THAT(log.errors, Contains(StartsWith("settings/" + name + ".json: ")).Times(1));
    }
}

}  // namespace
}  // namespace tallivar
