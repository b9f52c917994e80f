/*
 * Writes a film from the bundles to a cache file, as the player opens files, and follows the
 * player's reports. Fetch has to succeed before Play. _isPlaying links the two sides: Play sets
 * it, while the end of a film that doesn't repeat, a failure or Dispose clears it, which is what
 * PlayOnce waits for.
 */
#include "client/common/widgets/moving/BundleMovie.h"

#include "client/assets/Assets.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/storage/ConfigManager.h"
#include "client/storage/LocalSaveData.h"
#include "engine/asset/TextAsset.h"
#include "engine/device/Files.h"
#include "engine/effect/MovieDisplay.h"
#include "engine/object/Log.h"

using namespace Qm;

STORED(BundleMovie)

void BundleMovie::OnCreated() {
    // The display stays off until FIRST_FRAME_READY, so no empty picture is seen.
    show(false);
    player()->SetEnabled(false);
    player()->OnReport.Add({this, &BundleMovie::onReport});
}

void BundleMovie::show(bool on) { Owner()->Get<MovieDisplay>()->SetEnabled(on); }

Answer<bool> BundleMovie::Fetch(std::string bundle, std::string asset) {
    // Ends a film that is still playing and gives up its file before _file gets a new name.
    Dispose();
    // Held until the coroutine ends, on whichever return.
    const auto spinner = SpinnerManager::Take();
    const auto movie = co_await Assets::Load<TextAsset>(bundle, asset);
    if (!movie || movie->Bytes.empty()) co_return false;
    _file = Files::CacheFolder / ("_misc" + std::filesystem::path(asset).filename().string());    // the next one takes the place of what a killed game has left
    Log("MoviePath:" + _file.string());
    try {
        // _file is already set, so Dispose also removes a file that was only partly written.
        Files::Write(_file, movie->Bytes);
    } catch (const std::exception& error) {
        LogAs(Severity::WARNING, std::string("the movie can't be written: ") + error.what());
        co_return false;
    }
    co_return true;
}

void BundleMovie::Play(bool repeats) {
    _isPlaying = true;
    _repeats = repeats;
    player()->Open(_file.string());
    player()->SetEnabled(true);
}

Routine BundleMovie::PlayOnce() {
    Play(false);
    // A failed film ends the wait too, as its report calls Dispose.
    co_await Until([this] { return !_isPlaying; });
    Dispose();
}

void BundleMovie::onReport(MoviePlayer::Report report) {
    switch (report) {
        case MoviePlayer::Report::METADATA_READY:
            // Read anew for each opening, so a repeating film takes up changed settings at its
            // next round.
            player()->SetVolume(LocalSaveData::LoadMovieVolume());
            player()->SetMute(LocalSaveData::LoadMovieMute());
            break;
        case MoviePlayer::Report::FIRST_FRAME_READY: show(true); break;
        case MoviePlayer::Report::FINISHED:
            // Repeats by opening the same file again, which therefore has to stay until Dispose.
            if (_repeats) player()->Open(_file.string());
            else _isPlaying = false;
            break;
        case MoviePlayer::Report::FAILED: Dispose(); break;
    }
}

void BundleMovie::Dispose() {
    if (std::exchange(_isPlaying, false)) {
        player()->Close();
        player()->SetEnabled(false);
        show(false);
    }
    // A failed removal mustn't throw, as this also runs from OnDestroyed.
    std::error_code ignored;
    // Emptying _file makes a second call harmless: it finds nothing to remove.
    const auto file = std::exchange(_file, {});
    if (!file.empty() && !ConfigManager::Dev().IsBulkMovieNoDispose) std::filesystem::remove(file, ignored);
}
