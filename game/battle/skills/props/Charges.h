#pragma once

namespace tallivar {

// The cooldown of a special attack or a prop, based on the run's time. If there are two or more charges, they are refilled one by one.
// There is no update function: each function first calculates how many charges were refilled since the last call.
class Charges {
public:
    // The maximum number of charges and their cooldown. The special attack or the prop stores this rule and passes it to each function.
    struct Rule {
        int maxCharges = 1;
        float cooldown = 0;  // seconds per charge; with 0 all charges are always full
        bool HasSeveral() const { return maxCharges >= 2; }
    };

    // Seconds since the start of the run, or 0 outside a run.
    static float Now();

    // Starts with all charges, or with none and a running cooldown. If there can only be one charge, the cooldown runs from `preUseTime`
    // instead, in seconds since the start of the run.
    void Start(Rule rule, bool isEmpty, float preUseTime);
    void Refill(Rule rule);

    // Returns the number of charges as of the last call of another function.
    int Current() const { return current_; }
    bool IsCoolingDown(Rule rule);
    // The remaining part of the cooldown, from 1 to 0.
    float RemainingShare(Rule rule);

    // Returns whether a charge is left. If the rule allows only one, this is always true, and the caller has to check `IsCoolingDown`
    // instead.
    bool CanSpend(Rule rule);
    void Spend(Rule rule);
    // Allows one use at once, even during the cooldown that `rule` sets.
    void GiveOne(Rule rule);
    void RestartCooldown() { preUseTime_ = Now(); }

private:
    int current_ = 0;
    float preUseTime_ = 0;
    float nextReadyTime_ = 0;  // run time at which the next charge is full; 0 if all are
};

// Check and pay the price of a use in shop tokens. A price of 0 can always be paid, even outside a run
bool CanAffordTokens(int cost);
bool TryPayTokens(int cost);

}  // namespace tallivar
