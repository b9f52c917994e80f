// Cards, their players, series and groups.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Match3d.h"

namespace Qm {

// One card per row. The six parameters have three columns each, min, max and lbmax, and the
// fitness for the 13 roles has one column each. The lists at the end gather these by key, so that
// callers can go through them or pick one by a variable. A new parameter or role needs its column
// and also an entry in each list it belongs to; without the entry the column can be read, but a
// lookup by key throws. MasterDataDic::ColumnOf compares whole names, so a column name has to be
// spelled just as in the head of the table.
struct MasterCard : MasterBase {
    TABLE(MasterCard)
    COLUMN(uint, "book_id", BookId)
    COLUMN_TEXT("card_nick_name", CardNickName)
    COLUMN_TEXT("card_full_name", CardFullName)
    COLUMN(text, "card_uniform_name", CardUniformName)
    COLUMN(uint, "card_player_id", CardPlayerId)
    COLUMN_ENUM(CSDEF::CARD::TYPE, "card_type", CardType)
    COLUMN(uint, "league_id", LeagueId)
    COLUMN(uint, "club_id", ClubId)
    COLUMN(uint, "card_rarity_id", CardRarityId)
    COLUMN(uint, "card_series_id", CardSeriesId)
    COLUMN(uint, "card_season_id", CardSeasonId)
    COLUMN(uint, "card_grade", CardGrade)
    COLUMN(bool, "is_glory", IsGlory)
    COLUMN(uint, "card_number", CardNumber)
    COLUMN(uint, "nationality_1_id", Nationality1Id)
    COLUMN(uint, "nationality_2_id", Nationality2Id)
    COLUMN(uint, "ofe_lbmax", OfeLbmax)
    COLUMN(uint, "ofe_max", OfeMax)
    COLUMN(uint, "ofe_min", OfeMin)
    COLUMN(uint, "tec_lbmax", TecLbmax)
    COLUMN(uint, "tec_max", TecMax)
    COLUMN(uint, "tec_min", TecMin)
    COLUMN(uint, "stm_lbmax", StmLbmax)
    COLUMN(uint, "stm_max", StmMax)
    COLUMN(uint, "stm_min", StmMin)
    COLUMN(uint, "def_lbmax", DefLbmax)
    COLUMN(uint, "def_max", DefMax)
    COLUMN(uint, "def_min", DefMin)
    COLUMN(uint, "pow_lbmax", PowLbmax)
    COLUMN(uint, "pow_max", PowMax)
    COLUMN(uint, "pow_min", PowMin)
    COLUMN(uint, "spd_lbmax", SpdLbmax)
    COLUMN(uint, "spd_max", SpdMax)
    COLUMN(uint, "spd_min", SpdMin)
    COLUMN(uint, "sp_skill_1_id", SpSkill1Id)
    COLUMN(uint, "sp_skill_2_id", SpSkill2Id)
    COLUMN(uint, "sp_skill_3_id", SpSkill3Id)
    COLUMN(uint, "team_skill_id", TeamSkillId)
    COLUMN(uint, "knack_id", KnackId)
    COLUMN(uint, "play_style_id", PlayStyleId)
    COLUMN_ENUM(CSDEF::CARD::ROLE4, "pos_cat_id", PosCatId)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_gk", PosAptGk)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_cb", PosAptCb)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_rsb", PosAptRsb)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_lsb", PosAptLsb)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_dmf", PosAptDmf)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_rmf", PosAptRmf)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_lmf", PosAptLmf)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_cmf", PosAptCmf)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_omf", PosAptOmf)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_rwg", PosAptRwg)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_lwg", PosAptLwg)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_st", PosAptSt)
    COLUMN_ENUM(CSDEF::CARD::ROLE_APPROPRIATENESS, "pos_apt_cf", PosAptCf)
    COLUMN(uint, "card_height", CardHeight)
    COLUMN(date, "birth_d", BirthD)
    COLUMN_ENUM(CSDEF::CARD::FOOT, "stronger_leg_id", StrongerLegId)
    COLUMN(text, "card_ai_params_js", CardAiParamsJs)
    COLUMN(uint, "knack_prob_group_id", KnackProbGroupId)
    COLUMN(text, "goal_demo_name", GoalDemoName)
    COLUMN_ENUM(CSDEF::MATCH3D::GOALDEMO_CONDITION, "goal_demo_cond", GoalDemoCond)
    COLUMN(bool, "is_visible_book", IsVisibleBook)
    COLUMN_ENUM(CSDEF::CARD::DISP_NG_STATE, "disp_ng_state", DispNgState)
    COLUMN(date, "emission_start_dt", EmissionStartDt)
    COLUMN(date, "emission_end_dt", EmissionEndDt)
    COLUMN(uint, "formation_id", FormationId)
    COLUMN(text, "club_id_hist", ClubIdHist)
    COLUMN(text, "player_photo_id", PlayerPhotoId)
    COLUMN_ENUM(CSDEF::CARD::FRAME_TYPE, "frame_type", FrameType)
    COLUMN(text, "mypage_name_up", MypageNameUp)
    COLUMN(text, "mypage_name_left", MypageNameLeft)
    COLUMN(uint, "as_japanese", AsJapanese)

    using PARAM = CSDEF::CARD::PARAM;
    using ROLE = CSDEF::CARD::ROLE;
    // LIST_BY makes a map type, here GetParamsMinMap, and a getter with one static store for all
    // cards, in which Id() tells the rows apart. The commas inside the braces split the macro's
    // arguments, but __VA_ARGS__ joins them again; a key or value type with a comma of its own
    // would not survive. The getter returns a reference into that store. Don't hold it over a
    // reload of the tables, because the next call of the same getter then clears the store. A card
    // that doesn't exist gets its list made anew at each call.
    LIST_BY(PARAM, uint, GetParamsMin, {PARAM::OFFENSE, OfeMin()}, {PARAM::TECHNIQUE, TecMin()},
            {PARAM::STAMINA, StmMin()}, {PARAM::DEFENSE, DefMin()}, {PARAM::POWER, PowMin()}, {PARAM::SPEED, SpdMin()})
    LIST_BY(PARAM, uint, GetParamsMax, {PARAM::OFFENSE, OfeMax()}, {PARAM::TECHNIQUE, TecMax()},
            {PARAM::STAMINA, StmMax()}, {PARAM::DEFENSE, DefMax()}, {PARAM::POWER, PowMax()}, {PARAM::SPEED, SpdMax()})
    LIST_BY(PARAM, uint, GetParamsLbMax, {PARAM::OFFENSE, OfeLbmax()}, {PARAM::TECHNIQUE, TecLbmax()},
            {PARAM::STAMINA, StmLbmax()}, {PARAM::DEFENSE, DefLbmax()}, {PARAM::POWER, PowLbmax()},
            {PARAM::SPEED, SpdLbmax()})
    LIST_BY(ROLE, CSDEF::CARD::ROLE_APPROPRIATENESS, GetPosApts, {ROLE::GK, PosAptGk()},
            {ROLE::CB, PosAptCb()}, {ROLE::RSB, PosAptRsb()}, {ROLE::LSB, PosAptLsb()}, {ROLE::DMF, PosAptDmf()},
            {ROLE::RMF, PosAptRmf()}, {ROLE::LMF, PosAptLmf()}, {ROLE::CMF, PosAptCmf()}, {ROLE::OMF, PosAptOmf()},
            {ROLE::RWG, PosAptRwg()}, {ROLE::LWG, PosAptLwg()}, {ROLE::ST, PosAptSt()}, {ROLE::CF, PosAptCf()})
};

