/*
 * Fills one entry of a reward list and keeps it invisible until its picture is ready. Setup writes
 * the texts, then either gives a card to the card view or loads an icon, and both ways end in
 * appear.
 */
#include "client/modes/ep/EPRewardItem.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/ui/ShowSprite.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(EPRewardItem, _icon, _panel, _cardView, _name, _num, _canvasGroup, _panelList)

void EPRewardItem::Setup(const EventCommon::RewardData& reward, const Qm::WorkData::Common::CardWork& card) {
    _card = card;
    _name->SetText(Qm::ItemUtil::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3, 0, reward.Num));
    // Money shows no count of its own; 3 of anything else show "x3".
    _num->SetText(reward.Cat1 == EventCommon::CATE::MONEY ? "" : Format("x{0}", reward.Num));
    // The flag serves as an index, and the panel keeps its sprite if the list has none for it.
    if (reward.IsHighlight < _panelList.size()) _panel->SetSprite(_panelList[reward.IsHighlight]);
    _canvasGroup->SetAlpha(0);
    _icon->SetEnabled(false);
    _cardView->SetDisp(false);
    if (card.CardId()) _cardView->SetMasterCard(card.CardId(), card.IsKira(), {this, &EPRewardItem::appear});
    else Start(showIcon(reward));
}

// The reward is taken by value, because the caller's reference may be gone when the load resumes.
Routine EPRewardItem::showIcon(EventCommon::RewardData reward) {
    const auto sprite = co_await Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3);
    Qm::ShowSprite(_icon, sprite);
    appear();
}

void EPRewardItem::appear() { _canvasGroup->SetAlpha(1); }
