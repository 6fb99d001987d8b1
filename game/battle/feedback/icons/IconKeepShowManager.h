#pragma once

#include <map>
#include <memory>
#include <optional>
#include <variant>
#include <vector>

#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/assets/Loan.h"
#include "game/battle/actions/conditions/PassiveStateType.h"
#include "game/battle/feedback/EffectShowManagerBase.h"

namespace tallivar {

class AssetPool;
class IconKeepShowFormBase;
class Sprite;
class Template;

// What an icon is told: the state that a bubble shows, the fill of a gauge, or the place of a mark.
using IconData = std::variant<std::monostate, PassiveStateType, float, Vec3>;

class IconKeepShowSettting : public AssetSingleton<IconKeepShowSettting> {
public:
    // By the number of the `PassiveStateType`.
    std::map<int, AssetRef<Sprite>> emotionDic;
    // From an icon's anchor, in metres.
    Vec3 offset{0, 1, 0.2f};
    AssetRef<Template> shockPrefab, emotioinPrefab, reactionPrefab, warnPrefab;

    static void Describe(Fields<IconKeepShowSettting>& f);
};

// Icons over characters, each shown for as long as its owner asks for it in every frame. One whose anchor turns inactive goes at once.
class IconKeepShowManager : public EffectShowManagerBase {
public:
    IconKeepShowManager();
    ~IconKeepShowManager() override;

    // Shows the owner's icon of that template, or keeps it alive. The templates are those of `IconKeepShowSettting`.
    void ShowIcon(SceneObject* anchor, const AssetRef<Template>& prefab, const Object* owner, const IconData& data = {},
                  UIShowFlag flag = UIShowFlag::none);
    // The same for the bubble of a state, on the game's display. It does nothing if there is none.
    static void EmotionAction(SceneObject* anchor, const Object* action, std::optional<PassiveStateType> state,
                              UIShowFlag flag = UIShowFlag::none);

    IconKeepShowFormBase* Find(const Object* owner, const AssetRef<Template>& prefab) const;
    void Restart() override;

private:
    struct Kept {
        ObjectId owner;
        const Template* prefab;
        Loan<IconKeepShowFormBase> form;
    };

    std::map<const Template*, std::unique_ptr<AssetPool>> cacheDic_;
    std::vector<Kept> kept_;
};

}  // namespace tallivar
