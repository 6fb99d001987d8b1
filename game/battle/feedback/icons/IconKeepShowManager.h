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

// The data of an icon: the status effect for a bubble, the fill value for a gauge, or the position for a mark.
using IconData = std::variant<std::monostate, PassiveStateType, float, Vec3>;

class IconKeepShowSettting : public AssetSingleton<IconKeepShowSettting> {
public:
    // The key is the number of the `PassiveStateType`.
    std::map<int, AssetRef<Sprite>> emotionDic;
    // Offset from the icon's anchor in metres.
    Vec3 offset{0, 1, 0.2f};
    AssetRef<Template> shockPrefab, emotioinPrefab, reactionPrefab, warnPrefab;

    static void Describe(Fields<IconKeepShowSettting>& f);
};

// Shows icons above characters. An icon is shown as long as its owner requests it in each frame. It ends at once if its anchor becomes
// inactive.
class IconKeepShowManager : public EffectShowManagerBase {
public:
    IconKeepShowManager();
    ~IconKeepShowManager() override;

    // Shows an icon for this owner, or keeps an existing one. `prefab` is a template of `IconKeepShowSettting`.
    void ShowIcon(SceneObject* anchor, const AssetRef<Template>& prefab, const Object* owner, const IconData& data = {},
                  UIShowFlag flag = UIShowFlag::none);
    // Shows or keeps the bubble of a status effect. Does nothing if there is no display for icons.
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
