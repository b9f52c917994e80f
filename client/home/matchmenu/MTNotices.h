// The second line of an entry in the match menu.
#pragma once

#include "client/home/matchmenu/MTDataManager.h"

namespace engine { class CanvasGroup; class Image; class Text; }

// The bonuses that run now. If they don't fit they scroll up, round and round.
class MTCampaignTicker : public Component {
    COMPONENT(MTCampaignTicker, Component)

    Ref<Object> content, element;                      // a line is the template of all
    float scrollSpeed = 100, scrollTimeDelayInit = 1, scrollTimeDelayEnd = 1;

    std::vector<Ref<Object>> _lines;

    Routine play();
    Routine scroll();

public:
    void Show(const MTDataManager::Campaigns& campaigns);
};

// What is open now, or what opens next and when; several take turns.
class MTNextNotice : public Component {
    COMPONENT(MTNextNotice, Component)

    Ref<Object> _ObjNow, _ObjNext;
    Ref<Text> _TextNow;
    std::vector<Ref<Image>> _ImagesNow;
    Ref<Image> _ImageNext;
    Ref<Text> _TextNextName, _TextNextTime;
    bool _isOfMatches = false;                         // its icons are of match groups, not of campaigns

public:
    struct Next {
        std::uint32_t icon;
        std::string name;
        DateTime start;
        std::string pattern;                           // with a {0} for the time until then
    };
    void ShowNow(std::string text);                    // without one it stays as it's drawn
    void ShowNow(std::vector<std::uint32_t> icons);
    void ShowNext(std::vector<Next> all);

private:
    Running _time;

    Answer<std::shared_ptr<Sprite>> load(std::uint32_t icon) const;
    void set(const Next& next);
    Routine takeTurns(std::vector<Next> all);
};
