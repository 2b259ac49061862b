#include "platform/content/Assets.h"
#include "platform/content/NodeGraph.h"
#include "platform/content/Types.h"
#include "platform/scene/BoxShape.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

using namespace Platform;

namespace {

NAMED_ENUM(Cuisine, int, Plain, Spicy = 5);

struct Stall final : Component {
    int Price = 7;
    Cuisine Serves = Cuisine::Plain;
    Colour Paint;
    Curve Rush;
    OrderedMap<Cuisine, std::vector<float>> Times;
    Link<BoxShape> Counter;
    OptionalLink<SceneObject> Sign;
    std::vector<Link<SceneObject>> Stool;

    template <class F> void Fields(F& f) { FIELDS(f, Price, Serves, Paint, Rush, Times, Counter, Sign, Stool); }
};

struct Stop final : GraphNode {
    NodePort Next;

    template <class F> void Fields(F& f) { FIELDS(f, Next); }
};

struct Tour final : NodeGraph { };

struct ContentTree : testing::Test {
    ContentTree()
    {
        Host->Types().Add<Stall, Stop, Tour>();
        Host->Assets().Add("Stall", R"({ "components": { "Stall": { "Serves": "spicy" } }, "children": [
            { "name": "Front", "children": [{ "name": "Counter", "components": { "BoxShape": { "Size": 2 } } }] },
            { "name": "Stool", "repeat": 3, "at": [1, 0, 0], "step": [0, 0, 2] } ] })");
    }

    TestHost Host;
};

} // namespace

TEST_F(ContentTree, NestedTemplatesTakeChangesAndBindInsideEachCopy)
{
    SceneObject& market = Host.Make(R"({ "layer": "Sim", "children": [
        { "template": "Stall" },
        { "template": "Stall", "name": "Dear", "change": { "Counter": { "BoxShape": { "Centre": [0, 1, 0] } } },
          "components": { "Stall": { "Price": 9, "Sign": "/Board", "Paint": "#FF000080", "Rush": [[0, 1], [2, 5]],
                                     "Times": { "Spicy": [1, 2], "Plain": [] } } } },
        { "name": "Board" } ] })");
    const Stall& plain = *market.Child("Stall")->Get<Stall>();
    const Stall& dear = *market.Child("Dear")->Get<Stall>();

    EXPECT_EQ(plain.Price, 7);
    EXPECT_FALSE(plain.Sign);
    EXPECT_EQ(plain.Counter->Centre, Vec3(0));
    EXPECT_EQ(plain.Counter->Object().Layer(), market.Layer());
    ASSERT_EQ(plain.Stool.size(), 3u);
    EXPECT_EQ(plain.Stool[2]->LocalPosition(), Vec3(1, 0, 4));

    EXPECT_EQ(dear.Price, 9);
    EXPECT_EQ(dear.Serves, Cuisine::Spicy);
    EXPECT_EQ(dear.Sign, market.Child("Board"));
    EXPECT_EQ(dear.Counter->Centre, Vec3(0, 1, 0));
    EXPECT_EQ(dear.Counter->Size, Vec3(2));
    EXPECT_NEAR(dear.Paint.A, 0.5f, 0.01f);
    EXPECT_FLOAT_EQ(dear.Rush.Evaluate(0.5f), 2);
    EXPECT_EQ(dear.Times.begin()->first, Cuisine::Spicy);
}

TEST_F(ContentTree, AnErrorNamesFileObjectAndField)
{
    const std::pair<const char*, const char*> cases[] = {
        {R"("components": { "Stool": {} })", "object Shop, field components.Stool: there is no such component"},
        {R"("components": { "Stall": { "Prize": 1 } })", "object Shop, field Stall.Prize: there is no such field"},
        {R"("components": { "Stall": { "Price": 3000000000 } })", "field Stall.Price: must lie between"},
        {R"("components": { "Stall": { "Times": { "Plain": [1, "2"] } } })", "Stall.Times.Plain[1]: must be a number"},
        {R"("components": { "Stall": { "Sign": "Front/Flag" } })", "field Stall.Sign: no SceneObject is found at"},
        {R"("change": { "Counter": { "name": "Desk" } })", "field Stall.Counter: no BoxShape below bears this name"},
        {R"("children": [{ "name": "Sign", "repeat": 2 }])", "field Stall.Sign: both Shop/Sign and Shop/Sign fit"},
        {R"("change": { "Roof": {} })", "field change.Roof: 0 objects are named"},
        {R"("children": [{ "template": "Booth" }])", "field children[0].template: there is no template"},
    };
    for (const auto& [mistake, message] : cases) {
        const std::string text = std::string(R"({ "template": "Stall", "name": "Shop", )") + mistake + "}";
        EXPECT_THAT([&] { Host.Make(text); },
            testing::ThrowsMessage<ContentError>(AllOf(testing::StartsWith("test/Tree"), testing::HasSubstr(message))));
    }
}

TEST_F(ContentTree, AGraphsPortsBecomeDirectLinks)
{
    Host->Assets().Add("Round", R"({ "Kind": "Tour", "Nodes": [
        { "Kind": "Stop", "Name": "Door", "Next": "Gate" }, { "Kind": "Stop", "Name": "Gate" } ] })");
    Host->Assets().Add("Lost", R"({ "Kind": "Tour", "Nodes": [{ "Kind": "Stop", "Name": "Door", "Next": "Moon" }] })");

    const GraphNodes& nodes = Host->Assets().Get<Tour>("Round").Nodes;

    EXPECT_EQ(dynamic_cast<Stop&>(*nodes[0]).Next.Target, nodes[1].get());
    EXPECT_THAT([&] { Host->Assets().Get<Tour>("Lost"); },
        testing::ThrowsMessage<ContentError>(testing::HasSubstr("Lost, field Nodes[0].Next")));
}
