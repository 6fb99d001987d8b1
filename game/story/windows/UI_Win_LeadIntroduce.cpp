// The introduction to controls and systems, in pages, and the elements at which the pages can point.
#include <map>
#include <string>
#include <vector>

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Canvas.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/text/I18n.h"
#include "game/config/settings/HubSettings.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/story/windows/StoryWindow.h"
#include "game/ui/components/Needs.h"
#include "game/ui/components/motion/AnimationMotion.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// Marks an element of the interface. While a page points at it, the element is drawn above the window's backdrop.
class LeadIntroduceTarget final : public Component {
public:
    static void Describe(Fields<LeadIntroduceTarget>& f) {
        f("targetKey", &LeadIntroduceTarget::targetKey);
        f("rect_Arrow", &LeadIntroduceTarget::rect_Arrow);
        f("rect_Wire", &LeadIntroduceTarget::rect_Wire);
    }

    // A page names its target by this key. Find returns null for an empty key, so a page without
    // one points at nothing.
    std::string targetKey;
    Ref<Rect> rect_Arrow, rect_Wire;

    // Returns the first enabled target with that key, or null.
    static LeadIntroduceTarget* Find(const std::string& key) { return key.empty() ? nullptr : The<Registry>().targets[key].Get(); }

    // Must be paired with CloseCanvas: canvas_ remembers a single canvas, and a second call would
    // lose track of the first.
    void OpenCanvas() {
        canvas_ = GetObject().Add<Canvas>();
        canvas_->SetOrder(1);
    }
    void CloseCanvas() { DestroyNow(canvas_); }

    void OnEnabled() override {
        // The first enabled target keeps the key. A later one with the same key isn't registered,
        // and can take over only if it is enabled again after the first has gone. Find may already
        // have left an empty entry here, which the assignment fills.
        if (!Find(targetKey)) The<Registry>().targets[targetKey] = this;
    }
    void OnDisabled() override {
        // Only the registered target removes the key, so disabling a duplicate leaves the first
        // one reachable.
        if (TheIfAny<Registry>() && Find(targetKey) == this) The<Registry>().targets.erase(targetKey);
    }

private:
    // Shared by all targets, so that a page can reach an element by key without knowing its owner.
    struct Registry {
        std::map<std::string, Ref<LeadIntroduceTarget>> targets;
    };

    Ref<Canvas> canvas_;
};
REGISTER(LeadIntroduceTarget);

struct LeadIntroduceUIParam : IUIParam {
    static void Describe(Fields<LeadIntroduceUIParam>& f) { f("leadIntroduceKey", &LeadIntroduceUIParam::leadIntroduceKey); }

    // Selects a list of pages in LeadIntroduceDic. An unknown key results in a single default
    // page.
    std::string leadIntroduceKey;
};
REGISTER(LeadIntroduceUIParam);

class KeshLeadIntroduceParam : public KeshWindowParam {
public:
    static void Describe(Fields<KeshLeadIntroduceParam>& f) {
        f.Base<KeshWindowParam>();
        f("local_Title", &KeshLeadIntroduceParam::local_Title);
        f("local_Tips1", &KeshLeadIntroduceParam::local_Tips1);
        f("local_Tips2", &KeshLeadIntroduceParam::local_Tips2);
        f("tipImage", &KeshLeadIntroduceParam::tipImage);
        f("button_DontTips", &KeshLeadIntroduceParam::button_DontTips);
        f("button_LastTips", &KeshLeadIntroduceParam::button_LastTips);
        f("button_NextTips", &KeshLeadIntroduceParam::button_NextTips);
        f("button_Confirm", &KeshLeadIntroduceParam::button_Confirm);
        f("rect_Arrow", &KeshLeadIntroduceParam::rect_Arrow);
        f("rect_Wire", &KeshLeadIntroduceParam::rect_Wire);
    }

    Ref<Label> local_Title, local_Tips1, local_Tips2;
    Ref<Picture> tipImage;  // the first tip is its caption
    Ref<Button> button_DontTips, button_LastTips, button_NextTips, button_Confirm;
    Ref<Rect> rect_Arrow, rect_Wire;  // clip 0 shows them, clip 1 hides them, and clip 2 plays in between
};
REGISTER(KeshLeadIntroduceParam);

class UI_Win_LeadIntroduce final : public StoryWindow<UI_Win_LeadIntroduce, KeshLeadIntroduceParam> {
public:
    // Confirm turns to the next page and cancel to the previous one. Beyond the last or the first page the window closes.
    bool TryHandleConfirm() override { return TurnTo(index_ + 1), true; }
    // The comma operator discards the turn and yields true, so the action counts as handled even
    // when it closes the window.
    bool TryHandleCancelAction() override { return TurnTo(index_ - 1), true; }

private:
    void OnInitialize() override {
        for (const Ref<Button>& button : {Parts().button_DontTips, Parts().button_Confirm})
            button->clicked.Add(this, [this] { CloseSelf(); });
        Parts().button_LastTips->clicked.Add(this, [this] { TurnTo(index_ - 1); });
        Parts().button_NextTips->clicked.Add(this, [this] { TurnTo(index_ + 1); });
    }

