// The best cards of a competition, by goals or assists: a page of its own within a screen.
//
//     co_await _cards->Show(CARD_RANKING_CAT::SCORER, ranking);
#pragma once

#include "client/Client.h"
#include "client/workdata/nodes/League.h"

namespace engine { class CanvasGroup; class Image; class ScrollView; class Text; }
class CardView;

class LeaguePlayerRankingInfo : public Component {
    COMPONENT(LeaguePlayerRankingInfo, Component)

    Ref<Object> _objSelf, _objOther, _objMvpIcon;
    Ref<CardView> _objCardView;
    Ref<Image> _imgEmblemIcon;
    Ref<Text> _txtRank, _txtCardName, _txtCardLv, _txtWinPoint, _txtGetEp, _txtTeamName;

public:
    void Show(const Qm::WorkData::Result::Mode::League::CardRankingWork& card, std::uint32_t count);
};

class CardRanking : public Component {
    COMPONENT(CardRanking, Component)

    Ref<CanvasGroup> _page;
    Ref<ScrollView> _scrRanking;
    Ref<LeaguePlayerRankingInfo> _objLoopItem;
    Ref<Text> _txtTitle, _txtLabelPoint;

public:
    Routine Show(CSDEF::LEAGUE::CARD_RANKING_CAT targetCat, Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Mode::League::CardRankingWork> cards);
};
