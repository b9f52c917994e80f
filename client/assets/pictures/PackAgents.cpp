/*
 * Works out in which pack a larger picture lies and what it is called there, for cards, clubs,
 * events and match panels. Many packs are grouped in folders by a number taken from the id, so the
 * path and the asset name must be built from the same id. The Find methods return places that
 * LoadPicture tries in order, a second place being the substitute for the first. Cards, besides,
 * pass through the cache of CardManager before and after loading.
 */
#include "client/assets/pictures/PackAgents.h"

#include "client/common/cards/CardManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/storage/LocalSaveData.h"
#include "engine/object/Log.h"

#include <charconv>

namespace Qm::TextureLoader {

namespace {

// Has no places, so LoadPicture returns null without a download.
const Picture NOTHING;

// Banners and icons of events. Those of the early ones stand in packs of another kind.
struct EventKind { const char *folder, *pack, *asset, *name; };
// Banner 12345 is old and lies in packdata/banner/12300/bnrpack_12345. Banner 100200300 is new and
// lies in packdata/banner/1002/bnrpack_100200300, as its folder is the id divided by 100000. The
// language is in the asset name, not in the pack.
Picture ofEvent(const EventKind& kind, std::uint32_t id, LANGUAGE lang, bool canSkip = false) {
    if (!id) return NOTHING;
    const bool isOld = id <= 99999;
    if (isOld) LogAs(Severity::WARNING, std::string("Using Old ") + kind.name + " : " + std::to_string(id));
    return {{{Format(isOld ? "packdata/{0}/{1:d5}/{2}_{3:d5}" : "packdata/{0}/{1:d4}/{2}_{3:d9}", kind.folder,
                     isOld ? GetGroupId(id) : GetDirectoryId(id), kind.pack, id),
              Format(isOld ? "{0}_{1:d5}_{2}" : "{0}_{1:d4}_{2}", kind.asset, id, LanguageName(lang))}}, canSkip};
}

// Clubs share a pack by the hundred: the large emblem of club 1234 is emb01234_l in
// packdata/emblem/embpack_01200.
Picture ofClub(const char* folder, const char* pack, const char* kind, std::uint32_t clubId, const char* what) {
    return {{{std::string("packdata/") + folder + "/" + Format("{0}_{1:d5}", pack, GetGroupId(clubId)),
              Format("{0}{1:d5}_{2}", kind, clubId, what)}}};
}

}    // namespace

// ---- Cards ---------------------------------------------------------------------------------------------------------

Picture CardAgent::Find(std::uint32_t cardId, CSDEF::CARD::SIZE cardSize, bool isForceHigh) {
    using SIZE = CSDEF::CARD::SIZE;
    const bool isKnown = cardId && MasterData::Card.Exists(cardId);
    // Card 0 and cards that the table lacks are all turned into card 0, whose picture stands in
    // for them.
    const std::uint32_t id = isKnown ? cardId : 0;
    const bool isLow = isKnown && !isForceHigh && LocalSaveData::LoadCardGraphic() == CSDEF::OPTION::GRAPHIC::LOW;
    constexpr std::pair<SIZE, char> LETTERS[] = {{SIZE::MIDDLE, 'm'}, {SIZE::LARGE, 'l'}, {SIZE::MATCH_FRONT, 'a'},
                                                 {SIZE::MATCH_BACK, 'b'}, {SIZE::MATCH_BUSTUP, 'c'}, {SIZE::HOME_FRONT, 'h'}};
    const auto letter = std::ranges::find(LETTERS, cardSize, &std::pair<SIZE, char>::first);
    // Sizes that aren't in the list take the small picture.
    const std::string mark(1, letter == std::end(LETTERS) ? 's' : letter->second);

    // In low quality, card 1234567 gives packdata/card_low/001234500/cardpack_001234567.
    const auto bundle = Format("packdata/{0}/{1:d9}/cardpack_{2:d9}", isLow ? "card_low" : "card", GetGroupId(id), id);
    const auto asset = Format("card_{0:d9}_{1}", id, mark);
    return isKnown ? Picture{{{bundle, asset}}} : Picture{{{"", bundle + "/" + asset}}};
}

Answer<std::shared_ptr<Sprite>> CardAgent::Load(std::uint32_t cardId, CSDEF::CARD::SIZE cardSize, bool isForceHigh) {
    if (const auto manager = CardManager::Instance())
        if (const auto kept = manager->GetCardFromCache(cardId, cardSize)) co_return kept;
    const auto sprite = co_await LoadPicture<Sprite>(Find(cardId, cardSize, isForceHigh));
    if (const auto manager = CardManager::Instance(); manager && MasterData::Card.Exists(cardId))
        manager->SetCardToCache(cardId, cardSize, sprite);
    co_return sprite;
}

// The number of the photo has nine digits: its year, then the pack within it.
Picture PlayerDirectoryAgent::Find(std::uint32_t cardId) {
    const auto text = MasterData::Card[cardId].PlayerPhotoId();
    std::uint32_t photo = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), photo);
    // from_chars stops at the first character that is no digit, so the end is compared to refuse
    // text such as "123x". Empty text and numbers too large for 32 bits give no picture either.
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return NOTHING;
    const auto digits = Format("{0:d9}", photo);
    // Photo 18012345 is padded to 018012345: the year is 18, the pack is
    // packdata/directory/18/01801 and the asset is S018012345.
    return {{{Format("packdata/directory/{0:d2}/{1}", std::stoi(digits.substr(0, 3)), digits.substr(0, 5)), "S" + digits}}};
}

