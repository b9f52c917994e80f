// How a draw becomes a show.
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/show/GachaConfig.h"
#include "client/gacha/show/GachaUtil.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Profile.h"
#include "client/options/OptionLanguageBaseObj.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"

#include <optional>

namespace GachaCommon {

namespace {

using Qm::MasterData, Qm::WorkData::Work, Qm::WorkData::Common::CardWork;
using Qm::WorkData::Result::Common::GachaDispWork, Qm::WorkData::Result::Common::GachaDisp::GachaResultWork;
using enum CSDEF::GACHA::GACHA_EFFECT_CAT;

constexpr std::uint32_t TOP_BALL = 5;

bool draw(float percent) { return gacha::GachaUtil::Lottery(percent, 100); }

// None if the result is no card.
std::optional<CardWork> cardOf(const GachaResultWork& result) {
    // A non-zero UserCardId wins and is looked up among the user's cards; the card inside the
    // result counts only without one.
    if (result.UserCardId()) return Work::User().Cards()[result.UserCardId()];
    if (const auto card = result.Card(); card.Exists()) return card;
    return {};
}

// TargetIndex counts from 0 in the order of GachaResults. An index past the end gives no card,
// just like a target that is no card, and callers treat both alike.
std::optional<CardWork> targetCard(const GachaDispWork& draw) {
    std::uint32_t position = 0;
    for (auto result : draw.GachaResults())
        if (position++ == draw.TargetIndex()) return cardOf(result);
    return {};
}

RewardType typeOf(const GachaDispWork& draw) {
    RewardType type = RewardType::None;
    for (auto result : draw.GachaResults()) {
        // A single result without any card id settles the whole draw as ItemMixed, unless the
        // retry dialog flag is set. An empty draw stays None.
        if (!result.UserCardId() && !result.Card().UserCardId() && !draw.IsConfirmedRetryDlg()) return RewardType::ItemMixed;
        type = RewardType::CardOnly;
    }
    return type;
}

FormationIconType formationOf(bool isNew, std::uint32_t cardId) {
    if (isNew) return FormationIconType::New;
    return MasterData::Card.Exists(cardId) && MasterData::Card[cardId].FormationId() ? FormationIconType::Exist : FormationIconType::None;
}

std::string voiceVariant() {
    const std::uint32_t id = OptionLanguageBaseObj::GetDefaultAnnouncerId();
    // An announcer id without a master row falls back to a fixed variant, so the row is never read
    // unchecked.
    if (!MasterData::SoundVoiceAnnouncer.Exists(id)) return "velmhorst_jpn";
    const auto announcer = MasterData::SoundVoiceAnnouncer[id];
    return Format("{0}_{1}", announcer.Announcer(), announcer.Variant());
}

std::uint32_t gradeOf(std::uint32_t cardId) { return MasterData::Card.Exists(cardId) ? MasterData::Card[cardId].CardGrade() : 0; }

// Only the top ball has special effects: those of the highest grade that the card reaches, each as often as its row says.
CSDEF::GACHA::GACHA_EFFECT_CAT drawEffect(const GachaDispWork& draw) {
    if (draw.ShootBallId() != TOP_BALL) return NONE;
    const auto target = targetCard(draw);
    const std::uint32_t grade = target ? gradeOf(target->CardId()) : 0;
    std::optional<Qm::MasterGachaEffect> best;
    // The >= between rows lets a later row replace an earlier one of the same grade condition.
    for (auto row : MasterData::GachaEffect)
        if (row.GradeCond() <= grade && (!best || row.GradeCond() >= best->GradeCond())) best = row;
    if (!best) return NONE;
    // The weights are shares of 1000. With weights 200 and 300 a drawn 350 leaves 150 after the
    // first and falls below 0 at the second, so category 2 comes out. What the weights leave of
    // the 1000 means NONE. The signed type is needed for the test below 0.
    auto rest = std::int64_t(Random::Shared().Next(0, 1000));
    int category = 0;
    for (const std::uint32_t weight : best->PROB_CATS()) {
        ++category;
        if ((rest -= weight) < 0) return CSDEF::GACHA::GACHA_EFFECT_CAT(category);
    }
    return NONE;
}

// The ball of the rarity below, which then turns into the right one.
std::optional<std::uint32_t> drawRankup(const GachaDispWork& draw) {
    const auto target = targetCard(draw);
    if (!target) return Log("rankup: card work not found"), std::nullopt;
    const auto card = MasterData::Card[target->CardId()];
    const std::uint32_t rarity = card.CardRarityId();
    Log(Format("rankup: original rarity: {0}(series={1})", rarity, card.CardSeriesId()));
    const auto& rates = GetConfig().BallRankupRate;
    // The rates are indexed by the card's own rarity, so this check has to come before
    // rates[rarity] is read below.
    if (rarity >= rates.size()) return Log(Format("rankup: BallRankupRate for rarity {0} not configured in GachaConfig", rarity)), std::nullopt;
    // A card of rarity 3 asks for the ball of rarity 2 in the same series. Rarity 1 and 0 have
    // nothing below them and get ball 0.
    const std::uint32_t ball = rarity > 1 ? ExMasterCardRarity::Get(rarity - 1, card.CardSeriesId()).BallId() : 0;
    // The lower ball must be among those that roll past with a chance above 0, or the show would
    // begin with a ball that never appears in the row.
    const bool flows = std::ranges::any_of(draw.Balls(), [&](auto each) { return each.BallId() == ball && each.Prob(); });
    if (!flows) return Log(Format("rankup: ballId {0} not found in GachaDispWork", ball)), std::nullopt;
    Log(Format("rankup: rate {0}", rates[rarity]));
    // The parameter named draw hides the function, hence the qualified name.
    if (!GachaCommon::draw(rates[rarity])) return {};
    Log(Format("rankup: shootBallId changed{0}", ball));
    return ball;
}

}    // namespace

// Fields not named here fall back to their defaults. The named ones are read before the
// assignment, so they keep their old values.
void LocalPlayData::Clear() {
    *this = {.uniformWork = uniformWork, .VoiceVariant = VoiceVariant, .isMirror = isMirror, .isItemDisp = isItemDisp};
}

// The order matters: the results feed the wide tablet and high grade decisions, and shootBallId
// must be set before drawEffect and chanceUpParamOverride, which read it.
void LocalPlayData::Setup(const GachaDispWork& wkDisp, const LotteryIds& lotteryIds) {
    const GachaConfig& config = GetConfig();
    Clear();
    playerModelCardId = gacha::GachaUtil::GetCaptainCard().CardId();
    VoiceVariant = voiceVariant();
    uniformWork = Work::User().Team().HomeUniform();
    rewardType = typeOf(wkDisp);
    isConfirmRetry = wkDisp.IsConfirmedRetryDlg();
    retryCnt = wkDisp.RetryCnt();
    retryRestCnt = wkDisp.RetryRestCnt();
    gachaId = wkDisp.GachaId();
    // An empty name leaves the default that Clear has put back.
    if (!wkDisp.GachaPlaySceneTakesName().empty()) gachaSceneTakesName = wkDisp.GachaPlaySceneTakesName();
    if (gachaId) billboardName = MasterData::Gacha[gachaId].BillboardTex();
    // A billboard named by the draw itself replaces the one from the gacha's master row.
    if (!wkDisp.BillboardTex().empty()) billboardName = wkDisp.BillboardTex();
    for (auto ball : wkDisp.Balls()) flowBallList.push_back({ball.BallId(), ball.Prob()});
    addResults(wkDisp);
    addCaptions(lotteryIds);
    useWideSekiban = float(rewardItemList.size()) >= config.WideSekibanCardNum;

    const auto target = targetCard(wkDisp);
    shootIsKira = target && target->IsKira() && draw(config.KiraEffectProb);
    shootBallId = wkDisp.ShootBallId();
    effectCat = drawEffect(wkDisp);
    // An effect that can't be staged with the balls in the row is dropped here, after it was
    // drawn.
    if (!chanceUpParamOverride(effectCat)) effectCat = NONE;
    // Without a single card of high grade no chance is drawn at all.
    IsHighGradeEffect = CountHighGrades() && draw(config.HighGradeEffectProb);
    // Comes last, so a rankup overrides the ball that chanceUpParamOverride may have chosen.
    if (const auto ball = drawRankup(wkDisp)) shootBallId = *ball;
}

void LocalPlayData::addResults(const GachaDispWork& wkDisp) {
    const auto read = [](RewardElm& elm, const Qm::WorkData::Common::RewardWork& reward) {
        elm = {reward.RewardCat1(), reward.RewardCat2(), reward.RewardCat3(), reward.RewardValue()};
    };
    std::uint64_t position = 0;
    for (auto result : wkDisp.GachaResults()) {
        RewardItemElm& item = rewardItemList.emplace_back();
        item.isNew = result.IsNew();
        if (const auto card = cardOf(result)) {
            item.cardId = card->CardId();
            item.isKira = card->IsKira();
            // While a retry is still to be confirmed, the place in the results serves as id: the
            // third result gets 2.
            item.userCardId = isConfirmRetry ? position : card->UserCardId();
            item.cardWork = DeepCopy(*card);
            item.frameName = result.FrameName();
            item.formIconType = formationOf(result.IsNewFormation(), item.cardId);
        } else {
            read(item, result.Reward());
        }
        ++position;
    }
    for (auto reward : wkDisp.Rewards()) {
        BonusItemElm& bonus = bonusItemList.emplace_back();
        read(bonus, reward);
        bonus.isMail = reward.IsMail();
    }
}

void LocalPlayData::addCaptions(const LotteryIds& lotteryIds) {
    const auto add = [this](std::uint32_t priority, std::string_view blueprint, std::string_view number) {
        // Keeps the list in falling priority, with equals in the order they were added: a new 3
        // goes behind 5, 3, 3. Priority 0 means no caption and is not inserted.
        const auto place = std::ranges::upper_bound(leftupCaptionList, priority, std::greater(), &PanelElm::prioriy);
        if (priority) leftupCaptionList.insert(place, {priority, std::string(blueprint), std::string(number)});
    };
    for (const std::uint32_t id : lotteryIds) {
        const auto row = MasterData::GachaLottery[id];
        add(row.LeftupCaption1Priority(), row.LeftupCaption1BlueprintName(), row.LeftupCaption1Num());
        add(row.LeftupCaption2Priority(), row.LeftupCaption2BlueprintName(), row.LeftupCaption2Num());
    }
}

// Most effects need a lower ball beside the one that is drawn, and some begin with it. False: it can't be shown.
bool LocalPlayData::chanceUpParamOverride(GACHA_EFFECT_CAT category) {
    std::vector<std::uint32_t> lower;
    for (auto& ball : flowBallList) if (ball.ballId < shootBallId) lower.push_back(ball.ballId);
    // These two need no lower ball, so they pass even when the row has none.
    if (category == NONE || category == RAINBOW_TELOP) return true;
    if (lower.empty()) return false;
    // With balls 2, 4 and 5 in the row and 5 to be shot, the lower ones are 2 and 4.
    // BALL_RARITY_DOWN takes either at random, categories from VOICE_BALLFLYING_1 on take 4, and
    // the rest keep 5.
    if (category == BALL_RARITY_DOWN) shootBallId = lower[std::size_t(Random::Shared().Next(0, int(lower.size())))];
    else if (category >= VOICE_BALLFLYING_1) shootBallId = std::ranges::max(lower);
    return true;
}

std::ptrdiff_t LocalPlayData::CountHighGrades() const {
    // The grade is widened to a signed type so that a border of -1 stays below every grade;
    // compared as unsigned it would become a huge number.
    return std::ranges::count_if(rewardItemList, [&](auto& item) { return item.isCard() && std::int64_t(gradeOf(item.cardId)) >= GetConfig().HighGradeEffectBorder; });
}

}    // namespace GachaCommon
