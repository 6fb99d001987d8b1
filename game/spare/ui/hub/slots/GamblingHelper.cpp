#include "engine/animation/figures/Figure.h"
#include "engine/animation/figures/Skeleton.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Component.h"
#include "engine/core/time/Routine.h"
#include "engine/core/time/Task.h"
#include "engine/core/time/Wait.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardShow.h"

namespace tallivar {

// The reels of a slot machine in the world. They display a result that has already been drawn. Afterwards it is settled and the rewards are
// given.
class GamblingHelper final : public Component {
public:
    static void Describe(Fields<GamblingHelper>& f) {
        f("waitResetTime", &GamblingHelper::waitResetTime);
        f("anim1", &GamblingHelper::anim1);
        f("anim2", &GamblingHelper::anim2);
        f("anim3", &GamblingHelper::anim3);
        f.Operation("SendGamblingEvent", &GamblingHelper::SendGamblingEvent);
    }

    float waitResetTime = 1;
    Ref<Figure> anim1, anim2, anim3;  // a symbol's number is that of an animation, from 1

    void SendGamblingEvent() {
        Log::Info("发送开始抽奖事件");  // sending the event that starts a draw
        Visitor::EventCenter()->PostEvent(GAMBLING_SHOWRESULT);
    }

    void OnCreated() override { Visitor::EventCenter()->AddListener(GAMBLING_SHOWRESULT, this, &GamblingHelper::PlayResult); }

private:
    void PlayResult() {
        if (!IsActiveAndEnabled()) return;
        const LaohujiRewardVO* row = GamblingManager::Instance()->CurrentRow();
        if (!row) return Log::Error("显示老虎机结果的时候没有读取到数据");  // there is no data for the result

        const float seconds = ShowSymbol(anim1, row->Number1);
        ShowSymbol(anim2, row->Number2);
        ShowSymbol(anim3, row->Number3);
        SettleAfter(seconds + waitResetTime, row);
    }

    static float ShowSymbol(const Ref<Figure>& reel, int number) {
        if (!reel || number < 1 || number > std::ssize(reel->skeleton->Animations())) return 0;
        return reel->GetTracks().Play(0, reel->skeleton->Animations()[number - 1].name, false)->PartEnd();
    }

    // Doesn't belong to this object, so that the result is settled even if the machine is destroyed.
    static Task<> SettleAfter(float seconds, const LaohujiRewardVO* row) {
        co_await Seconds(seconds);
        if (!GamblingManager::Instance()->TryFinalizeCurrentGambling()) co_return GamblingManager::Instance()->AbortCurrentGambling(true);
        UI_Win_GeneralRewardShow::Show(
            GeneralRewardManager::ConvertToStuffDataListRecycle(row->stuffTypeList, row->stuffIDList, row->stuffNumList),
            [] { Visitor::EventCenter()->PostEvent(RESET_GAMBLINGMECHINE); });
    }
};
REGISTER(GamblingHelper);

}  // namespace tallivar
