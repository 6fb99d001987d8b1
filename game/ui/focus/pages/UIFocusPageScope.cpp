#include "game/ui/focus/pages/UIFocusPageScope.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Selectable.h"
#include "game/common/SimplePool.h"
#include "game/ui/focus/FocusGeometry.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/focus/pages/SelectableProviders.h"

namespace tallivar {
namespace {

template <class T>
void Refill(std::vector<Ref<T>>& list, const std::vector<T*>& given) {
    list.clear();
    for (T* item : given) {
        if (item && std::ranges::find(list, item, &Ref<T>::Get) == list.end()) list.emplace_back(item);
    }
}

Selectable* IfUsable(Selectable* element) { return IsSelectableUsable(element) ? element : nullptr; }

}  // namespace

void UIFocusPageScope::SetConfiguration(Selectable* entry, const std::vector<Selectable*>& selectables,
                                        const std::vector<UISelectableProvider*>& lists) {
    entrySelectable = entry;
    Refill(staticSelectables, selectables);
    Refill(providers, lists);
}

void UIFocusPageScope::CollectSelectables(std::vector<Selectable*>& results) const {
    AppendSelectable(results, entrySelectable.Get());
    for (const Ref<Selectable>& element : staticSelectables) AppendSelectable(results, element.Get());
    for (const Ref<UISelectableProvider>& list : providers) {
        if (list) list->CollectSelectables(results);
    }
}

bool UIFocusPageScope::ContainsSelectable(const Selectable* element) const {
    Scratch<Selectable*> elements;
    if (element) CollectSelectables(*elements);
    return std::ranges::find(*elements, element) != elements.end();
}

Selectable* UIFocusPageScope::GetEntrySelectable() const {
    if (Selectable* entry = IfUsable(entrySelectable.Get())) return entry;
    for (const Ref<UISelectableProvider>& list : providers) {
        if (Selectable* entry = list ? IfUsable(list->GetEntrySelectable()) : nullptr) return entry;
    }
    const auto first = std::ranges::find_if(staticSelectables, IsSelectableUsable, &Ref<Selectable>::Get);
    return first == staticSelectables.end() ? nullptr : first->Get();
}

UISelectableProvider* UIFocusPageScope::OwnerOf(const Selectable& element) const {
    for (const Ref<UISelectableProvider>& list : providers) {
        if (list && list->OwnsSelectable(&element)) return list.Get();
    }
    return nullptr;
}

Selectable* UIFocusPageScope::TryResolveNavigation(const Selectable* current, Vec2 direction) const {
    if (IsNoDirection(direction)) return nullptr;
    if (!ContainsSelectable(current)) return GetEntrySelectable();

    UISelectableProvider* owner = OwnerOf(*current);
    const ProvidedMove move = owner ? owner->TryResolveNavigation(current, direction) : ProvidedMove();
    if (move.result != UISelectableNavigationResult::Unhandled) return IfUsable(move.next);

    // If the list doesn't handle the move, the focus leaves it.
    Scratch<Selectable*> candidates;
    CollectSelectables(*candidates);
    if (owner) std::erase_if(*candidates, [&](const Selectable* element) { return owner->OwnsSelectable(element); });
    return IfUsable(SelectFormsManager::MoveSelectable(direction, *current, *candidates, true, true));
}

bool UIFocusPageScope::MoveFocus(Vec2 direction) const {
    if (!IsConfigured()) return false;
    MoveFocusTo(TryResolveNavigation(SelectFormsManager::CurrentSelect(), direction), direction);
    return true;
}

void UIFocusPageScope::Describe(Fields<UIFocusPageScope>& f) {
    f("entrySelectable", &UIFocusPageScope::entrySelectable);
    f("staticSelectables", &UIFocusPageScope::staticSelectables);
    f("providers", &UIFocusPageScope::providers);
}
REGISTER(UIFocusPageScope);

}  // namespace tallivar
