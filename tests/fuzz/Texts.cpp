// What the server answers, texts that it or a table brings, pages, what others write, the player's settings and sound tables.
#include "client/modes/rooms/LobbyChat.h"
#include "client/net/ErrorDialog.h"
#include "client/sound/AudioManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/data/Xml.h"
#include "engine/text/Format.h"
#include "engine/text/TextLayout.h"
#include "standin/server/NewPlayer.h"
#include "tests/fuzz/WaysIn.h"

namespace {

using Qm::WorkData::Work;

// Text that doesn't load ends here, after one call. Otherwise the reply goes through what a real
// one would meet: the error dialog, the scene list, the import into the work data, and the
// getters.
void useReply(const std::string& text, World&) {
    Qm::Net::CommandResult reply = Qm::Net::CommandResult::Failure();
    if (!reply.Load(text)) return;
    const Qm::Net::ErrorDialog dialog(reply);
    [[maybe_unused]] const auto scenes = reply.GetSceneSeqPrms();
    Work::Init();
    // The work part is optional; without it the loops below run over whatever Init has set up.
    if (reply.Work()) Work::Import(*reply.Work());
    // The results are dropped on purpose, since reading the values is itself the trial.
    for (auto card : Work::User().Cards()) card.BirthDt();
    for (auto deck : Work::User().Decks()) deck.DeckName();
}

// A sample with as many parts filled as possible: the same notice serves as maintenance and as
// ban, beside the work of a new player.
std::string reply() {
    const Data::Table notice{{"title", "T"}, {"body", "<color=#f00>B</color>"}, {"time_disp_mode", "2"}, {"end_time", "2026-04-01 12:00:00"}};
    return ToJson(Data::Table{{"resultCode", 200}, {"errorCode", "X-1"}, {"result", Data::Table{
        {"ssid", "1"}, {"maintenance_info", notice}, {"ban_info", notice}, {"work", standin::NewPlayer(1, {}).Work}}}});
}

// Goes there and back: JSON into the settings, then the settings into JSON again, so both
// directions meet odd values.
void useSettings(const std::string& text, World&) {
    Qm::LocalSaveData::DataPack settings;
    Read(settings, ParseJson(text));
    ToJson(Write(settings));
}

void useSounds(const std::string& table, World& world) {
    namespace Sounds = Tonvi::AudioManager;
    Sounds::Initialize();
    // The beginning of the text picks the loader. Anything without "ver " goes to all three XML
    // loaders in turn, although a real file would suit only one.
    if (table.starts_with("ver ")) Sounds::LoadBinaryTable(table, 1);
    else Sounds::LoadMasterXml(table), Sounds::LoadCategoryXml(table), Sounds::LoadLabelXml(1, table);
    world.Frame(0.1);
    Sounds::Play("se_s_ok_01");
    world.Frame(0.1);
    Sounds::Terminate();
}

// One text is tried as two kinds of pattern: for Format, with arguments 0 to 3, where 3 is the
// date, and at the end for FormatDate alone. The layout is 600 wide, like the rectangle it is
// drawn into.
void useText(const std::string& pattern, World&) {
    const std::string text = Format(pattern, 12, 0.5, "name", DateTime(2026, 4, 1));
    const TextLayout lines(text, {.size = 26}, 600);
    lines.CharacterAt({100, -40}, {{0, 0}, {600, 300}});
    Painter painter({720, 1280});
    lines.Draw(painter, Matrix(), {{0, 0}, {600, 300}}, {});
    FormatDate(DateTime(2026, 4, 1), pattern);
}

// Anybody in a room can write anything.
void useChat(const std::string& text, World&) {
    // Each message is read once without a sender and once from "12", the username in the sample.
    for (const char* sender : {"", "12"}) LobbyChat::Read({sender, text});
}

// Runs while the program starts, before main. An entry lists use, endings and sample in that
// order; "page" and "sounds" have no sample and depend on packed xml files. Merging keeps an entry
// already there, so a name used twice would lose its second way.
const bool ADDED = AddWaysIn({
    {"chat", {useChat, {}, [] { return R"({"type":"chat","username":"12","state":"1"})"; }}},
    {"page", {[](auto& text, auto&) { ParseXml(text); }, {"xml"}}},
    {"reply", {useReply, {}, reply}},
    {"settings", {useSettings, {}, [] { return ToJson(Write(Qm::LocalSaveData::DataPack())); }}},
    {"sounds", {useSounds, {"xml"}}},
    {"text", {useText, {"txt"}, [] { return "<size=30>{0:D3}</size> <color=#f00>{1:+0.0;-0}</color> {3:M/d HH:mm}"; }}},
});

}    // namespace
