// Pictures of single cards, clubs, events and the like, in small packs of their own.
#pragma once

#include "client/assets/pictures/Agent.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Knack.h"
#include "client/workdata/enums/Match.h"

namespace Qm::TextureLoader {

// Small and middle ones are kept: see CardManager. A card that the tables don't know is drawn as card 0.
struct CardAgent : Agent<CardAgent> {
    static Picture Find(std::uint32_t cardId, CSDEF::CARD::SIZE cardSize, bool isForceHigh = false);
    static Answer<std::shared_ptr<Sprite>> Load(std::uint32_t cardId, CSDEF::CARD::SIZE cardSize, bool isForceHigh = false);
};

struct EmblemAgent : Agent<EmblemAgent> {
    enum class Form { SMALL, LARGE, PENNANT, USER_NAME_BAR, HOME, EXTRA_LARGE, LICENSE };
    static constexpr std::uint32_t INITIAL_STRAT_ID = 1386;    // before the player has chosen one

    static Picture Find(std::uint32_t emblemId, Form form);
    static Picture Find(std::uint32_t emblemId, bool isLarge) { return Find(emblemId, isLarge ? Form::LARGE : Form::SMALL); }
};

struct BadgeAgent : Agent<BadgeAgent> {
    enum class TYPE_CLUB_BADGE_GRADE { NONE, GOLD, SILVER, BRONZE };

    static Picture Find(std::uint32_t badgeId, bool isLarge);
    static constexpr std::uint32_t ConvertBadgeIdFromClubIdAndGrade(std::uint32_t clubId, TYPE_CLUB_BADGE_GRADE grade) {
        return clubId * 3 + std::uint32_t(grade) + 996;
    }
};

struct MTPanelAgent : Agent<MTPanelAgent> {
    enum class SIZE { NONE, SMALL, MIDDLE, LARGE };
    static Picture Find(CSDEF::MATCH::TYPE type, std::uint32_t category, std::uint32_t matchId, SIZE size);
};

using LANGUAGE = CSDEF::OPTION::LANGUAGE;

AGENT(BannerAgent, std::uint32_t bannerId, LANGUAGE lang = LANGUAGE::NONE, bool canSkip = false)
AGENT(ElevenMatchDispAgent, std::uint32_t dispId)
AGENT(EventIconAgent, std::uint32_t iconId, LANGUAGE lang = LANGUAGE::NONE)
AGENT(FirstExplainPictureAgent, std::uint32_t explainId, std::uint32_t pageNo)
AGENT(GachaAgent, std::uint32_t gachaId, std::uint32_t subNo, LANGUAGE lang = LANGUAGE::NONE)
AGENT(LoginBonusAgent, std::uint32_t imgId, std::string strImgCat, LANGUAGE lang = LANGUAGE::NONE)    // "cat_bg", "cat_bnr", "cat_panel"
AGENT(MissionItemBannerAgent, std::uint32_t bannerId, LANGUAGE lang = LANGUAGE::NONE)
AGENT(PlayerDirectoryAgent, std::uint32_t cardId)
AGENT(RtGBgAgent, std::uint32_t dispId)
AGENT(SenseIconAgent, std::uint32_t senseId, CSDEF::KNACK::SIZE iconSize, bool useProxy = false)    // the proxy is an empty place
AGENT(StampAgent, std::uint32_t stampId)
AGENT(TeamNameAgent, std::uint32_t clubId)
AGENT(YellBtnAgent, std::uint32_t clubId)
AGENT(YellItemAgent, std::uint32_t clubId)

}    // namespace Qm::TextureLoader
