// The challenges of both teams as small seals beside the clock: ours at the left, as far as we have got, theirs at the right.
#include "client/match/hud/ObjectPanel.h"
#include "client/match/hud/challenge/ChallengeWatch.h"
#include "client/match/hud/challenge/Seals.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/Pitch.h"
#include "engine/ui/Image.h"

namespace match::panel {

using defines::Side;

// All stamps start hidden. After that the watch's callback switches on the parts that belong to a
// result.
class MatchPanelChallengePanelComponent : public Component {
    COMPONENT(MatchPanelChallengePanelComponent, Component)

public:
    struct SealStampComponent {
        Ref<Image> ImageStamp, ImageStampBase;
        Ref<Object> ObjClear, ObjFailed;
        RECORD(ImageStamp, ImageStampBase, ObjClear, ObjFailed)
    };

private:
    // The list is chosen by who tries, the place in it by whose challenge it is: 0 for ours, 1 for
    // the other team's. Both lists need two entries, as at() throws otherwise.
    std::vector<SealStampComponent> SealStampLeft, SealStampRight;    // of our team's challenge, of the other team's

    void OnCreated() override {
        if (!HasChallenges()) return Destroy(Owner());
        const auto& data = *MatchCommon::Common().Data;
        for (auto* group : {&SealStampLeft, &SealStampRight})
            for (const auto owner : {Side::Home, Side::Away}) {
                // The loop goes by home and away, the stamps by ours and theirs. If we play away,
                // Side::Home gives place 1 and Side::Away place 0.
                const auto& seal = group->at(indexOf(owner));
                const auto picture = data.GetChallengeData(data.TeamsData[std::size_t(owner)].ChallengeData.ID).Image1;
                if (picture) seal.ImageStamp->SetSprite(picture);    // else it stays as it's drawn
                // The picture that belongs to an empty id serves as the base, which is what a lost
                // challenge shows.
                if (const auto blank = data.GetChallengeData({}).Image1) seal.ImageStampBase->SetSprite(blank);
                for (const auto object : {seal.ImageStamp->Owner(), seal.ImageStampBase->Owner(), seal.ObjClear, seal.ObjFailed}) object->SetActive(false);
            }
        // Made after the stamps are hidden, so that no result is wiped out by the loop above. If
        // we do the other team's challenge, who gives 0 and owner gives 1, which is
        // SealStampLeft[1].
        _watch.emplace([this](Side who, Side owner, bool isCleared) {
            const auto& seal = (indexOf(who) ? SealStampRight : SealStampLeft).at(indexOf(owner));
            (isCleared ? seal.ImageStamp : seal.ImageStampBase)->Owner()->SetActive(true);
            (isCleared ? seal.ObjClear : seal.ObjFailed)->SetActive(true);
        });
    }
    // The bool becomes an index: false is 0 for our side, true is 1 for the other.
    static std::size_t indexOf(Side side) { return side != TeamTargetEx::GetSide(defines::TeamTarget::Our); }

    std::optional<ChallengeWatch> _watch;
};
STORED(MatchPanelChallengePanelComponent, SealStampLeft, SealStampRight)

namespace {

struct MatchPanelChallengeConfig : MatchPanelPartConfig { RECORD_ON(MatchPanelPartConfig) };
const bool KNOWN = AddPartPanel<MatchPanelChallengeConfig, MatchPanelChallengePanelComponent>(PanelLayer::Challenge);

}    // namespace

}    // namespace match::panel
