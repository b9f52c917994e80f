// What the game decides about kits whose colours are alike: whether the player's team changes, and what both keepers wear.
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/profile/UniformColorChecker.h"
#include "client/profile/UniformIconObj.h"
#include "client/tools/Views.h"
#include "engine/text/Format.h"
#include "engine/ui/Dropdown.h"

namespace selbrin {

using Qm::MasterData;
using UniformColorChecker::ColorInfo;

class SelbrinUniformColorCheckBaseObj : public tools::ViewBase {
    // OnChange fills the lists, OnValueChanged keeps the colour lists in step with the chosen
    // uniforms, and the button runs CheckColor, which reads the lists and draws all five kits.
    COMPONENT(SelbrinUniformColorCheckBaseObj, ViewBase)

    struct Kit {
        Ref<Dropdown> uniform, mainColor, subColor;    // of keepers none: they wear what the game says
        Ref<UniformIconObj> icon;
        Ref<Text> colors;
        RECORD(uniform, mainColor, subColor, icon, colors)
    };
    // Places in _kits. CHOSEN is 3, the number of kits with lists of their own, so the keepers
    // have to stay behind the others.
    enum { OWN, RIVAL_FIRST, RIVAL_SECOND, OWN_KEEPER, RIVAL_KEEPER, CHOSEN = OWN_KEEPER };

    std::vector<Kit> _kits;
    Ref<Text> _resultText;

    // Entry n belongs to option n of the lists. Entry 0 is id 0, for the heading that stands
    // first, so an untouched list reads as "nothing chosen".
    std::vector<std::uint32_t> _uniformIds, _colorIds; // of the options
    Running _checking;

    std::uint32_t uniformOf(int kit) const { return _uniformIds.at(std::size_t(_kits.at(std::size_t(kit)).uniform->Value())); }
    std::uint32_t colorOf(Ref<Dropdown> list) const { return _colorIds.at(std::size_t(list->Value())); }
    UniformColorChecker::WornKit worn(int kit) const { return {uniformOf(kit), colorOf(_kits.at(std::size_t(kit)).mainColor)}; }

    void OnValueChanged();
    // A check waits several times on its way, so a second press is ignored until the first is
    // done.
    void OnClickCheck() { if (!_checking) _checking = Start(CheckColor()); }
    Routine CheckColor();
    Answer<ColorInfo> SetColorInfo(int kit, UniformIconObj::Kit look);

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "ユニフォームの色"; }
};

STORED(SelbrinUniformColorCheckBaseObj, _kits, _resultText)
HANDLERS(SelbrinUniformColorCheckBaseObj, OnValueChanged, OnClickCheck)

void SelbrinUniformColorCheckBaseObj::OnChange() {
    // The ids are there after the first call. Going on would add all the options to the lists once
    // more.
    if (!_uniformIds.empty()) return;
    std::vector<std::string> uniforms{"ユニホーム選択"}, colors;
    _uniformIds = _colorIds = {0};
    for (const auto uniform : MasterData::Uniform) {
        _uniformIds.push_back(std::uint32_t(uniform.Id()));
        uniforms.push_back(Format("{0}:{1}", uniform.Id(), uniform.UniformName()));
    }
    for (const auto color : MasterData::UniformColor) {
        _colorIds.push_back(std::uint32_t(color.Id()));
        colors.push_back(Format("{0}:( {1}, {2}, {3} )", color.Id(), color.ColorR(), color.ColorG(), color.ColorB()));
    }
    // All five icons start empty, the keepers' included, which the loop below leaves out.
    for (auto& kit : _kits) kit.icon->SetData(CSDEF::UNIFORM::SIDE::HOME, IconState::CLICK_DISABLE, {}, {});
    for (std::size_t kit = 0; kit < CHOSEN; ++kit) {
        _kits.at(kit).uniform->AddOptions(uniforms);
        for (auto& [list, name] : {std::pair(_kits[kit].mainColor, "メインカラー"), {_kits[kit].subColor, "サブカラー"}}) {
            // The heading goes in before the colours, to match the 0 at the start of _colorIds.
            list->AddOptions({name});
            list->AddOptions(colors);
        }
    }
    // Sets the colour lists for the initial choice, before the player has changed anything.
    OnValueChanged();
}

