/*
 * Shows one place of the lobby, either free or with the member who has it. Setup fixes whose place
 * it is and where it stands, then clears it through Show, which can be called again for each
 * change of member.
 */
#include "client/modes/rooms/LobbyIcon.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(TBnxLobbyIcon, _cardView, _taken, _free, _mine, _host, _trade, _chanceItem, _teamName, _epMedal)

void TBnxLobbyIcon::Setup(bool isMine, bool isHost, Vec2 at) {
    Owner()->Place().SetPosition({at.x, at.y, 0});
    _isMine = isMine;
    _mine->SetActive(isMine);
    _host->SetActive(isHost);
    _teamName->SetColor(ToColor(isMine ? "#4a2c00" : "#f4f7ff"));
    _teamName->Owner()->Parent()->Get<Image>()->SetColor(ToColor(isMine ? "#ffc53d" : "#06170fc8"));
    SetExchange(false);
    Show({});
}

// Cards that aren't to be seen yet are so only by who has them.
void TBnxLobbyIcon::Show(TeamRooms::Member member) {
    constexpr int TEAM_NAME_CUT_NUM = 7;
    // Compared before the new member is stored: the exchange sign belongs to the person, so it
    // goes out when another one takes the place.
    if (member.userId != _member.userId) SetExchange(false);
    _member = std::move(member);
    _taken->SetActive(_member.userId != 0);
    _free->SetActive(_member.userId == 0);
    if (_chanceItem) _chanceItem->SetActive(_member.usesItem);
    _teamName->SetText(Qm::Util::CutText(_member.teamName, TEAM_NAME_CUT_NUM));
    _cardView->SetMasterCard(Qm::CardUtil::DisguiseCardId(_member.cardId, !_isMine), _member.isKira);
    // A free place counts as -1, which keeps it apart from a member at level 0.
    const int epLevel = _member.userId ? int(_member.epLevel) : -1;
    // The medal is loaded again only if the level has changed.
    if (std::exchange(_epLevel, epLevel) == epLevel) return;
    if (epLevel < 0) Qm::ShowSprite(_epMedal, nullptr);
    else Qm::ShowPicture(_epMedal, Qm::TextureLoader::EpMedalAgent::Load(std::uint32_t(epLevel)));
}
