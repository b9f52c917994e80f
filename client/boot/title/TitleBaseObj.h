// The body of the title: the way from the first tap to the tutorial or the home screen, and what else the player can do
// there. Each stretch of that way has a file of its own:
//
//     TitleBaseObj.cpp      what is shown, popups, the opening
//     TitleStart.cpp        after the tap; signing in
//     TitleTerms.cpp        terms of use and consent
//     TitleAccounts.cpp     new, handed over and restored accounts
//     TitleGameStart.cpp    into the game, or back to what an earlier run left unfinished
//     TitleActions.cpp      quitting, clearing the cache, web pages, notifications, bulk download
#pragma once

#include "client/boot/title/TitleVisualRootObj.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/net/Command.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/enums/Migration.h"

class TitleBulkDownloadPopup;
class TitleGameStartPopup;
class TitleMigratePopup;
class TitlePopupBase;
class TitleTapScreenObj;
class TitleTermsOfUsePopup;

namespace title { class TitleGDPRMenu; }

class TitleBaseObj : public Component, public TitleVisualRootObj::INotifyEnd {
    COMPONENT(TitleBaseObj, Component)

public:
    enum class PopupType {
        None = 0, BulkDownload = 1, SelectBulkDownload = 2, GameStart = 3, Migrate = 4, Terms = 5,
        GDPRMenu = 6, ConfirmTerms = 7, ShowTerms = 8,    // dim the screen only
    };
    enum class StartState { Normal = 0, Migrate = 1, Recover = 2 };    // how the account came to this device
    enum class TermsCategory { Normal = 0, GDPR = 1 };

    // The title's controller wants to know.
    struct IEventNotify {
        virtual ~IEventNotify() = default;
        virtual void OnUpdatePlayerId() = 0;
    };

    void initialize();
    void OnBackButtonClicked();
    bool IsBusy() const;                           // takes no taps now
    bool IsStarted() const { return _isStarted; }
    void SetIsStarted(bool started);
    Routine newDataCreateProc();                   // begins with a new account

    static std::string GetShortName(Qm::LocalSaveData::LANGUAGE language);    // "ja"; an error for none

    // An id as the server spells it, "123-456-789"; empty if what was typed can't be one.
    static std::string SpellPlayerId(std::string typed);

    // Accounts can be handed over again from the month after the one whose count is used up ("201812", else this month).
    static DateTime MigrateResetDt(const std::string& countMonth, DateTime now);

private:
    using TermsType = Qm::LocalSaveData::TermsType;
    using MIGRATION_RESULT_CAT = CSDEF::MIGRATION::MIGRATION_RESULT_CAT;

    Ref<Object> _webOrvaneButton, _popupMaskObj, _startButtonRoot, _screenTouchObj, _btnCacheClear, _gdprMenuButton, _supportButton;
    Ref<TitleVisualRootObj> _visualObj;
    Ref<TitleTapScreenObj> _tapScreenObj;
    Ref<TitleGameStartPopup> _gameStartPopup;
    Ref<TitleMigratePopup> _migratePopup;
    Ref<TitleTermsOfUsePopup> _termsPopup;
    Ref<TitleBulkDownloadPopup> _bulkPopup, _selectBulkPopup;
    Ref<title::TitleGDPRMenu> _gdprMenu;

    std::map<PopupType, Ref<TitlePopupBase>> _popups;
    Counted _busy;                                 // a side action is under way
    bool _isStarted = false;
    std::optional<bool> _consent;                  // what the consent page has told
    DateTime _migrateResetDt;                      // when accounts can be handed over again

    void OnStart() override;

    void setPopup(PopupType type);
    void setStartButtonActive(bool active);
    void notifywPlayerIdUpdate();
    void onAnimationEnd() override;
    void OnTouchScreenClicked();

    void OnStartButtonClicked();
    Routine tapStartProc();
    Routine startProc();
    Routine gameStartSelectProc();
    Routine gameStartTutorialProc();
    Answer<bool> hasLostSettings();
    Answer<bool> signInProc();

    // False if it failed: the player has been told, and may tap again if the title is still there.
    Answer<bool> send(Qm::Net::RequestData request);

    Routine checkTermsProc();
    Routine checkTermsOfUseProc();
    Routine checkGDPRTermsProc();
    Routine restart();                             // by way of the first loading; never ends
    static std::uint32_t getCurrentTermsVersion(TermsType type);
    static bool isTermsVersionChanged(TermsType type);
    static void saveTermsVersion(TermsType type);
    static std::string gdprUrl(const std::string& pattern);
    Routine askForConsent(TermsType type, std::string pattern);
    void onConsentMessage(std::string message);
    void onConsentError();
    void OnTermsMenuClicked();
    Routine showGDPRTermsProc();
    Routine showGDPRTerms(std::string pattern);

    Routine migrateSelectProc();
    Routine inherit(Qm::Net::RequestData request);
    Routine dataRecoverProc();
    Routine reconstructionLocalSetting(std::string authToken, std::string playerId);
    Routine keepAccount(Qm::UserSaveData::Account account);
    void onInheritError(MIGRATION_RESULT_CAT result);
    Routine showInheritError(Qm::DialogManager::Message dialog);

    Routine gameStartProc(StartState state);
    Routine welcomeBack(StartState state);
    Answer<bool> dailyLogin(bool isDailyLogin);
    Routine resetExpiredEventDecks();

    // What an earlier run left unfinished. True: another screen has been asked for.
    Answer<bool> resumeSuspended();
    Answer<bool> resumeMatch();
    Answer<bool> resumeGacha();

    Routine appQuit();
    void OnClickCacheClear();
    Routine cacheClearProc();
    void OnShowWebButtonClicked(const std::string& address);
    void showWeb(const std::string& address);
    Routine setupPushnotification();
    Routine bulkDownloadSelectProc();
    Routine selectBulkDownloadProc();
    Routine answerBulkDownload();
};