Picture SenseIconAgent::Find(std::uint32_t senseId, CSDEF::KNACK::SIZE iconSize, bool useProxy) {
    // Sense 0 isn't looked up in the table.
    const auto icon = senseId ? MasterData::CardKnack[senseId].CardKnackIcon() : 0;
    Picture picture;
    if (icon)
        picture.places.push_back({Format("packdata/sense_icon_new/pack_{0:d4}", icon),
                                  Format("Obj_ico_sense_{0:d4}_{1}", icon, iconSize == CSDEF::KNACK::SIZE::LARGE ? "l" : "s")});
    // Comes second, so it shows when the sense has no icon or its own can't be loaded. Without
    // useProxy the result is then null.
    if (useProxy) picture.places.push_back({"qm/menu/menu_common", "Obj_ico_presense"});
    return picture;
}

// ---- Clubs ---------------------------------------------------------------------------------------------------------

Picture EmblemAgent::Find(std::uint32_t emblemId, Form form) {
    constexpr char HOME[] = "qm/home/main_home";
    switch (form) {
        case Form::PENNANT: return {{{HOME, Format("home_pennant_{0:d2}", emblemId)}}};
        case Form::USER_NAME_BAR: return {{{HOME, Format("home_panel_name_{0:d2}", emblemId)}}};
        case Form::HOME: return {{{HOME, Format("logo_{0:d5}", emblemId)}}};
        case Form::EXTRA_LARGE: return {{{HOME, Format("emb{0:d5}_xl", emblemId)}}};
        case Form::LICENSE: return {{{HOME, Format("license_{0:d5}", emblemId)}}};
        // The forms above lie singly in the home bundle; these lie in packs by the hundred. Forms
        // other than LARGE that get here take the small emblem.
        default: return ofClub("emblem", "embpack", "emb", emblemId, form == Form::LARGE ? "l" : "s");
    }
}

Picture TeamNameAgent::Find(std::uint32_t clubId) { return ofClub("team", "teamname", "team", clubId, "name"); }
Picture YellBtnAgent::Find(std::uint32_t clubId) { return ofClub("yell", "yellbtn", "yell", clubId, "btn"); }
Picture YellItemAgent::Find(std::uint32_t clubId) { return ofClub("yell", "yellitem", "yell", clubId, "item"); }

Picture BadgeAgent::Find(std::uint32_t badgeId, bool isLarge) {
    // Badge 250 in large is badge_0250_l in bdgpack_0200.
    return {{{Format("packdata/badge/bdgpack_{0:d4}", GetGroupId(badgeId)),
              Format("badge_{0:d4}_{1}", badgeId, isLarge ? "l" : "s")}}};
}

// ---- Events --------------------------------------------------------------------------------------------------------

Picture BannerAgent::Find(std::uint32_t id, LANGUAGE lang, bool canSkip) {
    return ofEvent({"banner", "bnrpack", "bnr", "Banner"}, id, lang, canSkip);
}
Picture EventIconAgent::Find(std::uint32_t id, LANGUAGE lang) {
    return ofEvent({"event_icon", "evticopack", "event_icon", "Icon"}, id, lang);
}

Picture ElevenMatchDispAgent::Find(std::uint32_t dispId) {
    const auto bundle = Format("packdata/match_menu/eleven_match/vs22_disp_{0:d4}", dispId);
    // Both places are in the same pack, the second being its general picture. For display 0 the
    // first already names that one, so the second is left empty to be skipped.
    return {{{bundle, Format("vs22_disp_{0:d4}", dispId)}, {bundle, dispId ? "vs22_disp_0000" : ""}}};
}

Picture RtGBgAgent::Find(std::uint32_t dispId) {
    const auto place = [](std::uint32_t id) {
        return Picture::Place{Format("packdata/rtg_bg/rtgl_bg_stage_{0:d4}", id), Format("Rtgl_bg_stage_{0:d4}_etc", id)};
    };
    // Stage 1 stands in for a numbered stage that can't be loaded, from a pack of its own. Stage 0
    // has no substitute.
    return dispId ? Picture{{place(dispId), place(1)}} : Picture{{place(0)}};
}

