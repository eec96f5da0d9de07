#include "features/activities/data/mail_data_manager.h"
#include "features/guild/guild_steps.h"
#include "practice/account.h"

namespace zizod {
namespace {

constexpr auto OWN_GUILD = "/sociaty/sociatyInfo";

/// What the player does, and how the client then tells that it was done.
struct Deed {
    const char* name;
    const char* path;
    std::function<void()> act;
    std::function<bool()> isDone;
    std::function<void(PlayerFixture&)> prepare = [](auto&) {};
};

void leaveGuild(PlayerFixture& game) {
    SociatyData::quitSociaty();
    game.comeToRest();
}

void getOneLetter(PlayerFixture& game) {
    game.server.gateway.change([](practice::Visit& visit) {
        visit.account().mails.clear();
        visit.mail("week");
    });
    MailDataManager::getList();
    game.comeToRest();
}

const Deed deeds[] = {
    {"LeavesHisGuild", "/sociaty/quit", SociatyData::quitSociaty, [] { return !SociatyData::hasSociaty(); }},
    {"FoundsAGuild", "/sociaty/createSociaty", [] { SociatyData::createSociaty("晨星", 1); }, SociatyData::hasSociaty,
     leaveGuild},
    {"TakesWhatALetterBrings", "/mail/getMailAttachment",
     [] { MailDataManager::takeAttachments(MailDataManager::mails().front()->id, {}); },
     [] { return MailDataManager::mails().empty(); }, getOneLetter},
};

struct LateAnswers : PlayerFixture, testing::WithParamInterface<Deed> {};

TEST_P(LateAnswers, TellWhatHeHasDone) {
    GetParam().prepare(*this);
    server.gateway.delay(Ms(33000), GetParam().path);
    GetParam().act();
    pass(32);
    EXPECT_FALSE(GetParam().isDone());
    pass(3);
    EXPECT_TRUE(GetParam().isDone());
}
INSTANTIATE_TEST_SUITE_P(Of, LateAnswers, testing::ValuesIn(deeds), [](auto& deed) { return deed.param.name; });

using OldQuestions = PlayerFixture;

TEST_F(OldQuestions, DontReplaceWhatANewerOneWasTold) {
    server.gateway.delay(Ms(33000), OWN_GUILD);
    SociatyData::requestSociatyById();
    pass(31);
    SociatyData::requestSociatyById();
    pass(0.1);
    const auto newer = SociatyData::mySociaty();
    EXPECT_TRUE(newer);
    pass(3);
    EXPECT_EQ(SociatyData::mySociaty(), newer);
}

} // namespace
} // namespace zizod
