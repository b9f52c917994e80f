/*
 * Shows the master data of one card on pages that are leafed through. profileOf, parametersOf and
 * skillsOf each turn the card into rows of a tag and a text, and fill puts such rows into the
 * labels of one page; the aptitudes on the last page are drawn by _roles instead. Pages, contents
 * and titles are matched by index alone, so their order in the stored lists must agree with the
 * numbers used here.
 */
#include "client/tools/viewer/CardParameterView.h"

#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardNames.h"
#include "client/common/cards/parts/PosAptitudeGraph.h"
#include "client/framework/text/TextResources.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardSpSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/tools/viewer/Widgets.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace model_viewer {

STORED(CardParameterView, _pageRoots, _contentRoots, _labelBlueprint, _pageText, _roles)
HANDLERS(CardParameterView, OnClickPage)

using Qm::MasterData;
using Qm::TextResources::GetText;

Routine CardParameterView::show(CardParam param) {
    // All pages are filled at once, so that leafing through them only switches objects on and off.
    fill(0, profileOf(param.cardId));
    fill(1, parametersOf(param.cardId));
    fill(2, skillsOf(param.cardId));
    _roles->SetAppropriateness(param.cardId);
    // A step of 0 stays on the page that was open, so cards can be compared on it, and brings
    // title and visibility up to date.
    OnClickPage(0);
    co_return;
}

void CardParameterView::fill(std::size_t page, const Rows& rows) {
    // Labels are reused from card to card: missing ones are spawned, surplus ones hidden and kept
    // for a longer list.
    const auto content = _contentRoots.at(page);
    while (content->Children().size() < rows.size()) Spawn(*_labelBlueprint, content);
    for (std::size_t i = 0; const auto label : content->Children()) {
        label->SetActive(i < rows.size());
        // The index moves on only where a value is set, in the last line of the loop. With 7 rows
        // and 9 labels it stops at 7, and labels 8 and 9 are switched off and left with their old
        // text.
        if (i == rows.size()) continue;
        label->Find("Name")->Get<Text>()->SetText(rows[i].tag);
        label->Find("Value")->Get<Text>()->SetText(rows[i++].name);
    }
}

void CardParameterView::OnClickPage(int step) {
    constexpr const char* PAGES[] = {"基本情報", "パラメータ", "スキル/センス", "ポジション適正"};
    _currentPage = Around(_currentPage, step, _pageRoots.size());
    // The same index picks the root and the title, so there must not be more roots than the four
    // titles.
    for (std::size_t i = 0; i < _pageRoots.size(); ++i) _pageRoots[i]->SetActive(i == _currentPage);
    _pageText->SetText(PAGES[_currentPage]);
}

CardParameterView::Rows CardParameterView::profileOf(std::uint32_t cardId) {
    const auto card = MasterData::Card[cardId];
    // Name and id side by side, as in "name / 12".
    const auto named = [](const std::string& name, std::uint32_t id) { return Format("{0} / {1}", name, id); };
    Rows rows{{"カードID", std::to_string(cardId)},
              {"フルネーム", std::string(card.CardFullName())},
              {"ニックネーム", std::string(card.CardNickName())},
              {"ユニフォーム名", std::string(card.CardUniformName())},
              {"同一選手ID", std::to_string(card.CardPlayerId())},
              {"レアリティ", std::to_string(card.CardRarityId())},
              {"シリーズ/ID", named(GetText(Format("SERIESTEXT__{0:d5}", card.CardSeriesId())), card.CardSeriesId())},
              {"シーズン/ID", named(GetText(Format("SEASONTEXT__{0:d5}", card.CardSeasonId())), card.CardSeasonId())},
              {"クラブ/ID", named(Qm::CardUtil::GetClubNameText(cardId), card.ClubId())}};
    // No history counts as an empty one and adds no rows. The ids are padded to five digits for
    // the text's key: club 42 is looked up as CLUBNAME__00042.
    for (const auto club : ExMasterCard::GetClubHistoryList(card).value_or(std::vector<std::uint32_t>()))
        rows.push_back({" - 過去クラブ/ID", named(GetText(Format("CLUBNAME__{0:d5}", club)), club)});
    // A list of its own because the past clubs, whose number differs from card to card, come
    // between the current club and these rows.
    const Row rest[]{{"利き足", std::string(NameOf(card.StrongerLegId()))},
                     {"生年月日", card.BirthD().ToText()},
                     {"身長", std::to_string(card.CardHeight())},
                     {"グレード", std::to_string(card.CardGrade())},
                     {"背番号", std::to_string(card.CardNumber())},
                     {"国籍１", std::to_string(card.Nationality1Id())},
                     {"国籍２", std::to_string(card.Nationality2Id())},
                     {"最大Lv", std::to_string(Qm::CardUtil::GetLevelMax(cardId, 0))},
                     {"最大Lv(限界突破時)", std::to_string(Qm::CardUtil::GetLevelMax(cardId, Qm::CardUtil::LB_NUM_MAX))}};
    rows.insert(rows.end(), std::begin(rest), std::end(rest));
    return rows;
}

