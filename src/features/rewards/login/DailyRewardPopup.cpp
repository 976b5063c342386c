#include "features/rewards/login/DailyRewardPopup.h"

#include "app/NavigationManager.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Fitters.h"
#include "features/rewards/login/DailyRewardButton.h"
#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/tabs/RewardTabController.h"
#include "features/rewards/views/RewardResultPopup.h"

namespace features {
namespace {

struct Frame {
    Vec2 upperAnchor;
    float aspectRatio;
};

const Frame kFirstLoginFrame{{0.95f, 0.93f}, 0.75f};
const Frame kDefaultFrame{{0.95f, 0.85f}, 0.7f};

} // namespace

REGISTER_COMPONENT(DailyRewardPopup)

void DailyRewardPopup::OnCreated() {
    CloseBtn->onClick.Subscribe(this, &DailyRewardPopup::Close);
}

void DailyRewardPopup::OnEnabled() {
    DailyRewardButton::OnRewardClaimed.Subscribe(
        this, [](const std::vector<DailyRewardData>& rewards) { RewardResultPopup::Open()->SetResultData(rewards); });
    DailyRewardManager::Instance()->CheckStats();
    OndailyRewardOpened();
}

void DailyRewardPopup::OnDisabled() {
    DailyRewardButton::OnRewardClaimed.Unsubscribe(this);
}

void DailyRewardPopup::Show(ScreenDataPtr) {
    // The greeting comes back from under its rewards only while it has more to give.
    if (isGreeting && !DailyRewardManager::IsRewardAvailable()) Close();
}

void DailyRewardPopup::Hide() {
    isGreeting = false;
    DailyRewardManager::Instance()->ClaimRewards();
}

void DailyRewardPopup::Close() {
    app::CloseTopPopup();
    app::NavigationManager::Instance()->ShowMenu(app::UIScreenName::MainMenu);
    OndailyRewardClosed();
}

void DailyRewardPopup::SetupView(QuestsPopupPreset preset) {
    const bool isFirstLogin = preset == QuestsPopupPreset::FirstLogin;
    isGreeting = isFirstLogin;
    const Frame& frame = isFirstLogin ? kFirstLoginFrame : kDefaultFrame;
    NextRewardText->SetActive(isFirstLogin);
    TabsLayoutRect->SetAnchorMax(frame.upperAnchor);
    TabsLayoutRect->SetAnchoredPosition(Vec2(0));
    AspectFitter->SetAspectRatio(frame.aspectRatio);
    tabs->Init();
    tabs->SetButtonsLayoutState(!isFirstLogin);
    tabs->TabsUpdateUI();
    if (isFirstLogin || !tabs->TryShowFirstTabWithActiveBadge()) tabs->ShowTab(TabType::DailyLogin);
}

} // namespace features
