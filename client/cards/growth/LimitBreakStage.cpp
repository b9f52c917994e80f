/*
 * Plays the limit break animation from white fade to white fade and fills it with the cards, items
 * and senses of one LimitBreakShow. Play loads the pictures, sets the starting frames and then
 * waits, while events from the animation drive sounds, music, scene changes, the gauge and the
 * sense window through onEvent. The members that hold the show, the scene and the skip state are
 * shared between Play, the event handler and the touch handler, so Play resets them before each
 * run. The final event ends the wait, and a time limit does so if that event doesn't come.
 */
#include "client/cards/growth/LimitBreakStage.h"

#include "client/assets/VanimLoader.h"
#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/cards/growth/CardVoices.h"
#include "client/cards/growth/DecoySenses.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/widgets/ExtVanimDebug.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/storage/ConfigManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using namespace Qm::TextureLoader;
using BGM = SoundManager::BGM_TYPE;
using Tonvi::AudioManager::Play;
using Tonvi::AudioManager::Stop;
using enum LimitBreakStage::LB_SCENE;

STORED(CardListSensePopup, _windowAction, _nameText, _explainText, _rankIcon)
STORED(LimitBreakStage, _vanimMask, _vanimRoot, _sensePopup, _voices)

namespace {

constexpr char BUNDLE[] = "qm/menu/card/qm_menu_card_sub", LB_VANIM_NAME[] = "Card_ani_limit_break4_vanim", LB_INF_NAME[] = "Card_ani_limit_break4_info";
// LONGEST_SEC limits the wait for the end of the animation, so that a missing event can't hold the
// player there.
constexpr double FADE_SEC = 0.5, LONGEST_SEC = 60;
constexpr std::uint32_t SENSES_OF_BONUS = CSDEF::CARD::KNACK_BONUS_BASE;

// Dots lead to nested clips: "mc_bonus" becomes the root's name followed by ".mc_bonus", and
// "mc_scene04.sense.mc_sense" goes two clips deeper.
std::string clip(std::string_view name) { return std::string(Vanim::ROOT) + "." + std::string(name); }

// The arguments are taken by value because they must outlive the wait for the picture. If loading
// gives no texture, the placeholder stays as it is.
Routine replace(std::string placeholder, Picture picture) {
    if (const auto texture = co_await LoadPicture<Texture>(picture)) VanimLoader::ReplaceTexture(LB_VANIM_NAME, placeholder, texture);
}

Routine fadeTo(Color color) {
    FadeManager::StartFade(color, FADE_SEC);
    co_await Until([] { return !FadeManager::IsFade(); });
}

}    // namespace

// ---- The window ------------------------------------------------------------------------------------------------------

void CardListSensePopup::OnCreated() { _windowAction->Owner()->SetActive(false); }
bool CardListSensePopup::IsActive() const { return _windowAction->Owner()->IsActive(); }
void CardListSensePopup::Close() { _windowAction->Close(); }

void CardListSensePopup::Open(std::uint32_t senseId) {
    // An id of 0 or one without a master row leaves the window as it was. onEvent relies on this
    // when there is no bonus sense.
    if (!senseId || !MasterData::CardKnack.Exists(senseId)) return;
    const auto sense = MasterData::CardKnack[senseId];
    _nameText->SetText(std::string(sense.CardKnackName()));
    _explainText->SetText(ExMasterCardKnack::GetKnackDesc(sense));
    ShowPicture(_rankIcon, SkillRankIconAgent::Load(CSDEF::SPSKILL::RANK(sense.CardKnackRank())));
    _windowAction->Open();
}

// ---- The show --------------------------------------------------------------------------------------------------------