CardParameterView::Rows CardParameterView::parametersOf(std::uint32_t cardId) {
    using PARAM = CSDEF::CARD::PARAM;
    constexpr std::pair<PARAM, const char*> NAMES[] = {{PARAM::OFFENSE, "オフェンス"}, {PARAM::TECHNIQUE, "テクニック"}, {PARAM::STAMINA, "スタミナ"},
                                                       {PARAM::DEFENSE, "ディフェンス"}, {PARAM::POWER, "パワー"}, {PARAM::SPEED, "スピード"}};
    const auto card = MasterData::Card[cardId];
    Rows rows;
    // Three rows for each of the six, from the highest value to the lowest: the maximum with limit
    // breaks, the maximum without, the minimum. That makes 18 rows for every card.
    for (const auto& [param, text] : NAMES) {
        const std::string name = text;
        rows.push_back({name + "最大値（限界突破込）", std::to_string(card.GetParamsLbMax()[param])});
        rows.push_back({name + "最大値", std::to_string(card.GetParamsMax()[param])});
        rows.push_back({name + "最小値", std::to_string(card.GetParamsMin()[param])});
    }
    return rows;
}

CardParameterView::Rows CardParameterView::skillsOf(std::uint32_t cardId) {
    constexpr const char* NONE = "なし";
    constexpr const char* DIGITS[] = {"１", "２", "３"};
    const auto card = MasterData::Card[cardId];
    Rows rows;
    // DIGITS has three entries, so SP_SKILLS must not be above 3.
    for (int index = 0; index < ExMasterCard::SP_SKILLS; ++index)
        for (int level = 0; level < 3; ++level) {
            // A skill that the card lacks still gets its three rows, with NONE as the name, so the
            // rows keep their places from card to card. Levels are shown as they are counted, from
            // 0 to 2, and the same number is cast to the level whose name is asked for.
            const auto skill = ExMasterCard::GetSpSkill(card, index);
            rows.push_back({Format("スペシャルスキル{0} Lv.{1}", DIGITS[index], level),
                            skill ? ExMasterCardSpSkill::GetSpSkillName(*skill, CSDEF::SPSKILL::LV(level)) : NONE});
        }
    const auto team = ExMasterCard::GetTeamSkill(card, 0);
    // Made a string at once, so that both branches fit one type; a card without a team skill shows
    // NONE.
    rows.push_back({"チームスキル", team ? std::string(team->TeamSkillName()) : NONE});
    rows.push_back({"固有特性ID/名称", std::to_string(card.KnackId()) + std::string(MasterData::CardKnack[card.KnackId()].CardKnackName())});
    rows.push_back({"特性抽選グループID", std::to_string(card.KnackProbGroupId())});
    return rows;
}

}    // namespace model_viewer
