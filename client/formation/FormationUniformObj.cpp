/*
 * Fills the panel of a team with its deck label, total, formation icon and kit. The formation icon
 * keeps its callback and plays a sound before it calls it.
 */
#include "client/formation/FormationUniformObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/enums/Deck.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(FormationIconObj, _iconImage, _button)
HANDLERS(FormationIconObj, OnClick)
STORED(FormationUniformObj, _formationIcon, _uniformIcon, _deckNo, _txtDeckNo, _txtTotal)

void FormationIconObj::SetData(std::uint32_t formationId, Callback<> callback, IconState state) {
    _callback = std::move(callback);
    _iconImage->Owner()->SetActive(formationId != 0);
    // The picture is loaded only when the id changes. As the id starts at 0, a first call with 0
    // just hides the image.
    if (std::exchange(_formationId, formationId) != formationId) Qm::ShowPicture(_iconImage, Qm::TextureLoader::FormationIconAgent::Load(formationId));
    // NONE leaves the button as it was.
    if (state != IconState::NONE) _button->SetInteractable(state == IconState::CLICK_ENABLE);
}

void FormationIconObj::OnClick() {
    // While the spinner is busy a click is dropped without a sound.
    if (!_callback || Qm::SpinnerManager::Instance()->IsBusy()) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    _callback();
}

void FormationUniformObj::SetDataCommon(std::uint32_t total, bool isShowDeckNo) {
    // A panel may come without this object, and likewise without the kit icon below. A total of 0
    // is shown as a dash.
    if (_deckNo) _deckNo->SetActive(isShowDeckNo);
    _txtTotal->SetText(total ? Format("{0}", total) : "-");
}

void FormationUniformObj::SetDeckName(const std::string& name) const { _txtDeckNo->SetText(name); }

// The first deck is the main one, the others stand by.
void FormationUniformObj::SetDataIconFormation(std::uint32_t deckId, std::uint32_t formationId, Callback<> callback, IconState state) {
    using CSDEF::DECK::ID;
    // Deck 3, for example, is shown as S2.
    _txtDeckNo->SetText(deckId == std::uint32_t(ID::NORMAL_1) ? "M" : deckId == std::uint32_t(ID::EVENT_PRAVEL) ? "P" : Format("S{0}", deckId - 1));
    // Without a formation the icon can't be clicked, whatever state was asked for.
    _formationIcon->SetData(formationId, std::move(callback), formationId ? state : IconState::CLICK_DISABLE);
}

void FormationUniformObj::SetDataIconUniform(UniformIconObj::SIDE side, IconState state, UniformIconObj::Kit home, UniformIconObj::Kit away) {
    if (_uniformIcon) _uniformIcon->SetData(side, state, home, away);
}
