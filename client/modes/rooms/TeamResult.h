// After a match to which everybody brought one card. First page: what the player and the card have learnt. Second page: how the match is
// graded, line by line, and what that brings in the mode.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/workdata/nodes/Card.h"

#include <map>

namespace engine { class Button; class Image; class Text; }
class CardInfoView;
class ExpGaugeObj;
class MatchGetExpGaugeUserObj;
class MatchGetExpLevelUpPopObj;
class StageAnimation;

namespace TeamRooms { std::string GradeText(int grade); }      // from 1 on: "C", "C+" to "S+"

// A gauge of experience with its level and what the next one still takes.
class TBnxGaugeObj : public Component {
    COMPONENT(TBnxGaugeObj, Component)

    Ref<ExpGaugeObj> _expGauge;
    Ref<Text> _restExp, _levelText;

    std::string _levelFormat;
    std::uint32_t _currentLevel = 0, _maxLevel = 0;
    bool _isPlaying = false;

    void update();

public:
    Callback<std::uint32_t> LevelUp;               // while it plays
    Callback<std::uint64_t> Updated;               // with the experience that is shown

    void Setup(std::uint64_t start, std::uint64_t gained, std::map<std::uint32_t, std::uint64_t> levels, std::string levelFormat, std::uint32_t maxLevel = 0);
    Routine Play();
};

class TeamResult : public Component, public Qm::PlainBody {
    COMPONENT(TeamResult, Component)

    std::vector<Ref<Object>> _pages;
    Ref<Button> _okButton;
    Ref<MatchGetExpGaugeUserObj> _userExpGauge;
    Ref<MatchGetExpLevelUpPopObj> _levelUpPopup;
    Ref<CardInfoView> _card;
    Ref<TBnxGaugeObj> _cardExpGauge;
    Ref<Object> _cardLvUp, _cardLvMax;
    std::vector<Ref<Text>> _grades;                // of each criterion, in its row
    Ref<StageAnimation> _gradeFilm;

    std::uint32_t _maxLevel = 0;
    std::uint64_t _expBefore = 0;
    std::size_t _page = 0;

    void onCardLevel(std::uint32_t level);
    Routine stageFirst();
    Routine stageSecond();
    void OnOkButtonClicked();

protected:
    Qm::WorkData::Common::CardWork _before, _after;            // the card

    void setGrade(std::size_t row, int grade);
    static void showGoals(Ref<Text> text, int goals);
    static void showRarity(Ref<Image> bar, std::uint32_t value);

    virtual std::uint64_t userCardId() const = 0;
    virtual int totalGrade() const = 0;
    virtual void prepare() = 0;                    // all that is beyond the card
    virtual void showGains() {}                    // as they were before, once their page is seen
    virtual Routine stageGains() = 0;              // once the total grade stands there
    virtual void leave() = 0;

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override { OnOkButtonClicked(); }
};
