/*
 * Fills one grid with either formations or clubs and reports a new choice through Chosen.
 * ShowFormations and ShowClubs each build a list of choices and set up the grid for it; show then
 * replaces the old toggles and center scrolls to the chosen one. _now holds the current id and
 * _areClubs the kind of list, which decides on the pictures and on whether a filter rebuilds
 * anything.
 */
#include "client/formation/FormationChooser.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
#include "client/net/HxTime.h"
#include "client/storage/LocalSaveData.h"
#include "engine/ui/GridGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

#include <set>

using namespace FormationDataManager;
using Qm::LocalSaveData;
using Qm::MasterData;

STORED(FormationChooser, _choice, _grid, _clubFilters, _noClub, _tglRefine, _toggleClubFilterPast)
HANDLERS(FormationChooser, OnClubFilter)

bool FormationDataManager::isNewArrivalFormation(DateTime checkDt) {
    return std::ranges::any_of(GetHaveFormationDates(), [&](auto& own) { return own.second > checkDt; });
}

bool FormationDataManager::hasNewFormation() { return isNewArrivalFormation(LocalSaveData::LoadLastNewArrivalFormationCheckDate()); }

std::array<std::vector<std::uint32_t>, 2> FormationDataManager::GetClubs(bool isRefine, bool isPast) {
    std::set<std::uint32_t> liked;
    if (isRefine) {
        for (auto& [id, card] : LocalCardData::Cards()) {
            const auto senses = ExCardWork::getKnackIds(card.UserCardData());
            // A card without a club sense adds nothing to the liked clubs, neither its present
            // club nor earlier ones.
            if (std::ranges::none_of(senses, [](auto sense) { return ExMasterCardKnack::isClubNack(MasterData::CardKnack[sense]); })) continue;
            liked.insert(card.MasterCardData().ClubId());
            if (const auto past = ExMasterCard::GetClubHistoryList(card.MasterCardData()); isPast && past) liked.insert(past->begin(), past->end());
        }
    }
    std::array<std::vector<std::uint32_t>, 2> rows;
    for (auto row : MasterData::LeagueDivision) {
        const auto club = std::uint32_t(row.Id());
        // Divisions count from 1 and rows from 0, so division 2 goes to rows[1]. Clubs of other
        // divisions are left out, as there is no row for them.
        if ((!isRefine || liked.contains(club)) && row.Division() >= 1 && row.Division() <= rows.size()) rows[row.Division() - 1].push_back(club);
    }
    return rows;
}

void FormationChooser::ShowFormations(std::uint32_t now) {
    _now = now;
    _areClubs = false;
    // Read before the new date is stored at the end: the marks compare with the previous visit,
    // and saving first would leave no formation marked as new.
    const auto lastCheck = LocalSaveData::LoadLastNewArrivalFormationCheckDate();
    std::vector<Choice> choices;
    for (auto& [id, since] : GetHaveFormationDates())
        choices.push_back({id, std::string(MasterData::Formation[id].FormationName()), since > lastCheck});
    // Highest priority first; equal priorities are ordered by ascending id.
    std::ranges::sort(choices, {}, [](auto& choice) { return std::pair(-int(MasterData::Formation[choice.id].OrderPriority()), choice.id); });
    _clubFilters->SetActive(false);
    _grid->SetRows(1);
    _grid->SetCellSize({168, 206});
    show(choices);
    LocalSaveData::SaveLastNewArrivalFormationCheckDate(Qm::HxTime::GetNowJST());
}

void FormationChooser::ShowClubs(std::uint32_t now) {
    _now = now;
    _areClubs = true;
    const auto rows = GetClubs(_tglRefine->IsOn(), _toggleClubFilterPast->IsOn());
    std::vector<Choice> choices;                       // column by column
    // With clubs A, B, C in the first row and D in the second, the order is A, D, B, 0, C, 0.
    // Without the zeros C would slip into the second row.
    for (std::size_t column = 0; column < std::max(rows[0].size(), rows[1].size()); ++column)
        for (auto& row : rows) {
            const std::uint32_t club = column < row.size() ? row[column] : 0;
            choices.push_back({club, club ? std::string(MasterData::LeagueTeam[club].TeamNameR()) : ""});
        }
    _clubFilters->SetActive(true);
    // GetClubs looks at earlier clubs only when it refines, so this switch would have no effect
    // otherwise.
    _toggleClubFilterPast->SetInteractable(_tglRefine->IsOn());
    _grid->SetRows(int(rows.size()));
    _grid->SetCellSize({118, 116});
    show(choices);
}

void FormationChooser::show(const std::vector<Choice>& choices) {
    for (const auto& old : _toggles) Destroy(old);
    _toggles.clear();
    std::size_t chosen = 0;
    _noClub->SetActive(choices.empty());
    for (auto& [id, name, isNew] : choices) {
        const auto object = Spawn(*_choice, _grid->Owner());
        _toggles.push_back(object);
        object->SetActive(true);
        object->FindBelow("Label")->Get<Text>()->SetText(name);
        object->FindBelow("NewMark")->SetActive(isNew);
        object->FindBelow("Plate")->SetActive(id != 0);
        const auto toggle = object->Get<Toggle>();
        const auto icon = object->FindBelow("Icon")->Get<Image>();
        if (id && _areClubs) Qm::ShowPicture(icon, Qm::TextureLoader::EmblemAgent::Load(id, Qm::TextureLoader::EmblemAgent::Form::LARGE));
        else if (id) Qm::ShowPicture(icon, Qm::TextureLoader::FormationIconAgent::Load(id));
        icon->Owner()->SetActive(id != 0);
        toggle->SetInteractable(id != 0);
        toggle->SetOn(id && id == _now);
        // Added after SetOn, so the initial state doesn't reach onToggle as if the player had
        // chosen it. The id is copied because the list of choices is gone by the time of a click.
        toggle->Changed.Add({this, [this, id = id](bool on) { onToggle(id, on); }});
        if (id && id == _now) chosen = _toggles.size() - 1;
    }
    center(chosen);
}

void FormationChooser::center(std::size_t index) {
    const auto content = _grid->Owner();
    // The new toggles must be laid out before the width of the content is read below.
    Layout::Rebuild(content);
    const float cell = _grid->CellSize().x, step = cell + _grid->Spacing().x;
    const float view = content->Parent()->Place().Size().x, all = content->Place().Size().x;
    // The division by rows turns an index into a column: with 2 rows, index 7 is in column 3. For
    // one row, a cell of 168, a step of 180 and a view of 708, index 5 gives 900 - 270 = 630. The
    // limits keep both ends of the list at the edges, and the inner max gives 0 for content
    // narrower than the view.
    const float left = std::clamp(float(int(index) / _grid->Rows()) * step - (view - cell) / 2, 0.f, std::max(all - view, 0.f));
    content->Place().SetAnchoredPosition({-left, content->Place().AnchoredPosition().y});
}

void FormationChooser::onToggle(std::uint32_t id, bool on) {
    // A toggle that goes off is ignored, and so is the current choice when it is reported again.
    if (!on || id == _now) return;
    _now = id;
    Chosen(id);
}

void FormationChooser::OnClubFilter(bool) {
    if (_areClubs) ShowClubs(_now);
}
