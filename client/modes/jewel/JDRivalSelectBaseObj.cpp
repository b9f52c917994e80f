/*
 * Builds the list of rivals and leads from it into a match or to a new list that is paid for. show
 * makes the plates anew from the work data, and showTreasure later marks those with a treasure, so
 * the two must not overlap when the list changes. Choosing a rival and renewing the list take the
 * same busy guard, and both ask JDCommon whether the duel is still on before they go ahead.
 */
#include "client/modes/jewel/JDRivalSelectBaseObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/modes/jewel/JDGemCaseObj.h"
#include "client/modes/jewel/JDStandingObj.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(JDRivalTeamPlateObj, _nameText, _pointText, _consumeGpText, _emblemIcon, _leaguePlate, _leagueIcon, _leagueHiddenIcon, _gemIcon, _rainbowEffect,
       _cardView, _treasureBoxIconRoot)
HANDLERS(JDRivalTeamPlateObj, OnPlateClicked)
STORED(JDRivalSelectBaseObj, _standing, _gemGauge, _scrollView, _plate, _refleshButton, _costText, _treasureBoxAnimRoot, _treasureEffect)
HANDLERS(JDRivalSelectBaseObj, OnRefleshButtonClicked, OnClickBackButton)

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

namespace {

std::int64_t priceOfList() { return std::max(Work::Mode().Jd().ConsumeMoney(), 0); }    // below 0 it costs nothing

}    // namespace

// ---- A rival -------------------------------------------------------------------------------------------------------

void JDRivalTeamPlateObj::Setup(const WorkData::Common::Jd::EventRivalUserWork& rival, Callback<std::uint64_t> onSelected) {
    using CSDEF::JD::JEWEL_CAT;
    const auto user = rival.User();
    const bool isRandom = rival.JewelCat() == JEWEL_CAT::RANDOM;
    _onSelected = std::move(onSelected);
    _userId = user.UserId();
    _hasTreasure = rival.IsTreasure();
    _consumeGpText->SetText(std::to_string(Work::Mode().Jd().ConsumeGp()));
    _nameText->SetText(user.TeamName());
    _pointText->SetText(rival.IsDivHidden() ? GetText("TXT_JD__00043") : Format(GetText("TXT_JD__00015"), rival.BasePt()));
    // A random jewel takes the picture at MAX_JEWEL_NUM, a fixed one the picture at its own index,
    // and every other category -1, which is no jewel's number.
    _gemIcon->SetValue(isRandom ? JDCommon::MAX_JEWEL_NUM : rival.JewelCat() == JEWEL_CAT::FIXED ? rival.JewelIndex() : -1);
    _rainbowEffect->SetActive(isRandom);
    // Stays hidden until PlayTreasureIcon, so that the mark doesn't give the treasure away before
    // the box has been seen.
    _treasureBoxIconRoot->SetActive(false);
    _cardView->SetMasterCard(CardUtil::DisguiseCardId(user.MainCard().CardId(), true), user.MainCard().IsKira());
    ShowPicture(_emblemIcon, TextureLoader::EmblemAgent::Load(user.EmblemId(), false));
    _leagueHiddenIcon->SetActive(rival.IsDivHidden());
    if (rival.IsDivHidden()) {
        // Empty sprites clear both pictures, as the plate is a copy and would otherwise keep those
        // of its template. The return below then leaves the division unread.
        for (auto& league : {_leaguePlate, _leagueIcon}) ShowSprite(league, {});
        return;
    }
    const auto division = CSDEF::LEAGUE::DIV(user.LeagueDivision());
    ShowPicture(_leaguePlate, TextureLoader::LeaguePanelAgent::Load(division));
    ShowPicture(_leagueIcon, TextureLoader::LeagueIconAgent::Load(division));
}

// Can be called on every plate of the list, since one without a treasure just stays unmarked.
void JDRivalTeamPlateObj::PlayTreasureIcon() { _treasureBoxIconRoot->SetActive(_hasTreasure); }

// ---- All of them ---------------------------------------------------------------------------------------------------

Answer<bool> JDRivalSelectBaseObj::Setup() {
    // This plate is only the template: it stays switched off, and show switches on each copy that
    // it makes.
    _plate->Owner()->SetActive(false);
    _treasureBoxAnimRoot->SetActive(false);
    show();
    co_return true;
}

void JDRivalSelectBaseObj::show() {
    constexpr std::size_t NO_SCROLL_ENTRY_NUM = 5;
    const auto duel = Work::Mode().Jd();
    // The exchange empties _plates before the old objects are destroyed, so the list doesn't hold
    // on to plates that are gone. On the first call there is nothing to destroy.
    for (auto& plate : std::exchange(_plates, {})) Destroy(plate->Owner());
    for (const auto rival : duel.RivalUsers()) {
        const auto plate = Spawn(*_plate->Owner(), _scrollView->Content())->Get<JDRivalTeamPlateObj>();
        plate->Owner()->SetActive(true);
        plate->Setup(rival, {this, [this](std::uint64_t userId) { Start(select(userId)); }});
        _plates.push_back(plate);
    }
    // Five plates are still clamped; the sixth makes the list elastic.
    _scrollView->SetLimit(_plates.size() > NO_SCROLL_ENTRY_NUM ? ScrollLimit::ELASTIC : ScrollLimit::CLAMPED);

    _standing->Show();
    _gemGauge->Show(JDCommon::GetJewels());
    _costText->SetText(Format(GetText("TXT_JD__00017"), priceOfList()));
    // Money equal to the price is enough: at a price of 300 the button works with 300 and not with
    // 299.
    _refleshButton->SetInteractable(Work::User().Money() >= priceOfList());
}

