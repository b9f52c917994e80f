// Small checks by hand: how pictures have arrived, ranks that are shared, what moves, what the phone offers.
#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/home/review/SRLocalDataManager.h"
#include "client/net/ServerUrl.h"
#include "client/platform/ReviewManager.h"
#include "client/platform/SNSLink.h"
#include "client/tools/Views.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/anim/Animator.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace selbrin {

using CSDEF::COIN_STORE::STORE_ID;
using Qm::WorkData::Work;

// ---- Pictures ------------------------------------------------------------------------------------------------------

class SelbrinImageCheckBaseObj : public tools::ViewBase {
    // The three lists belong together by index: entry i of each is about the same store. show()
    // checks only the length of _imageList, so the other two have to be at least as long, or at()
    // throws.
    COMPONENT(SelbrinImageCheckBaseObj, ViewBase)

    std::vector<Ref<Image>> _imageList, _imageList2;
    std::vector<Ref<Text>> _textList;

    Routine show();
    Routine SetSprite(std::size_t index, STORE_ID store);

public:
    void OnChange() override { Start(show()); }
    std::string GetHeaderText() override { return "画像"; }
};

STORED(SelbrinImageCheckBaseObj, _imageList, _imageList2, _textList)

Routine SelbrinImageCheckBaseObj::show() {
    // Tied to this page. The icons are loaded side by side, not one after the other.
    Qm::TaskSet loading(this);
    // The index moves on only when a store is taken, so NONE leaves no gap. Stores for which there
    // is no image left are passed over.
    for (std::size_t index = 0; const auto& [name, store] : MembersOf<STORE_ID>())
        if (STORE_ID(store) != STORE_ID::NONE && index < _imageList.size()) loading.StartTask(SetSprite(index++, STORE_ID(store)));
    co_await loading.Wait();
}

Routine SelbrinImageCheckBaseObj::SetSprite(std::size_t index, STORE_ID store) {
    // The load may end without a sprite. Both images are still handed the result, while the text
    // keeps what it had, as there is nothing to describe.
    const auto sprite = co_await Qm::TextureLoader::StoreIconAgent::Load(store);
    for (auto& list : {_imageList, _imageList2}) Qm::ShowSprite(list.at(index), sprite);
    if (!sprite) co_return;
    // Only a reference; the sprite, held to the end of the coroutine, keeps the picture alive.
    const auto& picture = *sprite->Picture;            // it repeats beyond its edges, as all do
    _textList.at(index)->SetText(Format("{0}\nformat:{1}\nmipmapCount:{2}\nfilterMode:{3}\nwidth:{4}\nheight:{5}\nwrapMode:REPEAT", sprite->Name,
                                        NameOf(picture.GetFormat()), picture.Levels(), NameOf(picture.GetFilter()), picture.Width(), picture.Height()));
}

// ---- Ranks ---------------------------------------------------------------------------------------------------------

class SelbrinRankSortBaseObj : public tools::ViewBase {
    COMPONENT(SelbrinRankSortBaseObj, ViewBase)

    Ref<Text> _ranks;

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "順位"; }
};

STORED(SelbrinRankSortBaseObj, _ranks)

