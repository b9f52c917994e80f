// A whole number in a text, which can count to a new one and pulse.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"

class NumberPlate : public Component {
    COMPONENT(NumberPlate, Component)

public:
    static constexpr std::uint32_t DEFAULT_MAX_DIGIT = 9, LIMIT_MAX_DIGIT = 10;
    static constexpr float DEFAULT_ANIME_TIMER_SEC = 1;    // for callers who want the usual time

    bool IsAllDisp = false;                // all digits, with zeros in front
    bool IsCommaDisp = false;
    bool DisableDraw = false;              // leaves the text alone

    // Below 0 and above what fits into its digits it shows the nearest number that it can.
    void SetDispNum(std::int64_t value);
    void SetGoalNum(std::int64_t value, float changeTimeSec);
    void SetDispText(const std::string& text);             // in place of a number, until the next one
    void SetTextColor(Color col);
    void StartExpandAnime(bool isLoop);
    void EndExpandAnime();
    void Skip();                           // to the goal, without a pulse
    void Reflesh() { Skip(); }

    std::uint32_t MaxDigit() const { return maxDigit; }
    bool IsBusy() const { return _isBusy; }
    bool IsExpandAnime() const { return _isExpandAnime; }
    int DispNum() const { return _dispNum; }
    int GoalNum() const { return _goalNum; }

private:
    void OnEnabled() override { Skip(); }
    void OnUpdate() override;

    int fit(std::int64_t value) const;
    void count(float seconds);
    void pulse(float seconds);
    void show(int value);
    void write(std::string text);

    std::uint32_t maxDigit = DEFAULT_MAX_DIGIT;
    int _dispNum = 0, _goalNum = 0, startNum = 0;
    bool _isBusy = false, _isExpandAnime = false, isExpandAnimeLoop = false;
    float animeTimer = 0, maxAnimeTimer = 0, noChangeSec = 0, expandAnimeTimer = 0;
};
