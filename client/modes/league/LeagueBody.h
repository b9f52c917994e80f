// What the main screens of all leagues do alike: they uncover results, show matches again and decks of others, fetch all anew, and play what a
// season or a day has brought. What they show is up to them.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/league/League.h"
#include "client/net/Command.h"

class LeagueCoins;
class LeagueFilm;
class LeagueMainPopupObj;
namespace engine { class CanvasGroup; }

class LeagueBody : public Component, public Qm::PlainBody {
    COMPONENT(LeagueBody, Component)

    Ref<CanvasGroup> _page;                        // hidden until the films have ended
    Ref<LeagueFilm> _film;
    Ref<LeagueCoins> _coins;

    Routine welcome();
    Routine startResultAnime();
    Routine reload(bool bCheck, std::uint32_t targetDay);
    Routine playReplay(Qm::Net::RequestData command, std::uint64_t replayId, Callback<> markShown);
    Routine showDeck(std::uint64_t targetUserId);

protected:
    Ref<LeagueMainPopupObj> _LeagueMainPopupObj;

    virtual Routine fill(std::uint32_t targetDay, bool isBack) = 0;        // the whole screen anew; day 0: the screen chooses
    virtual std::uint32_t explanation() const = 0;

    void Reload(bool bCheck, std::uint32_t targetDay = 0);                 // bCheck: asks first, since all results are uncovered then
    void Replay(Qm::Net::RequestData command, std::uint64_t replayId, Callback<> markShown);

public:
    static const char* SceneInstead();             // of who has nothing to see here; none if there is something

    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(welcome()); }
    void OnClickBackButton() override;
    void OnClickShowDeck(std::uint64_t targetUserId);
    void OnClickReward();
    void OnClickHelp();
    void OnClickFormation();
    void OnClickGoFormation();                     // begins with the deck of the special leagues
    void OnClickCoinStore();
    void OnClickTargetPlayer();
};