Routine LimitBreakStage::Play(LimitBreakShow show) {
    // Leaves before the fade, the music and the bars are touched, so there is nothing to restore.
    if (ConfigManager::Dev().IsSkipLimitBreakProduction) co_return;
    _show = std::move(show);
    const auto row = MasterData::Card[_show.baseCardId];
    // If items raise the limit from 1 to 2, isTold is false and the bonus sense is left out of
    // this show.
    const bool isTold = _show.itemIds.empty() || _show.lbAfter == _show.lbBefore;      // items tell of the limit first
    // knackAddCnt is the count before the limit break. A card that already had SENSES_OF_BONUS has
    // no bonus left to unlock, and 0 stands for no bonus in loadPictures and setLabels.
    _bonusSenseId = _show.newKnackId && _show.knackAddCnt < SENSES_OF_BONUS && isTold ? row.KnackId() : 0;
    const auto menu = MenuManager::Instance();
    // Remembered because both bars are hidden during the show, and each has to come back only if
    // it was there before.
    const bool hasHeader = menu->IsHeaderActive(), hasFooter = menu->IsFooterActive();
    auto spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom);
    // The screen turns white while voices, animation and pictures load, which hides the setup.
    FadeManager::StartFade({1, 1, 1}, FADE_SEC);
    SoundManager::StopBgm();
    co_await _voices->Setup();

    std::vector<DecoySenses::Senses> roulettes;
    // Without a new sense the list stays empty, and the animation later jumps to its end instead
    // of to the roulette.
    if (_show.newKnackId) {
        const std::uint32_t rarity = _show.gloryItemId      ? _show.gloryItemId + 5
                                     : _show.trainerCardId ? MasterData::Card[_show.trainerCardId].CardRarityId()
                                                           : _show.trainerRarity;
        roulettes = DecoySenses::Roulettes(row.KnackProbGroupId(), rarity, _show.newKnackId);
    }
    // Created on the first show and kept for later ones. The callback is added just at creation;
    // adding it for each show would handle events more than once. If creation fails, the show is
    // passed over, but the fade, music and bars below are still restored.
    if (!_vanim) {
        _vanim = co_await VanimLoader::Create(_vanimRoot, BUNDLE, LB_VANIM_NAME, LB_INF_NAME);
        if (_vanim) ExtVanimDebug::AppendEventCallback(_vanim, {this, &LimitBreakStage::onEvent});
    }
    if (_vanim) co_await loadPictures(roulettes.size(), roulettes);
    // Loading may take less than the fade, and the stage must not appear before the screen is
    // fully white.
    co_await Until([] { return !FadeManager::IsFade(); });
    spinner = {};

    if (_vanim) {
        // Left over from the last show otherwise: a set _hasEnded would end the wait at once, and
        // an old _gaugeStart would put the gauge at its end immediately.
        _hasEnded = _skipEnable = _skipped = false;
        _scene = None;
        _gaugeStart = 0;
        _vanimMask->SetActive(true);
        _vanim->Owner()->SetActive(true);
        _vanim->Restart();
        setLabels(roulettes.size());
        menu->SetBarsActive(false);
        FadeManager::StartFade({1, 1, 1, 0}, FADE_SEC);
        _vanim->GoToAndStop(Vanim::ROOT, "strt_frame");
        const double end = World::Time() + LONGEST_SEC;
        // The event "uniEnd" sets _hasEnded; after 60 seconds the show is closed without it.
        co_await Until([=, this] { return _hasEnded || World::Time() > end; });
        // White again before the animation is hidden, so the player doesn't see it vanish.
        co_await fadeTo({1, 1, 1});
        for (; _sensePopup->IsActive(); co_await NextFrame) _sensePopup->Close();      // one that still opens closes later
        _vanim->Owner()->SetActive(false);
        _vanimMask->SetActive(false);
    }
    FadeManager::StartFade({1, 1, 1, 0}, FADE_SEC);
    SoundManager::PlayBgm(_show.musicAfter);
    menu->SetHeaderActive(hasHeader);
    menu->SetFooterActive(hasFooter);
}

