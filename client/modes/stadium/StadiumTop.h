// Where a stadium event begins: the player's place and points, the gauge that brings the next big boss, all bosses that wait for him, and
// three kinds of matches in which he meets more.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/modes/stadium/Stadium.h"

namespace engine { class Image; class Text; }
class EventRankingPopup;
class EventResultPopup;
class EventRewardPopup;
class ImageSelecter;
class RisingStadium2BossInfo;
class RisingStadium2EventCardPopup;

// One of the three kinds of matches.
class RisingStadium2MatchInfo : public Component {
    COMPONENT(RisingStadium2MatchInfo, Component)

    Ref<Text> _txtGp, _txtRate;

public:
    void setInfo(std::uint32_t gp, std::uint32_t rate);
};

class RisingStadium2TopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RisingStadium2TopBaseObj, Component)

    Ref<Object> _objEvent, _objEndEventMessage;        // while matches are played, and after
    Ref<Object> _objLimitTime, _objGachaButton;
    Ref<Text> _txtLimitTime, _txtRank, _txtPoint, _txtNextPoint, _txtPower, _txtItemNum, _txtInviteTicketNum;
    Ref<Image> _imgNextItem;
    std::vector<Ref<Object>> _objInvitations;          // what only the event with invitations has
    Ref<Object> _objBossInviteButtonAttention;

    std::vector<Ref<ImageSelecter>> _nextBoss;         // that the full gauge brings: MEGA or GIGA
    Ref<Object> _objNextBoss;                          // rises with it
    Ref<Text> _txtBossGauge, _txtBossGaugeMax;
    std::vector<Ref<Object>> _objBossGaugeCounts;      // gauges filled since the last GIGA
    Ref<Object> _objBossGaugeItem;

    std::vector<Ref<Object>> _slots;                   // the last one is that of a friend
    Ref<RisingStadium2BossInfo> _objBossIconItem;
    Ref<Object> _objNoBoss, _objBossSearchWarning, _objBossLimitMaxWarning;
    Ref<Object> _objBossDescription;                   // how one finds more
    std::vector<Ref<RisingStadium2MatchInfo>> _matches;

    Ref<EventResultPopup> _lastResultPopup;
    Ref<EventRankingPopup> _rankingPopup;
    Ref<EventRewardPopup> _rewardPopup;
    Ref<RisingStadium2EventCardPopup> _eventCardPopup;

    std::vector<Ref<Object>> _made;                    // bosses and cells of the gauge
    Running _limit;
    bool _isNews = false;                              // the event's data has come, and what it tells of hasn't been shown

    Answer<bool> load();
    void show();
    void showPhase();
    void showRank();
    void showGauge();
    void showBosses();
    void addBoss(Ref<Object> slot, const Stadium::Boss& boss);
    void setupRewards();
    Routine greet();
    Routine showLastResult(std::uint32_t lastRank, std::vector<EventCommon::RewardData> rewards);
    Routine reload();

    Routine onClickBoss(std::uint64_t bossId);
    void OnClickMatch(int matchCat);
    void OnClickGacha();
    void OnClickInviteMenu();
    void OnClickHelp();
    Routine OnClickBossDescription();
    Routine OnClickRanking();
    Routine OnClickReward();
    Routine OnClickSpecialCard();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(greet()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
