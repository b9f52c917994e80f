// The ranking of an event: the player between two neighbours, and the best ten. EventRankingPopup shows it in a window; other windows
// may have the layout EventRanking on one of their pages.
//
//     co_await _ranking->Show(EventCommon::Ranking::Of(own.Rank(), own.Pt(), Work::Result().Mode().Jd().GetRanking()));
#pragma once

#include "client/common/events/EventPopup.h"

#include <optional>

namespace Qm::WorkData::Common::Event { struct RankingWork; }
namespace Qm::WorkData::Common::Jd { struct EventRivalUserWork; }
namespace Qm::WorkData::Common::Legion { struct EventOtherUserWork; }
namespace Qm::WorkData::Common::Rd { struct EventRivalUserWork; }
namespace engine { class Image; class ScrollView; class Text; }
class ImageSelecter;

namespace EventCommon {

struct RankingTeam {
    std::string name;
    std::uint32_t emblemId = 0, rank = 0;              // 0: none yet
    std::uint64_t point = 0;
    bool isSelf = false;

    static RankingTeam Self(std::uint32_t rank, std::uint64_t point);

    // As the replies of the modes have them; none for who doesn't take part.
    static std::optional<RankingTeam> Of(const Qm::WorkData::Common::Event::RankingWork& entry);
    static std::optional<RankingTeam> Of(const Qm::WorkData::Common::Jd::EventRivalUserWork& entry);
    static std::optional<RankingTeam> Of(const Qm::WorkData::Common::Rd::EventRivalUserWork& entry);
    static std::optional<RankingTeam> Of(const Qm::WorkData::Common::Legion::EventOtherUserWork& entry);
};

struct Ranking {
    RankingTeam self;
    std::optional<RankingTeam> above, below;
    std::vector<RankingTeam> top;                      // as the server orders them

    static Ranking Of(std::uint32_t ownRank, std::uint64_t ownPoint, const auto& reply) {
        Ranking all{RankingTeam::Self(ownRank, ownPoint), RankingTeam::Of(reply.UpBorderRankUser()), RankingTeam::Of(reply.DownBorderRankUser()), {}};
        for (const auto each : reply.TopRankingUsers()) if (auto team = RankingTeam::Of(each)) all.top.push_back(*std::move(team));
        return all;
    }
};

}    // namespace EventCommon

class EventRankingRow : public Component {
    COMPONENT(EventRankingRow, Component)

    Ref<Text> _rankText, _nameText, _pointText;
    Ref<Image> _emblem, _laurel;                       // the best three have one
    Ref<ImageSelecter> _ground;                        // of others, of the player
    Ref<Object> _light;                                // over the player's own row

public:
    void Show(const EventCommon::RankingTeam* team);   // none: it's hidden
};

class EventRankingTable : public Component {
    COMPONENT(EventRankingTable, Component)

    Ref<EventRankingRow> _above, _self, _below, _row;
    Ref<ScrollView> _list;

    std::vector<Ref<EventRankingRow>> _top;
    std::size_t _shown = 0;

public:
    void Show(const EventCommon::Ranking& ranking);    // the list keeps its place, unless there are more teams now, or fewer
};

class EventRankingPopup : public EventPopup {
    COMPONENT(EventRankingPopup, EventPopup)

    Ref<EventRankingTable> _table;

public:
    Routine Show(EventCommon::Ranking ranking);        // until the player has closed it
};
