/*
 * Turns a uniform's stored XML into a UniXmlObj and hands its values on to the configurations of
 * player and shirt. UniformKind gives the place of the file, the coroutine loads it, and the root
 * element's name decides which of two readers fills the object. Values are written in place as
 * they are read, so what is absent keeps its default, and an error keeps all that was read before
 * it.
 */
#include "client/model3d/uniform/UniXml.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/model3d/mount/MountMan.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Xml.h"
#include "engine/object/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"

namespace model3d {

namespace {

// Places and sizes are stored as steps of a scale, which may be left.
struct Scale {
    float steps, first, last;
    // Step 0 of BACK_POS_Y is 1.2 and step 29 is 0; step 14 of BACK_SCALE is 0.5. Nothing is
    // clamped, so step 58 of BACK_POS_Y gives -1.2.
    float At(int step) const { return first + float(step) * (last - first) / steps; }
};
constexpr Scale BACK_POS_Y{29, 1.2f, 0}, BACK_SCALE{28, 0, 1};

int sleeveType(int code) {
    switch (code) {
        case 2001: return 3;
        case 3001: case 3002: return 4;
        case 1001: case 1002: return 2;
        // Unknown codes get 1, which is also the default in UniXmlObj.
        default: return 1;
    }
}

// The children of an element by their names; a value that is no number ends the reading there.
class Reader {
    // Only a reference, so the parsed document must outlive its readers.
    const XmlElement& _element;

public:
    explicit Reader(const XmlElement& element) : _element(element) {}

