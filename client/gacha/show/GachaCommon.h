// The draw that is shown next. Every screen that has drawn something hands it over in the same way:
//
//     co_await GachaCommon::SetupLocalData(reply.GachaDisp());
//     GachaCommon::GetLocalPlayData().sceneResultAfter = SceneNames::kHome;    // where the result leads back to
//     SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kGachaPlay3d);
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Gacha.h"
#include "client/workdata/enums/Reward.h"
#include "client/workdata/nodes/Card.h"

#include <vector>

struct GachaConfig;
namespace Qm::WorkData::Mode::Gachas { struct GachaWork; }
namespace Qm::WorkData::Result::Common { struct GachaDispWork; }

namespace GachaCommon {

ENUM(MODE_DISP, DEFAULT, TOURNAMENT, TOURNAMENT2)      // how the result looks
ENUM(FormationIconType, None, New, Exist)              // new: the card has brought a formation that the player didn't have
ENUM(RewardType, None, ItemMixed, CardOnly)

inline constexpr char BUNDLE_PATH[] = "qm/menu/gacha/qm_menu_gacha";
inline constexpr char STAGING_BUNDLE_PATH[] = "qm/menu/gacha/3d/co";
inline constexpr char BG_MENU_ASSET[] = "gacha_img_bg_etc", BG_RESULT_ASSET[] = "gacha_img_bg_results_etc";
inline constexpr char DefaultGachaSceneTakesName[] = "normal";

using LotteryIds = std::vector<std::uint32_t>;

struct FlowBallElm { std::uint32_t ballId = 0, prob = 0; };    // a kind of ball that flows past, and how often

struct RewardElm {
    CSDEF::REWARD::CATE rewardCat1{};
    std::uint32_t rewardCat2 = 0, rewardCat3 = 0, rewardNum = 0;
};
struct RewardItemElm : RewardElm {                     // a result: a card, or any other reward
    FormationIconType formIconType = FormationIconType::None;
    bool isNew = false, isKira = false;
    std::string frameName;
    std::uint32_t cardId = 0;
    std::uint64_t userCardId = 0;                      // as long as the player has to choose: its place in the draw
    Qm::WorkData::Common::CardWork cardWork;
    bool isCard() const { return cardId; }
};
struct BonusItemElm : RewardElm { bool isMail = false; };      // it waits in the present box
struct PanelElm {                                      // a caption in the corner
    std::uint32_t prioriy = 0;
    std::string blueprintName, numName;
};

struct LocalPlayData {
    using GachaDispWork = Qm::WorkData::Result::Common::GachaDispWork;
    using GACHA_EFFECT_CAT = CSDEF::GACHA::GACHA_EFFECT_CAT;

    Qm::WorkData::Common::UniformWork uniformWork;     // of whoever kicks
    std::string VoiceVariant;                          // of the commentator
    bool isMirror = false, isItemDisp = false;         // for developers
    std::vector<int> debugUnuseObjectId;

    std::string gachaSceneTakesName = DefaultGachaSceneTakesName;
    RewardType rewardType{};
    std::uint32_t gachaId = 0;
    GACHA_EFFECT_CAT effectCat{};
    std::uint32_t shootBallId = 0;
    bool shootIsKira = false;
    std::vector<FlowBallElm> flowBallList;
    std::string billboardName;
    std::vector<PanelElm> leftupCaptionList;           // the most important one first
    std::vector<RewardItemElm> rewardItemList;
    std::vector<BonusItemElm> bonusItemList;
    std::uint32_t playerModelCardId = 1;
    bool IsHighGradeEffect = false, useWideSekiban = false;
    bool isConfirmRetry = false;                       // the player may keep it or draw again
    std::uint32_t retryCnt = 0, retryRestCnt = 0;

    // Set by who has drawn.
    std::string scenePlay2dAfter;                      // in place of the result
    std::string sceneResultAfter;                      // after the result; else it's the menu
    MODE_DISP modeDisp{};

    // All chances of the show are drawn here, always in the same order.
    void Setup(const GachaDispWork& wkDisp, const LotteryIds& lotteryIds);
    void Clear();
    std::ptrdiff_t CountHighGrades() const;            // cards that may be announced

private:
    void addResults(const GachaDispWork& wkDisp);
    void addCaptions(const LotteryIds& lotteryIds);
    bool chanceUpParamOverride(GACHA_EFFECT_CAT category);
};

Routine LoadConfig();                                  // once; without it draws are shown without their chances
const GachaConfig& GetConfig();
LocalPlayData& GetLocalPlayData();
Routine SetupLocalData(Qm::WorkData::Result::Common::GachaDispWork wkDisp, LotteryIds lotteryIds = {});

void LeaveShow();                                      // to the result, or where the draw leads instead

std::string GetHelpUrl(std::uint32_t gachaId);
LotteryIds GetGachaLotteryIds(const Qm::WorkData::Mode::Gachas::GachaWork& work);      // rows that count for the next draw

}    // namespace GachaCommon
