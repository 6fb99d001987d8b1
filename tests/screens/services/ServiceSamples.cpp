// Small panels that drive the services by hand. Put one on any object.

#include <imgui.h>

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/System.h"
#include "engine/core/The.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/Format.h"
#include "game/Framework/boot/Visitor.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/devtools/overlay/GuiHost.h"
#include "game/services/account/RequestManager.h"
#include "game/services/account/Requests.h"
#include "game/services/account/Responses.h"
#include "game/services/account/Secrets.h"
#include "game/services/account/ServiceJson.h"
#include "game/services/account/modules/AccountModules.h"
#include "game/services/account/modules/SensitiveModule.h"
#include "game/services/account/modules/TrackingPointModule.h"
#include "game/services/panels/PanelControl.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/services/playtime/AntiSetting.h"
#include "game/services/playtime/AntiSettingData.h"
#include "game/services/playtime/PlayTimeScreens.h"
#include "game/services/store/IAPManager.h"
#include "game/services/store/IAPRecords.h"
#include "game/ui/account/AccountLoginSystem.h"
#include "game/ui/account/LoginAndAnti.h"
#include "game/ui/account/login/LoginWindows.h"

namespace tallivar {
namespace {

// A window of buttons, with the last outcome below them.
class SamplePanel : public GuiPanel {
public:
    static void Describe(Fields<SamplePanel>& f);

    void OnGUI() override {
        ImGui::Begin(ObjectName().c_str());
        // The loop runs over a copy, because an action may offer further buttons, and growing the
        // vector would invalidate the iterators and the function that is running.
        for (const auto& [label, action] : std::vector(buttons_)) {
            if (ImGui::Button(label.c_str())) action();
        }
        // The text goes through "%s", so that a percent sign in a server's reply isn't taken for a
        // format.
        ImGui::TextWrapped("%s", Status().c_str());
        // ImGui wants an End for each Begin, even when the window is collapsed.
        ImGui::End();
    }

    // For scripts and tests.
    void PressAll() {
        // Here too a copy is walked, so buttons that are offered along the way are not pressed in
        // the same round.
        for (const auto& [label, action] : std::vector(buttons_)) action();
    }

protected:
    // The last outcome by default; a panel with a state worth watching overrides this and is asked
    // again at each drawing.
    virtual std::string Status() const { return outcome_; }
    // Buttons appear in the order in which they were offered, and none is ever taken away.
    void Offer(std::string label, std::function<void()> action) { buttons_.emplace_back(std::move(label), std::move(action)); }

