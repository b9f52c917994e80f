/*
 * Fills the entry of one club: the name is set directly, while the emblem comes from a routine
 * that loads it by the number given to init.
 */
#include "client/options/tutorial/TutorialMainEmblemInfo.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/Extensions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(TutorialMainEmblemInfo, _imgEmblemIcon, _objSelectFlame, _btnSelectEmblem, _txtTeamNameR)

void TutorialMainEmblemInfo::SetName(std::string_view shortName) { _txtTeamNameR->SetText(std::string(shortName)); }

void TutorialMainEmblemInfo::loadEmblemIcon() {
    // A call while hidden isn't remembered, so it must be repeated once the entry is shown.
    if (Owner()->IsActive()) Start(load());
}

Routine TutorialMainEmblemInfo::load() {
    ExtImage::SetSpriteAndEnabled(_imgEmblemIcon, co_await Qm::TextureLoader::EmblemAgent::Load(clubId(), true));
}