// Only kits that players make have colours to choose.
void SelbrinUniformColorCheckBaseObj::OnValueChanged() {
    for (int kit = 0; kit < CHOSEN; ++kit) {
        const bool isCustom = MasterData::Uniform[uniformOf(kit)].IsCustomUniform();
        for (const auto list : {_kits[std::size_t(kit)].mainColor, _kits[std::size_t(kit)].subColor}) list->SetInteractable(isCustom);
    }
}

Routine SelbrinUniformColorCheckBaseObj::CheckColor() {
    std::array<ColorInfo, CHOSEN> colors;
    for (int kit = 0; kit < CHOSEN; ++kit) {
        const Kit& row = _kits[std::size_t(kit)];
        UniformIconObj::Kit look{uniformOf(kit)};
        // For other uniforms the colour ids keep their defaults, so what was left standing in the
        // disabled lists has no effect on the look.
        if (MasterData::Uniform[look.uniformId].IsCustomUniform()) look.mainColorId = colorOf(row.mainColor), look.subColorId = colorOf(row.subColor);
        colors[std::size_t(kit)] = co_await SetColorInfo(kit, look);
    }
    // Each side is given as a first and a second kit. The player's team has only one here, so it
    // fills both places, while the rival's two are chosen separately.
    const bool isSecond = UniformColorChecker::IsChangeUniform({{uniformOf(OWN), uniformOf(OWN)}, {colors[OWN], colors[OWN]}},
                                                               {{uniformOf(RIVAL_FIRST), uniformOf(RIVAL_SECOND)}, {colors[RIVAL_FIRST], colors[RIVAL_SECOND]}});
    _resultText->SetText(isSecond ? "2nd" : "1st");

    const auto own = worn(OWN), rival = worn(RIVAL_FIRST);
    // Each keeper is worked out with his own team's kit first and the opponent's after it; the
    // flag is true for the player's side. Of the rival's kits only the first takes part.
    const auto ownKeeper = co_await UniformColorChecker::GetColorIdCustomGK(own, rival, true);
    const auto rivalKeeper = co_await UniformColorChecker::GetColorIdCustomGK(rival, own, false);
    // The keeper wears his team's uniform, with the one colour found for him as both main and sub
    // colour.
    co_await SetColorInfo(OWN_KEEPER, {own.uniformId, ownKeeper, ownKeeper});
    co_await SetColorInfo(RIVAL_KEEPER, {rival.uniformId, rivalKeeper, rivalKeeper});
}

Answer<ColorInfo> SelbrinUniformColorCheckBaseObj::SetColorInfo(int kit, UniformIconObj::Kit look) {
    const Kit& row = _kits[std::size_t(kit)];
    row.icon->SetData(CSDEF::UNIFORM::SIDE::HOME, IconState::CLICK_DISABLE, look, look);
    // Without a uniform there are no colours to ask for. The icon has been emptied by then, and
    // the comparison in CheckColor gets black for both colours.
    if (!look.uniformId) co_return ColorInfo{{0, 0, 0}, {0, 0, 0}};
    const ColorInfo colors = co_await UniformColorChecker::GetColorInfo(look.uniformId, look.mainColorId, look.subColorId);
    // Colour parts run from 0 to 1 and are shown on the scale of the option texts. They are
    // rounded, not cut: 0.5 gives 127.5 and is written as 128.
    const auto written = [](Color color) { return Format("{0} {1} {2}", std::lround(color.r * 255), std::lround(color.g * 255), std::lround(color.b * 255)); };
    row.colors->SetText(written(colors.main) + "\n" + written(colors.sub));
    co_return colors;
}

}    // namespace selbrin
