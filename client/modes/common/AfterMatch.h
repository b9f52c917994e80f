// What several modes show after a match, each until the player has gone on. The pages come over the screen whose object is given.
//
//     co_await AfterMatch::ShowRewards(result.RewardPopups());
//     co_await AfterMatch::CountCoins(Owner(), result.StoreCoinReward(), {.storeId = STORE_ID::VS});
//     co_await AfterMatch::OfferSupport(Owner(), AfterMatch::NotSupported(result.SupportSuggests()));
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/profile/supporters/SupportWindowPopup.h"
#include "client/workdata/enums/CoinStore.h"

namespace Qm::WorkData::Result::Common { struct CommonRewardPopupWork; struct RewardPopupWork; struct StoreCoinRewardWork; }

namespace AfterMatch {

using Qm::WorkData::Common::OtherUserWork;

// The coins that the match has brought, counting up from those that the player had before; a tap shows them all at once.
struct CoinOptions {
    CSDEF::COIN_STORE::STORE_ID storeId{};             // NONE: the one that the reward names
    std::uint32_t height = 260;                        // of the list
    bool isShownEmpty = false;                         // also without any coins
};
Routine CountCoins(Ref<Object> screen, Qm::WorkData::Result::Common::StoreCoinRewardWork reward, CoinOptions options = {});

// Other players whom one may support now. Without anybody it isn't shown.
struct SupportOptions {
    SupportWindowPopup::WindowSize size = SupportWindowPopup::WindowSize::Large;
    std::string titleId = "TXT_SL__00020";
    bool isTournament = false;
};
Routine OfferSupport(Ref<Object> screen, std::vector<OtherUserWork> users, SupportOptions options = {});
std::vector<OtherUserWork> NotSupported(std::vector<OtherUserWork> users);             // by the player, yet
std::vector<OtherUserWork> NotSupported(Qm::WorkData::WorkNodeDic<OtherUserWork> users);

// Each pop-up has a dialog for every three kinds of its rewards, or for every single reward. Without rewards it is left out.
using Qm::WorkData::Result::Common::CommonRewardPopupWork, Qm::WorkData::Result::Common::RewardPopupWork;
Routine ShowRewards(RewardPopupWork popup, bool isEachAlone = false, bool isTournament = false);
Routine ShowRewards(CommonRewardPopupWork popup, bool isEachAlone = false);
Routine ShowRewards(Qm::WorkData::WorkNodeDic<RewardPopupWork> popups, bool isEachAlone = false, bool isTournament = false);

}    // namespace AfterMatch

// The body of a screen that has no more than that.
class AfterMatchBody : public Component, public Qm::PlainBody {
    COMPONENT(AfterMatchBody, Component)

protected:
    virtual Routine tell() = 0;                            // and goes on

public:
    Answer<bool> Setup() override { co_return true; }
    bool HasBars() const override { return false; }
    bool IsBusy() const override { return true; }
    void OnAppearSceneEnd() override { Start(tell()); }
    void OnClickBackButton() override {}
};
