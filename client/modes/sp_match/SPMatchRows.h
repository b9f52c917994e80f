// The rows of the special matches: groups, difficulties, and what they can bring.
#pragma once

#include "client/modes/sp_match/SpecialMatches.h"
#include "engine/text/Alignment.h"

class ButtonScroll;
class CommonCampaignInfo;
class StageAnimation;

namespace engine { class Animator; class Image; class Text; }

constexpr char SP_MATCH_MAIN_BUNDLE[] = "qm/menu/match/sp/sp_match_main", SP_MATCH_HEADER_BUNDLE[] = "qm/menu/match/sp/sp_match_main_sub";

void ShowCampaigns(Ref<CommonCampaignInfo> bar, std::uint32_t groupId, Alignment align);       // of this group that run now

class SPMatchInfo : public Component {
    COMPONENT(SPMatchInfo, Component)

    Ref<Object> _objLimitTime, _objNextTime;
    Ref<Text> _txtTitle, _txtLimitTime, _txtNextTime;
    Ref<Image> _imgSkillMatch;
    Ref<Animator> _neon;                           // of the picture
    Ref<Object> _objShadow, _objLock;
    Ref<CommonCampaignInfo> _objCampaign;
    Ref<StageAnimation> _objOpenAnime;
    Ref<Object> _objLastOpenAnime;                 // it was opened by a key a short time ago
    Ref<ButtonScroll> _btnSkillMatch;

    SpecialMatches::Group _group;

    void onStage(const std::string& stage);

public:
    Routine Setup(SpecialMatches::Group group, Ref<Component> screen, Callback<> clicked);     // the screen keeps its time
    const SpecialMatches::Group& Group() const { return _group; }
    bool IsCovered() const;
    void Cover();                                  // as if it was still locked
    Vec3 LockPosition() const;                     // in the world
    void Flicker();
    Routine Unlock();                              // before the player's eyes
};

class SPMatchDifficultInfo : public Component {
    COMPONENT(SPMatchDifficultInfo, Component)

    Ref<Object> _objLineEasy, _objLineNormal, _objLineHard;
    Ref<Text> _txtGcCost;
    Ref<Image> _imgDifficult;
    std::vector<Ref<Image>> _imgItemIcons;
    Ref<ButtonScroll> _btnSelectDifficult;

public:
    Routine Setup(std::uint32_t matchId, Callback<> clicked);
};

class SPMatchItemInfo : public Component {
    COMPONENT(SPMatchItemInfo, Component)

    Ref<Image> _imgItemIcon;
    Ref<Text> _txtItemNum;

public:
    void Setup(const EventCommon::RewardData& item);
};
