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

// The display of the text that cutscenes and things in the world show: lines and choices over talk points, narration, and titles.
// A point has at most one line, and one choice for each index.
class UITextShowManager final : public EffectShowManagerBase, public IUIInputControl {
public:
    static void Describe(Fields<UITextShowManager>& f);

    // That of the effect facade, or null.
    static UITextShowManager* Current();

    // Inactive originals of the boxes that hang over points
    Ref<TalkShowBoxForm> talkPerfab;
    Ref<TalkSelectShowBoxForm> talkSelectPerfab;
    float selectBoxSpace = 130;

    Ref<NarrationShowBoxForm> narrationForm;
    Ref<BlackNarrationShowBoxForm> blackNarrationForm, threeBlackNarrationForm;
    Ref<StoryBox> titleForm;

    // Lines. A named one closes the named one before it
    TalkShowBoxForm& OpenTalkBox(std::string_view text, TalkPoint& point, bool withCamera);
    void OpenTalkBox(std::string_view speakerName, std::string_view text, TalkPoint& point, bool withCamera);
    void CloseTalkBox(TalkPoint* point);
    void CloseExitsTalkBox() { CloseTalkBox(namedPoint_.Get()); }
    TalkShowBoxForm* GetActiveTalkBox(const TalkPoint& point) const;

    // Choices. The entries must outlive the list. While any box of a list is open, keys and pad serve menus
    void CreateSelectList(std::span<const SelectData> entries, TalkPoint& point, bool withCamera);
    void CloseSelectBox(int index, TalkPoint& point);
    TalkSelectShowBoxForm* GetActiveSelectBox(int index, const TalkPoint& point) const;
    Event<> onOpenSelect, onCloseSelect;

    // Hides the lines and choices of all points that are so near.
    void HideBoxesNear(Vec3 place, float radius) const;

    // Completes a narration that is still being typed, and fades one that is whole.
    static void CloseNarrationContext(StoryBox& box);

    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return false; }
    void Restart() override;
    void OnLate() override { NoteSelecting(); }

private:
    // The shown boxes of a kind, and the hidden ones until the player leaves the run.
    template <class Box>
    class BoxPool final : public ReleasablePool {
    public:
        // A hidden box, or a new one.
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
