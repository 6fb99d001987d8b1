/*
 * Fills virtual lists with numbered entries, so that long lists can be scrolled, resized and
 * redrawn with varied content. On start TryOutLists binds one renderer to the lists below it and
 * sets a count. A list then asks for a row by its index from 0, and the row's TryOutEntry shows
 * the number that is one higher. A change of language redraws the rows.
 */
#include "engine/assets/Assets.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/drawing/Picture.h"
#include "game/common/text/I18n.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/words/LocalizationManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

// One numbered entry; the modules of the game take turns in it. It shows those of its parts that its template has.
class TryOutEntry final : public UIComponent {
public:
    Ref<Label> number, title;
    Ref<Picture> icon;
    Ref<UIListComponent> tags;

    void Show(int entryNumber) {
        // Gives 101 to 105, 201 to 205, 301 to 305 and 401 to 405, and repeats after 20 entries.
        // Entry 1 gives 102, entry 5 gives 201, entry 19 gives 405 and entry 20 gives 101.
        const int module = 100 * (entryNumber / 5 % 4 + 1) + entryNumber % 5 + 1;
        RefreshByCustomData(number, entryNumber);
        SetText(title, ToLocalizeStr(Format("25_{0}", module)));
        icon->SetSprite(The<Assets>().Load<Sprite>(Format("icon/enhance_{0}", module)));
        // Entries 10, 20, 30 and so on ask for two tags. The others ask for 0 instead of skipping
        // the call, so that tags don't remain when an item is shown again with another number.
        if (tags) tags->Rebuild(entryNumber % 10 == 0 ? 2 : 0, &ShowTag);
    }

    static void Describe(Fields<TryOutEntry>& f) {
        f("number", &TryOutEntry::number);
        f("title", &TryOutEntry::title);
        f("icon", &TryOutEntry::icon);
        f("tags", &TryOutEntry::tags);
    }

private:
    static void ShowTag(int index, SceneObject& tag) { SetText(tag.InChildren<Label>(), ToLocalizeStr(Format("8000_{0}", 38 + index))); }
};
REGISTER(TryOutEntry);

// The same entries in every virtual list below it.
class TryOutLists final : public UIComponent {
public:
    void SetCount(int count) {
        for (UIVirtualList* list : Lists()) list->SetDataCount(count);
        Refresh();
    }
    void JumpTo(int entryNumber) {
        // Entry numbers start at 1 and indices at 0. The range isn't checked here, so callers pass
        // 1 up to the count.
        for (UIVirtualList* list : Lists()) list->ScrollToIndex(entryNumber - 1, AlignMode::Center);
    }

    static void Describe(Fields<TryOutLists>& f) {
        f.Operation("SetCount", &TryOutLists::SetCount);
        f.Operation("JumpTo", &TryOutLists::JumpTo);
    }

private:
    std::vector<UIVirtualList*> Lists() const { return GetObject().AllInChildren<UIVirtualList>(); }

    void OnStart() override {
        // The renderer has to be bound before SetCount below, which already refreshes the rows.
        for (UIVirtualList* list : Lists()) list->BindRenderer(this, &TryOutLists::ShowEntry);
        LocalizationManager::Instance()->AddListener(CHANGED, this, &TryOutLists::Refresh);
        SetCount(1000);
    }
    void ShowEntry(UIComponent& item, int index) { item.Get<TryOutEntry>()->Show(index + 1); }
    void Refresh() {
        for (UIVirtualList* list : Lists()) list->RefreshAll();
    }
};
REGISTER(TryOutLists);

}  // namespace tallivar