// Who has as many points shares a rank; without any points it's the last one.
void SelbrinRankSortBaseObj::OnChange() {
    // A mixed order with points that occur more than once, to show that neither the order nor
    // equal points matter to the count.
    constexpr std::array POINTS{1000, 0, 0, 10'000, 0, 0, 5000, 0, 5000, 0, 0};
    std::string text;
    for (const int points : POINTS) {
        // The rank is one more than the number of those with more points, so nothing has to be
        // sorted. For 1000 there are three better ones, which gives 4. Both with 5000 get 2, so
        // nobody gets 3, and all those with 0 get 5.
        const auto better = std::ranges::count_if(POINTS, [points](int other) { return other > points; });
        Log(std::to_string(better + 1));
        text += Format("{0} EP: {1}\n", points, better + 1);
    }
    _ranks->SetText(text);
}

// ---- What moves ----------------------------------------------------------------------------------------------------

// All tweens and particles that stand on the page.
class SelbrinAnimePlayerBaseObj : public tools::ViewBase {
    COMPONENT(SelbrinAnimePlayerBaseObj, ViewBase)

    Running _isPlay;

    // Looks up the parts below the page on each call and runs the given method on them. T follows
    // from the method, so a caller names only that.
    template <class T> void each(void (T::*operation)()) { for (const auto found : Owner()->GetBelow<T>()) ((*found).*operation)(); }

    // A tap is ignored while CheckPlay is still running, so the tweens aren't started over in the
    // middle.
    void OnClickPlay() { if (!_isPlay) _isPlay = Start(CheckPlay()); }
    void OnClickPause();
    void OnClickResume();
    Routine CheckPlay();

public:
    std::string GetHeaderText() override { return "アニメーション"; }
};

STORED(SelbrinAnimePlayerBaseObj)
HANDLERS(SelbrinAnimePlayerBaseObj, OnClickPlay, OnClickPause, OnClickResume)

Routine SelbrinAnimePlayerBaseObj::CheckPlay() {
    // Looked up once, so that the tweens waited for at the end are the same ones that were
    // started.
    const auto tweens = Owner()->GetBelow<TweenManager>();
    for (const auto tween : tweens) tween->Run(true, true);
    // The order matters: the particles still in the air have to be stopped and cleared before the
    // new run, or they would mix with it.
    for (auto operation : {&ParticleSystem::Stop, &ParticleSystem::Clear, &ParticleSystem::Play}) each(operation);      // anew
    // All of them move already, so waiting for one after the other takes only as long as the
    // longest. A tween destroyed meanwhile counts as done. Particles aren't waited for, so a new
    // tap may cut them short.
    for (const auto tween : tweens) co_await Until([tween] { return !tween || !tween->CheckMoving(); });
}

void SelbrinAnimePlayerBaseObj::OnClickPause() {
    each(&TweenManager::Pause);
    each(&ParticleSystem::Pause);
}

// Particles get Play alone, without the Stop and Clear of CheckPlay, which would start them anew.
void SelbrinAnimePlayerBaseObj::OnClickResume() {
    each(&TweenManager::Resume);
    each(&ParticleSystem::Play);
}

class SelbrinCardLBEffectBaseObj : public tools::ViewBase {
    COMPONENT(SelbrinCardLBEffectBaseObj, ViewBase)

    Ref<engine::Animator> _animator;

    // The text that comes from the button is the name of the animator's value. Nothing here sets a
    // value back, so colours tapped one after the other remain set together.
    void OnClick(std::string color) { _animator->SetValue(color, 1); }    // "isBlue": it stays so

public:
    std::string GetHeaderText() override { return "限界突破の光"; }
};

STORED(SelbrinCardLBEffectBaseObj, _animator)
HANDLERS(SelbrinCardLBEffectBaseObj, OnClick)

// ---- The phone -----------------------------------------------------------------------------------------------------

class SelbrinSnsCheckerBaseObj : public tools::ViewBase {
    COMPONENT(SelbrinSnsCheckerBaseObj, ViewBase)

    void share(bool hasText, bool hasPicture);
    void OnClickText() { share(true, false); }
    void OnClickImage() { share(false, true); }
    void OnClickTextImage() { share(true, true); }

public:
    std::string GetHeaderText() override { return "共有"; }
};

STORED(SelbrinSnsCheckerBaseObj)
HANDLERS(SelbrinSnsCheckerBaseObj, OnClickText, OnClickImage, OnClickTextImage)

void SelbrinSnsCheckerBaseObj::share(bool hasText, bool hasPicture) {
    // Nothing opens before the systems data is there, or while it says that these features are
    // off.
    if (!Work::Systems().Exists() || Work::Systems().IsFalsedSnsFeatures()) return;
    // The pattern takes two values; the second is left empty here.
    const std::string message = Format(Qm::TextResources::GetText("TXT_FB__00071"), Work::Mode().Fm().Room().InviteCode(), "");
    const std::string link = "https://" + Qm::Net::ServerUrl::Socket.value_or("") + "/1/111111";
    // The link goes with the text, so a picture alone is shared without it. What isn't wanted is
    // passed as an empty string.
    Qm::SNSLink::OpenListWindow(hasText ? message : "", hasText ? link : "", hasPicture ? Qm::SNSLink::GetAppIconPath() : "");
}

class SelbrinReviewBaseObj : public tools::ViewBase {
    // The buttons work on the game's own review counter and stored data, so what they change is
    // still there when the page is left.
    COMPONENT(SelbrinReviewBaseObj, ViewBase)

    void OnClickAddCnt() { Qm::ReviewManager::AddCnt(1); }
    // The check keeps a second tap from starting another review while one is under way.
    void OnClickShow() { if (!Qm::ReviewManager::Instance()->IsBusy()) Qm::ReviewManager::Instance()->Show(); }
    void OnClickResetALL() { Review::SRLocalDataManager::ResetAll(); }
    // Hands over a default value in place of a date, and leaves the rest to OnClickResetALL.
    void OnClickResetDate() { Review::SRLocalDataManager::UpdateDateReview({}); }

public:
    std::string GetHeaderText() override { return "レビュー"; }
};

STORED(SelbrinReviewBaseObj)
HANDLERS(SelbrinReviewBaseObj, OnClickAddCnt, OnClickShow, OnClickResetALL, OnClickResetDate)

}    // namespace selbrin
