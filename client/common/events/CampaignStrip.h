// Campaigns that take turns, one fading in while the last one fades out. One that begins meanwhile joins them, and one that ends goes.
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace engine { class CanvasGroup; class Image; class Text; }

// One of two places for them, with the time that is left.
class CampaignPlace : public Component {
    COMPONENT(CampaignPlace, Component)

    Ref<CanvasGroup> _group;
    Ref<Image> _iconImage;
    Ref<Text> _nameText, _timeText;

    bool _isOpen = false;
    double _dispSec = 0;

    void OnUpdate() override;

public:
    void Open(std::uint32_t campaignId, bool fade);
    void Stay(DateTime now, DateTime end);         // from now on it counts anew how long it's seen
    void Close() { _isOpen = false; }              // it fades out
    void Clear();                                  // at once
    double DispSec() const { return _dispSec; }    // since it has stood there
};

class CampaignStrip : public Component {
    COMPONENT(CampaignStrip, Component)

    std::vector<Ref<CampaignPlace>> _campObjs;

protected:
    struct Campaign { std::uint32_t id; DateTime start, end; };

private:
    std::vector<Campaign> _infos;                  // in the order of their beginnings
    int _infoIndex = -1;                           // that is shown
    std::size_t _objIndex = 0;                     // where
    bool _isAny = false;

    void OnUpdate() override;
    int next(DateTime now) const;
    void open(int index, DateTime now, bool fade);

protected:
    void show(const std::vector<Campaign>& campaigns, DateTime now);
    virtual void onAny(bool isAny) {}              // the first one comes, the last one has gone
};
