#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/battle/feedback/EffectShowManagerBase.h"
#include "game/battle/feedback/RecordPainter.h"
#include "game/battle/feedback/numbers/NumShowForm.h"

namespace tallivar {

class CharacterTotalController;

// Floating numbers for damage, healing and dodges. What one character gets within a frame is summed into one number, crits apart.
class NumberShowManager : public EffectShowManagerBase {
public:
    static constexpr int order = 2000;  // after every late hook that can hit or heal

    bool mergeRecoverInSameFrame = true, mergeDamageInSameFrame = true;
    int maxDamageNumOnScreen = 100;

    // Raised with each hit and heal: character, place, amount. Damage is negative
    static Event<const CharacterTotalController*, Vec3, int, NumType>& EnqueueDamage();
    static Event<const CharacterTotalController*, Vec3, int>& EnqueueAddHP();

    // One number at once. The limit doesn't apply
    void ShowNum(Vec3 worldPos, int number, NumType type, bool needSymbol = false);
    void ShowNum(Vec3 worldPos, int number, std::string_view styleKey, bool needSymbol = false);

    // The oldest first.
    std::span<const NumShowForm> Shown() const { return shown_; }
    // Loads the glyphs.
    void WarmupVisualAssets();
    void Restart() override;

    void OnCreated() override;
    void OnLate() override;
    static void Describe(Fields<NumberShowManager>& f);

private:
    // What one character has got within one frame.
    struct Sum {
        ObjectId character;
        int total;
        Vec3 lastPos;
        std::int64_t frame;
        NumType numType;
    };

    void EnqueueDamageImpl(const CharacterTotalController* character, Vec3 position, int amount, NumType type);
    void EnqueueRecoverImpl(const CharacterTotalController* character, Vec3 position, int amount);
    void AddToSum(std::vector<Sum>& sums, const Sum& amount, NumType typeIfStale);
    void Flush(std::vector<Sum>& sums, bool isLimited);
    bool JoinsYoungHeal(const Sum& heal);
    void MakeRoom();
    void Show(Vec3 worldPos, int number, const NumShowFields& look, bool needSymbol);
    void Paint(Painter& painter, const RecordPainter::Projection& projection) const;

    std::vector<NumShowForm> shown_;
    std::vector<Sum> recoverBuffer_, critDamageBuffer_, nonCritDamageBuffer_;
};

}  // namespace tallivar
