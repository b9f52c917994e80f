#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/sound/SystemSounds.h"

#include <map>
#include <set>

namespace Qm {

// The game's own layer over the sound library: it loads the resident sounds, applies the player's volumes, and owns the
// music. Effects and voices are played directly, by their labels.
class SoundManager : public SingletonBehaviour<SoundManager>, public SystemSounds {
    COMPONENT(SoundManager, Component)

public:
    enum class BGM_TYPE {
        None, MainMenu, EditMode, MatchResult, ElevenMatch, LimitBreak1, LimitBreak2, LimitBreak3, LimitBreak4, Gacha,
        MatchCommon, MatchSpecial, MatchVictory, MatchLeague, ReplayDemo, ChantLoading, ChantWin, RtgVictory, TMFinalist,
        New_ElevenMatch01quil, New_Match02quil, New_Match04quil, New_Event01, New_Event02, New_Event03, ChantLose,
        ChantHalf
    };

    // The groups under which screens load label tables of their own, and remove them again.
    static constexpr int LOADID_CARDLIST = 17485920, LOADID_OPTION = 76481412, LOADID_BGM = 54864213,
                         LOADID_MATCH3D = 12345678, LOADID_GACHA3D = 12345679, LOADID_EVENT = 12345680;

    static bool IsInitialized();            // the resident sounds are there
    static void SetVolume();                // from the player's settings
    static void PlayBgm(BGM_TYPE type);     // in place of the music that plays; the same music goes on
    static void PlayBgm(std::string label);
    static void StopBgm();
    static bool IsBgmPlaying();             // or loading
    static bool IsPlayBgmLoading();
    static void SetupBgmLabel();            // ahead of the first song, which then begins sooner
    static void ClearBgmLabel();            // unloads all music; wait while IsClearedBusy
    static bool IsClearedBusy();
    static void Reset();                    // stops everything that is heard
    static Answer<bool> LoadLabels(int loadId, std::string table);    // once no other table is being read
    static void RemoveLabels(int loadId);   // those of sounds that are still heard go with them
    static std::string getBgmLabel(BGM_TYPE type);

private:
    void OnCreated() override;
    void OnStart() override;

    void cancelLoadingBgm();
    Routine setupAudioLabels();
    Routine removeSilent(int loadId);
    Routine startBgm(std::string label, int stops);
    Routine stopBgm();
    Routine prepareBgm();
    Routine setupBgmLabels();
    Routine clearBgmLabels();
    Routine waitForBgm();

    bool _isAudioLoaded = false, _isBgmTableLoaded = false;
    std::map<int, int> _labelLoads;          // so many of each group

    // Music is loaded, stopped and cleared by one routine at a time.
    Counted _bgmBusy, _clearing;
    Counted _bgmStopping;                    // until the current music is silent
    std::string _currentBgm, _loadingBgm;    // labels
    std::set<std::string> _loadedBgm;        // since the last clearing
    int _bgmStops = 0;                       // so many cancelled what was loading then
};

}    // namespace Qm
