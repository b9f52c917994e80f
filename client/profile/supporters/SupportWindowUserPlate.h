// Another user in a list, with what the two are to each other and a button: to support them, to end that, or to join them.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/User.h"
#include "client/workdata/nodes/Card.h"
#include "engine/text/DateTime.h"

class NumberPlate;
class OtherUserView;
namespace engine { class Image; class Sprite; class Text; }

class SupportWindowUserPlate : public Component {
    COMPONENT(SupportWindowUserPlate, Component)

public:
    enum class PlateMode { Supporter, NonSupporter, All };     // the button is there for whom the player supports, for others, for all
    enum class ButtonMode { Support, Release, Join };
    struct DataParam {
        PlateMode plateMode{};
        ButtonMode plateButtonMode{};
        Qm::WorkData::Common::OtherUserWork userWork;
    };
    class ISupportWindowPlateNotify { public: virtual void OnPlateButtonClickedNotify(std::uint64_t userId) = 0; };

    void Setup(Ref<Object> window, const DataParam& data, bool isTournament);
    void UpdateParam(const DataParam& data, CSDEF::USER::SUPPORTER_STATE state);
    CSDEF::USER::SUPPORTER_STATE State() const { return _state; }
    std::uint64_t UserId() const { return _userId; }

    static std::string LastSeen(DateTime now, DateTime seen);  // "3 days ago"

private:
    Ref<OtherUserView> _user;
    Ref<Image> _league, _relation, _frame, _memento;
    Ref<Object> _tournament, _button;
    Ref<Text> _tournamentRank, _lastSeen;
    Ref<NumberPlate> _supporterNum;
    std::vector<Ref<Image>> _buttonIcons;                      // by ButtonMode
    std::shared_ptr<Sprite> _frameDefault, _frameTournament;

    Ref<Object> _window;
    std::uint64_t _userId = 0;
    bool _isTournament = false;
    CSDEF::USER::SUPPORTER_STATE _state{};

    void OnPlateButtonClicked();
};
