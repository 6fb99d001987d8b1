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

// Shows floating numbers for damage, heals and dodges. The values for a character within a frame are added up to one number, separately for
// critical hits.
class NumberShowManager : public EffectShowManagerBase {
public:
    static constexpr int order = 2000;  // update order: after all late updates that can hit or heal

    bool mergeRecoverInSameFrame = true, mergeDamageInSameFrame = true;
    int maxDamageNumOnScreen = 100;

    // Raise these events to show the number for a hit or a heal. Arguments: character, position, amount. The amount of damage is negative
    static Event<const CharacterTotalController*, Vec3, int, NumType>& EnqueueDamage();
    static Event<const CharacterTotalController*, Vec3, int>& EnqueueAddHP();

    // Shows a number at once, even if there are already `maxDamageNumOnScreen` numbers. With `needSymbol` it has a plus or minus sign
    void ShowNum(Vec3 worldPos, int number, NumType type, bool needSymbol = false);
    void ShowNum(Vec3 worldPos, int number, std::string_view styleKey, bool needSymbol = false);

    // The numbers that are on the screen, the oldest first.
    std::span<const NumShowForm> Shown() const { return shown_; }
    // Loads the pictures of all digits, so that the first number doesn't cause a delay.
    void WarmupVisualAssets();
    void Restart() override;

    void OnCreated() override;
    void OnLate() override;
    static void Describe(Fields<NumberShowManager>& f);

private:
    // The sum of the damage that a character has taken within a frame, or of its heals.
    struct Sum {
        ObjectId character;
        int total, largest;  // of all values, and the largest of them, which decides the look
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
    Vec3 FreePlaceAt(Vec3 worldPos, const NumShowForm& number) const;
    void Show(Vec3 worldPos, int number, const NumShowFields& look, bool needSymbol);
    void Paint(Painter& painter, const RecordPainter::Projection& projection) const;

    std::vector<NumShowForm> shown_;
    std::vector<Sum> recoverBuffer_, critDamageBuffer_, nonCritDamageBuffer_;
};

}  // namespace tallivar
