// What the lists of both roads have in common - those of stages, and those of the opponents on one: running campaigns, an explanation at
// the first visit, help, and rows that come in one after the other because they are new.
#pragma once

#include "client/framework/scene/PlainScreen.h"

struct Road;
class CommonCampaignInfo;

class RoadRow : public Component {
    COMPONENT(RoadRow, Component)

    Ref<Object> _body;                                 // all that is seen of it
    Ref<Object> _follower;                             // a part that comes last, from the row below; may be none
    float _height = 0;

public:
    void Hide();                                       // until it comes in
    void Show() { _body->SetActive(true); }
    Routine Grow(float speed);                         // makes room for itself, so many units a second; its body is still hidden
    Routine ComeIn();                                  // grows, then its body slides in from the right
};

class RoadList : public Component, public Qm::PlainBody {
    COMPONENT(RoadList, Component)

    Ref<CommonCampaignInfo> _campaign;

    Routine begin();

protected:
    std::vector<Ref<RoadRow>> _new;                    // hidden, from the top of the list

    virtual Road& road() const = 0;
    virtual const char* backScene() const = 0;
    virtual std::optional<std::uint32_t> eventId() const { return std::nullopt; }    // whose help page it is
    virtual Routine showNew();                         // from below
    void showCampaigns();

    template <class Works> static auto fromTheLast(const Works& works, auto number) {
        std::vector<std::remove_cvref_t<decltype(*works.begin())>> all;
        for (const auto each : works) all.push_back(each);
        std::ranges::sort(all, std::greater(), number);
        return all;
    }

    // A copy of a row, at the end of the list.
    template <class T> static Ref<T> add(Ref<T> row) {
        const auto copy = Spawn(*row->Owner(), row->Owner()->Parent());
        copy->SetActive(true);
        return copy->template Get<T>();
    }

public:
    void OnAppearSceneEnd() override { Start(begin()); }
    void OnClickBackButton() override;
    void OnClickHelp();
};
