/*
 * Builds a reward's display title from its text key, adding a localized word for blueprints and
 * greenprints.
 */
#include "menu/shop/rewards/RewardTitle.h"

#include "app/text/DynamicTexts.h"
#include "foundation/Prelude.h"
#include "foundation/text/Messages.h"
#include "foundation/text/StringHelper.h"

namespace menu {
namespace {

// The word order depends on the language: word W and title N give "W N" in Farsi and "N W"
// otherwise.
std::string GetPostfixOrder(std::string_view postfixKey, const std::string& title) {
    const std::string postfix = Localize(postfixKey);
    return StringHelper::IsFarsi() ? postfix + " " + title : title + " " + postfix;
}

} // namespace

std::string RewardTitle(const RewardItemDTO& reward) {
    const std::string title = LocalizeOrKey(reward.text);
    if (reward.rewardType == RewardType::Blueprint) return GetPostfixOrder(Messages::Blueprint, title);
    if (reward.rewardType == RewardType::Greenprint) return GetPostfixOrder(Messages::Greenprint, title);
    return title;
}

} // namespace menu
