#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "game/Framework/pools/TemplatePool.h"
#include "game/Framework/screens/IUIInputControl.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/story/talks/boxes/Boxes.h"

namespace tallivar {

struct SelectData;

// Displays the texts of cutscenes and of objects in the world: lines and choices above the characters' talk points, narration, and titles.
// Each talk point has at most one line and one list of choices.
class UITextShowManager final : public EffectShowManagerBase, public IUIInputControl {
public:
    static void Describe(Fields<UITextShowManager>& f);

    // The instance in the TallivarEffectManager, or null.
    static UITextShowManager* Current();

    // Inactive originals of the boxes with lines and choices. They are copied for each character that speaks
    Ref<TalkShowBoxForm> talkPerfab;
    Ref<TalkSelectShowBoxForm> talkSelectPerfab;
    float selectBoxSpace = 130;

    Ref<NarrationShowBoxForm> narrationForm;
    Ref<BlackNarrationShowBoxForm> blackNarrationForm, threeBlackNarrationForm;
    Ref<StoryBox> titleForm;

    // Lines. With `withCamera`, the talk point's close-up camera is used until the line is closed. A line with a speaker's name closes the
    // previous line that has one
    TalkShowBoxForm& OpenTalkBox(std::string_view text, TalkPoint& point, bool withCamera);
    void OpenTalkBox(std::string_view speakerName, std::string_view text, TalkPoint& point, bool withCamera);
    void CloseTalkBox(TalkPoint* point);
    void CloseExitsTalkBox() { CloseTalkBox(namedPoint_.Get()); }
    TalkShowBoxForm* GetActiveTalkBox(const TalkPoint& point) const;

    // Choices. With `withCamera`, the talk point's close-up camera is used until a choice is closed. The entries must outlive the list.
    // While any box of a list is open, keys and gamepad select a choice instead of moving the hero
    void CreateSelectList(std::span<const SelectData> entries, TalkPoint& point, bool withCamera);
    void CloseSelectBox(int index, TalkPoint& point);
    TalkSelectShowBoxForm* GetActiveSelectBox(int index, const TalkPoint& point) const;
    Event<> onOpenSelect, onCloseSelect;

    // Hides the lines and choices of all characters near this place.
    void HideBoxesNear(Vec3 place, float radius) const;

    // Completes a narration that is still being typed, or closes one that is complete.
    static void CloseNarrationContext(StoryBox& box);

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }
    void Restart() override;
    void OnLate() override { NoteSelecting(); }

private:
    // The boxes of one kind. Hidden boxes are kept for reuse until the player leaves the run.
    template <class Box>
    class BoxPool final : public ReleasablePool {
    public:
        // Returns a hidden box, or creates one.
        Box& FreeBox(const Box& original);
        void Release() override;

        std::vector<Ref<Box>> boxes;
    };

    void NoteSelecting();

    BoxPool<TalkShowBoxForm> talkBoxes_;
    BoxPool<TalkSelectShowBoxForm> selectBoxes_;
    Ref<TalkPoint> namedPoint_;
    bool isSelecting_ = false;
};

}  // namespace tallivar
