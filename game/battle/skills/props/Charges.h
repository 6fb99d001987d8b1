#pragma once

namespace tallivar {

// The cooldown of a special attack or a prop, on the run's clock. With two or more charges, they come back one by one. Nothing ticks
// it: each question works out what has come back by now.
class Charges {
public:
    struct Rule {
        int maxCharges = 1;
        float cooldown = 0;  // of one charge; at 0 it is always full
        bool HasSeveral() const { return maxCharges >= 2; }
    };

    // Seconds since the run began; 0 outside one.
    static float Now();

    // Starts full, or empty with its refill running. A single charge counts as last used at `preUseTime`.
    void Start(Rule rule, bool isEmpty, float preUseTime);
    void Refill(Rule rule);

    // Without refilling first.
    int Current() const { return current_; }
    bool IsCoolingDown(Rule rule);
    // What remains of the wait for the next charge, from 1 to 0.
    float RemainingShare(Rule rule);

    // False only for several charges of which none is left. A single charge can be used while it cools down.
    bool CanSpend(Rule rule);
    void Spend(Rule rule);
    // Makes one use possible at once.
    void GiveOne(Rule rule);
    void RestartCooldown() { preUseTime_ = Now(); }

private:
    int current_ = 0;
    float preUseTime_ = 0;
    float nextReadyTime_ = 0;  // 0 while no refill runs
};

// The price of a use, in the tokens of the run's shop. What costs nothing can always be paid, also outside a run
bool CanAffordTokens(int cost);
bool TryPayTokens(int cost);

}  // namespace tallivar
