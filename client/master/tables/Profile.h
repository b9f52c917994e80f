// Emblems, stamps, countries, sounds, tips, explanations and error dialogs.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"
#include "client/workdata/enums/Emblem.h"
#include "client/workdata/enums/Errors.h"
#include "client/workdata/enums/SoundVoice.h"
#include "client/workdata/enums/Systems.h"

namespace Qm {

// Gives typed access to rows of master data, with one struct for each table. TABLE ties a struct
// to its table, and a COLUMN line pairs the quoted column name with the accessor that callers use,
// such as Title1(). An id handed down to the base picks the row. The structs only expose values:
// choosing between columns, testing ranges and following ids is left to the caller.
// PreMasterErrorDialog differs in shape, as it inherits its accessors and only changes the table
// they read.
struct MasterSoundVoice : MasterBase {
    TABLE(MasterSoundVoice)
    COLUMN_ENUM(CSDEF::SOUND_VOICE::GROUP_CAT_1, "group_cat_1", GroupCat1)
    COLUMN(uint, "group_cat_2", GroupCat2)
    COLUMN(uint, "group_condition_id", GroupConditionId)
    COLUMN(text, "label", Label)
    COLUMN(uint, "call_rate", CallRate)
    COLUMN(uint, "priority", Priority)
    COLUMN(bool, "allow_interrupt", AllowInterrupt)
};

struct MasterSoundVoiceAnnouncer : MasterBase {
    TABLE(MasterSoundVoiceAnnouncer)
    COLUMN(text, "name", Name)
    COLUMN(text, "announcer", Announcer)
    COLUMN(text, "variant", Variant)
};

struct MasterSoundClubChant : MasterBase {
    TABLE(MasterSoundClubChant)
    COLUMN(int, "club_id", ClubId)
    COLUMN(int, "timing_id", TimingId)
    COLUMN(text, "label", Label)
};

struct MasterSoundChant : MasterBase {
    TABLE(MasterSoundChant)
    COLUMN(text, "label", Label)
    COLUMN(uint, "start_delay_time", StartDelayTime)
};

struct MasterEmblem : MasterBase {
    TABLE(MasterEmblem)
    COLUMN_TEXT("name", Name)
    COLUMN_ENUM(CSDEF::EMBLEM::TYPE, "type", Type)
    COLUMN(bool, "has_initially", HasInitially)
};

// PackId is the only column declared here, so whatever tells one row of a pack from another has to
// come from the row's id.
struct MasterEmblemPack : MasterBase {
    TABLE(MasterEmblemPack)
    COLUMN(int, "pack_id", PackId)
};

struct MasterCountry : MasterBase {
    TABLE(MasterCountry)
    COLUMN(uint, "order_no", OrderNo)
    COLUMN_TEXT("country_name", CountryName)
    COLUMN(text, "short_country_name", ShortCountryName)
    COLUMN(bool, "has_flag", HasFlag)
    COLUMN(uint, "foreigners_class", ForeignersClass)
};

// Five order numbers by language suffix and two names by platform share one row. The row doesn't
// choose between them, so a sort has to use the same order column for both sides of each
// comparison.
struct MasterLegalCountry : MasterBase {
    TABLE(MasterLegalCountry)
    COLUMN_ENUM(CSDEF::SYSTEMS::OS, "os_cat", OsCat)
    COLUMN(uint, "order_no_jpn", OrderNoJpn)
    COLUMN(uint, "order_no_eng", OrderNoEng)
    COLUMN(uint, "order_no_cht", OrderNoCht)
    COLUMN(uint, "order_no_chs", OrderNoChs)
    COLUMN(uint, "order_no_kor", OrderNoKor)
    COLUMN_TEXT("name_android", NameAndroid)
    COLUMN_TEXT("name_ios", NameIos)
    COLUMN(uint, "term_ver", TermVer)
    COLUMN(uint, "privacy_policy_ver", PrivacyPolicyVer)
    COLUMN(uint, "term_cat", TermCat)
    COLUMN(bool, "disp_select_country_and_lang", DispSelectCountryAndLang)
};

struct MasterStamp : MasterBase {
    TABLE(MasterStamp)
    COLUMN(uint, "stamp_cat", StampCat)
    COLUMN(uint, "stamp_size_cat", StampSizeCat)
    COLUMN_TEXT("stamp_name", StampName)
    COLUMN(bool, "has_initially", HasInitially)
};

struct MasterStampPack : MasterBase {
    TABLE(MasterStampPack)
    COLUMN(int, "pack_id", PackId)
};

struct MasterBadge : MasterBase {
    TABLE(MasterBadge)
    COLUMN_TEXT("badge_name", BadgeName)
    COLUMN(uint, "order_no", OrderNo)
};

struct MasterUserLevel : MasterBase {
    TABLE(MasterUserLevel)
    COLUMN(uint, "user_level", UserLevel)
    COLUMN(ulong, "req_user_exp", ReqUserExp)
    COLUMN(uint, "max_gp", MaxGp)
    COLUMN(uint, "max_support_num", MaxSupportNum)
};

struct MasterAchievement : MasterBase {
    TABLE(MasterAchievement)
    COLUMN(int, "category", Category)
    COLUMN(int, "norma", Norma)
    COLUMN(bool, "use_progress", UseProgress)
    COLUMN(text, "android_achievement_id", AndroidAchievementId)
    COLUMN(text, "ios_achievement_id", IosAchievementId)
    COLUMN(text, "dev_android_achievement_id", DevAndroidAchievementId)
    COLUMN(text, "dev_ios_achievement_id", DevIosAchievementId)
};

// CondFlags is ulong beside uint columns, so keep that type when copying it or high flags may be
// lost. LevelLower and LevelUpper form one range and have to be changed together.
struct MasterTips : MasterBase {
    TABLE(MasterTips)
    COLUMN(uint, "plate_type", PlateType)
    COLUMN(ulong, "cond_flags", CondFlags)
    COLUMN(uint, "level_lower", LevelLower)
    COLUMN(uint, "level_upper", LevelUpper)
    COLUMN_TEXT("title", Title)
    COLUMN_TEXT("message", Message)
};

// Five numbered slots of title, message and picture flag are spread over columns, and three lists
// gather them again. The lists name the slots in the same order, so an index means the same slot
// in each: index 2 is Title3, Msg3 and Pic3. A sixth slot needs its columns and an entry in all
// three lists, or they fall out of step.
struct MasterFirstExplain : MasterBase {
    TABLE(MasterFirstExplain)
    COLUMN(text, "title1", Title1)
    COLUMN(text, "msg1", Msg1)
    COLUMN(bool, "pic1", Pic1)
    COLUMN(text, "title2", Title2)
    COLUMN(text, "msg2", Msg2)
    COLUMN(bool, "pic2", Pic2)
    COLUMN(text, "title3", Title3)
    COLUMN(text, "msg3", Msg3)
    COLUMN(bool, "pic3", Pic3)
    COLUMN(text, "title4", Title4)
    COLUMN(text, "msg4", Msg4)
    COLUMN(bool, "pic4", Pic4)
    COLUMN(text, "title5", Title5)
    COLUMN(text, "msg5", Msg5)
    COLUMN(bool, "pic5", Pic5)

