/*
 * Loads the emblem that RequestId names and draws it with an image or a vector animation,
 * whichever its type asks for. OnUpdate starts one setup at a time; setup picks the resources,
 * replaces the drawing component where needed and notes what is shown. The master data decides
 * whether a picture comes from a downloaded bundle or from the game.
 */
#include "client/assets/EmblemObj.h"

#include "client/assets/Assets.h"
#include "client/assets/VanimLoader.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Loading.h"
#include "client/master/tables/Profile.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"

using Qm::MasterData;

STORED(EmblemObj, RequestId, isExec)

namespace {

constexpr int FROM_BUNDLE = 9998;                      // the one animation that is downloaded
constexpr int TEST = 9999;

int packOf(int embId) { return MasterData::EmblemPack.Exists(embId) ? MasterData::EmblemPack[embId].PackId() : 0; }

// Without an entry the build is 0, so a pack unknown to both tables doesn't count as newer.
std::uint32_t buildOf(const auto& versions, std::string_view pack) {
    const auto id = Qm::TextResources::HashOf(pack);
    return versions.Exists(id) ? versions[id].BuildNo() : 0;
}

}    // namespace

EmblemObj::TYPE EmblemObj::GetEmblemType(int embId) {
    return MasterData::Emblem.Exists(embId) ? MasterData::Emblem[embId].Type() : TYPE::NONE;
}

std::string EmblemObj::GetEmblemPath(int embId) {
    if (embId == TEST) return "Debug/Users/Ruvalt/emblem/0006x/emb9999/emb9999";
    const int pack = packOf(embId);
    // The downloaded animation gets the path of its pack only. For others, pack 12 and emblem 345
    // give "packdata/embpack/embpack_0012/emb00345", and a pack below 1 gives an empty path.
    if (embId == FROM_BUNDLE) return Format("packdata/embpack/embpack_{0:d4}", pack);
    return pack < 1 ? "" : Format("packdata/embpack/embpack_{0:d4}/emb{1:d5}", pack, embId);
}

std::vector<std::string> EmblemObj::GetEmblemResources(int embId) {
    if (GetEmblemType(embId) == TYPE::NONE) return {};
    const auto pack = Format("embpack_{0:d4}", packOf(embId)), bundle = "packdata/emblem/" + pack, asset = Format("emb{0:d5}", embId);
    // The number of strings tells the callers the source: two are bundle and asset, one is a path
    // in the game. Equal builds choose the game's picture.
    if (buildOf(MasterData::PreBundleVer, pack) < buildOf(MasterData::BundleVer, pack)) return {bundle, asset};
    return {bundle + "/" + asset};
}

void EmblemObj::OnUpdate() {
    // A request for the emblem already shown leaves isExec set, so a later change of RequestId
    // alone is enough to start.
    if (isBusy || !isExec || !RequestId || RequestId == _emblemId) return;
    isBusy = true;
    // Cleared before the start, so that a request made during the load stays noted and is taken up
    // afterwards.
    isExec = false;
    Start(setup(RequestId));
}

// What was under way ends here, and begins again when the emblem shows.
void EmblemObj::OnDisabled() {
    if (std::exchange(isBusy, false)) isExec = true;
}

Routine EmblemObj::setup(int embId) {
    const TYPE type = GetEmblemType(embId);
    // An animation is always made anew, while a picture that follows a picture keeps its Image.
    if (draw && (type == TYPE::FLASH || type != _emblemType)) DestroyNow(Ref<Component>(draw));
    const auto resources = GetEmblemResources(embId);
    if (type == TYPE::FLASH) co_await showAnimation(embId, resources);
    if (type == TYPE::SPRITE) co_await showPicture(resources);
    // Noted even if nothing could be loaded, so a failed emblem isn't tried again in every frame.
    _emblemId = embId;
    _emblemType = type;
    isBusy = false;
}

template <class T>
Ref<T> EmblemObj::drawer() {
    if (const auto present = draw.As<T>()) return present;
    const auto added = Owner()->Add<T>();
    draw = added;
    return added;
}

Routine EmblemObj::showAnimation(int embId, std::vector<std::string> resources) {
    // With one string there is no newer bundle to load this animation from, and nothing is drawn.
    if (embId == FROM_BUNDLE && resources.size() < 2) co_return;
    const auto vanim = drawer<Vanim>();
    const bool isThere = embId == FROM_BUNDLE
                             ? co_await VanimLoader::LoadInto(vanim, resources[0], resources[1] + "_vanim", resources[1] + "_info")
                             : vanim->Load({.path = GetEmblemPath(embId)});
    if (isThere) vanim->FitForHeight(int(Place().Size().y));
}

Routine EmblemObj::showPicture(std::vector<std::string> resources) {
    const bool isDownloaded = resources.size() == 2;
    // An empty bundle name makes Load look in the game. There is at least one string here, since
    // only type NONE gives an empty list.
    const auto sprite = co_await Qm::Assets::Load<Sprite>(isDownloaded ? resources[0] : "", resources.back());
    drawer<Image>()->SetSprite(sprite);
}
