/*
 * Moves the saved record of a timed offer from Locked to Ready, Active, Cooldown and back to
 * Ready, and touches nothing but that record. Synchronize applies what chapter progress and the
 * clock bring about, Activate opens the window, and CompletePurchase closes it early. Activate
 * accepts a Ready record only, so a cooldown that is over must first go through Synchronize.
 */
#include "economy/grants/MiniMidiMaxiStateMachine.h"

#include "engine/core/Strings.h"
#include "foundation/math/Saturating.h"

namespace economy::MiniMidiMaxiStateMachine {

using enum MiniMidiMaxiLifecycleState;

namespace {

// DateTime::Min() stands for a date that is not set, which never counts as passed. The exact
// moment does count, in step with CanPurchase, which refuses a sale at the very instant of expiry.
bool HasPassed(DateTime moment, DateTime now) {
    return moment != DateTime::Min() && now >= moment;
}

void StartCooldown(MiniMidiMaxiSaveData& record, const MiniMidiMaxiConfig& config, DateTime from) {
    record.state = Cooldown;
    record.cooldownUntilUtc = from.AddDays(config.cooldownDays);
}

} // namespace

bool Synchronize(MiniMidiMaxiSaveData& record, const MiniMidiMaxiConfig& config, int lastUnlockedChapter,
                 DateTime now) {
    const MiniMidiMaxiLifecycleState before = record.state;
    // Below the required chapter only a Ready offer changes; an Active or Cooldown one keeps its
    // state and dates.
    if (lastUnlockedChapter < config.unlockAfterCompletedChapter) {
        if (record.state == Ready) record.state = Locked;
        return record.state != before;
    }
    if (record.state == Locked) MakeReady(record);
    // The cooldown counts from the expiry, not from now, and is itself checked next. With 2 days
    // of cooldown, a player who returns 3 days after expiry finds the offer Ready after a single
    // call.
    if (record.state == Active && HasPassed(record.expiresAtUtc, now))
        StartCooldown(record, config, record.expiresAtUtc);
    if (record.state == Cooldown && HasPassed(record.cooldownUntilUtc, now)) MakeReady(record);
    return record.state != before;
}

bool Activate(MiniMidiMaxiSaveData& record, const MiniMidiMaxiConfig& config, DateTime now) {
    if (record.state != Ready) return false;
    MakeReady(record);
    CountUp(record.opportunityNumber);
    // Zero padding keeps the time part at fourteen digits: 9:05:00 ends it in 090500.
    record.opportunityId = fmt::format("mmm_{}_{:04}{:02}{:02}{:02}{:02}{:02}", record.opportunityNumber, now.Year(),
                                       now.Month(), now.Day(), now.Hour(), now.Minute(), now.Second());
    record.firstShownAtUtc = now;
    record.expiresAtUtc = now.AddDays(config.activeDurationDays);
    record.state = Active;
    return true;
}

bool CanPurchase(const MiniMidiMaxiSaveData& record, const std::string& sku, DateTime now) {
    return record.state == Active && record.expiresAtUtc > now && record.purchasedSku.empty() && !Trim(sku).empty();
}

void CompletePurchase(MiniMidiMaxiSaveData& record, const MiniMidiMaxiConfig& config, const std::string& sku,
                      DateTime now) {
    // The state is not checked, so an order paid after the expiry is completed too, and its
    // cooldown counts from now.
    record.purchasedSku = sku;
    StartCooldown(record, config, now);
}

void MakeReady(MiniMidiMaxiSaveData& record) {
    record.state = Ready;
    record.opportunityId.clear();
    record.purchasedSku.clear();
    record.firstShownAtUtc = record.expiresAtUtc = record.cooldownUntilUtc = DateTime::Min();
}

} // namespace economy::MiniMidiMaxiStateMachine
