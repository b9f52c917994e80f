// All about one of the player's cards. Over a list it's also the card's menu: the favourite mark, and the ways to let it grow.
// After it has grown it shows how, and takes no touches until that has been seen.
//
// The picture, the texts and the numbers are those of the CardInfoView beside it.
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/framework/util/ExtDic.h"

#include <optional>

namespace engine { class Animator; class Button; class CanvasGroup; class Toggle; class Vanim; }
namespace CSDEF::CARD { enum class TRAINING_RESULT : std::int32_t; }
namespace Qm::WorkData::Common { struct CardWork; }
class CardInfoView;
class UserCardDetailSkillPopup;

class UserCardDetailInfoPopup : public WindowPopup {
    COMPONENT(UserCardDetailInfoPopup, WindowPopup)

public:
    using CardWork = Qm::WorkData::Common::CardWork;
    enum class ButtonId { None, Close, Training, SkillTraining, LimitBreak };
    enum class FaviconChange { None, FromOnToOff, FromOffToOn };
    enum class EditMode { None, Favicon, Full };   // what the player may change: nothing, the mark, all

    // Options of a growth.
    static constexpr char OPTION_RESULT[] = "TrainingResult", OPTION_VOICE[] = "TrainingVoice";

    // With a last state it shows how the card grew to that, and calls back once.
    void ShowUserCard(const CardWork& base, const CardWork* last, EditMode edit, Callback<> directionCallback,
                      const Qm::ExtDic& directionOption);

    ButtonId PushedButtonId() const { return _pushedButtonId; }
    FaviconChange FaviconChangeStatus() const;     // what the player wants to be changed
    bool IsBusy() const { return _isBusy; }

    bool IsEnableSkipRequest() const { return _isSkippable; }  // while the gauge rises
    void SkipRequest() { _isSkipped = true; }
    void OnBackKeyRecieved() override { buttonClicked(ButtonId::Close); }

private:
    Ref<CardInfoView> _info;
    Ref<Toggle> _favicon;
    Ref<UserCardDetailSkillPopup> _skillPopup;
    Ref<CanvasGroup> _footerGroup;
    Ref<Button> _btnTraining, _btnSkillTraining, _btnLimitBreak;
    Ref<Text> _txtClose;
    Ref<Object> _vanimLevelUpArea, _resultSuccess, _resultGreatSuccess, _resultSuperSuccess;

    std::shared_ptr<const CardWork> _cardBase, _cardLast;      // no later reply changes them
    ButtonId _pushedButtonId{};
    bool _isBusy = false, _isSkippable = false, _isSkipped = false, _wasFavorite = false;
    Ref<Vanim> _levelUp, _skillLight;

    void showFooter(EditMode edit);
    void buttonClicked(ButtonId button);
    void OnButtonClicked(int button) { buttonClicked(ButtonId(button)); }
    void OnFaviconValueChanged(bool);
    void OnSkillPopupClicked();

    // UserCardDetailStaging.cpp
    Routine directionProc(Callback<> done, CSDEF::CARD::TRAINING_RESULT result, std::string voice);
    Routine showLimitBreak();
    Routine showKira();
    Routine showExp(CSDEF::CARD::TRAINING_RESULT result, std::string voice);
    Routine celebrateLevel();
    Routine showSpSkill();
    Routine loadLevelUp();
};

// The skills with what they do, over the rest of the window.
class UserCardDetailSkillPopup : public Component {
    COMPONENT(UserCardDetailSkillPopup, Component)

    std::vector<Ref<class SkillRow>> _rows;        // the last one is the team skill
    bool _isSkillEnable = false;

public:
    void Setup(const Qm::WorkData::Common::CardWork& card);
    bool IsSkillEnable() const { return _isSkillEnable; }      // there is at least one
};
