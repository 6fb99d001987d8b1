// Clips that show narration or a title while they last.
#include <array>

#include "engine/core/fields/Fields.h"
#include "game/common/text/I18n.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/story/talks/UITextShowManager.h"
#include "game/story/timeline/SpanClip.h"

namespace tallivar {

// The common part of the text clips. `Begin` lets the subclass open its box through `Show` and
// remembers the box, and `Finish` completes and closes it. Subclasses choose the form and what it
// is given, and may keep the box open through `KeepsBoxOpen`.
class UITextShowBehaviour : public SpanClip {
public:
    static void Describe(Fields<UITextShowBehaviour>& f) {
        f.Base<BaseTimelineBehaviour>();
        f("contextID", &UITextShowBehaviour::contextID).Mark(cell::TextId);
        f("talkContext", &UITextShowBehaviour::talkContext);
        f("isNextContent", &UITextShowBehaviour::isNextContent);
        f("overrideSorting", &UITextShowBehaviour::overrideSorting);
        f("sortingOrder", &UITextShowBehaviour::sortingOrder);
    }

    std::string contextID;
    std::string talkContext;     // shown directly, instead of the id's text
    bool isNextContent = false;  // keeps the black screen for the next clip
    bool overrideSorting = false;
    int sortingOrder = 0;

    void OnDestroyed() override {
        // The clip is destroyed while it is running, so the next clip can't be counted on to take
        // over the box. The flag is cleared before the base class is called, so that a finish from
        // then on closes the box.
        if (IsStart() && !IsEnd()) isNextContent = false;
        SpanClip::OnDestroyed();
    }

protected:
    // Opens a box and returns it.
    virtual StoryBox& Show(UITextShowManager& show) = 0;
    virtual bool KeepsBoxOpen() const { return false; }

    std::string Text() const { return talkContext.empty() ? ToLocalizeStr(contextID) : talkContext; }

private:
    void Begin() final {
        // Without a current manager no box is opened, and the steps that need one are passed over
        // here and in `Finish`.
        if (UITextShowManager* show = UITextShowManager::Current()) box_ = Show(*show);
        // The order is set after `Show`, because the box is known only then.
        if (box_ && overrideSorting) box_->SetCanvasSort(sortingOrder);
    }
    void Finish() final {
        if (!box_) return;
        // The text is marked as complete even if the box stays open for the next clip.
        box_->SetShowComplete();
        if (!KeepsBoxOpen()) box_->CloseBox();
    }

    Ref<StoryBox> box_;
};

class NarrationTalkBehaviour final : public UITextShowBehaviour {
    StoryBox& Show(UITextShowManager& show) override {
        show.narrationForm->EnqueueContext(Text());
        return *show.narrationForm;
    }
};
REGISTER(NarrationTalkBehaviour);

class TitleShowBehaviour final : public UITextShowBehaviour {
    StoryBox& Show(UITextShowManager& show) override {
        show.titleForm->OpenBox(Text());
        return *show.titleForm;
    }
};
REGISTER(TitleShowBehaviour);

class BlackNarrationTalkBehaviour : public UITextShowBehaviour {
    StoryBox& Show(UITextShowManager& show) override {
        // The form takes a list of ids, so the single id is passed as a span of length 1.
        show.blackNarrationForm->Show({&contextID, 1});
        return *show.blackNarrationForm;
    }
    // Only the black narrations read `isNextContent`. The other clips close their box whatever its
    // value.
    bool KeepsBoxOpen() const override { return isNextContent; }
};
REGISTER(BlackNarrationTalkBehaviour);

class ThreeBlackNarrationTalkBehaviour final : public BlackNarrationTalkBehaviour {
public:
    static void Describe(Fields<ThreeBlackNarrationTalkBehaviour>& f) {
        // The fields come straight from `UITextShowBehaviour`, as the class in between describes
        // none of its own.
        f.Base<UITextShowBehaviour>();
        f("contextId1", &ThreeBlackNarrationTalkBehaviour::contextId1).Mark(cell::TextId);
        f("contextId2", &ThreeBlackNarrationTalkBehaviour::contextId2).Mark(cell::TextId);
    }

    std::string contextId1, contextId2;

private:
    StoryBox& Show(UITextShowManager& show) override {
        show.threeBlackNarrationForm->Show(std::array{contextID, contextId1, contextId2});
        return *show.threeBlackNarrationForm;
    }
};
REGISTER(ThreeBlackNarrationTalkBehaviour);

}  // namespace tallivar
