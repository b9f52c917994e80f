// Fixed values that many screens share. What belongs to one thing stands beside it: the keys of card lists in
// cards/CardFilter.h, links in WebAddresses.h.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"
#include "engine/data/Geometry.h"

namespace Constants {

namespace VirtualScreen {

constexpr int Width = 720, Height = 1280, MaxImageWidth = 1280, MaxImageHeight = 1280;
constexpr float AspectRatio = float(Height) / Width, DEFAULT_SAFE_WIDTH_FACTOR = 1.05f;

float CalcSafeScreenWidth(float factor = DEFAULT_SAFE_WIDTH_FACTOR);    // what is wide enough on this screen, in units

}    // namespace VirtualScreen

namespace Menu::Common {

constexpr char BUNDLE_PATH[] = "qm/menu/menu_common", BUNDLE_SUB_PATH[] = "qm/menu/menu_common_sub";

constexpr Color DEFAULT_RADER_COLOR = Color::Bytes(0, 91, 194), DEFAULT_MINUS_VALUE_COLOR = Color::Bytes(255, 136, 109),
                DEFAULT_PLUS_VALUE_COLOR = Color::Bytes(70, 255, 255);

namespace Blueprints {
constexpr char SUPPORT_WINDOW_POPUP[] = "SupportWindowPopup", ITEM_GET_DIALOG[] = "ItemGetDialog",
               COMMON_CAMPAIGN_BAR[] = "CommonCampaignBar";
}

enum class ButtonId { None, Ok, Cancel, Yes, No, Retry, Abort };

}    // namespace Menu::Common

namespace Menu::Card { constexpr char BUNDLE_PATH[] = "qm/menu/card/qm_menu_card"; }
namespace Menu::Store { constexpr char BUNDLE_PATH[] = "qm/menu/store/qm_menu_store"; }

namespace Menu::Tips {

enum class PlateType { Basic, Special1, Special2 };

// The kinds of matches that a tip is meant for.
enum class CondFlags : std::uint64_t {
    None = 0, Tutorial = 1, RtG = 2, SkillMatch = 4, TrainingMatch = 8, PresentMatch = 16, FriendlyMatch = 32, ElevenMatch = 64,
    FesQualify = 128, FesFinal = 256, LeagueReplay = 512, VSMode = 1024, Other = 2048, PravelReplay = 4096
};

}    // namespace Menu::Tips

// The stamina that a match takes.
namespace Menu::Match { ENUM(CostType, None, GP, BP) }

namespace Menu::Campaign {

enum class Category {
    NONE, UP_EPP, UP_COIN, DOWN_GP, UP_MONEY, UP_EXP_USER, CHANGE_REWARD, UP_RATE_SUCCESS, DOWM_NECESSARY_MONEY,
    UP_RATE_PROB_KNACK, UP_EXP_PLAYER
};

}    // namespace Menu::Campaign

namespace FirstExplain { constexpr std::uint32_t MIN_EXPLAIN_ID = 1, MAX_EXPLAIN_ID = 512, BEGGINER_EXPLAIN_ID = 1; }
namespace Achievement { enum class CATEGORY { ALL, LEVEL_USER, RTG_STAGE, VS_STAGE }; }
namespace VsMode { constexpr bool USE_VS_MODE = false; }

}    // namespace Constants