    const XmlElement* Find(std::string_view name) const {
        // If a name occurs twice, the first element counts.
        const auto found = std::ranges::find(_element.children, name, &XmlElement::name);
        return found == _element.children.end() ? nullptr : &*found;
    }
    static int Number(const XmlElement& element) {
        if (const auto number = ReadNumber<int>(element.text)) return *number;
        // Caught in ReadUniXml, which logs it with the uniform's id.
        throw std::runtime_error(element.name + " is no number");
    }
    template <class F>
    void Set(std::string_view name, F set) const {
        // Without the element set isn't called, and the old value stays.
        if (const auto element = Find(name)) set(Number(*element));
    }
    // For an int this overload wins over the template, since a plain function goes before a
    // template that fits equally well.
    void Set(std::string_view name, int& value) const { Set(name, [&](int number) { value = number; }); }
    // Three numbers, of which the brightest may be smaller than 255.
    void Set(std::string_view name, Color& color, int brightest) const {
        const auto element = Find(name);
        // Another count of children leaves the colour alone without a warning, unlike a part that
        // is no number or out of range.
        if (!element || element->children.size() != 3) return;
        std::array<int, 3> parts{};
        for (std::size_t i = 0; i < 3; ++i) {
            parts[i] = Number(element->children[i]);
            if (parts[i] < 0 || parts[i] > brightest) throw std::runtime_error(std::string(name) + " is no colour");
            // Spreads 6 bits over 8 by repeating the upper ones at the end: 63 becomes 255, 32
            // becomes 130 and 0 stays 0.
            if (brightest < 255) parts[i] = parts[i] << 2 | parts[i] >> 4;
        }
        // Reached only when all three parts are good, so a colour is never half replaced.
        color = Color::Bytes(parts[0], parts[1], parts[2]);
    }
};

// "u0123p1": the uniform, whether it's a keeper's, and its kit.
void readName(UniXmlObj& uniform, const XmlElement& element) {
    constexpr std::size_t ID = 5;
    // A name of another length changes none of the three fields.
    if (element.text.size() != ID + 2) return;
    uniform.UniformID = element.text.substr(0, ID);
    uniform.IsKeeper = element.text[ID] == 'g';
    uniform.UniformType = element.text[ID + 1] - '0';
}

// The order decides what survives an error: if PantsForm is no number, collars and sleeves are
// set, but colours and number place keep their defaults.
void readReal(UniXmlObj& uniform, const Reader& reader) {
    if (const auto name = reader.Find("Diffuse")) readName(uniform, *name);
    reader.Set("CollarS", uniform.ShortCollorType);
    reader.Set("CollarL", uniform.LongCollorType);
    reader.Set("ShortSleeveForm", [&](int code) { uniform.ShortSleeveType = sleeveType(code); });
    reader.Set("LongSleeveForm", [&](int code) { uniform.LongSleeveType = sleeveType(code); });
    reader.Set("PantsForm", uniform.PantsType);
    reader.Set("ShirtsColor1st", uniform.TeamMainColor, 255);
    reader.Set("ShirtsColor2nd", uniform.TeamSubColor, 255);
    reader.Set("BackNumberIndex", [&](int step) { uniform.BackNumberPosY = BACK_POS_Y.At(step); });
    reader.Set("BackNumberScaleIndex", [&](int step) { uniform.BackNumberScale = BACK_SCALE.At(step); });
}

void readPattern(UniXmlObj& uniform, const Reader& reader) {
    // These colours are stored with 6 bits a part, those of readReal with 8.
    reader.Set("TeamColor1st", uniform.TeamMainColor, 63);
    reader.Set("TeamColor2nd", uniform.TeamSubColor, 63);
    reader.Set("UniNumBackPattern", [&](int step) { uniform.BackNumberPosY = BACK_POS_Y.At(step); });
    reader.Set("UniNumBackScale", [&](int step) { uniform.BackNumberScale = BACK_SCALE.At(step); });
    const auto custom = reader.Find("UserCustom");
    // Number place and colours are already set here, so a uniform without patterns still has them.
    if (!custom) return;
    const Reader patterns(*custom);
    patterns.Set("BasePattern", uniform.BasePattern);
    patterns.Set("MainPattern", uniform.MainPattern);
    patterns.Set("SubPattern", uniform.SubPattern);
    patterns.Set("Bib", [&](int on) { uniform.Bib = on != 0; });
}

}    // namespace

void ReadUniXml(UniXmlObj& uniform, std::string_view text) {
    try {
        const XmlElement document = ParseXml(text);
        // A root with neither name changes nothing and logs nothing.
        if (document.name == "UniRealData") readReal(uniform, Reader(document));
        if (document.name == "UniPatternData") readPattern(uniform, Reader(document));
    } catch (const std::exception& error) {
        LogAs(Severity::WARNING, "uniform " + uniform.UniformID + ": " + error.what());
    }
}

UniformKind UniformKind::Of(std::uint32_t uniformId, bool isKeeper) {
    // The kit of a keeper is 1 whatever the row says.
    const auto row = Qm::MasterData::Uniform[uniformId];
    return {std::string(row.TournamentName()), row.ZorTeamId(), isKeeper ? 1 : row.UniformNo(), isKeeper, std::string(row.UniformPackageId())};
}

AssetPlace UniformKind::Place() const {
    // Package ab, team 12, def and kit 1 give the bundle qm/3d/ab/3duxab_12 and a file
    // 12defp1.bytes, or 12defg1.bytes for a keeper.
    return {Format("qm/3d/{0}/3dux{0}_{1}", PackageID, TeamID),
            Format("BundleData/3d/uniform/texture/{0}/xml/{1}{2}{3}{4}.bytes", PackageID, TeamID, TournamentName, IsKeeper ? "g" : "p", KitType)};
}

Answer<UniXmlObj> ReadUniXml(UniformKind kind) {
    const auto [bundle, asset] = kind.Place();
    const auto file = co_await mount_man::MountMan::Load<TextAsset>(bundle, asset, mount_man::Priority::Normal);
    // Starts from what the kind says, so a missing file still gives a usable id: team 12 is u0012.
    // In a file of the first sort, Diffuse may replace id, keeper and kit.
    UniXmlObj uniform{.IsKeeper = kind.IsKeeper, .PackageID = kind.PackageID, .UniformID = Format("u{0:0000}", kind.TeamID), .UniformType = int(kind.KitType)};
    if (file) ReadUniXml(uniform, file->Bytes);
    else LogAs(Severity::WARNING, "there is no uniform " + asset);
    co_return uniform;
}

void UniXmlObj::ApplyTo(PlayerModelConfig& player, bool isShort) const {
    player.IsKeeper = IsKeeper;
    // Collar and sleeve depend on the sleeve length; trousers and package are the same for both.
    player.Bodyset = {isShort ? ShortCollorType : LongCollorType, isShort ? ShortSleeveType : LongSleeveType, PantsType, PackageID};
    player.Uniform.PackageID = PackageID;
    player.Uniform.UniformID = UniformID;
    player.Uniform.UniformType = UniformType;
    player.Uniform.BackNumberPosY = BackNumberPosY;
    player.Uniform.BackNumberScale = BackNumberScale;
}

void UniXmlObj::AddLayersTo(EditUniformConfig& uniform, Color main, Color sub) const {
    // Layers are painted in the order they are added, so the sub pattern ends on top.
    const auto add = [&](int pattern, Color color, bool isPlate) {
        if (!pattern) return;
        uniform.Layers.push_back({EditUniformPartsKind::UserCustom, pattern, color});
        // The main pattern comes after the base and so decides the bib's colour if both exist.
        // Alpha must be above 0, or addBackNumber draws no bib.
        if (Bib && isPlate) uniform.BibColor = color.WithAlpha(1);
    };
    // All zeros tells drawEditUniform to paint the pattern in its own colours.
    add(BasePattern, {0, 0, 0, 0}, true);
    add(MainPattern, main, true);
    add(SubPattern, sub, false);
}

}    // namespace model3d
