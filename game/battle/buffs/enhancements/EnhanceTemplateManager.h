#pragma once

#include <map>
#include <memory>

#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Sprite;

// Holds a prototype of each enhancement, read from content/modules. Characters get copies of them.
class EnhanceTemplateManager : public AssetSingleton<EnhanceTemplateManager> {
public:
    static void Describe(Fields<EnhanceTemplateManager>& f);

    // CreateEnhanceInstance returns a new copy of an enhancement at level 1, and GetEnhance the shared prototype, which must not be
    // changed. If the id is unknown, both log that and return null.
    std::shared_ptr<BaseEnhanceTemplate> CreateEnhanceInstance(int id) const;
    BaseEnhanceTemplate* GetEnhance(int id) const;

    AssetRef<Sprite> commomIcon;
    std::map<int, std::shared_ptr<BaseEnhanceTemplate>> enhanceTemplateDic;

private:
    void Gather();
};

}  // namespace tallivar
