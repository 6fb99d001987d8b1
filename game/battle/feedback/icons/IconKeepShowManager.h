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

// The data that an icon displays: a status effect for a speech bubble, a fill value for a gauge, or a position for a mark.
using IconData = std::variant<std::monostate, PassiveStateType, float, Vec3>;

class IconKeepShowSettting : public AssetSingleton<IconKeepShowSettting> {
public:
    // The pictures for status effects. The key is the number of the `PassiveStateType`.
    std::map<int, AssetRef<Sprite>> emotionDic;
    // The position of an icon in metres, relative to the object above which it is shown.
    Vec3 offset{0, 1, 0.2f};
    AssetRef<Template> shockPrefab, emotioinPrefab, reactionPrefab, warnPrefab;

    static void Describe(Fields<IconKeepShowSettting>& f);
};

// Shows icons above characters. The code that shows an icon must call ShowIcon again in each frame, otherwise the icon ends. It also ends
// if the object above which it is shown becomes inactive.
class IconKeepShowManager : public EffectShowManagerBase {
public:
    IconKeepShowManager();
    ~IconKeepShowManager() override;

    // Shows an icon above the object `anchor`. Call this in each frame while the icon should stay: further calls with the same `owner` keep
    // it. `prefab` is one of the templates in `IconKeepShowSettting`.
    void ShowIcon(SceneObject* anchor, const AssetRef<Template>& prefab, const Object* owner, const IconData& data = {},
                  UIShowFlag flag = UIShowFlag::none);
    // Shows the bubble of a status effect above the object `anchor`. Call this in each frame while the bubble should stay: further calls
    // with the same `action` keep it. Without a `state` no picture is set. Does nothing if there is no display for icons.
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
