/*
 * Fills one plate of the menu for a pair of lotteries, a single draw and a multi draw, and passes
 * its clicks on to the notify target. Setup() lets the button area decide what is offered, then
 * sets look, period, banner, condition and counts. stack() comes last, since it places the parts
 * by which of them are on and how high they are. For the look, the condition and the id, the multi
 * draw goes before the single one.
 */
#include "client/gacha/menu/GachaMenuPlateItemObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/Extensions.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/gacha/menu/GachaPlateTexts.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Compare.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText;

STORED(GachaMenuPlateCount, _numText)
STORED(GachaMenuPlatePBInfo, _paidNumText, _freeNumText)
STORED(GachaMenuPlateItemObj, _plateInfo, _baseImage, _frameImage, _bannerImage, _limitArea, _conditionArea, _countArea, _limitText, _conditionText,
       _countObj, _buttonArea, _pbInfo)
HANDLERS(GachaMenuPlateItemObj, OnClickTicketButton, OnClickSingleButton, OnClickMultiButton, OnClickHelpButton)

namespace {

using FlagType = GachaMenuPlateButtons::FlagType;

constexpr float TEXT_MARGIN = 8, PLATE_MARGIN = 16;

auto workOf(std::uint32_t gachaId) { return Work::Mode().Gacha().Gachas()[gachaId]; }

}    // namespace

// ---- Small parts -----------------------------------------------------------------------------------------------------

void GachaMenuPlateCount::SetValue(int countNum, bool isOver) {
    // 0 hides the counter; a negative number has a text of its own and is shown without its sign.
    Owner()->SetActive(countNum);
    _numText->SetText(Format(GetText(countNum < 0 ? "TXT_PD__00028" : isOver ? "TXT_PD__00041" : "TXT_PD__00027"), std::abs(countNum)));
}

void GachaMenuPlateCount::SetPlace(float x, float width) {
    auto& place = Owner()->Place();
    place.SetAnchoredPosition({x, place.AnchoredPosition().y});
    place.SetWidth(std::clamp(width, MIN_WIDTH, MAX_WIDTH));
}

void GachaMenuPlatePBInfo::Reflesh() {
    const std::uint32_t total = Work::User().Pb(), paid = Work::User().PaidPb();
    _paidNumText->SetText(Format("x{0}", paid));
    // The min keeps the unsigned difference from wrapping: a total of 500 with 200 paid leaves
    // 300, and 100 with 200 paid leaves 0.
    _freeNumText->SetText(Format("x{0}", total - std::min(total, paid)));
}

// ---- The plate -------------------------------------------------------------------------------------------------------

// A draw counts only if both the tables and the server know it.
void GachaMenuPlateItemObj::Setup(std::uint32_t singleId, std::uint32_t multiId, Ref<Object> notifyTarget) {
    _notifyTarget = notifyTarget;
    // Goes first, as showCounts() places its counters by the Types() that are settled here.
    _buttonArea->Setup(singleId, multiId);
    showType(singleId, multiId);
    showLimit(singleId, multiId);
    ShowPicture(_bannerImage, TextureLoader::GachaAgent::Load(GetGachaId(), workOf(GetGachaId()).ResetCnt()));
    std::string condition = gacha::ConditionOf(multiId);
    if (condition.empty()) condition = gacha::ConditionOf(singleId);
    _conditionArea->SetActive(!condition.empty());
    _conditionText->SetText(std::move(condition));
    showCounts(singleId, multiId);
    _pbInfo->Owner()->SetActive(IsPaidOnly());
    if (IsPaidOnly()) _pbInfo->Reflesh();
    stack();
}

void GachaMenuPlateItemObj::showType(std::uint32_t singleId, std::uint32_t multiId) {
    const auto typeOf = [](std::uint32_t id) {
        // The work data has the type as a name; one that matches no member of PlateType counts as
        // None.
        for (auto& [name, value] : MembersOf<PlateType>())
            if (EqualIgnoringCase(name, workOf(id).PlateType())) return PlateType(value);
        return PlateType::None;
    };
    PlateType type = typeOf(multiId);
    if (type == PlateType::None) type = typeOf(singleId);
    const auto look = std::ranges::find(_plateInfo, type, &PlateInfo::type);
    // With no entry for the type, the plate keeps the look that it has.
    if (look == _plateInfo.end()) return;
    ExtImage::SetSpriteAndEnabled(_baseImage, look->baseSpr);
    ExtImage::SetSpriteAndEnabled(_frameImage, look->frameSpr);
    _buttonArea->SetAllButtonSprite(look->buttonSpr);
}

