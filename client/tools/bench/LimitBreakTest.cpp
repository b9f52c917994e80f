// The show of a card that breaks its limit, or takes another one in, with every choice that matters to it. Nothing is sent.
#include "client/cards/growth/LimitBreakStage.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/FusionUtil.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/sound/Sound.h"
#include "client/tools/bench/RuvaltController.h"
#include "client/workdata/enums/Spskill.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;

class LimitBreakTest : public BenchTest {
    COMPONENT(LimitBreakTest, BenchTest)

    struct Sample { std::uint32_t base, glory; };
    static constexpr Sample LB_CARDID_SAMPLES[]{{200, 201}, {440, 441}};
    static constexpr std::uint32_t MOST = 11, MOST_SENSES = 5;

    Ref<Slider> _lbCntBar;                             // how often it has broken its limit, with this time
    Ref<Text> _lbCntNum;
    Ref<Dropdown> _lbSenseRanks;                       // of the sense that a fusion adds, from D on
    Ref<Toggle> _lbKiraBase, _lbKiraTrainer, _lbUseGlory;
    Ref<LimitBreakStage> _stage;

    std::uint32_t count() const { return std::uint32_t(std::lround(_lbCntBar->Value())); }

    // One that the card can learn from that material: of this rank, or else of the next one that has any. After A comes D.
    static std::uint32_t getLbAddSense(std::uint32_t group, std::uint32_t rarity, int preferredRank) {
        constexpr int RANKS = int(CSDEF::SPSKILL::RANK::A);
        for (int i = 0; i < RANKS; ++i) {
            std::vector<std::uint32_t> senses;
            for (const auto row : MasterData::CardKnackProb)
                if (row.KnackProbGroupId() == group && row.GetProbs().at(rarity - 1) && int(MasterData::CardKnack[row.KnackId()].CardKnackRank()) == (preferredRank - 1 + i) % RANKS + 1)
                    senses.push_back(row.KnackId());
            if (!senses.empty()) return senses[std::size_t(Random::Shared().Next(0, int(senses.size())))];
        }
        return 0;
    }

    Routine limitBreakTestProc(bool isFusion) {
        const auto [base, glory] = LB_CARDID_SAMPLES[Random::Shared().Next(0, int(std::size(LB_CARDID_SAMPLES)))];
        LimitBreakShow show{.baseCardId = base, .isBaseKira = _lbKiraBase->IsOn(), .lbBefore = count() - 1, .lbAfter = count()};
        if (isFusion) {
            show.trainerCardId = _lbUseGlory->IsOn() ? glory : base;
            show.isTrainerKira = _lbKiraTrainer->IsOn();
            const auto card = MasterData::Card[base], trainer = MasterData::Card[show.trainerCardId];
            const bool canRise = show.lbBefore < CardUtil::LB_NUM_MAX && FusionUtil::IsDirectMaxLevelUp(FusionUtil::GetFusionType(card, trainer));
            if (!canRise) show.lbAfter = show.lbBefore;
            show.knackAddCnt = std::min(show.lbBefore, MOST_SENSES);
            show.newKnackId = getLbAddSense(card.KnackProbGroupId(), trainer.CardRarityId(), _lbSenseRanks->Value() + 1);
            if (!show.newKnackId) co_return Log("確定センスが見つからない");
        }
        co_await _stage->Play(show);
        MenuManager::Instance()->SetBarsActive(false); // the card list has them, and music
        SoundManager::StopBgm();
    }
    void OnStart() override { OnLbCntBarChanged(); }
    void OnClickLimitBreakTest(int isFusion) { bench()->Run(limitBreakTestProc(isFusion != 0)); }
    void OnLbCntBarChanged() { _lbCntNum->SetText(std::to_string(count()) + (count() == MOST ? "+" : "")); }
};

STORED(LimitBreakTest, _lbCntBar, _lbCntNum, _lbSenseRanks, _lbKiraBase, _lbKiraTrainer, _lbUseGlory, _stage)
HANDLERS(LimitBreakTest, OnClickLimitBreakTest, OnLbCntBarChanged)