    std::function<void(const std::string&)> Telling() {
        // A reply can arrive after the panel is gone. The closure therefore holds a reference that
        // it can test, and drops the outcome if the panel no longer exists.
        return [self = Ref(this)](const std::string& outcome) {
            if (self) self->outcome_ = outcome;
        };
    }
    OnResponse<BaseResponse> Showing(std::string prefix) {
        // Built on Telling, so a late reply is harmless here as well. The prefix is copied, since
        // the response comes after this call has returned.
        return [tell = Telling(), prefix](const BaseResponse& response) { tell(prefix + ReplyForLog(response.responseText)); };
    }
    OnFailure ShowingFailure(std::string prefix) {
        return [tell = Telling(), prefix](const FailResponse& failure) { tell(prefix + failure.MessageForPlayer()); };
    }

private:
    std::vector<std::pair<std::string, std::function<void()>>> buttons_;
    std::string outcome_;
};

// Makes PressAll known under its name, so that it can be called without the class.
void SamplePanel::Describe(Fields<SamplePanel>& f) { f.Operation("PressAll", &SamplePanel::PressAll); }

struct IAPExample : SamplePanel {
    void OnCreated() override {
        IAPManager& store = *IAPManager::Instance();
        std::vector<IAPProductVO> items;
        std::vector<std::string> ids;
        for (const CommodityVO* row : CommodityCfg::Instance().ConfigList())
            ids.push_back(items.emplace_back(IAPProductVO::From(*row)).ItemID);
        store.Init("", items);
        store.On_ProductBuyFinish.Add(this, Telling());
        // Buy buttons come into being when product information arrives, not before. ImGui hides
        // what follows "##" but counts it in the button's identity, so two products at the same
        // price remain separate buttons.
        store.On_ProductInfosHandle.Add(this, [this, &store](const std::vector<IAPProvideData>& products) {
            for (const IAPProvideData& product : products)
                Offer(Format("买它{0}##{1}", product.formatPrice, product.cfgId), [&store, id = product.cfgId] { store.Purchase(id); });
        });
        // The ids are captured by copy because the local list ends with OnCreated. The store is a
        // reference to the manager itself, so capturing it by reference outlasts this method.
        Offer("请求商品信息", [this, &store, ids] { store.RequestProductInfo(ids, {}, Telling()); });
        Offer("恢复内购", [&store] { store.PurchaseRestore(); });
    }
};
REGISTER(IAPExample);

struct AccountLoginSystemExample : SamplePanel {
    void OnCreated() override {
        Offer("Start", [] { AccountLoginSystem::Instance()->StartSystem(AccountLoginSettings::Instance().projectName, true, false); });
        Offer("Log in", [] { LoginAndAnti::OpenLoginWindow(); });
        Offer("Register", [] { UserRegisterWindow::Open(true); });
        Offer("Log out", [] {
            Visitor::Account()->user.Logout();
            LoginAndAnti::OpenLoginWindow();
        });
    }
};
REGISTER(AccountLoginSystemExample);

struct TrackingExample : SamplePanel {
    void OnCreated() override {
        Offer("Init", [] { Visitor::Account()->trackingPoint.SetProjectName("TESTPRONAME"); });
        Offer("Test", [this] {
            // The success handler wraps the usual one: it hands the client tag from the reply to
            // KeepClientTag first, and then shows the reply like any other.
            const auto onSuccess = [show = Showing("baseResponse:")](const TrackingPointResponse& response) {
                TrackingPointModule::KeepClientTag(response.data.clientTag);
                show(response);
            };
            // The channel is sent as the enumerator's name, so renaming the enumerator changes
            // what the server receives.
            Visitor::Account()->trackingPoint.PostChannel(NameOfMember(ChannelName::TEST), onSuccess, ShowingFailure("failHandle:"));
        });
    }
};
REGISTER(TrackingExample);

struct SensitiveExample : SamplePanel {
    void OnCreated() override {
        // Both buttons keep their own copy of the sentence, as they are pressed long after this
        // local has ended.
        const SensitiveWordPostForm sentence{"这该死的雾又来了"};
        Offer("Replace", [this, sentence] {
            Visitor::Account()->sensitive.ReplaceSensitiveWords(sentence, Showing("替换后的语句是："), ShowingFailure("请求失败："));
        });
        Offer("Check", [this, sentence] {
            Visitor::Account()->sensitive.CheckSensitiveWords(sentence, Showing("当前是否有敏感词："), ShowingFailure("请求失败："));
        });
    }
};
REGISTER(SensitiveExample);

struct MapExample : SamplePanel {
    void OnCreated() override {
        // Upload and search send the same form, so the search asks for the very name that the
        // upload used.
        const std::string form = R"({"mapName":"测试地图"})";
        Offer("Upload", [this, form] {
            RequestManager::PostWithCfgUrl<BaseResponse>("uploadMapFileAndMsg", MultiRequest({{"json", form}, {"file", "a map", "map"}}),
                                                         Showing("上传成功："), ShowingFailure("上传失败："));
        });
        Offer("Search", [this, form] {
            // This handler calls a method of the panel and not just Telling, so it needs its own
            // check that the panel is still there.
            const auto onFound = [self = Ref(this)](const BaseResponse& response) {
                if (self) self->OfferMaps(Json::Parse(response.responseText)["data"]);
            };
            RequestManager::PostWithCfgUrl<BaseResponse>("selMapMsgBySingle", JsonRequest(form), onFound, ShowingFailure("搜索失败："));
        });
    }

