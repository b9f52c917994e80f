/*
 * Runs the present box in User["Mails"]. Post puts a reward or a plain message in, with a rising
 * number and a time to expire; the open commands check that a mail is still valid and that there
 * is room, hand over its content and remove it. Presents for a new player take a detour through
 * Notes["NewMails"] until receiveMails moves them into the box. Other code comes in through Post,
 * GiveOrPost and PutAwayMails.
 */
#include "standin/server/Mails.h"
#include "standin/server/Matches.h"
#include "standin/server/NewPlayer.h"
#include "standin/server/Scouting.h"
#include "standin/server/Tables.h"

namespace standin {

namespace {

constexpr double BOX_DAYS = 30;

// Gives so many draws, each so many times, and tells of them. What can't be held comes back into the box, with the same words.
Data::Table drawAll(const Owner& owner, const std::string& text, std::int64_t group, int draws, std::int64_t times) {
    // One generator serves all draws of the call, so each draw goes on from the one before.
    engine::Random random(NextSeed(owner));
    Data::Table rewards;
    for (int i = 1; i <= draws; ++i) {
        Reward reward = ReadReward(DrawPrize(group, 1, random));
        // Written before the amount is multiplied, so the answer shows the plain prize. A prize of
        // 5 with times 3 is told as 5, but 15 are given.
        const Data::Table told = WriteReward(reward, i);
        reward.Number *= times;
        // Asked anew for each draw, since the earlier ones may have used up the room.
        const bool isMail = !HasRoom(owner, reward);
        if (isMail) Post(owner, reward, text);
        else Give(owner, reward);
        rewards[std::to_string(i)] = Merged(told, {{"IsMail", isMail}});
    }
    return rewards;
}

// Reads back the fields in which Post has stored the reward.
Reward contentOf(const Value& mail) {
    const Value content = mail["Reward"];
    return {CATE(content["RewardCat1"].Number()), std::uint64_t(content["RewardCat2"].Number()), std::uint64_t(content["RewardCat3"].Number()),
            content["RewardValue"].Number()};
}

bool isDraw(const Reward& reward) {
    return reward.Cate == CATE::CARD_LOTTERY || reward.Cate == CATE::SCRATCH_CARD || reward.Cate == CATE::KOZUCHI;
}

// Called when a mail is posted and again when a new one is received, so that the 30 days of the
// latter count from when the player gets it.
void beginToWait(const Owner& owner, const Value& mail) {
    mail["ReceivedDt"] = owner.Now.ToText();
    mail["ExpiryDt"] = owner.Now.AddSeconds(BOX_DAYS * 24 * 3600).ToText();
}

// A mail without a reward is only a message and can't be opened. One that expires at this very
// moment is already gone.
bool isThere(const Owner& owner, const Value& mail) {
    return mail.Exists() && mail["Reward"].Exists() && engine::DateTime::Parse(mail["ExpiryDt"].Text()) > owner.Now;
}

void openMail(Call& call) {
    constexpr int PANELS = 6, DROPS = 13;
    const Value mail = call.User["Mails"][std::uint64_t(call.Params["UserMailId"].Number())], opened = call.Result["User.OpenMail"];
    if (!isThere(call, mail)) throw Refusal();
    const Reward reward = contentOf(mail);
    const auto id = std::int64_t(reward.Id);
    // The mail stays in the box, so the player can make room and try again.
    if (!HasRoom(call, reward)) {
        opened["IsExceeded"] = true;
        return;
    }
    if (reward.Cate == CATE::SCRATCH_CARD) {
        const std::int64_t group = std::int64_t(FindRow("MasterScratchCard", "id", id).Number("reward_prob_group_id"));
        // Each further card multiplies its prizes by one more: of two cards the first counts
        // double and the second threefold.
        for (int card = 1; card <= reward.Number; ++card)
            opened["ScratchCardResults"][std::uint64_t(card)] =
                Data::Table{{"Index", card}, {"ScratchCardId", id}, {"Times", card + 1}, {"Rewards", drawAll(call, mail["MailText"].Text(), group, PANELS, card + 1)}};
    } else if (reward.Cate == CATE::KOZUCHI) {
        const auto mallet = FindRow("MasterKozuchi", "id", id);
        // At least 1, as the number of taps is found by dividing by it.
        const int perTap = std::max(1, int(mallet.Number("num_per_tap")));
        // Rounded up so that the last tap may bring fewer: 13 drops at 3 per tap take 5 taps.
        opened["KozuchiResults.1"] = Data::Table{{"Index", 1}, {"KozuchiId", id}, {"TapNum", (DROPS + perTap - 1) / perTap},
                                                 {"Rewards", drawAll(call, mail["MailText"].Text(), std::int64_t(mallet.Number("reward_prob_group_id")), DROPS, 1)}};
    } else if (reward.Cate == CATE::CARD_LOTTERY) {
        DrawPlayers(call, reward, opened["GachaDisp"]);
    } else {
        opened["Reward"] = WriteReward(Give(call, reward));
    }
    // Only now, as the draws above still read the text of the mail for prizes that go back into
    // the box.
    mail.Remove();
}

// Draws want to be seen, one by one. Of the rest, equal ones are told as one.
void openMails(Call& call) {
    const Value opened = call.Result["User.OpenMails"];
    std::vector<Reward> given;
    for (auto& [id, ignored] : call.User["Mails"].Table()) {
        const Value mail = call.User["Mails"][id];
        if (!isThere(call, mail)) continue;
        const Reward reward = contentOf(mail);
        // Draws are left in the box for openMail, and the client is told that some remain.
        if (isDraw(reward)) {
            opened["hasBatchUnavailableMails"] = true;
        } else if (!HasRoom(call, reward)) {
            opened["IsExceeded"] = true;
        } else {
            const Reward each = Give(call, reward);
            // Two mails with 50 of the same thing are told as one reward of 100. Category and both
            // ids must agree, or different things would be added up.
            const auto same = std::ranges::find_if(given, [&](auto& other) { return std::tie(other.Cate, other.Id, other.SubId) == std::tie(each.Cate, each.Id, each.SubId); });
            if (same == given.end()) given.push_back(each);
            else same->Number += each.Number;
            mail.Remove();
        }
    }
    for (int index = 1; const Reward& each : given) {
        opened["Rewards"][std::uint64_t(index)] = WriteReward(each, index);
        ++index;
    }
}

// What has come since the player last looked.
void receiveMails(Call& call) {
    for (auto& [id, ignored] : call.Notes["NewMails"].Table()) {
        const Value mail = call.User["Mails"][id];
        // Keeps its number, which Post has already drawn from the common count, so it can't clash
        // with a mail in the box.
        mail = call.Notes["NewMails"][id];
        beginToWait(call, mail);
        // These texts were stored with both languages; here they become the one that the player
        // reads.
        for (auto text : {"MailText", "MailNoticeText"}) if (mail[text].Exists()) mail[text] = TextFor(call, mail[text].Text());
    }
    // Without this the same presents would come again with the next call.
    call.Notes["NewMails"].Remove();
}

// A present of every kind that is of use waits for who comes to the home screen for the first time. By then he has chosen his language.
void welcome(const Owner& player) {
    const struct { Reward reward; const char *text, *notice; } PRESENTS[] = {
        {{CATE::GACHA_TICKET, 0, 0, 3}, "監督就任のお祝い | Welcome, manager", "監督就任のお祝いが届きました。\n受け取りますか？ | A present to welcome you is here.\nTake it?"},
        {{CATE::EB, 0, 0, 50}, "監督就任のお祝い | Welcome, manager", ""},
        {{CATE::MONEY, 0, 0, 10'000}, "クラブの準備金 | To start your club with", ""},
        {{CATE::CARD, 1011, 0, 1}, "入団を希望する選手 | He would like to join you", ""},
        {{CATE::ITEM, 3, 1, 5}, "練習用具 | For the training ground", ""},
        {{CATE::UNIFORM, 9021}, "新しいユニフォーム | A new kit", ""},
        {{CATE::UNIFORM, 9031}, "友好クラブからの贈り物 | From a friendly club", ""},
        {{CATE::STAMP, 7}, "サポーターからの贈り物 | From your supporters", ""},
        {{CATE::BADGE, 1001}, "就任記念 | For your first day", ""},
        {{CATE::FORMATION, 8}, "戦術コーチからの贈り物 | From your tactics coach", ""},
        {{CATE::STORE_COIN, 2, 0, 100}, "交換所オープン記念 | The exchange has opened", ""},
        {{CATE::RARE_PT, 0, 0, 50}, "スカウト協会からの贈り物 | From the scouts' association", ""},
        {{CATE::CARD_LOTTERY, 1, 0, 1}, "新加入選手の抽選 | A draw for a new player", ""},
        {{CATE::SCRATCH_CARD, 1, 0, 1}, "開幕のお祝い | For the new season", ""},
        {{CATE::KOZUCHI, 1, 0, 1}, "打ち出の小づちが届きました | A lucky mallet for you", ""},
        {{}, "スタジアムの改修が終わりました。 | The stadium has been renovated.", ""}};
    // Each present is posted in the usual way to get its number and form, and is then moved out of
    // the box to the new mails. The last one has an empty reward, so Post makes it a mere message.
    for (auto& [reward, text, notice] : PRESENTS) {
        Post(player, reward, text);
        // Post has just counted LastMail up, so it holds the number of this mail.
        const std::string id = std::to_string(player.Notes["LastMail"].Number());
        const Value mail = player.User["Mails"][id];
        if (*notice) mail["MailNoticeText"] = notice, mail["MailNoticeDays"] = 7;
        player.Notes["NewMails"][id] = mail;
        mail.Remove();
    }
}

void begin(const Owner& player, bool isRich) {
    // Only the others get the welcome; for the rich the presents lie in the box from the
    // beginning.
    if (!isRich) return welcome(player);
    Post(player, {CATE::SCRATCH_CARD, 1, 0, 1}, "開幕のお祝い");
    Post(player, {CATE::SCRATCH_CARD, 2, 0, 2}, "スタジアム完成のお祝い");
    Post(player, {CATE::KOZUCHI, 1, 0, 1}, "打ち出の小づちが届きました");
}

}    // namespace

// The number comes from a count that only rises, so the number of a removed mail isn't used again.
// An empty category leaves out the Reward field, by which the other functions tell messages from
// presents.
void Post(const Owner& player, const Reward& reward, const std::string& text) {
    const Value last = player.Notes["LastMail"];
    last += 1;
    const std::int64_t id = last.Number();
    const Value mail = player.User["Mails"][std::uint64_t(id)];
    mail = Data::Table{{"UserMailId", id}, {"MailText", text}};
    beginToWait(player, mail);
    if (reward.Cate != CATE::NONE) mail["Reward"] = WriteReward(reward);
}

Data::Table GiveOrPost(const Owner& player, const Reward& reward) {
    const bool isMail = !HasRoom(player, reward);
    if (isMail) Post(player, reward, TextFor(player, "持ちきれなかった報酬です。 | A reward that you couldn't hold."));
    // What was given is told as Give reports it, what was posted as it was meant. IsMail tells the
    // client which of the two happened.
    return Merged(WriteReward(isMail ? reward : Give(player, reward)), {{"IsMail", isMail}});
}

void PutAwayMails(const Owner& player) {
    for (auto& [id, ignored] : player.User["Mails"].Table()) {
        const Value mail = player.User["Mails"][id];
        // A message without a reward lasts for the day on which it came, whereas a present stays
        // until it expires.
        const bool isRead = !mail["Reward"].Exists() && DayOf(engine::DateTime::Parse(mail["ReceivedDt"].Text())) < DayOf(player.Now);
        if (isRead || engine::DateTime::Parse(mail["ExpiryDt"].Text()) <= player.Now) mail.Remove();
    }
}

const Beginning MAILS(begin);

const Commands MAIL{
    {"user.OpenMail", openMail},
    {"user.OpenMails", openMails},
    {"user.ReceiveMails", receiveMails},
};

}    // namespace standin