// The animation has placeholders, which show what this is about.
Routine LimitBreakStage::loadPictures(std::size_t roulettes, std::vector<std::vector<std::uint32_t>> senses) {
    using CSDEF::CARD::SIZE;
    using CSDEF::ITEM::CATE;
    // Collected first so that the pictures can load side by side, rather than one after the other.
    struct Wish { std::string placeholder; Picture picture; };
    std::vector<Wish> wishes{{"lb_card_main", CardAgent::Find(_show.baseCardId, SIZE::LARGE)}};
    if (_show.trainerCardId) wishes.push_back({"lb_card_sub", CardAgent::Find(_show.trainerCardId, SIZE::MIDDLE)});
    if (_show.gloryItemId) wishes.push_back({"lb_item1", ItemIconAgent::Find(CATE::UNIVERSAL_GLORY, _show.gloryItemId)});
    // There are places for four items, "lb_item1" to "lb_item4"; further ones get no picture. An
    // item in a card's place uses the first of them.
    for (std::size_t i = 0; i < _show.itemIds.size() && i < 4; ++i)
        wishes.push_back({Format("lb_item{0}", i + 1), ItemIconAgent::Find(CATE::CARD_EXP, _show.itemIds[i])});
    if (_bonusSenseId) wishes.push_back({"lb_sense_bonus", SenseIconAgent::Find(_bonusSenseId, CSDEF::KNACK::SIZE::LARGE, true)});
    if (_show.newKnackId) wishes.push_back({"lb_sense_new", SenseIconAgent::Find(_show.newKnackId, CSDEF::KNACK::SIZE::LARGE, true)});
    // List and position count from 1 in the names, with two digits for the position: list 0 and
    // entry 4 become "lb_lot1_05".
    for (std::size_t list = 0; list < roulettes; ++list)
        for (std::size_t i = 0; i < senses[list].size(); ++i)
            wishes.push_back({Format("lb_lot{0}_{1:d2}", list + 1, i + 1), SenseIconAgent::Find(senses[list][i], CSDEF::KNACK::SIZE::SMALL, true)});
    // The tasks run together, and the wait ends when the slowest is done.
    TaskSet loading(this);
    for (auto& wish : wishes) loading.StartTask(replace(wish.placeholder, wish.picture));
    co_await loading.Wait();
}