    // Adds a download button for each map found. The path is copied into the action, because the
    // parsed reply is gone by the time someone presses it.
    void OfferMaps(const Json& maps) {
        for (std::size_t i = 0; i < maps.Size(); ++i) {
            const std::string path = ServiceJson::TextOf(maps[i]["mapPath"]);
            Offer(Format("{0}==={1} 下载", ServiceJson::TextOf(maps[i]["mapName"]), path), [this, path] {
                // The path becomes part of the address's query, where a slash, a space or a
                // Chinese character has to be percent-encoded to arrive intact.
                RequestManager::PostWithCfgUrl<BaseResponse>("downloadMapFile?fileName=" + PercentEncoded(path),
                                                             DownLoadRequest(DownLoadRequest::DownLoadType::ByteArray),
                                                             Showing("下载成功："), ShowingFailure("下载失败："));
            });
        }
    }
};
REGISTER(MapExample);

struct AntiAdictionExample : SamplePanel {
    // Looked up at each call, so the actions below need not capture the system.
    static AntiAddictionSystem& Rules() { return *AntiAddictionSystem::Instance(); }

    void OnCreated() override {
        Offer("Init", [] { Rules().InitSystem(""); });
        Offer("Start", [] { Rules().StartSystem(""); });
        for (const std::string user : {"TestUser1", "TestUser2"}) Offer(user, [user] { LoginAndAnti::StartUserAntiAddiction(user); });
        Offer("Register an adult", [] { Rules().Internal_RegisterSuccess("000000199001010000"); });
        Offer("Register a minor", [] { Rules().Internal_RegisterSuccess("000000201501010000"); });
        Offer("Open the form", [] { AntiGUIControl().OpenWindow(PlayTimeWindows::registration); });
        Offer("Open the curfew's warning", [] { AntiAddictionSystem::OpenWarning(WarningType::limitTime); });
        Offer("Open the privacy terms", [] { Rules().ShowPrivacy(); });
        Offer("Use the time up", [] {
            // Sets the time played to the whole allowance and has the end checked at once, instead
            // of waiting for the time to pass.
            Rules().SetPlayedSeconds(Rules().AllowPlaySeconds());
            Rules().CheckTimeEnd();
        });
        for (const int yuan : {1, 10, 50, 60, 100, 110}) {
            // The rules count in fen, a hundredth of a yuan, so the button for 60 yuan asks about
            // 6000. An amount that is refused is not recorded and leaves the totals as they were.
            Offer(Format("Pay {0} yuan", yuan), [fen = yuan * 100] {
                if (Rules().CheckPayAvailable(fen)) Rules().RecordPayAmount(fen);
            });
        }
        Offer("Copy the settings as JSON", [] { The<System>().SetClipboard(ServiceJson::ToJson(AntiSetting::Received())); });
        Offer("Clear the totals", [] { Rules().CleanPayInfo(); });
        Offer("Clear everything", [] { Rules().CleanAllInfo(); });
    }

    // Shows the live state in place of the last outcome, so the effect of a button can be seen at
    // the next drawing without any reply.
    std::string Status() const override {
        return Format("initialised {0}, registered {1}, guest {2}, age {3}, outside the hours {4}, {5} s and {6} fen left today",
                      Rules().HasInit(), Rules().IsRegistered(), Rules().IsGuest(), Rules().CurrentAge(), Rules().IsInLimitTime(),
                      Rules().RemainSeconds(), Rules().RemainPayAmount(PayLimitType::Day));
    }
};
REGISTER(AntiAdictionExample);

struct PublishInformationExample : SamplePanel {
    void OnCreated() override {
        // The callback for failure takes no argument, so it wraps the same teller round a fixed
        // text. Both hold copies of it, which remain valid after OnCreated has returned.
        Offer("Request", [tell = Telling()] {
            PublishInformation::GetRequestData(PublishInformation::SendJson("projectName", AntiSetting::Instance().projectName), tell,
                                               [tell] { tell("获取失败"); });
        });
    }
};
REGISTER(PublishInformationExample);

}  // namespace
}  // namespace tallivar
