#pragma once

#include "menu/shop/sections/BulkSectionItemView.h"

namespace menu {

/// The card of a kit: a fixed bundle, sold once or ten times over.
class KitSectionItemView : public BulkSectionItemView {
public:
    /// A kit without its look or its prices stays hidden.
    void UpdateView(const SectionItem& item) override;

private:
    void Purchase(const Price& price, int count) override;
    void ShowInfo() override;
    bool ShouldShowRewardAmountInInfo() const;
};

} // namespace menu
