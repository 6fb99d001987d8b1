#pragma once

#include <map>
#include <memory>

#include "engine/core/fields/Asset.h"
#include "game/Framework/boot/AssetSingleton.h"

namespace tallivar {

class BaseEnhanceTemplate;
class Sprite;

// The prototypes of all enhancements: the files of content/modules.
class EnhanceTemplateManager : public AssetSingleton<EnhanceTemplateManager> {
public:
    static void Describe(Fields<EnhanceTemplateManager>& f);

    // A new copy at level 1, and the shared prototype, which callers only read. Both log an unknown id and give none.
    std::shared_ptr<BaseEnhanceTemplate> CreateEnhanceInstance(int id) const;
    BaseEnhanceTemplate* GetEnhance(int id) const;

    AssetRef<Sprite> commomIcon;
    std::map<int, std::shared_ptr<BaseEnhanceTemplate>> enhanceTemplateDic;

private:
    void Gather();
};

}  // namespace tallivar