void GachaMenuPlateItemObj::showLimit(std::uint32_t singleId, std::uint32_t multiId) {
    // Starts at the latest time there is, so any real end replaces it. The earlier of the two
    // wins: ends on day 5 and day 9 show day 5, even if only the other lottery is limited.
    DateTime end(INT64_MAX);
    bool isLimited = false;
    for (const std::uint32_t id : {singleId, multiId}) {
        if (!MasterData::Gacha.Exists(id) || !workOf(id).Exists()) continue;
        end = std::min(end, workOf(id).EndDt());
        isLimited |= MasterData::Gacha[id].IsLimitEnable();
    }
    _limitArea->SetActive(isLimited);
    if (isLimited) _limitText->SetText(gacha::LimitText(end));
}

void GachaMenuPlateItemObj::showCounts(std::uint32_t singleId, std::uint32_t multiId) {
    const auto single = gacha::CountOf(singleId), multi = gacha::CountOf(multiId);
    _countArea->SetActive(single.number || multi.number);
    _countObj.at(0)->SetValue(single.number, single.isOver);
    _countObj.at(1)->SetValue(multi.number, multi.isOver);
    // The places follow those of the buttons: Single and Multi have theirs at -160 and 160 too.
    // Where there is a ticket, one counter serves both Ticket and Single, so it stands about
    // midway between them.
    switch (_buttonArea->Types()) {
        case FlagType::Single: _countObj[0]->SetPlace(0, 300); break;
        case FlagType::Ticket | FlagType::Single: _countObj[0]->SetPlace(0, 350); break;
        case FlagType::Multi: _countObj[1]->SetPlace(0, 300); break;
        case FlagType::Single | FlagType::Multi: _countObj[0]->SetPlace(-160, 300), _countObj[1]->SetPlace(160, 300); break;
        case FlagType::Ticket | FlagType::Single | FlagType::Multi: _countObj[0]->SetPlace(-120, 350), _countObj[1]->SetPlace(200, 200); break;
    }
}

// The first part that is shown stands where the layout has the period.
void GachaMenuPlateItemObj::stack() {
    // The height follows the text, and has to be set before the loop below reads it.
    if (_conditionArea->IsOn()) _conditionArea->Place().SetHeight(_conditionText->PreferredHeight() + TEXT_MARGIN);
    // y falls from part to part. With top at -10, a banner of 200 and buttons of 80 stand at -10
    // and -210, and the plate becomes 280 + 16 high. The period is either put back at top or not
    // moved at all, so stacking again starts from the same place.
    const float top = _limitArea->Place().AnchoredPosition().y;
    float y = top;
    for (const auto& part : {_limitArea, _bannerImage->Owner(), _conditionArea, _countArea, _buttonArea->Owner()}) {
        if (!part->IsOn()) continue;
        part->Place().SetAnchoredPosition({0, y});
        y -= part->Place().Size().y;
    }
    Owner()->Place().SetHeight(top - y + PLATE_MARGIN);
}

std::uint32_t GachaMenuPlateItemObj::GetGachaId() const {
    // An id of 0 counts as none, and then the single draw steps in.
    const std::uint32_t multi = GetGachaId(Type::Multi);
    return multi ? multi : GetGachaId(Type::Single);
}

// The plate sends itself along, so that one target can serve many plates.
void GachaMenuPlateItemObj::click(Type type) { Send(_notifyTarget, &IEventNotify::OnClickGachaButton, Ref<GachaMenuPlateItemObj>(this), type); }
void GachaMenuPlateItemObj::OnClickHelpButton() { Send(_notifyTarget, &IEventNotify::OnClickHelpButton, Ref<GachaMenuPlateItemObj>(this)); }
