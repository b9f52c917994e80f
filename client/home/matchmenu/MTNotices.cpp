/*
 * Fills the second line of an entry in two ways. The ticker makes a line for each running bonus,
 * then waits for the layout and either scrolls them in a loop or lets them flash, depending on
 * whether they fit. The notice shows either what is open now or what comes next; several coming
 * ones are swapped while faded out, each with its own countdown. Both leave their countdowns to
 * MTDataManager::ShowTimeUntil.
 */
#include "client/home/matchmenu/MTNotices.h"

#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(MTCampaignTicker, content, element, scrollSpeed, scrollTimeDelayInit, scrollTimeDelayEnd)
STORED(MTNextNotice, _ObjNow, _ObjNext, _TextNow, _ImagesNow, _ImageNext, _TextNextName, _TextNextTime, _isOfMatches)

// ---- Running bonuses -----------------------------------------------------------------------------------------------

void MTCampaignTicker::Show(const MTDataManager::Campaigns& campaigns) {
    element->SetActive(false);
    for (auto& info : campaigns) {
        // A campaign without any times counts as running. CreateSPAll relies on this, as its lines
        // have nothing but a text.
        const bool isPlain = !info.timeStart && !info.timeEnd;
        if (!isPlain && !info.IsOpen()) continue;
        const auto line = Spawn(*element, content);
        line->SetActive(true);
        _lines.push_back(line);
        line->Find("Name")->Get<Text>()->SetText(info.text1);
        const auto time = line->Find("Time")->Get<Text>();
        // The copy would otherwise keep the template's text if there is no end to count down to.
        time->SetText("");
        if (info.timeEnd) Start(MTDataManager::ShowTimeUntil(time, *info.timeEnd, info.text2, MTDataManager::OVER));
        // Tested before the master data is read. An unknown id, such as that of a line with only a
        // text, shows neither of the icons.
        const bool isKnown = MasterData::Campaign.Exists(info.id);
        const auto event = isKnown ? MasterData::Campaign[info.id].EventCampaignIconId() : 0;
        line->Find("Icon")->SetActive(isKnown);
        line->Find("Event")->SetActive(event);
        if (isKnown) ShowPicture(line->Find("Icon")->Get<Image>(), TextureLoader::CampaignIconAgent::Load(MasterData::Campaign[info.id].CampaignIconId()));
        if (event) ShowPicture(line->Find("Event")->Get<Image>(), TextureLoader::CampaignEventIconAgent::Load(event));
    }
    Owner()->SetActive(!_lines.empty());
    if (!_lines.empty()) Start(play());
}

// Those that are seen all at once flash instead.
Routine MTCampaignTicker::play() {
    co_await EndOfFrame;
    // The heights are valid only after the layout at the end of the frame.
    if (content->Place().Size().y > Owner()->Place().Size().y) co_return co_await scroll();
    for (auto line : _lines)
        if (const auto flash = line->Get<TweenManager>()) flash->Run(true, true);
}

// The first line follows the last one, so that the end looks like the beginning. It is copied once its icon has had time to come.
Routine MTCampaignTicker::scroll() {
    Placement& place = content->Place();
    const float start = place.AnchoredPosition().y;
    // The place at which the copy of the first line stands where the first one stood. Three lines
    // of 40 from a start of 0 give 120. This holds only if all lines are as high as the first and
    // there is no space between them.
    const float end = start + float(_lines.size()) * _lines.front()->Place().Size().y;
    // The copy is destroyed at the end of a round, just before the content jumps back to the
    // start; as both views look alike, the jump isn't seen. It isn't put into _lines, so the count
    // behind the end stays right.
    for (Ref<Object> first;; Destroy(first)) {
        place.SetAnchoredPosition({place.AnchoredPosition().x, start});
        co_await Seconds(scrollTimeDelayInit);
        first = Spawn(*_lines.front(), content);
        while (place.AnchoredPosition().y < end) {
            // A long frame can't carry the content past the end, where the jump would show. At a
            // speed of 100, a frame of 0.05 seconds moves it by 5.
            place.SetAnchoredPosition({place.AnchoredPosition().x, std::min(end, place.AnchoredPosition().y + scrollSpeed * float(World::Delta()))});
            co_await NextFrame;
        }
        co_await Seconds(scrollTimeDelayEnd);
    }
}

// ---- What is open, or comes next -----------------------------------------------------------------------------------

Answer<std::shared_ptr<Sprite>> MTNextNotice::load(std::uint32_t icon) const {
    return _isOfMatches ? TextureLoader::MatchIconAgent::Load(icon) : TextureLoader::CampaignIconAgent::Load(icon);
}

void MTNextNotice::ShowNow(std::string text) {
    _ObjNow->SetActive(true);
    _ObjNext->SetActive(false);
    if (!text.empty()) _TextNow->SetText(std::move(text));
}

void MTNextNotice::ShowNow(std::vector<std::uint32_t> icons) {
    _ObjNow->SetActive(true);
    _ObjNext->SetActive(false);
    // The number of images is fixed: surplus icons aren't shown, and surplus images are hidden.
    // With three images and two icons the third one goes off.
    for (std::size_t i = 0; i < _ImagesNow.size(); ++i) {
        _ImagesNow[i]->Owner()->SetActive(i < icons.size());
        if (i < icons.size()) ShowPicture(_ImagesNow[i], load(icons[i]));
    }
}

void MTNextNotice::ShowNext(std::vector<Next> all) {
    _ObjNow->SetActive(false);
    _ObjNext->SetActive(!all.empty());
    if (all.empty()) return;
    set(all.front());
    // A single one stays as it is, without fading. The first has been set already, so taking turns
    // begins with a rest.
    if (all.size() > 1) Start(takeTurns(std::move(all)));
}

void MTNextNotice::set(const Next& next) {
    // An icon of 0 means none: nothing is loaded and the image is hidden.
    if (next.icon) ShowPicture(_ImageNext, load(next.icon));
    _ImageNext->Owner()->SetActive(next.icon);
    if (_TextNextName) _TextNextName->SetText(next.name);
    (void)_time.Stop();
    // Kept so that the next call can stop it. Two countdowns at once would write over each other
    // in the same text.
    _time = Start(MTDataManager::ShowTimeUntil(_TextNextTime, next.start, next.pattern, MTDataManager::ON_NOW));
}

Routine MTNextNotice::takeTurns(std::vector<Next> all) {
    constexpr double REST = 2, PAUSE = 0.1;
    constexpr float FADE = 0.3f;
    const auto group = _ObjNext->Get<CanvasGroup>();
    using SimpleAnimation::EaseType;
    // One turn is 2 seconds of rest, 0.3 to fade out, 0.1 of pause, the exchange, and 0.3 to fade
    // in. With two notices, shown goes 1, 0, 1 and so on. It has no end of its own.
    for (std::size_t shown = 0;;) {
        co_await Seconds(REST);
        co_await SimpleAnimation::AlphaFade(EaseType::linear, group, FADE, 1, 0, 0, false);
        co_await Seconds(PAUSE);
        // The next one is set while the group is invisible, so neither the new icon nor the
        // restarted countdown is seen to jump.
        shown = (shown + 1) % all.size();
        set(all[shown]);
        co_await SimpleAnimation::AlphaFade(EaseType::linear, group, FADE, 0, 1, 0, false);
    }
}