// Numbers for how a card plays, in four families: range, sense, mind and precision, with speeds
// and some single values besides. Shooting has a general column and one each for short, middle and
// long in range, mind and precision. Nothing here derives one from another, so a change to
// shoot_range leaves short_shoot_range as it was.
struct MasterCardAIParam : MasterBase {
    TABLE(MasterCardAIParam)
    COLUMN(uint, "shoot_range", ShootRange)
    COLUMN(uint, "short_shoot_range", ShortShootRange)
    COLUMN(uint, "middle_shoot_range", MiddleShootRange)
    COLUMN(uint, "long_shoot_range", LongShootRange)
    COLUMN(uint, "pass_range", PassRange)
    COLUMN(uint, "feed_range", FeedRange)
    COLUMN(uint, "cross_range", CrossRange)
    COLUMN(uint, "dash_speed", DashSpeed)
    COLUMN(uint, "dribble_speed", DribbleSpeed)
    COLUMN(uint, "offense_sense", OffenseSense)
    COLUMN(uint, "defense_sense", DefenseSense)
    COLUMN(uint, "gk_sense", GkSense)
    COLUMN(uint, "pk_kicker_sense", PkKickerSense)
    COLUMN(uint, "pk_saving_sense", PkSavingSense)
    COLUMN(uint, "shoot_mind", ShootMind)
    COLUMN(uint, "short_shoot_mind", ShortShootMind)
    COLUMN(uint, "middle_shoot_mind", MiddleShootMind)
    COLUMN(uint, "long_shoot_mind", LongShootMind)
    COLUMN(uint, "dribble_mind", DribbleMind)
    COLUMN(uint, "pass_mind", PassMind)
    COLUMN(uint, "feed_mind", FeedMind)
    COLUMN(uint, "cross_mind", CrossMind)
    COLUMN(uint, "directplay_mind", DirectplayMind)
    COLUMN(uint, "support_mind", SupportMind)
    COLUMN(uint, "shoot_precision", ShootPrecision)
    COLUMN(uint, "short_shoot_precision", ShortShootPrecision)
    COLUMN(uint, "middle_shoot_precision", MiddleShootPrecision)
    COLUMN(uint, "long_shoot_precision", LongShootPrecision)
    COLUMN(uint, "pass_precision", PassPrecision)
    COLUMN(uint, "feed_precision", FeedPrecision)
    COLUMN(uint, "cross_precision", CrossPrecision)
    COLUMN(uint, "dribble_precision", DribblePrecision)
    COLUMN(uint, "technique", Technique)
    COLUMN(uint, "physical", Physical)
    COLUMN(uint, "condition_stability", ConditionStability)
    COLUMN(uint, "field_of_view", FieldOfView)
    COLUMN(uint, "injury_resist", InjuryResist)
    COLUMN(uint, "reserve1", Reserve1)
    COLUMN(uint, "reserve2", Reserve2)
    COLUMN(uint, "reserve3", Reserve3)
    COLUMN(uint, "reserve4", Reserve4)
    COLUMN(uint, "reserve5", Reserve5)
    COLUMN(uint, "reserve6", Reserve6)
    COLUMN(uint, "reserve7", Reserve7)
    COLUMN(uint, "reserve8", Reserve8)

