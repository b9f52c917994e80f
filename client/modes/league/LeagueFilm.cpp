/*
 * Plays a result film with its texts and pictures and holds the caller until the player confirms.
 * Play sets up the scene and waits for the last stage, while onReached uncovers the score and the
 * divisions on the way. OnClickRankOk switches the object off, and that is what lets Play end.
 */
#include "client/modes/league/LeagueFilm.h"

#include "client/common/widgets/moving/StageAnimation.h"
#include "client/sound/Sound.h"
#include "engine/ui/Text.h"

STORED(LeagueFilm, _vanimRankAnime, _objScore, _objDivisions, _objGetRankOk, _txtTitle, _txtRank, _txtResult, _txtDevPrev, _txtDevNext)
HANDLERS(LeagueFilm, OnClickRankOk)

void LeagueFilm::OnCreated() {
    _vanimRankAnime->Reached.Add({this, &LeagueFilm::onReached});
    // Kept once, because each Play adds its offsets to these places. Added to the current ones,
    // they would pile up from film to film.
    _placeOfPrev = _txtDevPrev->Owner()->Place().AnchoredPosition();
    _placeOfNext = _txtDevNext->Owner()->Place().AnchoredPosition();
}

void LeagueFilm::onReached(const std::string& stage) {
    if (stage == "leagueOpnScore") _objScore->SetActive(true);
    if (stage == "leagueOpnDivision") _objDivisions->SetActive(true);
}

Routine LeagueFilm::Play(Scene scene) {
    // An empty animation name means that there is nothing to tell, so the popup never opens.
    if (scene.animation.empty()) co_return;
    const std::pair<Ref<Text>, std::string> TEXTS[] = {{_txtTitle, scene.title}, {_txtRank, scene.rank}, {_txtResult, scene.result}, {_txtDevPrev, scene.before}, {_txtDevNext, scene.after}};
    for (auto& [text, words] : TEXTS) text->SetText(words);
    for (auto later : {_objScore, _objDivisions, _objGetRankOk}) later->SetActive(false);
    Owner()->SetActive(true);
    _txtDevPrev->Owner()->Place().SetAnchoredPosition(_placeOfPrev + scene.beforeAt);
    _txtDevNext->Owner()->Place().SetAnchoredPosition(_placeOfNext + scene.afterAt);
    // A film that fails to load skips to the lines below, which show the texts and the button
    // without it.
    if (co_await _vanimRankAnime->Load(scene.bundle, scene.animation, scene.settings)) {
        for (auto& [clip, frame] : scene.frames) _vanimRankAnime->ShowFrame(clip, frame);
        for (auto& [place, picture] : scene.pictures) _vanimRankAnime->SetPicture(place, picture);
        co_await _vanimRankAnime->Play("leagueOpnEnd");
    }
    // Turns on whatever no stage has turned on. The OK button comes only here, at the end of the
    // film.
    for (auto last : {_objScore, _objDivisions, _objGetRankOk}) last->SetActive(true);
    co_await Until([this] { return !Owner()->IsOn(); });
    _vanimRankAnime->Clear();
}

void LeagueFilm::OnClickRankOk() {
    // The back key comes here too. While the button is off, neither can close a film that is still
    // running.
    if (!_objGetRankOk->IsOn()) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    Owner()->SetActive(false);
}
