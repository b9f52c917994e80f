#include "client/storage/LocalSaveData.h"

#include "client/platform/Platform.h"
#include "client/storage/LocalFile.h"
#include "client/storage/UserSaveData.h"
#include "engine/data/Secret.h"

namespace Qm {

namespace {

LocalFile<LocalSaveData::DataPack> file("localdata.bytes");

void set(LocalSaveData::flags& all, LocalSaveData::flags target, bool on) { all = on ? all | target : all & ~target; }

// The word and the bit of an explanation. Nothing for an unknown one, which is logged.
std::optional<std::pair<std::size_t, LocalSaveData::flags>> calcFirstExplainIndexAndBit(LocalSaveData::id explainId) {
    if (explainId >= 1 && explainId <= 512) return {{(explainId - 1) / 64, LocalSaveData::flags(1) << (explainId - 1) % 64}};
    Log("範囲外(ID=" + std::to_string(explainId) + ")の初回説明フラグを操作しようとしている");
    return std::nullopt;
}

constexpr std::size_t TERMS_TYPES = 2;

std::vector<LocalSaveData::id>& getTermsVersions(LocalSaveData::DataPack& pack) {
    // Who had an account before there were versions has accepted the first.
    if (!UserSaveData::LoadPlayerId().empty()) std::ranges::replace(pack.TermsVersions, 0u, 1u);
    pack.TermsVersions.resize(std::max(pack.TermsVersions.size(), TERMS_TYPES));
    return pack.TermsVersions;
}

std::vector<bool>& getSpLeague2Flags(LocalSaveData::DataPack& pack, LocalSaveData::id leagueNo, std::size_t size) {
    auto& switches = pack.SpLeague2Flags[leagueNo];
    switches.resize(std::max(switches.size(), size));
    return switches;
}

}    // namespace

LocalSaveData::DataPack& LocalSaveData::load() { return file.Load(); }
void LocalSaveData::save() { file.Save(); }

void LocalSaveData::ClearData() {
    load() = {};
    save();
}

void LocalSaveData::ClearPlayer() {
    const DataPack before = load();
    load() = {.Language = before.Language, .IsEnableAutoLoginGameServices = before.IsEnableAutoLoginGameServices, .Guid = before.Guid,
              .LegalCountry = before.LegalCountry, .TermsVersions = before.TermsVersions};
    save();
}

LocalSaveData::LANGUAGE LocalSaveData::LoadLanguage() {
    if (load().Language == LANGUAGE::NONE) isNewUser = true;
    return LANGUAGE::JPN;
}

void LocalSaveData::SaveLanguage(LANGUAGE language) {
    load().Language = language;
    save();
}

match::MatchLocalSaveData LocalSaveData::Match() { return load().Match; }

void LocalSaveData::SetMatch(match::MatchLocalSaveData match) {
    load().Match = match;
    save();
}

bool LocalSaveData::LoadTutorialFlags(flags target) { return load().TutorialFlags & target; }

void LocalSaveData::SaveTutorialFlags(flags target, bool flag) {
    set(load().TutorialFlags, target, flag);
    save();
}

bool LocalSaveData::LoadFirstExplainFlag(id explainId) {
    const auto place = calcFirstExplainIndexAndBit(explainId);
    return place && load().FirstExplainFlags[place->first] & place->second;
}

void LocalSaveData::SaveFirstExplainFlag(id explainId, bool flag) {
    const auto place = calcFirstExplainIndexAndBit(explainId);
    if (!place) return;
    set(load().FirstExplainFlags[place->first], place->second, flag);
    save();
}

void LocalSaveData::ResetTutorialFlags() {
    if (Device::IsDevelopmentBuild) SaveTutorialFlags(~flags(0), false);
}

void LocalSaveData::ResetFirstExpainFlags() {
    if (!Device::IsDevelopmentBuild) return;
    load().FirstExplainFlags = {};
    save();
}

std::string LocalSaveData::LoadOrCreateGuid() {
    auto& guid = load().Guid;
    if (guid.empty()) guid = NewIdentifier();    // the next change writes it
    return guid;
}

LocalSaveData::COUNTRY LocalSaveData::LoadLegalCountry() { return load().LegalCountry; }

void LocalSaveData::SaveLegalCountry(COUNTRY country) {
    if (std::exchange(load().LegalCountry, country) == country) return;
    std::ranges::fill(getTermsVersions(load()), 0);
    save();
}

LocalSaveData::id LocalSaveData::LoadTermsVersion(TermsType type) { return getTermsVersions(load())[std::size_t(type)]; }

void LocalSaveData::SaveTermsVersion(TermsType type, id version) {
    getTermsVersions(load())[std::size_t(type)] = version;
    save();
}

LocalSaveData::id LocalSaveData::LoadUserTermsVersion(TermsType type) {
    auto& versions = load().UserTermsVersions;
    versions.resize(std::max(versions.size(), TERMS_TYPES));
    return versions[std::size_t(type)];
}

void LocalSaveData::SaveUserTermsVersion() {
    load().UserTermsVersions = getTermsVersions(load());
    save();
}

bool LocalSaveData::LoadLeagueFlags(id leagueNo, flags target) { return LoadLeagueAllFlags(leagueNo) & target; }
LocalSaveData::flags LocalSaveData::LoadLeagueAllFlags(id leagueNo) { return load().LeagueFlags[leagueNo]; }
LocalSaveData::flags LocalSaveData::LoadSpLeagueAllFlags(id leagueNo) { return load().SpLeagueFlags[leagueNo]; }

void LocalSaveData::SaveLeagueFlags(id leagueNo, flags target, bool flag) {
    set(load().LeagueFlags[leagueNo], target, flag);
    save();
}

void LocalSaveData::SaveSpLeagueFlags(id leagueNo, flags target, bool flag) {
    set(load().SpLeagueFlags[leagueNo], target, flag);
    save();
}

void LocalSaveData::ResetLeagueFlags(id leagueNo) {
    if (Device::IsDevelopmentBuild) SaveLeagueFlags(leagueNo, ~flags(0), false);
}

void LocalSaveData::ResetSpLeagueFlags(id leagueNo) {
    if (Device::IsDevelopmentBuild) SaveSpLeagueFlags(leagueNo, ~flags(0), false);
}

std::vector<bool>& LocalSaveData::LoadSpLeague2AllFlags(id leagueNo, int maxTargetNo) {
    return getSpLeague2Flags(load(), leagueNo, std::size_t(maxTargetNo + 1));
}

void LocalSaveData::SaveSpLeague2Flags(id leagueNo, id targetNo, bool flag) {
    auto shown = getSpLeague2Flags(load(), leagueNo, targetNo + 1)[targetNo];
    if (shown == flag) return;
    shown = flag;
    save();
}

void LocalSaveData::ResetSpLeague2Flags(id leagueNo) {
    auto& shown = getSpLeague2Flags(load(), leagueNo, 0);
    shown.assign(shown.size(), false);    // the next change writes it
}

bool LocalSaveData::TrySetPravelLastEntryNo(id no) {
    if (no <= load().PravelLastEntryNo) return false;
    load().PravelLastEntryNo = no;
    save();
    return true;
}

bool LocalSaveData::TrySetPravelLastResultNo(id no) {
    if (no <= load().PravelLastResultNo) return false;
    load().PravelLastResultNo = no;
    load().PravelLastEntryNo = std::max(load().PravelLastEntryNo, no);    // who has a result has entered
    save();
    return true;
}

void LocalSaveData::CleanPravel() {
    load().PravelLastEntryNo = load().PravelLastResultNo = 0;
    save();
}

JDCommon::LocalSaveData& LocalSaveData::LoadJDData() { return load().JDData; }

void LocalSaveData::SaveJDData(id jdid, bool isPlayed) {
    load().JDData.jdid = jdid;
    SaveJDDataPlayedTreasureAnim(isPlayed);
}

void LocalSaveData::SaveJDDataPlayedTreasureAnim(bool isPlayed) {
    load().JDData.playedTreasureAnim = isPlayed;
    save();
}

void LocalSaveData::SaveJDDataPlayedDailyAnim(bool playedDailyAnim) {
    load().JDData.playedDailyAnim = playedDailyAnim;
    save();
}

}    // namespace Qm
