/*
 * Switches the overlay's parts by loading type, and answers the close button with the caller's
 * action and then a request to hide.
 */
#include "app/dialogs/LoadingView.h"

#include "app/NavigationManager.h"
#include "engine/ui/controls/Button.h"

namespace app {

REGISTER_COMPONENT(LoadingView)

void LoadingView::OnCreated() {
    closeButton->onClick.Subscribe(this, &LoadingView::Close);
}

void LoadingView::ShowLoading(ELoadingType type) {
    loading->SetActive(type == ELoadingType::Normal || type == ELoadingType::LoadingAd);
    closeButton->SetActive(type == ELoadingType::LoadingAd);
    connection->SetActive(type == ELoadingType::Connection);
    purchase->SetActive(type == ELoadingType::Purchase);
}

void LoadingView::Close() {
    // Taken out before the call, so a second press cannot repeat it.
    if (const auto action = std::exchange(_onCloseAction, {})) action();
    NavigationManager::Instance()->ShowLoading(false);
}

} // namespace app