// Which frames its clips show. Those that come later go there when they appear.
void LimitBreakStage::setLabels(std::size_t roulettes) {
    const auto show = [this](std::string_view name, const std::string& label) { _vanim->GoToAndStop(clip(name), std::string_view(label)); };
    const auto shine = [](bool on) { return std::string(on ? "kira" : "kira0"); };
    // An item in a card's place counts as one item, and more than four are shown as four.
    const std::size_t items = _show.gloryItemId ? 1 : std::min<std::size_t>(_show.itemIds.size(), 4);
    const std::string material = _show.trainerCardId ? "card" : items ? Format("item{0}", items) : "none";
    // The shine is inherited when the trainer has it and the base doesn't. If both have it,
    // nothing changes and no such text is shown.
    const bool rises = _show.lbAfter > _show.lbBefore, fills = fillsGauge(), inheritsShine = _show.isTrainerKira && !_show.isBaseKira;
    // The count before the limit break plus this sense: 2 leads to "fr_bonus3". Without a bonus it
    // is "fr_bonus0".
    const std::uint32_t bonus = _bonusSenseId ? std::min(_show.knackAddCnt + 1, SENSES_OF_BONUS) : 0;

    show("mc_scene01", _show.trainerCardId || _show.newKnackId ? "fr_scene01_strt1" : "fr_scene01_strt2");
    show("mc_scene01.cut.main.card_main01", shine(_show.isBaseKira));
    show("mc_scene01.cut.sub.card_sub01", material);
    show("card_main", shine(_show.isBaseKira));
    show("mc_main_kira", shine(_show.isBaseKira || _show.isTrainerKira));
    show("mc_scene02", shine(inheritsShine));
    show("card_sub", _show.trainerCardId ? shine(_show.isTrainerKira) : items ? "item" : "none");
    // The first item belongs to "card_sub" above. With three items, 02 and 03 are shown and 04 is
    // "none".
    for (std::size_t i = 2; i <= 4; ++i) show(Format("card_sub_{0:d2}", i), items >= i ? "kira0" : "none");
    // The first match wins: a raised limit goes before an inherited shine, and that before a gauge
    // that fills.
    show("mc_limit_break", rises ? "fr_limit_txt1" : inheritsShine ? "fr_limit_txt2" : fills ? "fr_limit_txt5" : "fr_limit_txt4");
    show("mc_limit_num", Format("fr_num{0}", rises && !_show.isGaugeFilled ? std::min(_show.lbAfter, CardUtil::LB_NUM_MAX) : 11));
    show("mc_limit_num.txt.lv_up", ExMasterCard::HasTeamSkill(MasterData::Card[_show.baseCardId]) ? "up_02" : "up_01");
    show("mc_limit_gauge", fills ? "visible" : "invisible");
    // The gauge runs in percent from 0 and its frames from 1, so 25.8 is cut to 25 and shows frame
    // 26. moveGauge uses the same rule, which lets the movement start from here without a jump.
    _vanim->GoToAndStop(clip("mc_limit_gauge.limit_gauge"), int(_show.gaugeFrom) + 1);
    show("mc_bonus", Format("fr_bonus{0}", bonus));
    // The clips have labels for one to three roulettes. With none, "fr_lot1" is set, although the
    // roulette is then passed over.
    for (auto name : {"mc_scene03_front", "mc_scene03_back"}) show(name, Format("fr_lot{0}", std::clamp<std::size_t>(roulettes, 1, 3)));
    // Without a new sense, D merely serves as a valid label for a scene that "to_roulette" doesn't
    // lead to.
    const auto rank = _show.newKnackId ? CSDEF::SPSKILL::RANK(MasterData::CardKnack[_show.newKnackId].CardKnackRank()) : CSDEF::SPSKILL::RANK::D;
    show("mc_scene04", "fr_sense_" + NameInLowerCase(rank));
}

// ---- What happens in it ----------------------------------------------------------------------------------------------

namespace {

using SCENE = LimitBreakStage::LB_SCENE;

// What an event does by itself. An empty scene or canSkip leaves the present state alone, which
// differs from false: that turns skipping off.
struct Reaction {
    std::string_view event;
    const char* sound = "";
    std::optional<SCENE> scene = {};
    BGM music = BGM::None;
    std::optional<bool> canSkip = {};
};

using S = SoundManager;
// Events are matched by their exact names, so these must agree with the animation. Those that need
// more than a sound, a scene, music or a skip state are handled in onEvent as well, and some, such
// as "gaugeSet", are found there alone.
constexpr Reaction REACTIONS[] = {
    {"unionStrt", "", Start}, {"unionStrtPoint", "", StartPt}, {"unionLoad", S::SE_LB_FLASH, LimitBreak}, {"unionLoad2", S::SE_LB_FLASH, LimitBreakPt},
    {"bgm01Strt", "", {}, BGM::LimitBreak1}, {"buttSkip", "", {}, {}, true}, {"buttSkip2", "", {}, {}, true},
    {"seWhistle", S::SE_LB_WHISTLE}, {"cutIn1", S::SE_LB_CUTIN}, {"cutIn2", S::SE_LB_CUTIN}, {"cutIn3", S::SE_LB_CUTIN},
    {"seDribble01", S::SE_LB_DRIBBLE1}, {"seDribble02", S::SE_LB_DRIBBLE2}, {"seRan01", S::SE_LB_RUN1}, {"seRan02", S::SE_LB_RUN2},
    {"seCardHit01", S::SE_LB_CARD_HIT}, {"seNumber01", S::SE_LB_NUMBER}, {"gaugeTextStart", S::SE_LB_NUMBER},
    {"kiraThrough", "", {}, {}, false}, {"kiraStrt", S::SE_LB_KIRA1, {}, {}, false}, {"seKira02", S::SE_LB_KIRA2},
    {"mc2Bonus", "", UnlockBonus}, {"bonusStrt", "", UnlockBonus}, {"bonusThrough", "", UnlockBonus}, {"bonusIcoStrt", "", UnlockBonus},
    {"bonusIcoFrst", "", {}, {}, true}, {"se02Start", S::SE_LB_CHAIN}, {"se04Start", S::SE_LB_UNLOCK}, {"se05Start", S::SE_LB_SENSE},
    {"bonusWindow", "", {}, {}, false}, {"roulette1Strt", "", Roulette}, {"roulette2Strt", "", Roulette}, {"roulette3Strt", "", Roulette},
    {"roulette1", S::SE_LB_TAP, {}, BGM::LimitBreak2}, {"roulette2", S::SE_LB_TAP, {}, BGM::LimitBreak3}, {"roulette3", S::SE_LB_TAP, {}, BGM::LimitBreak4},
    {"seSpin01", S::SE_LB_SPIN1}, {"seSpin02", S::SE_LB_SPIN2}, {"seSpin03", S::SE_LB_SPIN3}, {"seHeart01", S::SE_LB_HEARTBEAT},
    {"senseGetStrt", S::SE_LB_TAP, SenseDisp}, {"buttEffectSkip", S::SE_LB_ENERGY, {}, {}, true}, {"EffectSkipEnd", "", {}, {}, false},
    {"seSense01", S::SE_LB_SENSE}, {"gaugeStart", S::SE_EP_GAUGE_LOOP}, {"uniEnd", S::SE_OK},
};

}    // namespace

