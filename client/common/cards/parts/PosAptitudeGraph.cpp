/*
 * Keeps an aptitude for each position and colours that position's image to match.
 * SetAppropriateness stores a value and show draws it; OnCreated draws the values the elements
 * start with. A position that doesn't fit gets a disabled image.
 */
#include "client/common/cards/parts/PosAptitudeGraph.h"

#include "client/common/cards/CardRole.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "engine/ui/Image.h"

using Qm::MasterData;

STORED(PosAptitudeGraph, aptitudeList)

void PosAptitudeGraph::OnCreated() {
    for (int role = 1; role <= std::ssize(aptitudeList); ++role) show(ROLE(role));
}

PosAptitudeGraph::AptElm* PosAptitudeGraph::find(ROLE role) {
    // Role 1 sits at index 0. Role 0 gives -1 and so nullptr, as does a role beyond the end of the
    // list.
    const auto index = std::ptrdiff_t(role) - 1;
    return index >= 0 && index < std::ssize(aptitudeList) ? &aptitudeList[std::size_t(index)] : nullptr;
}

void PosAptitudeGraph::show(ROLE role) {
    // The role must have an element, since the result of find isn't checked here. Both callers see
    // to that.
    const AptElm& element = *find(role);
    if (!element.img) return;
    element.img->SetColor(Qm::CardUtil::GetBaseColor(Qm::CardUtil::TransRoleToRole4(role), element.appropriateness, false));
    element.img->SetEnabled(element.appropriateness != APTITUDE::NONE);
}

void PosAptitudeGraph::SetAppropriateness(ROLE role, APTITUDE appropriateness) {
    AptElm* element = find(role);
    // An unchanged value needs no redraw, because OnCreated has already drawn the first one.
    if (!element || element->appropriateness == appropriateness) return;
    element->appropriateness = appropriateness;
    show(role);
}

void PosAptitudeGraph::SetAppropriateness(std::uint32_t cardId) {
    // An unknown card sets all positions to NONE, which wipes what the last card left.
    const bool exists = cardId && MasterData::Card.Exists(cardId);
    for (auto& [name, role] : MembersOf<ROLE>())
        if (ROLE(role) != ROLE::NONE)
            SetAppropriateness(ROLE(role), exists ? MasterData::Card[cardId].GetPosApts()[ROLE(role)] : APTITUDE::NONE);
}

PosAptitudeGraph::APTITUDE PosAptitudeGraph::GetAppropriateness(ROLE role) {
    const AptElm* element = find(role);
    return element ? element->appropriateness : APTITUDE::NONE;
}
