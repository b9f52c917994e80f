// The settings of this device, and what the screens remember between two runs:
//
//     LocalSaveData::SaveSeMute(true);
//     if (LocalSaveData::LoadSeMute()) ...
//
// LocalSettings.h lists them. Lists, maps and records are handed out themselves: change them in place, then save them.
#pragma once

#include "client/storage/LocalRecords.h"
#include "client/storage/LocalSettings.h"
#include "client/workdata/enums/Option.h"
#include "client/workdata/enums/Tutorial.h"

#include <array>

namespace Qm {

class LocalSaveData {
public:
    using LANGUAGE = CSDEF::OPTION::LANGUAGE;
    using GRAPHIC = CSDEF::OPTION::GRAPHIC;
    using COUNTRY = CSDEF::OPTION::COUNTRY;
    using PROGRESS = CSDEF::TUTORIAL::PROGRESS;

    using text = std::string;
    using date = DateTime;
    using id = std::uint32_t;
    using ids = std::vector<id>;
    using longIds = std::vector<std::uint64_t>;
    using dates = std::map<id, DateTime>;
    using stages = std::vector<EventStageSaveData>;
    using flags = std::int64_t;                        // one bit each
    using explained = std::array<flags, 8>;
    using flagsById = std::map<id, flags>;
    using switchesById = std::map<id, std::vector<bool>>;

    enum class TermsType { TermsOfUse, PrivacyPolicy };

    struct DataPack {
#define LOCAL_FIELD(TYPE, NAME, ...) TYPE NAME{__VA_ARGS__};
#define LOCAL_VISIT(TYPE, NAME, ...) visit(#NAME, NAME);
        LOCAL_SETTINGS(LOCAL_FIELD, LOCAL_FIELD)
        void EachField(auto&& visit) { LOCAL_SETTINGS(LOCAL_VISIT, LOCAL_VISIT) }
        void EachField(auto&& visit) const { LOCAL_SETTINGS(LOCAL_VISIT, LOCAL_VISIT) }
    };

    static void ClearData();                           // back to the settings of a new player
    static void ClearPlayer();                         // the same, but what was accepted and chosen before the game stays

#define LOCAL_OPERATIONS(TYPE, NAME, ...)                                                        \
    static Handed<TYPE> Load##NAME() { return load().NAME; }                                     \
    static void Save##NAME(TYPE value) { load().NAME = std::move(value); save(); }
#define LOCAL_NOTHING(...)
    template <class T> using Handed = std::conditional_t<std::is_class_v<T>, T&, T>;
    LOCAL_SETTINGS(LOCAL_OPERATIONS, LOCAL_NOTHING)

    // The game is shown in Japanese, whatever was chosen. Who has never chosen is a new user.
    static LANGUAGE LoadLanguage();
    static void SaveLanguage(LANGUAGE language);
    static inline bool isNewUser = false;              // set by LoadLanguage, cleared by who chooses for the player

    static match::MatchLocalSaveData Match();
    static void SetMatch(match::MatchLocalSaveData match);

    // From 0 to 1. Movies sound as loud as music.
#define LOCAL_VOLUME(NAME)                                                                       \
    static float Load##NAME() { return load().NAME; }                                            \
    static void Save##NAME(float volume) { load().NAME = std::clamp(volume, 0.f, 1.f); save(); }
    LOCAL_VOLUME(SeVolume)
    LOCAL_VOLUME(BgmVolume)
    LOCAL_VOLUME(StadiumVolume)
    LOCAL_VOLUME(VoiceVolume)
    static float LoadMovieVolume() { return LoadBgmVolume(); }
    static bool LoadMovieMute() { return LoadBgmMute(); }

    static bool LoadTutorialFlags(flags target);       // whether one of them is set
    static void SaveTutorialFlags(flags target, bool flag);
    static bool LoadFirstExplainFlag(id explainId);    // whether the player has seen this explanation, from 1 to 512
    static void SaveFirstExplainFlag(id explainId, bool flag);
    static void ResetTutorialFlags();                  // both for developers
    static void ResetFirstExpainFlags();

    static std::string LoadOrCreateGuid();             // names this installation: 32 digits

    // The versions of the terms that the player has accepted, and those that the server knows of. 0 is none.
    static COUNTRY LoadLegalCountry();
    static void SaveLegalCountry(COUNTRY country);     // another country has other terms
    static id LoadTermsVersion(TermsType type);
    static void SaveTermsVersion(TermsType type, id version);
    static id LoadUserTermsVersion(TermsType type);
    static void SaveUserTermsVersion();                // the server has just been told

    static bool LoadLeagueFlags(id leagueNo, flags target);
    static flags LoadLeagueAllFlags(id leagueNo);
    static void SaveLeagueFlags(id leagueNo, flags target, bool flag);
    static void ResetLeagueFlags(id leagueNo);         // for developers
    static flags LoadSpLeagueAllFlags(id leagueNo);
    static void SaveSpLeagueFlags(id leagueNo, flags target, bool flag);
    static void ResetSpLeagueFlags(id leagueNo);       // for developers
    static std::vector<bool>& LoadSpLeague2AllFlags(id leagueNo, int maxTargetNo);
    static void SaveSpLeague2Flags(id leagueNo, id targetNo, bool flag);
    static void ResetSpLeague2Flags(id leagueNo);

    static bool TrySetPravelLastEntryNo(id no);        // whether it is newer than the last one
    static bool TrySetPravelLastResultNo(id no);
    static void CleanPravel();

    static JDCommon::LocalSaveData& LoadJDData();
    static void SaveJDData(id jdid, bool isPlayed);
    static void SaveJDDataPlayedTreasureAnim(bool isPlayed);
    static void SaveJDDataPlayedDailyAnim(bool playedDailyAnim);

private:
    static DataPack& load();
    static void save();
};

}    // namespace Qm