// A new scene can't be skipped until one of its events allows it, and a skip used in the scene
// before no longer counts.
void LimitBreakStage::enter(LB_SCENE scene) {
    _scene = scene;
    _skipEnable = _skipped = false;
}

// Goes through the kinds of event in order: sounds named in the event, jumps, the table, then
// special cases. An event can do several of these, but a jump returns at once.
void LimitBreakStage::onEvent(Ref<Vanim>, const std::string& event) {
    constexpr std::string_view SOUND = "seCall_", NEXT = "to_";
    // The rest of the name is the sound to play. The bare prefix names none and is ignored.
    if (event.starts_with(SOUND) && event.size() > SOUND.size()) ::Play(event.substr(SOUND.size()));
    if (event.starts_with(NEXT)) {
        // "to_roulette" leads to the label "roulette" if there is a new sense, and to "end" if
        // there isn't.
        const bool isOver = event == "to_roulette" && !_show.newKnackId;
        return _vanim->GoToAndStop(Vanim::ROOT, isOver ? std::string_view("end") : std::string_view(event).substr(NEXT.size()));
    }
    const auto found = std::ranges::find(REACTIONS, std::string_view(event), &Reaction::event);
    int playback = 0;
    if (found != std::end(REACTIONS)) {
        // "mc2Bonus" and "bonusStrt" can both come in the same scene. Entering it again for them
        // would turn off a skip that is already allowed; the other bonus events do enter it again.
        const bool isNew = _scene != UnlockBonus || (event != "mc2Bonus" && event != "bonusStrt");
        if (found->scene && isNew) enter(*found->scene);
        if (found->music != BGM::None) SoundManager::PlayBgm(found->music);
        // Allowing a skip also makes a new one possible if the last was used. Forbidding it keeps
        // _skipped as it is.
        if (found->canSkip) _skipEnable = *found->canSkip, _skipped = _skipped && !*found->canSkip;
        // The sound for the number is left out when the gauge fills.
        if (*found->sound && (event != "seNumber01" || !fillsGauge())) playback = ::Play(found->sound);
    }
    // These sounds are cut off by later events, so their playback ids are kept. std::exchange sets
    // an id to 0 as it is used, so that a repeated event doesn't stop the same playback twice.
    if (event == "unionLoad" || event == "unionLoad2") _flashSe = playback;
    else if (event == "buttEffectSkip") _energySe = playback;
    else if (event == "gaugeStart") _gaugeSe = playback;
    else if (event == "gaugeSet") moveGauge();
    else if (event == "seWhistle") ::Play(SoundManager::SE_LB_DRIBBLE1);
    else if (event == "seVoice01") ::Play(CardVoices::OneOf(CardVoices::MAX_LEVEL));
    else if (event.starts_with("roulette") && event.ends_with("Strt")) Stop(std::exchange(_flashSe, 0), 0.1f);
    else if (event == "seSense01") Stop(std::exchange(_energySe, 0), 1);
    else if (event == "bonusWindow") ::Play(CardVoices::BONUS_SENSE_GET), _sensePopup->Open(_bonusSenseId);
    else if (event == "senseWindow") playSenseVoice(), _sensePopup->Open(_show.newKnackId);
    else if (event == "se02End") _sensePopup->Close();
    else if (event == "uniEnd") _sensePopup->Close(), SoundManager::StopBgm(), _hasEnded = true;
}