Picture FirstExplainPictureAgent::Find(std::uint32_t explainId, std::uint32_t pageNo) {
    if (!explainId) return NOTHING;
    const auto name = Format("firstexplain_pic_{0:d3}_{1}", explainId, pageNo);
    return {{{"packdata/misc/" + name, name}}, true};      // the text says it all, too
}

Picture GachaAgent::Find(std::uint32_t id, std::uint32_t subNo, LANGUAGE lang) {
    if (!id) return NOTHING;
    // The pattern takes its values by index, so the group comes first in the path: gacha 1234 is
    // in packdata/gacha/01200/gchpack_01234.
    return {{{Format("packdata/gacha/{1:d5}/gchpack_{0:d5}", id, GetGroupId(id)),
              Format("gacha_{0:d5}_{1:d2}_{2}", id, subNo, LanguageName(lang))}}};
}

Picture LoginBonusAgent::Find(std::uint32_t id, std::string strImgCat, LANGUAGE lang) {
    constexpr struct { std::string_view category; const char *folder, *pack; bool hasText; } KINDS[] = {
        {"cat_bg", "login_bonus_bg", "lbbg", false},
        {"cat_bnr", "login_bonus_bnrpack", "lbbnrpack", true},
        {"cat_panel", "login_bonus_panel", "lbpanel", false}};
    // An unknown category or id 0 falls through to NOTHING. For "cat_bnr" and 345 the asset is
    // login_bonus_bnrpack_00345 plus the language, since the folder name also begins the asset
    // name.
    for (auto& kind : KINDS) {
        if (!id || kind.category != strImgCat) continue;
        const auto asset = Format("{0}_{1:d5}", kind.folder, id);
        return {{{Format("packdata/login_bonus/{0}/{1:d5}/{2}_{3:d5}", kind.folder, GetGroupId(id), kind.pack, id),
                  kind.hasText ? asset + "_" + LanguageName(lang) : asset}}};
    }
    return NOTHING;
}

Picture MissionItemBannerAgent::Find(std::uint32_t id, LANGUAGE lang) {
    if (!id) return NOTHING;
    return {{{Format("packdata/mission_item_banner/{1:d5}/mibnrpack_{0:d5}", id, GetGroupId(id)),
              Format("mibnr_{0:d5}_{1}", id, LanguageName(lang))}}};
}

Picture StampAgent::Find(std::uint32_t stampId) {
    // The pack carries the hundreds themselves, not the rounded id that GetGroupId gives: stamp
    // 1234 is in pack_012.
    return {{{Format("packdata/menu/stampicon/pack_{0:d3}", stampId / 100), Format("stp_{0:d5}", stampId)}}};
}

// ---- Panels of the match menu --------------------------------------------------------------------------------------

namespace {

using TYPE = CSDEF::MATCH::TYPE;

std::string folderOf(TYPE type) {
    constexpr std::pair<TYPE, const char*> FOLDERS[] = {
        {TYPE::CHAMP_ROAD, "challenge_match"}, {TYPE::SPECIAL_MATCH, "special_match"}, {TYPE::FRIEND, "friendly_match"},
        {TYPE::PLAY22, "eleven_match"}, {TYPE::TOURNAMENT_ASSET, "championship"}, {TYPE::VS_MODE, "rank_match"},
        {TYPE::RISING_STADIUM2, "rising_stadium"}, {TYPE::JOURNEY_THE_WOLRD, "journey_the_world"},
        {TYPE::ROAD_TO_GLORY, "victory_road"}};
    const auto folder = std::ranges::find(FOLDERS, type, &std::pair<TYPE, const char*>::first);
    // A type without an entry has a folder of its own name in lower case.
    return folder == std::end(FOLDERS) ? NameInLowerCase(type) : folder->second;
}

std::string panelName(int type, std::uint32_t category, std::uint32_t matchId, MTPanelAgent::SIZE size) {
    // The size is the index, so the marks must follow the order of SIZE, and a new size needs a
    // mark here.
    constexpr const char* MARKS[] = {"", "s", "m", "l"};
    return Format("match_panel_{0:d3}_{1:d3}_{2:d5}_{3}", type, category, matchId, MARKS[int(size)]);
}

}    // namespace

Picture MTPanelAgent::Find(TYPE type, std::uint32_t category, std::uint32_t matchId, SIZE size) {
    // Must come first, as both the number in the asset name and the folder depend on the type.
    if (type == TYPE::TOURNAMENT2) type = TYPE::TOURNAMENT_ASSET;
    // Here just the category counts, whatever match and size are asked for: category 2 gives
    // match_panel_003_002_00001_l in the folder victory_road.
    const auto asset = type == TYPE::ROAD_TO_GLORY ? panelName(3, category, 1, SIZE::LARGE)
                                                   : panelName(int(type), category, matchId, size);
    return {{{"packdata/match_menu/" + folderOf(type) + "/" + asset, asset}}};
}

}    // namespace Qm::TextureLoader
