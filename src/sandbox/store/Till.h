#pragma once

#include "engine/core/Ref.h"
#include "sandbox/StandIn.h"
#include "sandbox/store/Catalogue.h"

namespace engine {
class SceneObject;
}

namespace sandbox {

struct Receipt {
    int number = 0;
    std::string productId;
    std::string transactionId;
    /// When a subscription ends, in seconds since 1970; 0 for other products.
    int64_t expiry = 0;
    bool finished = false;
    FIELDS(number, productId, transactionId, expiry, finished)

    bool IsRunningSubscription() const;
    std::string ToJson() const;
};

/// The one store behind every billing interface. It asks the player on a sheet, takes no money, and keeps its receipts
/// in the data folder. While `failing` it lists, sells and consumes nothing.
class Till : public StandIn {
public:
    enum class Outcome { Confirmed, Cancelled, Failed };
    using CheckoutHandler = std::function<void(Outcome, const Receipt&)>;

    static constexpr const char* kSignature = "unsigned";

    explicit Till(std::shared_ptr<platform::Files> files) : files(std::move(files)) {}
    static std::string Describe(Outcome outcome);

    /// Those of the products that the catalogue has.
    std::vector<CatalogueItem> Find(const std::vector<std::string>& ids) const;
    std::vector<Receipt> Receipts() const;
    std::vector<Receipt> Unfinished() const;
    /// False when there is no such receipt, or the store is failing or cannot write.
    bool Finish(const std::string& transactionId);

    /// Opens the sheet, whose buttons call `Decide`.
    void Checkout(const std::string& productId, Currency currency, CheckoutHandler done);
    bool IsSheetOpen() const { return order.has_value(); }
    /// A confirmed payment is on record at once, however late its answer comes.
    void Decide(Outcome outcome);
    /// Sends the answer of the last checkout once more, as stores sometimes do.
    void RepeatLastAnswer() { Later(lastAnswer); }

    /// Calls the handler with these values on a later frame.
    template <class Handler, class... Values>
    void Answer(Handler handler, Values... values) {
        Later([=] { handler(values...); });
    }

private:
    struct Order {
        CatalogueItem item;
        CheckoutHandler done;
    };

    /// Empty when it could not be put on record.
    std::optional<Receipt> IssueReceipt(const CatalogueItem& item);
    bool Store(const std::vector<Receipt>& receipts);

    std::shared_ptr<platform::Files> files;
    std::optional<Order> order;
    engine::Ref<engine::SceneObject> sheet;
    std::function<void()> lastAnswer = [] {};
};

} // namespace sandbox
