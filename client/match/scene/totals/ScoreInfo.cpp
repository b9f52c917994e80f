/*
 * Lists a team's goals and scrolls them if they need more room than the view has. Init makes a
 * copy of the template for each goal, still at alpha 0; PlayScrollAuto shows the copies, measures
 * the list and then moves it in an endless loop.
 */
#include "client/match/scene/totals/ScoreInfo.h"

#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(ScoreInfoItemObj, _canvasGroup, _txtTime, _txtTimeAdd, _txtPlayer)
STORED(ScoreInfoScrollViewObj, content, view_port, element, scrollTimeDelayInit, scrollTimeDelayEnd, scrollSpeed)

void ScoreInfoItemObj::SetData(const MatchDataManager::ScoredPlayer& goal) {
    _txtTime->SetText(std::to_string(goal.time));
    // A time of 45 with timeAdd 2 gives 45 and +2; with timeAdd 0 the second text is empty.
    _txtTimeAdd->SetText(goal.timeAdd > 0 ? Format("+{0}", goal.timeAdd) : "");
    _txtPlayer->SetText(goal.playerName);
    _canvasGroup->SetAlpha(0);
}

void ScoreInfoItemObj::Display() { _canvasGroup->SetAlpha(1); }

void ScoreInfoScrollViewObj::Init(const std::vector<MatchDataManager::ScoredPlayer>& goals) {
    // The template is hidden, so each copy has to be switched on. Copies are only ever added, so
    // this is meant to be called once.
    element->Owner()->SetActive(false);
    for (auto& goal : goals) {
        const auto item = Spawn(*element->Owner(), content)->Get<ScoreInfoItemObj>();
        item->Owner()->SetActive(true);
        item->SetData(goal);
        _scoreInfoItemList.push_back(item);
    }
}

Routine ScoreInfoScrollViewObj::PlayScrollAuto() {
    for (const auto item : _scoreInfoItemList) item->Display();
    co_await EndOfFrame;                               // sizes are final
    // A list of 500 in a view of 300 has a way of 200, which takes two seconds at a speed of 100.
    const float way = content->Place().Size().y - view_port->Place().Size().y;
    if (way <= 0) co_return;
    // A stored value of 0 or less counts as not set.
    const auto or_ = [](float value, float usual) { return value > 0 ? value : usual; };
    const float speed = or_(scrollSpeed, 100);
    while (true) {
        content->Place().SetAnchoredPosition({0, 0});
        co_await Seconds(or_(scrollTimeDelayInit, 1));
        for (float at = 0; at < way; co_await NextFrame) {
            // Capped, so that a long frame can't overshoot and the loop ends exactly at the way's
            // end.
            at = std::min(way, at + speed * float(World::Delta()));
            content->Place().SetAnchoredPosition({0, at});
        }
        co_await Seconds(or_(scrollTimeDelayEnd, 1));
    }
}
