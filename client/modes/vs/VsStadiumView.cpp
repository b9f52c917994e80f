/*
 * Shows a standing on the ladder as texts, a picture and a meter with two sides that light up
 * alike. ShowAp stores the points and the goal, and the meter is drawn from these, so LightUp can
 * replay it later without being given them again. Darken before LightUp clears the meter but keeps
 * both numbers.
 */
#include "client/modes/vs/VsStadiumView.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/vs/Vs.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(VsStadiumView, _imgStadiumRank, _txtStadiumRank, _txtStadiumLv, _txtNowAp, _txtNextAp, _imgMaterLeft, _imgMaterRight)

using Qm::TextResources::GetText;

// From blue to yellow.
constexpr Color AP_COLORS[]{Color::Bytes(0, 176, 240), Color::Bytes(0, 204, 255), Color::Bytes(1, 229, 207), Color::Bytes(0, 255, 153),
                            Color::Bytes(102, 255, 102), Color::Bytes(153, 255, 51), Color::Bytes(204, 255, 51), Color::Bytes(244, 255, 103),
                            Color::Bytes(255, 240, 47), Color::Bytes(255, 225, 1)};

void VsStadiumView::Show(Stadiums::Standing standing) {
    Qm::ShowPicture(_imgStadiumRank, Qm::TextureLoader::StadiumRankIconAgent::Load(standing.rank));
    _txtStadiumRank->SetText(VsModeDataManager::getStadiumRankName(standing.rank));
    ShowLevel(standing.level);
    ShowAp(standing.NextAp(), standing.ap);
}

void VsStadiumView::ShowRank(std::uint32_t rank, std::shared_ptr<Sprite> picture) {
    _txtStadiumRank->SetText(VsModeDataManager::getStadiumRankName(rank));
    Qm::ShowSprite(_imgStadiumRank, std::move(picture));
}

void VsStadiumView::ShowLevel(std::uint32_t level) { _txtStadiumLv->SetText(Format(GetText("TXT_VM__00008"), level)); }

void VsStadiumView::ShowAp(std::uint32_t nextAp, std::uint32_t ap) {
    _txtNowAp->SetText(std::to_string(ap));
    _txtNextAp->SetText(Format(GetText("TXT_VM__00002"), nextAp));
    // Stored before the call of light, which reads _nextAp for the scale.
    _nextAp = nextAp, _ap = ap;
    light(ap);
}

Routine VsStadiumView::LightUp() {
    constexpr double STEP = 0.04;
    for (std::uint64_t part = 1; part <= _imgMaterLeft.size(); ++part) {
        // With a goal of 1000, ten parts and 250 points the steps are 100, 200 and then 250 for
        // the rest, so the run takes its ten steps however few the points are. The 64-bit part
        // keeps the product from overflowing.
        light(std::min(_ap, std::uint32_t(_nextAp * part / _imgMaterLeft.size())));
        co_await Seconds(STEP);
    }
    // The steps end at _nextAp at most; this brings in points beyond it.
    light(_ap);
}

void VsStadiumView::light(std::uint32_t ap) {
    for (const auto* side : {&_imgMaterLeft, &_imgMaterRight}) {
        for (int part = 0; part < int(side->size()); ++part) {
            const auto image = (*side)[std::size_t(part)];
            // 0 means a dark part, which is hidden; other values count from 1, so colour 1 is
            // AP_COLORS[0].
            const int color = Stadiums::ColorOf(_nextAp, ap, part);
            image->Owner()->SetActive(color);
            if (color) image->SetColor(AP_COLORS[color - 1]);
        }
    }
}