// ---- The treasure --------------------------------------------------------------------------------------------------

void JDRivalSelectBaseObj::OnAppearSceneEnd() {
    // Kept in _treasure so that a new list can stop it halfway.
    _treasure = Start(showTreasure());
    Start(tellIfOver());
}

// Whose match began too late comes back here.
Routine JDRivalSelectBaseObj::tellIfOver() {
    // Held until the answer is there, so that no rival can be chosen and no list renewed in the
    // meantime.
    const auto busy = _busy.Take();
    co_await JDCommon::IsOnOrLeave();
}

// The box comes once for each list; later its mark is enough.
Routine JDRivalSelectBaseObj::showTreasure() {
    constexpr double BEFORE_BOX = 0.25, BEFORE_MARK = 0.45;
    const auto duel = Work::Mode().Jd();
    bool hasTreasure = false;
    for (const auto rival : duel.RivalUsers()) hasTreasure |= rival.IsTreasure();
    if (!hasTreasure) co_return;

    const auto& seen = LocalSaveData::LoadJDData();
    // The flag counts only for the duel it was saved with: if it was set under id 3, the box still
    // comes under id 4.
    if (seen.jdid != duel.JdId() || !seen.playedTreasureAnim) {
        // Saved before the box appears, so whoever leaves during it doesn't get it again for this
        // list.
        LocalSaveData::SaveJDData(duel.JdId(), true);
        co_await Seconds(BEFORE_BOX);
        _treasureBoxAnimRoot->SetActive(true);
        Start(playTreasureSounds());
        // Gives the effect a frame to start; if IsPlaying were asked too early, the wait could end
        // at once and take the box away.
        co_await NextFrame;
        co_await Until([this] { return !_treasureEffect->IsPlaying(); });
        _treasureBoxAnimRoot->SetActive(false);
    } else {
        co_await Seconds(BEFORE_MARK);
    }
    for (auto& plate : _plates) plate->PlayTreasureIcon();
    Play(SoundManager::SE_WINDOW_OPEN);
}

// Runs beside the box and not before it: counted from its start, the sounds come at 0, 0.4 and
// 1.76 seconds.
Routine JDRivalSelectBaseObj::playTreasureSounds() {
    Play(SoundManager::SE_SUCCESS);
    co_await Seconds(0.4);
    Play(SoundManager::SE_TM_TOTAL_SCORE01);
    co_await Seconds(1.36);
    Play(SoundManager::SE_RM_CHALLENGE_IN01);
}

// ---- What the player does ------------------------------------------------------------------------------------------

Answer<bool> JDRivalSelectBaseObj::agreesToPay() {
    using namespace MessageDialog;
    constexpr std::uint32_t ABOVE_MONEY = 40;
    const std::int64_t money = Work::User().Money(), price = priceOfList();
    // The bill shows the money before and after: 500 at a price of 300 becomes 200. A price above
    // the money gives 0 instead of a number below it.
    const auto bill = CreateAddItem(ItemUtil::GetRewardName(CSDEF::REWARD::CATE::MONEY, 0, 0), money, std::max<std::int64_t>(money - price, 0));
    const int button = co_await DialogManager::Instance()->Ask(
        {.message = Format(GetText("TXT_JD__00018"), price), .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_JD__00019"),
         .option = Option::SpacedLeft(), .addContents = {CreateAddItem(ABOVE_MONEY), AlignNaV(bill, ALIGN_ANCHOR_X)}});
    // With any other button OnRefleshButtonClicked ends before it sends its request.
    co_return button == 1;
}

Routine JDRivalSelectBaseObj::OnRefleshButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    // Asked once before the dialog and once more after it, because the duel can end while the
    // player is still thinking. The || stops at the first no.
    if (!co_await JDCommon::IsOnOrLeave() || !co_await agreesToPay() || !co_await JDCommon::IsOnOrLeave()) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Jd::UpdateRivalList{});
    // After an error the old list stays as it is, along with its treasure marks.
    if (reply.HasError) co_return;
    // Stopped before show replaces the plates; if it ran on, it would mark the new ones ahead of
    // their own box. As a stopped routine no longer hides the box itself, that is done here.
    _treasure.Stop();
    _treasureBoxAnimRoot->SetActive(false);
    show();
    _scrollView->SetNormalizedPosition({0, 1});        // all are others
    // Must come before showTreasure starts, which reads the flag straight away. The duel's id is
    // still the same, so only this brings the box back for the new list.
    LocalSaveData::SaveJDDataPlayedTreasureAnim(false);
    _treasure = Start(showTreasure());
}

Routine JDRivalSelectBaseObj::select(std::uint64_t userId) {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    if (!co_await JDCommon::IsOnOrLeave()) co_return;
    // go is given no more than the scene's name, so the rival and the match type are put in shared
    // places before it is called.
    JDCommon::MatchRivalUserId = userId;
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::JEWEL_DUEL});
    go(SceneManager::Action::Ahead, SceneNames::kMatchBefore);
}

void JDRivalSelectBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    // Makes JDTopBaseObj show the jewels at once on the way back, without their entrance.
    JDCommon::DisableGemAnime = true;
    go(SceneManager::Action::Back);
}
