/*
 * Sells catalogue items and records the sales as receipts in one JSON file, read anew for each
 * look and rewritten whole for each change. Checkout opens a sheet for a single order, and the
 * pressed button leads to Decide, which issues the receipt and queues the answer. A receipt stays
 * unfinished until Finish marks it.
 */
#include "sandbox/store/Till.h"

#include "engine/core/Localization.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "platform/Files.h"
#include "sandbox/store/StoreSheet.h"

#include <algorithm>
#include <fmt/core.h>

namespace sandbox {
namespace {

constexpr const char* kReceiptsFile = "sandbox/receipts.json";

} // namespace

bool Receipt::IsRunningSubscription() const {
    // The second of expiry itself counts as over. The device clock decides, so changing it can end
    // or revive a subscription.
    return engine::Time::DeviceUtcNow().ToUnixSeconds() < expiry;
}

std::string Receipt::ToJson() const {
    return engine::ToJson(*this).Dump();
}

std::string Till::Describe(Outcome outcome) {
    if (outcome == Outcome::Confirmed) return "";
    return outcome == Outcome::Cancelled ? "The player cancelled." : "The sandbox store refused.";
}

std::vector<CatalogueItem> Till::Find(const std::vector<std::string>& ids) const {
    std::vector<CatalogueItem> items;
    for (const std::string& id : ids) {
        const auto item = std::ranges::find(Catalogue(), id, &CatalogueItem::id);
        // Unknown ids are left out, so results cannot be matched to ids by position.
        if (item == Catalogue().end()) continue;
        items.push_back(*item);
        // Only the copy is translated; the catalogue keeps the text key.
        items.back().title = engine::Localization::Translate(item->title);
    }
    return items;
}

std::vector<Receipt> Till::Receipts() const {
    try {
        return engine::FromJsonText<std::vector<Receipt>>(files->Read(kReceiptsFile).value_or("[]"));
    } catch (const engine::JsonError&) {
        // Moved out of the way, so the next Store does not overwrite the damaged text. Selling
        // goes on from an empty list.
        files->MoveAside(kReceiptsFile, "damaged");
        return {};
    }
}

std::vector<Receipt> Till::Unfinished() const {
    std::vector<Receipt> receipts = Receipts();
    std::erase_if(receipts, std::mem_fn(&Receipt::finished));
    return receipts;
}

bool Till::Store(const std::vector<Receipt>& receipts) {
    try {
        files->Replace(kReceiptsFile, engine::ToJson(receipts).Dump(true));
        return true;
    } catch (const platform::FileError& error) {
        engine::Log::Warning(fmt::format("[Sandbox] The receipts cannot be written: {}", error.what()));
        return false;
    }
}

bool Till::Finish(const std::string& transactionId) {
    std::vector<Receipt> receipts = Receipts();
    const auto receipt = std::ranges::find(receipts, transactionId, &Receipt::transactionId);
    if (failing || receipt == receipts.end()) return false;
    receipt->finished = true;
    return Store(receipts);
}

std::optional<Receipt> Till::IssueReceipt(const CatalogueItem& item) {
    std::vector<Receipt> receipts = Receipts();
    const engine::DateTime now = engine::Time::DeviceUtcNow();
    Receipt receipt;
    // The count gives the next number: with two receipts kept, the new one is 3. Numbers start
    // again at 1 after a damaged file, and the time in the transaction id helps to keep those ids
    // apart.
    receipt.number = int(receipts.size()) + 1;
    receipt.productId = item.id;
    receipt.transactionId = fmt::format("sandbox-{}-{}", now.ToUnixMilliseconds(), receipt.number);
    // Thirty days put the expiry 2592000 seconds after now; other products keep the default.
    if (item.subscriptionDays > 0) receipt.expiry = now.AddDays(item.subscriptionDays).ToUnixSeconds();
    receipts.push_back(receipt);
    return Store(receipts) ? std::optional(receipt) : std::nullopt;
}

void Till::Checkout(const std::string& productId, Currency currency, CheckoutHandler done) {
    const auto items = Find({productId});
    if (failing || items.empty() || IsSheetOpen()) return Answer(done, Outcome::Failed, Receipt());
    // Stored before the sheet opens, which reads its item from here, and Decide ignores a press
    // without an order.
    order = {items.front(), std::move(done)};
    sheet = StoreSheet::Open(order->item, currency, [this](Outcome outcome) { Decide(outcome); })->Owner();
}

void Till::Decide(Outcome outcome) {
    if (!order) return;
    // Taken out before anything else, so a second press finds no order and cannot issue another
    // receipt.
    const Order decided = *std::exchange(order, std::nullopt);
    if (sheet) sheet->Destroy();
    std::optional<Receipt> receipt;
    if (outcome == Outcome::Confirmed) {
        receipt = IssueReceipt(decided.item);
        // A receipt that could not be written is no sale, so a confirmed order then ends as
        // failed.
        if (!receipt) outcome = Outcome::Failed;
    }
    lastAnswer = [=, done = decided.done] { done(outcome, receipt.value_or(Receipt())); };
    Later(lastAnswer);
}

} // namespace sandbox
