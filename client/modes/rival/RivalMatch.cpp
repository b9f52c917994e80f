#include "client/modes/rival/RivalMatch.h"

#include "client/common/cards/OwnCard.h"
#include "client/deck/DeckRules.h"
#include "client/framework/text/TextResources.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using Qm::TextResources::GetText;
using Qm::WorkData::Work;

namespace RivalMatchDataManager {

EventCommon::Days GetEventDays() {
    const auto event = Work::Mode().RivalMatch();
    return {event.EventStartDt(), event.EventMatchEndDt(), event.EventEndDt(), event.EventRewardEndDt()};
}

bool checkExistRival() { return Work::Mode().RivalMatch().Enemys().Exists(); }

Answer<bool> IsOnOrLeave() { return EventCommon::IsOnOrLeave(GetEventState(), "TXT_RIVALM__00033", "TXT_RIVALM__00034"); }

std::string GetTreasureBoxName(CSDEF::REWARD::BOX box) {
    constexpr const char* NAMES[] = {"TXT_RIVALM__00024", "TXT_RIVALM__00025", "TXT_RIVALM__00026", "TXT_RIVALM__00027"};
    const auto kind = std::size_t(box) - 1;
    return Format(GetText("TXT_RIVALM__00023"), kind < std::size(NAMES) ? GetText(NAMES[kind]) : "");
}

int getSpCardNum(std::uint32_t deckId) {
    const auto cards = Work::User().Decks()[deckId].GetPosUserCardIds();
    return int(std::ranges::count_if(cards, [=](auto id) { return id && FormationDataManager::checkSpCard(Qm::CardUtil::GetUserCard(id), deckId); }));
}

}    // namespace RivalMatchDataManager
