// All about a card as the tables have it: both of its faces, its parameters at three levels, skills, sense and past clubs. It opens from the
// directory, and wherever a card can be had: DialogManager::ShowMasterCard.
#pragma once

#include "client/cards/views/CardView.h"
#include "client/framework/dialog/DialogBase.h"

namespace engine { class CanvasGroup; class Toggle; }
class CardInfoView;
class ClubColors;
class FormationRadarChartBaseObj;
class SkillRow;

class DTDialogDetailObj : public DialogBase, public CardView::IEventNotify {
    COMPONENT(DTDialogDetailObj, DialogBase)

public:
    enum Button { OK = 0, SAME_PLAYER = 1 };
    using CloseTest = std::function<bool(int button)>;     // asked once a frame after an answer. True: stay open

    void SetUp(std::uint32_t cardId, bool isOpen, CloseTest callbackCloseFunc, bool isDirectory);

private:
    // What has a plain and a shining side, and turns from one to the other.
    struct Sides {
        Ref<Object> normal, kira;
        RECORD(normal, kira)
    };

    Ref<CardInfoView> _info;                               // with the plain face
    Ref<ClubColors> _clubColors;
    Ref<CardView> cardKira, cardOverlapCard;
    Sides _faces;
    std::vector<Sides> rarityStars;
    Ref<Object> cardMask, cardOverlap, cardOverlapMask;    // the masks lie on cards that the player never had
    Ref<Object> buttonNormalToKira, buttonKiraToNormal, _buttonSamePlayer;
    std::vector<Ref<Toggle>> buttonToggleRadarChart;       // from the lowest level to the highest that limit breaks reach
    std::vector<Ref<Text>> _levels;                        // their names
    Ref<FormationRadarChartBaseObj> radarChartObj;
    Ref<SkillRow> sense;
    Ref<Text> _textClubHistory;
    std::vector<Ref<Object>> _infoList;                    // pages, of which one is seen

    std::uint32_t _cardId = 0;
    bool _isOpen = true, _isDirectory = false, _isKira = false;
    CloseTest _callbackCloseFunc;
    std::size_t _infoListIndex = 0;
    Counted _isClick;
    Counted::Hold _answered;

    void OpenPreProcess() override;
    Routine OpenPostProcess() override;
    void OnBackKey() override { OnClickButtonOK(); }
    void OnClickCard(const PointerEvent& event, Ref<CardView> view) override;

    std::array<std::uint32_t, 3> levels() const;
    void setUpRadarChart();
    void showKiraButtons(bool isKira);
    std::string clubHistory() const;
    Routine showCard(Ref<CardView> view, bool isKira);
    Routine showEnlarged();
    Routine changeKira();
    Routine turnStars(bool toKira);
    void answer(Button button, const char* sound);
    Routine close(Button button);

    void OnClickButtonOK();
    void OnClickButtonSamePlayerList();
    void OnClickButtonChangeInfo();
    void OnClickCardOverlap();
    void OnClickChangeKira();
    void OnClickChangeRadarChart(bool on);
};
