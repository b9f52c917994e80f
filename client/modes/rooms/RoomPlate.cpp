/*
 * Fills a plate with the data of one room, and puts a difficulty on a coloured chip. Single parts
 * that a layout may lack are checked before use, and the rest have to be there. Setup belongs on a
 * fresh plate, since it adds a click handler each time and removes none.
 */
#include "client/modes/rooms/RoomPlate.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(TBnxRoomPlateObj, _buttonBase, _lockRoot, _miniSpinner, _cardView, _hostEmblem, _hostCountry, _rivalEmblem, _hostName, _rivalName, _entryNum, _difficulty, _entryGauge, _chanceItems)

using namespace Qm;
using CSDEF::EM::DIFFICULTY;

void ShowDifficulty(Ref<Text> text, DIFFICULTY difficulty) {
    const char* const colors[]{"#9fb3dd", "#d99a66", "#c9d6f2", "#ffc53d"};
    // A value outside the table falls back to 0, which has a colour but no text.
    const auto index = std::size_t(difficulty) < std::size(colors) ? std::size_t(difficulty) : 0;
    text->SetText(index ? TextResources::GetText("TXT_TB__DIFFICULTY_" + std::to_string(index)) : "");
    text->Owner()->Parent()->Get<Image>()->SetColor(ToColor(colors[index]));
}

void TBnxRoomPlateObj::Setup(const Room& room, Callback<> click) {
    _buttonBase->Clicked.Add(std::move(click));
    _buttonBase->SetInteractable(!room.isLocked);
    if (_lockRoot) _lockRoot->SetActive(room.isLocked);
    // Turned on before the card is asked for, so that the callback can't come too early to turn it
    // off.
    _miniSpinner->SetActive(true);
    _cardView->SetMasterCard(CardUtil::DisguiseCardId(room.hostCardId, true), room.isKira, {this, [this] { _miniSpinner->SetActive(false); }});
    _hostName->SetText(room.hostName);
    if (_rivalName) _rivalName->SetText(room.rivalName);
    // The layout sets how many fit: with 11 marks and 3 members it reads 3/11, and the first three
    // marks are lit.
    _entryNum->SetText(Format("{0}/{1}", room.members, _entryGauge.size()));
    for (std::size_t i = 0; i < _entryGauge.size(); ++i) _entryGauge[i]->SetActive(i < room.members);
    for (std::size_t i = 0; i < _chanceItems.size(); ++i) _chanceItems[i]->SetActive(i < room.items);
    if (_difficulty) ShowDifficulty(_difficulty, room.difficulty);
    ShowPicture(_hostCountry, TextureLoader::FlagIconAgent::Load(room.hostCountryId, CSDEF::OPTION::FLAGTYPE::SQUARE));
    ShowPicture(_hostEmblem, TextureLoader::EmblemAgent::Load(room.hostEmblemId, false));
    if (_rivalEmblem) ShowPicture(_rivalEmblem, TextureLoader::EmblemAgent::Load(room.rivalEmblemId, false));
}
