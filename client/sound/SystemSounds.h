// The labels of the sounds that belong to no single screen. Odd spellings are those of the sound tables and of all callers.
#pragma once

namespace Qm {

struct SystemSounds {
    using Label = const char*;

    static constexpr Label SE_OK = "se_s_decide_01_s";
    static constexpr Label SE_SELECT = "se_s_decide_02_l";
    static constexpr Label SE_CANCEL = "se_s_cancel_01";
    static constexpr Label SE_NG = "se_s_ng_01";
    static constexpr Label SE_SWITCH = "se_s_switch_01";
    static constexpr Label SE_WINDOW_CLOSE = "se_s_window_close_01";
    static constexpr Label SE_GAME_START = "se_s_game_start_01";
    static constexpr Label SE_MATCH_START = "se_s_match_start_01";
    static constexpr Label SE_WINDOW_OPEN = "se_s_window_open_01";
    static constexpr Label SE_MENU_OPEN = "se_s_menu_open_01";
    static constexpr Label SE_CARD_MARK = "se_s_card_mark_01";
    static constexpr Label SE_CARD_UNMARK = "se_s_card_unmark_01";
    static constexpr Label SE_GAME_CLEAR = "se_s_gameclear_01";
    static constexpr Label SE_LEVEL_GUAGE_UP = "se_s_level_gauge_up_01";
    static constexpr Label SE_LEVEL_GUAGE_LOOP = "se_s_level_gauge_01_lp";
    static constexpr Label SE_LEVEL_UP = "se_s_level_up_01";
    static constexpr Label SE_LEVEL_UP2 = "se_s_level_up_02";
    static constexpr Label SE_CARD_GET = "se_s_card_get_01";
    static constexpr Label SE_CONGRATULATION = "se_s_congratulation_01";
    static constexpr Label SE_SCROLL_OUT = "se_s_scroll_out_01";
    static constexpr Label SE_SCROLL_IN = "se_s_scroll_in_01";
    static constexpr Label SE_EP_NORMA = "se_s_ep_gauge_norma_01";
    static constexpr Label SE_EP_GAUGE_LOOP = "se_s_ep_gauge_01_lp";
    static constexpr Label SE_BOX_DROP = "se_s_box_drop_01";
    static constexpr Label SE_ITEM_GET = "se_s_item_get_01";
    static constexpr Label SE_NOTIFICATION = "se_s_notification_01";
    static constexpr Label SE_SUCCESS = "se_s_success_01";
    static constexpr Label SE_ELECTRIC = "se_s_elec_01";
    static constexpr Label SE_RECOVER = "se_s_recover_01";

    // Limit break
    static constexpr Label SE_LB_WHISTLE = "se_s_limit_whistle_01";
    static constexpr Label SE_LB_RUN1 = "se_s_limit_run_01";
    static constexpr Label SE_LB_RUN2 = "se_s_limit_run_02";
    static constexpr Label SE_LB_DRIBBLE1 = "se_s_limit_dribble_01";
    static constexpr Label SE_LB_DRIBBLE2 = "se_s_limit_dribble_02";
    static constexpr Label SE_LB_CUTIN = "se_s_limit_cutin_01";
    static constexpr Label SE_LB_FLASH = "se_s_limit_card_flash_01";
    static constexpr Label SE_LB_CARD_HIT = "se_s_limit_card_hit_01";
    static constexpr Label SE_LB_NUMBER = "se_s_limit_number_01";
    static constexpr Label SE_LB_KIRA1 = "se_s_limit_kira_01";
    static constexpr Label SE_LB_KIRA2 = "se_s_limit_kira_02";
    static constexpr Label SE_LB_CHAIN = "se_s_limit_chain_01";
    static constexpr Label SE_LB_UNLOCK = "se_s_limit_unlock_01";
    static constexpr Label SE_LB_SENSE = "se_s_limit_sense_01";
    static constexpr Label SE_LB_TAP = "se_s_limit_tap_flash_01";
    static constexpr Label SE_LB_SPIN1 = "se_s_limit_spin_01";
    static constexpr Label SE_LB_SPIN2 = "se_s_limit_spin_02";
    static constexpr Label SE_LB_SPIN3 = "se_s_limit_spin_03";
    static constexpr Label SE_LB_HEARTBEAT = "se_s_limit_heartbeat_01";
    static constexpr Label SE_LB_ENERGY = "se_s_limit_energy_01";

    // Lottery
    static constexpr Label SE_GC_FLASH1 = "se_s_gacha_flash_01";
    static constexpr Label SE_GC_GHEER1_LOOP = "se_s_gacha_cheer_01_lp";
    static constexpr Label SE_GC_GHEER2 = "se_s_gacha_cheer_02";
    static constexpr Label SE_GC_FALL1 = "se_s_gacha_fall_01";
    static constexpr Label SE_GC_KICK1 = "se_s_gacha_kick_01";
    static constexpr Label SE_GC_EXP1 = "se_s_gacha_exp_01";
    static constexpr Label SE_GC_FLY1 = "se_s_gacha_fly_01";
    static constexpr Label SE_GC_MOVE1 = "se_s_gacha_move_01";
    static constexpr Label SE_GC_ITEM_GET1 = "se_s_gacha_item_get_01";
    static constexpr Label SE_GC_ITEM_BEFORE1 = "se_s_gacha_item_before_01";
    static constexpr Label SE_GC_COUNT_END = "se_s_gacha_count_end";

    // Road modes
    static constexpr Label SE_RTG_STAGE_START = "se_s_eyecatch_01";
    static constexpr Label SE_RTG_RANK_HIT01 = "se_s_rank_hit_01";
    static constexpr Label SE_RTG_TYPING01 = "se_s_typing_01";
    static constexpr Label SE_RTG_TYPING02 = "se_s_typing_02";
    static constexpr Label SE_RTG_RANK_FLASH01 = "se_s_rank_flash_01";

    // Rival matches
    static constexpr Label SE_RM_PAPER01 = "se_s_paper_01";
    static constexpr Label SE_RM_WHOOSH01 = "se_s_whoosh_01";
    static constexpr Label SE_RM_CHALLENGE_IN01 = "se_s_challenge_in_01";
    static constexpr Label SE_RM_CHALLENGE_FAIL01 = "se_s_challenge_fail_01";
    static constexpr Label SE_RM_FIRE01 = "se_s_fire_01";
    static constexpr Label SE_RM_CHALLENGE_CLEAR = "se_s_challenge_clear_01";

    static constexpr Label SE_SP_UNLOCK01 = "se_s_unlock_01";

    // Tournaments
    static constexpr Label SE_TM_SLIDE_IN01 = "se_s_slide_in_01";
    static constexpr Label SE_TM_TOTAL_SCORE01 = "se_s_total_score_01";
    static constexpr Label SE_TM_FIREWORKS01 = "se_s_fireworks_01";
    static constexpr Label SE_TM_PAPER02 = "se_s_paper_02";
    static constexpr Label SE_TM_PAPER03 = "se_s_paper_03";
    static constexpr Label SE_TM_DRUM_ROLL01 = "se_s_drum_roll_01";

    static constexpr Label SE_LEAGUE_COIN01 = "se_s_league_coin_01_lp";
};

}    // namespace Qm
