// What the player and the cards have learnt in a match, as gauges that grow.
#pragma once

#include "client/deck/ExpGaugeObj.h"

namespace engine { class Text; }
class CardView;

// The player's gauge. SetDataUser comes first, as Play and both levels read what it has put into
// the gauge.
class MatchGetExpGaugeUserObj : public Component {
    COMPONENT(MatchGetExpGaugeUserObj, Component)

    Ref<ExpGaugeObj> _gauge;
    Ref<Text> _txtLevel, _txtGain, _txtRest;
    // Kept for Play, which makes no sound if it is 0.
    std::uint64_t _gain = 0;

    void UpdateUserExpText();

public:
    void SetDataUser(std::uint64_t before, std::uint64_t gain);
    Routine Play();
    std::uint32_t LevelBefore() const { return _gauge->level_exp_manager.levelBefore; }
    std::uint32_t LevelAfter() const { return _gauge->level_exp_manager.levelAfter; }
};

class MatchGetExpGaugePlayerElementObj : public Component {
    COMPONENT(MatchGetExpGaugePlayerElementObj, Component)

    Ref<CardView> _cardIcon;
    Ref<ExpGaugeObj> _gauge;
    Ref<Text> _txtName, _txtRarity, _txtLevel;

    void UpdatePlayerExpText();

public:
    struct Card {
        std::uint32_t cardId = 0, lbCnt = 0;
        bool isKira = false;
        // The gain isn't part of expBefore: 100 and 30 make the gauge grow from 100 to 130.
        std::uint64_t expBefore = 0, expAdd = 0;
    };
    void SetData(const Card& card);
    bool ExpUpable() const { return _gauge->ExpUpable(); }
    // Starts the gauge and returns at once. The caller gets the running routine and can wait for
    // it, which lets several cards grow together.
    Running Play() { return _gauge->Start(_gauge->Play()); }
};

class MatchGetExpGaugePlayerObj : public Component {
    COMPONENT(MatchGetExpGaugePlayerObj, Component)

    using Element = MatchGetExpGaugePlayerElementObj;

    Ref<Object> _contentStamen, _contentSub;       // who started, and the others
    // The pattern that Setup copies for each card; the copies are switched on, not this one.
    Ref<Element> _element;
    Ref<Object> _elementEmpty;
    // In the order of the cards. Setup only appends, so a second call would add to the first.
    std::vector<Ref<Element>> _elements;

public:
    void Setup(const std::vector<Element::Card>& cards);       // by place
    Routine Play();                                            // all at once
};