    LIST(std::string, GetTitles, std::string(Title1()), std::string(Title2()), std::string(Title3()),
         std::string(Title4()), std::string(Title5()))
    LIST(std::string, GetMsgs, std::string(Msg1()), std::string(Msg2()), std::string(Msg3()), std::string(Msg4()),
         std::string(Msg5()))
    LIST(bool, GetPics, Pic1(), Pic2(), Pic3(), Pic4(), Pic5())
};

struct MasterErrorDialog : MasterBase {
    TABLE(MasterErrorDialog)
    COLUMN(int, "result_code", ResultCode)
    COLUMN(text, "error_code", ErrorCode)
    COLUMN_TEXT("title", Title)
    COLUMN_TEXT("message", Message)
    COLUMN_ENUM(CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE, "btn1_mode", Btn1Mode)
    COLUMN(text, "btn1_scene", Btn1Scene)
    COLUMN_TEXT("btn1_label", Btn1Label)
    COLUMN_ENUM(CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE, "btn2_mode", Btn2Mode)
    COLUMN(text, "btn2_scene", Btn2Scene)
    COLUMN_TEXT("btn2_label", Btn2Label)
};

// The same, from what comes with the game.
struct PreMasterErrorDialog : MasterErrorDialog {
    // Being inline, this is one and the same table object in all sources that include the header.
    static inline MasterTable TABLE_OF{"PreMasterErrorDialog"};
    // Passing this struct's TABLE_OF to the parent is what points the inherited accessors at the
    // other table, so a column added to MasterErrorDialog is expected in both. The id falls back
    // to 0, and explicit keeps a bare integer from turning into a row unnoticed.
    explicit PreMasterErrorDialog(std::int32_t id = 0) : MasterErrorDialog(TABLE_OF, id) {}
};

}    // namespace Qm
