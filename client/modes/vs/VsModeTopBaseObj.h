// The ladder: where the player stands, what today's challenge is, and the way into a match.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/scene/PlainScreen.h"

namespace engine { class Button; class Image; class Text; }
class StageAnimation;
class VsModeTopPopupObj;
class VsSeal;
class VsStadiumView;

class VsModeTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(VsModeTopBaseObj, Component)

    Ref<VsStadiumView> _stadium;
    Ref<VsModeTopPopupObj> _rewards;
    Ref<Object> _content;                          // all of it, but for films
    Ref<Object> _objNowRankPosition;               // moves up along the ranks
    std::vector<Ref<Object>> _rankGauge;           // those below the player's own look different, too
    Ref<Text> _txtWinApNum, _txtLoseApNum, _txtCoinNum, _txtLimitTime;
    Ref<Image> _imgCoin;
    Ref<Object> _objRankDown;
    Ref<Text> _txtWarning;

    Ref<Object> _objBonusChallengeMain;
    Ref<VsSeal> _seal;
    Ref<Text> _txtBonusChallenge, _txtBonusAp, _txtBonusItemNum;
    Ref<Button> _btnUseBonusItem;
    Ref<Object> _objUseBonusItem;                  // marks that it's used

    Ref<Button> _btnSingleBp, _btnAllBp, _btnUseHealItem;
    Ref<Text> _txtAllBpNum, _txtGetApRate;
    Ref<Object> _objFullBpMatchText;

    Ref<StageAnimation> _newChallenge, _lastResult;

    DrxCommon _drxCom;
    bool _bUseBonusItem = false;

    void OnUpdate() override;
    void showStanding();
    Routine showTimeLeft();                        // for entries, then until the next term
    void showChallenge();
    void showWarning();
    bool isChallengeNew() const;
    Routine enter();
    Routine playLastResult();
    Routine playNewBonusAnime();
    void kickOff(std::uint32_t bp);

    void onClickKickOff();
    void onClickKickOffAll();
    void onClickUseBonusItem();
    Routine onClickHealItem();
    void onClickCoinStore();
    void onClickRewardList();
    void onClickHelp();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
};