    using EX_PARAM = CSDEF::CARD::EX_PARAM;
    // Holds 37 of the 45 columns; reserve1 to reserve8 are left out and can be read only through
    // their own getters. A lookup compares the keys from the front, so SHOOT_RANGE is found at
    // once and INJURY_RESIST after 37 steps; code that needs all values does better to loop over
    // the pairs. The order of the entries is the order of such a loop. A key that isn't listed
    // throws std::out_of_range instead of giving 0.
    LIST_BY(EX_PARAM, uint, GetExParams, {EX_PARAM::SHOOT_RANGE, ShootRange()},
            {EX_PARAM::SHORT_SHOOT_RANGE, ShortShootRange()}, {EX_PARAM::MIDDLE_SHOOT_RANGE, MiddleShootRange()},
            {EX_PARAM::LONG_SHOOT_RANGE, LongShootRange()}, {EX_PARAM::PASS_RANGE, PassRange()},
            {EX_PARAM::FEED_RANGE, FeedRange()}, {EX_PARAM::CROSS_RANGE, CrossRange()},
            {EX_PARAM::DASH_SPEED, DashSpeed()}, {EX_PARAM::DRIBBLE_SPEED, DribbleSpeed()},
            {EX_PARAM::OFFENSE_SENSE, OffenseSense()}, {EX_PARAM::DEFENSE_SENSE, DefenseSense()},
            {EX_PARAM::GK_SENSE, GkSense()}, {EX_PARAM::PK_KICKER_SENSE, PkKickerSense()},
            {EX_PARAM::PK_SAVING_SENSE, PkSavingSense()}, {EX_PARAM::SHOOT_MIND, ShootMind()},
            {EX_PARAM::SHORT_SHOOT_MIND, ShortShootMind()}, {EX_PARAM::MIDDLE_SHOOT_MIND, MiddleShootMind()},
            {EX_PARAM::LONG_SHOOT_MIND, LongShootMind()}, {EX_PARAM::DRIBBLE_MIND, DribbleMind()},
            {EX_PARAM::PASS_MIND, PassMind()}, {EX_PARAM::FEED_MIND, FeedMind()}, {EX_PARAM::CROSS_MIND, CrossMind()},
            {EX_PARAM::DIRECTPLAY_MIND, DirectplayMind()}, {EX_PARAM::SUPPORT_MIND, SupportMind()},
            {EX_PARAM::SHOOT_PRECISION, ShootPrecision()}, {EX_PARAM::SHORT_SHOOT_PRECISION, ShortShootPrecision()},
            {EX_PARAM::MIDDLE_SHOOT_PRECISION, MiddleShootPrecision()},
            {EX_PARAM::LONG_SHOOT_PRECISION, LongShootPrecision()}, {EX_PARAM::PASS_PRECISION, PassPrecision()},
            {EX_PARAM::FEED_PRECISION, FeedPrecision()}, {EX_PARAM::CROSS_PRECISION, CrossPrecision()},
            {EX_PARAM::DRIBBLE_PRECISION, DribblePrecision()}, {EX_PARAM::TECHNIQUE, Technique()},
            {EX_PARAM::PHYSICAL, Physical()}, {EX_PARAM::CONDITION_STABILITY, ConditionStability()},
            {EX_PARAM::FIELD_OF_VIEW, FieldOfView()}, {EX_PARAM::INJURY_RESIST, InjuryResist()})
};