    void OnShowing(const UIParam& param) override {
        const auto& all = LeadIntroduceConfigSetting::instance()->LeadIntroduceDic;
        const auto wish = ParamAs<LeadIntroduceUIParam>(param);
        // A missing parameter and an unknown key both give all.end(), and so an empty list below.
        const auto found = wish ? all.find(wish->leadIntroduceKey) : all.end();
        // The pages are copied, so removing the hidden ones leaves the shared settings unchanged.
        pages_ = found == all.end() ? std::vector<LeadIntroduceConfig>() : found->second;
        std::erase_if(pages_, [](const LeadIntroduceConfig& page) { return page.hide; });
        // TurnTo closes the window if index 0 is out of range, so an empty list gets one default
        // page.
        if (pages_.empty()) pages_.emplace_back();
        TurnTo(0);
    }

    // Takes the canvas from the highlighted element and starts the hiding clip of each pointer
    // that is active.
    void OnClosing() override { PointAt(nullptr); }
    void OnClosed() override {
        // The hiding clip's callback may not have run by now, so the pointers are switched off
        // here in any case.
        for (const Ref<Rect>& pointer : {Parts().rect_Arrow, Parts().rect_Wire}) pointer->GetObject().SetActive(false);
    }

    // Buttons and confirm or cancel actions all end here, so this range check decides when paging
    // closes the window. With three pages, -1 and 3 close it and 0 to 2 are shown. index_ changes
    // only after the check and therefore stays valid.
    void TurnTo(int index) {
        if (index < 0 || index >= std::ssize(pages_)) return CloseSelf();
        index_ = index;
        const LeadIntroduceConfig& page = pages_[index];
        const KeshLeadIntroduceParam& parts = Parts();

        Write(parts.local_Title, page.titleId);
        Write(parts.local_Tips1, page.tipsId1);
        // A picture replaces the second tip: the empty id makes Write hide that label.
        Write(parts.local_Tips2, page.image ? "" : page.tipsId2);
        parts.tipImage->SetSprite(page.image);
        parts.tipImage->GetObject().SetActive(static_cast<bool>(page.image));

        // Of three pages, the first shows DontTips and NextTips, the second LastTips and NextTips,
        // and the third Confirm alone. A single page is also the last one, so it offers only
        // Confirm.
        const bool isLast = index + 1 == std::ssize(pages_);
        parts.button_Confirm->GetObject().SetActive(isLast);
        parts.button_NextTips->GetObject().SetActive(!isLast);
        parts.button_DontTips->GetObject().SetActive(!isLast && index == 0);
        parts.button_LastTips->GetObject().SetActive(!isLast && index > 0);
        // A key without an enabled target gives null, which hides both pointers.
        PointAt(LeadIntroduceTarget::Find(page.targetKey));
    }

    // An empty id hides the label instead of being looked up. The label becomes active again as
    // soon as a page has a text for it.
    static void Write(const Ref<Label>& label, const std::string& textId) {
        label->GetObject().SetActive(!textId.empty());
        if (!textId.empty()) SetText(label, ToLocalizeStr(textId));
    }

    void PointAt(LeadIntroduceTarget* target) {
        // Two pages in a row with the same target keep its canvas and let the pointer clips run
        // on. Null isn't skipped, so the pointers are hidden even when target_ is already empty.
        if (target && target_ == target) return;
        // The old target gives up its canvas before the new one gets its own, so no more than one
        // element is raised by this window.
        if (target_) target_->CloseCanvas();
        target_ = target;
        if (target) target->OpenCanvas();
        // A target may lack an arrow or a wire. The null then hides just that pointer.
        Cover(*Parts().rect_Arrow, target ? target->rect_Arrow.Get() : nullptr);
        Cover(*Parts().rect_Wire, target ? target->rect_Wire.Get() : nullptr);
    }

    static void Cover(Rect& pointer, const Rect* place) {
        SceneObject& object = pointer.GetObject();
        auto& motion = object.Need<AnimationController>();
        if (!place) {
            // The object stays active until clip 1 has ended, otherwise the hiding would not be
            // seen. An inactive pointer has nothing to hide.
            if (object.IsActive()) motion.Play(1, [&object] { object.SetActive(false); });
            return;
        }
        object.SetActive(true);
        // Size, position and rotation come from the target's own marker, so each element decides
        // how its arrow and wire lie.
        pointer.SetSize(place->Size());
        object.SetPosition(place->GetObject().Position());
        object.SetLocalRotation(place->GetObject().LocalRotation());
        // Clip 2 follows only when clip 0 has ended.
        motion.Play(0, [&motion] { motion.Play(2); });
    }

    // The visible pages of the current key. OnShowing leaves at least one in it.
    std::vector<LeadIntroduceConfig> pages_;
    int index_ = 0;
    // The element that holds a canvas from OpenCanvas, or null if no page points at one.
    Ref<LeadIntroduceTarget> target_;
};
REGISTER_SCREEN(UI_Win_LeadIntroduce);

void OpenLeadIntroduce(std::string_view leadIntroduceKey) {
    const auto wish = std::make_shared<LeadIntroduceUIParam>();
    wish->leadIntroduceKey = leadIntroduceKey;
    Visitor::Window()->Open(UI_Win_LeadIntroduce::Instance(), std::make_shared<AnimationMotion>(), wish);
}

}  // namespace tallivar
