/*
 * Decides which ways to draw a plate offers, and fills and places their buttons. Setup() starts
 * from nothing each time; show() records each way that applies in _infos and as a bit in _types,
 * and the finished bits then choose a row of PLACES. A way that isn't offered keeps an empty
 * ButtonInfo, with id 0.
 */
#include "client/gacha/menu/GachaMenuPlateButtons.h"

#include "client/common/widgets/Extensions.h"
#include "client/gacha/menu/GachaPlateTexts.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using Qm::MasterData;

STORED(GachaMenuPlateButtons, _elms, _ticketNumText)

namespace {

// Where each button stands, and how wide it is, by which there are.
struct Place { float x, width; };
// types is the sum of the bits in FlagType, and the three places are for Ticket, Single and Multi
// in that order. So 6 is Single and Multi, at -160 and 160. There is no 1 or 5, since a ticket is
// offered only along with Single.
constexpr struct { int types; Place places[3]; } PLACES[] = {
    {2, {{}, {0, 300}, {}}},
    {3, {{-140, 250}, {140, 250}, {}}},
    {4, {{}, {}, {0, 300}}},
    {6, {{}, {-160, 270}, {160, 270}}},
    {7, {{-215, 190}, {-15, 190}, {200, 220}}},
};

std::string timesText(std::uint32_t times) {
    // 11 gives "10+1", while 10 stays "10" and 0 gives nothing.
    return !times ? "" : times > 10 ? Format("{0}+1", times - 1) : std::to_string(times);
}

}    // namespace

void GachaMenuPlateButtons::Setup(std::uint32_t singleId, std::uint32_t multiId) {
    const std::uint32_t tickets = Qm::WorkData::Work::User().GachaTicket();
    if (_ticketNumText) _ticketNumText->SetText(Format("x{0}", tickets));
    _infos = {};
    _types = NONE;
    for (auto& elm : _elms) elm.baseRect->SetActive(false);
    const auto infoOf = [](std::uint32_t id) {
        const auto row = MasterData::Gacha[id];
        return ButtonInfo{id, gacha::PriceOf(id), row.CardNum(), row.IsOnlyPaidPb()};
    };
    if (MasterData::Gacha.Exists(singleId) && MasterData::Gacha[singleId].CardNum() == 1) {
        const ButtonInfo info = infoOf(singleId);
        show(Type::Single, info);
        const std::uint32_t price = MasterData::Gacha[singleId].GachaTicketConsumeNum();
        // Shown as soon as the player has a ticket, but dead while they are too few: with a price
        // of 3 and 2 tickets it can't be pressed.
        if (price && tickets && !info.isPaid) show(Type::Ticket, {singleId, price, info.times}, tickets >= price);
    }
    if (MasterData::Gacha.Exists(multiId) && MasterData::Gacha[multiId].CardNum() > 1) show(Type::Multi, infoOf(multiId));
    for (auto& [types, places] : PLACES)
        for (auto& elm : _elms) {
            if (types != _types) continue;
            auto& rect = elm.baseRect->Place();
            const auto [x, width] = places[std::size_t(elm.type)];
            rect.SetAnchoredPosition({x, 0});
            rect.SetSizeDifference({width, 0});
        }
}

void GachaMenuPlateButtons::show(Type type, ButtonInfo info, bool isInteractable) {
    _types |= 1 << int(type);
    _infos[std::size_t(type)] = info;
    for (auto& elm : _elms) {
        if (elm.type != type) continue;
        elm.baseRect->SetActive(true);
        elm.btnObj->SetInteractable(isInteractable);
        elm.numText->SetText(timesText(info.times));
        // The cost of a ticket draw is a number of tickets, hence the x. A cost of 0 swaps the
        // text for the free mark, if the button has one.
        elm.costText->SetText(!info.cost ? "" : type == Type::Ticket ? Format("x{0}", info.cost) : std::to_string(info.cost));
        elm.costText->Owner()->SetActive(info.cost);
        if (elm.freeText) elm.freeText->SetActive(!info.cost);
        if (elm.paidIcon) elm.paidIcon->SetActive(info.isPaid);
    }
}

bool GachaMenuPlateButtons::IsPaid() const {
    // One paid way is enough.
    return std::ranges::any_of(_infos, &ButtonInfo::isPaid);
}

void GachaMenuPlateButtons::SetAllButtonSprite(std::shared_ptr<Sprite> sprite) {
    for (auto& elm : _elms) ExtImage::SetSpriteAndEnabled(elm.btnObj->Owner()->Get<Image>(), sprite);
}