// The looks of a player. SpikeId and HairNo are texts, unlike most ids in these tables, so compare
// them as texts and not as numbers. Parting, skin, sleeve and the three parts of the hair colour
// are signed, and no range is checked here; code that packs the colour into bytes has to see to
// that itself.
struct MasterCardAppearance : MasterBase {
    TABLE(MasterCardAppearance)
    COLUMN(uint, "zor_player_id", ZorPlayerId)
    COLUMN(text, "face_pkg", FacePkg)
    COLUMN(text, "spike_pkg", SpikePkg)
    COLUMN(text, "spike_id", SpikeId)
    COLUMN(bool, "use_edit_face", UseEditFace)
    COLUMN(text, "montage", Montage)
    COLUMN(text, "hair_shape", HairShape)
    COLUMN(text, "hair_length", HairLength)
    COLUMN(text, "hair_kind", HairKind)
    COLUMN(text, "hair_shape_front", HairShapeFront)
    COLUMN(int, "hair_parting", HairParting)
    COLUMN(text, "hairline_shape", HairlineShape)
    COLUMN(text, "hairline", Hairline)
    COLUMN(text, "hair_shape_side", HairShapeSide)
    COLUMN(text, "hair_cutting", HairCutting)
    COLUMN(int, "skin", Skin)
    COLUMN(int, "sleeve", Sleeve)
    COLUMN(text, "hair_no", HairNo)
    COLUMN(bool, "hair_acce", HairAcce)
    COLUMN(int, "hair_r", HairR)
    COLUMN(int, "hair_g", HairG)
    COLUMN(int, "hair_b", HairB)
};

