// The campaigns of a match that each brings one card to, as a strip: they take turns, one fading in while the last one fades out. One that
// begins meanwhile joins them, and one that ends goes.
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace Qm::WorkData::Mode::Em { struct MatchWork; }
namespace engine { class CanvasGroup; class Image; class Text; }

// One of two places for them.
class TBnxCampaignObj : public Component {
    COMPONENT(TBnxCampaignObj, Component)

    Ref<CanvasGroup> _group;
    Ref<Image> _iconImage;
    Ref<Text> _nameText, _timeText;

    bool _isOpen = false;
    double _dispSec = 0;

    void OnUpdate() override;

public:
    void Open(std::uint32_t campaignId, const std::string& rest, bool fade);
    void Close() { _isOpen = false; }              // it fades out
    double DispSec() const { return _dispSec; }    // since it has stood there
    void ResetTimer() { _dispSec = 0; }
};

class TBnxCampaignManager : public Component {
    COMPONENT(TBnxCampaignManager, Component)

    Ref<Object> _baseImage;
    std::vector<Ref<TBnxCampaignObj>> _campObjs;

    struct Campaign { std::uint32_t id; DateTime start, end; };
    std::vector<Campaign> _infos;                  // in the order of their beginnings
    int _infoIndex = -1;                           // that is shown
    std::size_t _objIndex = 0;                     // where

    void OnCreated() override;
    void OnUpdate() override;
    int next(DateTime now) const;
    void show(int index, DateTime now, bool fade);

public:
    void Setup(const Qm::WorkData::Mode::Em::MatchWork& match, DateTime now);
};
