#include "game/story/tutorial/TutorialData.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

void TutorialStep::Describe(Fields<TutorialStep>& f) {
    f("battleMessageID", &TutorialStep::battleMessageID);
    f("getRectType", &TutorialStep::getRectType);
    f("clickMask", &TutorialStep::clickMask);
}

void TutorialDataManager::Describe(Fields<TutorialDataManager>& f) {
    f("tutorialDataDic", &TutorialDataManager::tutorialDataDic);
    f("firstOffers", &TutorialDataManager::firstOffers);
}
REGISTER(TutorialDataManager);

std::vector<TutorialStep> TutorialDataManager::GetTutorialData(TutorialType type) const {
    if (const auto found = tutorialDataDic.find(type); found != tutorialDataDic.end()) return found->second;
    Log::Error("没有{0}对应的新手引导数据，检查一下是否是漏做了", NameOfMember(type));  // no tutorial data for this type
    return {};
}

}  // namespace tallivar