// Conditions on cards. Rarity, grade and age have a lower and an upper bound, the others a single
// value. Series, season, league, club and position category carry the same column names as in
// MasterCard, so they can be held against a card directly. Nationality can't: a card has two such
// columns and the filter one. The filter group is a column apart from the row's id, so several
// rows can share a group.
struct MasterCardFilter : MasterBase {
    TABLE(MasterCardFilter)
    COLUMN(uint, "card_filter_group_id", CardFilterGroupId)
    COLUMN(uint, "card_rarity_min", CardRarityMin)
    COLUMN(uint, "card_rarity_max", CardRarityMax)
    COLUMN(uint, "card_grade_min", CardGradeMin)
    COLUMN(uint, "card_grade_max", CardGradeMax)
    COLUMN(uint, "age_min", AgeMin)
    COLUMN(uint, "age_max", AgeMax)
    COLUMN(uint, "card_series_id", CardSeriesId)
    COLUMN(uint, "nationality_id", NationalityId)
    COLUMN(uint, "card_season_id", CardSeasonId)
    COLUMN_ENUM(CSDEF::CARD::ROLE4, "pos_cat_id", PosCatId)
    COLUMN(uint, "league_id", LeagueId)
    COLUMN(uint, "club_id", ClubId)
    COLUMN_ENUM(CSDEF::CARD::TYPE, "card_type ", CardType)
    COLUMN(uint, "card_group_id", CardGroupId)
    COLUMN(date, "birth_day", BirthDay)
    COLUMN(uint, "birth_day_range", BirthDayRange)
};

// Ties a player and a season to a club. MasterDataDic::Find knows only the row's own id, so
// whoever starts from a player and a season has to go through the rows. SeasonActiveId is signed,
// unlike the other columns here.
struct MasterCardPlayerSeason : MasterBase {
    TABLE(MasterCardPlayerSeason)
    COLUMN(uint, "card_player_id", CardPlayerId)
    COLUMN(uint, "card_season_id", CardSeasonId)
    COLUMN(uint, "club_id", ClubId)
    COLUMN(int, "season_active_id", SeasonActiveId)
};

// Up to four series under one name and one deck limit. GetSeriesIds puts in all four columns
// without a check, so its size is 4 even if fewer are used: cells 7, 9, 0, 0 give exactly these
// four values, and the caller has to pass over the zeros. SeriesId1 is at index 0.
struct MasterCardSeriesGroup : MasterBase {
    TABLE(MasterCardSeriesGroup)
    COLUMN_TEXT("series_group_name", SeriesGroupName)
    COLUMN(uint, "deck_limit_num", DeckLimitNum)
    COLUMN(uint, "series_id1", SeriesId1)
    COLUMN(uint, "series_id2", SeriesId2)
    COLUMN(uint, "series_id3", SeriesId3)
    COLUMN(uint, "series_id4", SeriesId4)

    LIST(uint, GetSeriesIds, SeriesId1(), SeriesId2(), SeriesId3(), SeriesId4())
};

// One row per card in a group, so a group of three cards takes three rows. MasterDataDic refuses a
// table with the same id twice; that is why the group needs a column of its own and can't be the
// row's id. To get a group's cards, go through the table.
struct MasterCardGroup : MasterBase {
    TABLE(MasterCardGroup)
    COLUMN(uint, "card_group_id", CardGroupId)
    COLUMN(uint, "card_id", CardId)
};

// The priority is a plain value: nothing here sorts by it, so a list that is to follow it must be
// sorted by the caller.
struct MasterCardLottery : MasterBase {
    TABLE(MasterCardLottery)
    COLUMN_TEXT("card_lottery_name", CardLotteryName)
    COLUMN(uint, "order_priority", OrderPriority)
};

// The division of a team in one year, so a team takes a row for each year. Only the row's id is
// kept unique; two rows with the same year and team would load without an error.
struct MasterClubSeasonHistory : MasterBase {
    TABLE(MasterClubSeasonHistory)
    COLUMN(uint, "season_year", SeasonYear)
    COLUMN(uint, "team_id", TeamId)
    COLUMN(uint, "division", Division)
};

}    // namespace Qm