void LimitBreakStage::playSenseVoice() {
    using enum CSDEF::SPSKILL::RANK;
    const auto rank = CSDEF::SPSKILL::RANK(MasterData::CardKnack[_show.newKnackId].CardKnackRank());
    // A and B have voices of their own; the remaining ranks share those of C, and NONE stays
    // silent.
    if (rank != NONE) ::Play(CardVoices::OneOf(rank == A ? CardVoices::SENSE_GET_A : rank == B ? CardVoices::SENSE_GET_B : CardVoices::SENSE_GET_C));
}

// Within a second, slower towards the end.
void LimitBreakStage::moveGauge() {
    constexpr double EXEC_TIME = 1, SOUND_SEC = 0.6;
    // Runs anew for each "gaugeSet" event. The first call starts the clock, with 0 meaning not
    // started, which is why Play resets it.
    if (!_gaugeStart) _gaugeStart = World::Time();
    const double time = World::Time() - _gaugeStart, rest = 1 - std::min(time / EXEC_TIME, 1.);
    // From 20 to 60, half a second in, rest is 0.5 and 1 - 0.125 = 0.875 of the way is done: 20 +
    // 40 * 0.875 = 55, which shows frame 56. As rest can't fall below 0, a late call stays at
    // gaugeTo.
    const double value = _show.gaugeFrom + (_show.gaugeTo - _show.gaugeFrom) * (1 - rest * rest * rest);
    _vanim->GoToAndStop(clip("mc_limit_gauge.limit_gauge"), int(value) + 1);
    // The looping sound ends before the gauge stops, as the last part of the movement is hardly
    // visible: at 0.6 seconds, 93.6 percent of the way is done.
    if (time >= SOUND_SEC) Stop(std::exchange(_gaugeSe, 0));
    if (time >= EXEC_TIME) _vanim->GoToAndStop(clip("mc_limit_gauge"), "gauge_end");
}

// Once in each scene.
void LimitBreakStage::OnLimitBreakSkipTouched() {
    // _skipEnable follows the animation's events, while _skipped blocks further touches until a
    // new scene or an event that allows skipping again.
    if (!_skipEnable || _skipped) return;
    _skipped = true;
    // A skip jumps to a later label in the clip of the scene and doesn't end the show. Scenes
    // without a case of their own, such as the roulette, go on unchanged.
    switch (_scene) {
        case LB_SCENE::Start:
        case LimitBreak: return _vanim->GoToAndStop(clip("mc_scene01"), "cutin_skip");
        case StartPt: return _vanim->GoToAndStop(clip("mc_scene01"), "cutin_skip2");
        case UnlockBonus: return _vanim->GoToAndPlay(clip("mc_bonus.bosets.bonus"), _show.knackAddCnt > 3 ? "fr_bonus_end" : "fr_bonus_end2");
        case SenseDisp: return _vanim->GoToAndPlay(clip("mc_scene04.sense.mc_sense"), "fr_icon_get");
        default: return;
    }
}
