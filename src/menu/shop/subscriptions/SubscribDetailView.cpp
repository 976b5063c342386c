#include "menu/shop/subscriptions/SubscribDetailView.h"

#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(SubscribDetailView)

void SubscribDetailView::SetText(const std::string& label, int number) {
    text->SetText(fmt::format("{} <color=green> +{} </color>", label, number));
}

void SubscribDetailView::SetTextPercent(const std::string& label, int number) {
    text->SetText(fmt::format("{} <color=green> +{}% </color>", label, number));
}

} // namespace menu
