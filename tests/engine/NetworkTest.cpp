#include "engine/content/Template.h"
#include "engine/net/Networked.h"
#include "engine/net/NetworkedArray.h"
#include "engine/net/NetworkedTable.h"
#include "engine/net/NetworkedText.h"
#include "engine/net/RemoteCall.h"
#include "engine/net/RolledBack.h"
#include "tests/engine/Match.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

class Flag : public NetworkBehaviour
{
public:
    Networked<uint8_t> team{this, "team", &Flag::OnTeamChanged};
    NetworkedTable<PlayerRef, NetworkedText<8>, 4> names{this, "names"};
    std::vector<int> teams;
    void OnTeamChanged() { teams.push_back(team); }
};
const RegisterComponent<Flag> flag("Flag");

class NetworkTest : public testing::Test
{
protected:
    TempFolder folder;
    void SetUp() override
    {
        folder.Write("templates/Flag.json",
                     R"({"components": [{"type": "NetworkObject"}, {"type": "Flag"}]})");
        Content::Load(folder.Path());
    }
    void TearDown() override { Content::Unload(); }
};

TEST_F(NetworkTest, PropertiesArriveWithTheirObjects)
{
    Match match(2);
    match.Frames(10);
    ASSERT_EQ(match.Client(2).starter->result, EndReason::Ok);
    {
        const World::Inside inside(match.Server().world);
        NetworkObject* object = match.Server().Runner().Spawn(*Content::Get<Template>("Flag"));
        ASSERT_TRUE(object);
        Flag& flag = *object->Find<Flag>();
        flag.team = 3;
        flag.names.Set({2}, "Zoë");
    }
    match.Frames(20);
    const auto flags = match.Client(1).All<Flag>();
    ASSERT_EQ(flags.size(), 1u);
    EXPECT_EQ(flags[0]->team, 3);
    EXPECT_EQ(flags[0]->names.Find({2})->Text(), "Zoë");
    EXPECT_THAT(flags[0]->teams, testing::ElementsAre(3));
    EXPECT_EQ(match.Client(1).Runner().PlayerCount(), 2);
}

} // namespace
