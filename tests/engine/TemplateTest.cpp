/*
 * Builds objects from XML templates and checks how attributes end up in component fields, how
 * references are bound and how faults are reported. The fixture provides one template and its
 * styles before each test; the tests then instantiate it, nest it or override parts of it. Small
 * components with required, optional and nested references cover the ways of binding. A fault is
 * reported with its place and does not stop the rest from being built.
 */
#include "support/EngineTest.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Content.h"
#include "engine/scene/Registry.h"

using namespace engine;

namespace {

// Tired follows Angry and so has the value 5, which the test of the copies relies on.
ENUM(Mood, Calm = 1, Angry = 4, Tired)

struct Stage {
    float seconds = 0;
    Mood mood = Mood::Calm;
    // May stay empty without a fault, as it does for the second stage of the template.
    OptionalRef<SceneObject> mark;
    FIELDS(seconds, mood, mark)
};

struct LampBase : Component {
    Color glow;
    FIELDS(glow)
};
REGISTER_COMPONENT(LampBase)

struct Lamp : LampBase {
    Ref<Transform> bulb;
    std::string label;
    std::vector<Vec2> points;
    std::vector<Stage> stages;
    // Lists only the fields added here; glow comes from the base and can still be set on a Lamp
    // element.
    FIELDS(bulb, label, points, stages)
};
REGISTER_COMPONENT(Lamp)

struct Plug : Component {};
REGISTER_COMPONENT(Plug)

struct Wire {
    float length = 0;
    Ref<Plug> end;
    FIELDS(length, end)
};

struct Socket : Component {
    Ref<Plug> plug;
    // Is not filled by itself, even with a matching component beside it.
    OptionalRef<Plug> spare;
    std::vector<Wire> wires;
    FIELDS(plug, spare, wires)
};
REGISTER_COMPONENT(Socket)

class Templates : public support::EngineTest {
protected:
    Templates() {
        // "high" takes its scale of 2 from "raised" and replaces the position, so an object of
        // that style sits at 0 5 0.
        Content::Provide("styles/test.xml", R"(<Styles><Color name="testRed" value="#ff0000"/>
            <Style name="raised" position="0 1 0" scale="2"/><Style name="high" extends="raised" position="0 5 0"/></Styles>)");
        // The "shade" parameter has no default, so its object is left out unless a user of the
        // template sets it. Children given from outside go into "bulb", which is marked as the
        // slot.
        Content::Provide("templates/Lamp.xml", R"(<Object name="Lamp">
            <Param name="title" default="none"/><Param name="shade"/>
            <Lamp bulb="#bulb" label="a {title}" glow="testRed/0.5" points="1 2; 3 4">
              <stages><item seconds="2" mood="Tired" mark="#bulb"/><item/></stages>
            </Lamp>
            <Object id="bulb" style="high" slot="true"/><Object id="shade" if="{shade}"/></Object>)");
    }
};

TEST_F(Templates, EachCopyBindsItsOwnObjects) {
    // An extra copy comes first so that a "#bulb" bound to the wrong copy would show up below.
    Prefab("Lamp").Instantiate();
    const auto lamp = Prefab("Lamp").Instantiate<Lamp>();
    EXPECT_EQ(lamp->bulb->Owner()->Parent(), lamp->Owner());
    EXPECT_EQ(lamp->bulb->LocalPosition(), Vec3(0, 5, 0));
    EXPECT_EQ(lamp->bulb->LocalScale(), Vec3(2));
    // The part after the slash is the alpha of the named colour.
    EXPECT_EQ(lamp->glow, (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(lamp->points, (std::vector<Vec2>{{1, 2}, {3, 4}}));
    ASSERT_EQ(lamp->stages.size(), 2u);
    EXPECT_EQ(int(lamp->stages[0].mood), 5);
    EXPECT_EQ(lamp->stages[0].mark, lamp->bulb->Owner());
    EXPECT_FALSE(lamp->Owner()->Find("shade"));
}

TEST_F(Templates, NestedTemplatesTakeParametersOverridesAndChildren) {
    // "title" and "shade" are parameters, while "glow" is none and passes through to the
    // component. The right copy reaches into the left one with "#left.bulb".
    const auto room = Build(R"(<Object>
        <Use id="left" template="Lamp" title="lantern" shade="true" glow="#00f">
          <Set target="bulb" position="1 1 1"/><Object name="moth"/></Use>
        <Use id="right" template="Lamp"><Set component="Lamp" bulb="#left.bulb"/></Use></Object>)");
    const auto left = room->Find("left")->GetComponent<Lamp>();
    EXPECT_EQ(left->label, "a lantern");
    EXPECT_EQ(left->glow, (Color{0, 0, 1, 1}));
    EXPECT_EQ(left->bulb->LocalPosition(), Vec3(1));
    // The moth was written directly inside Use but hangs below the bulb, the template's slot.
    EXPECT_TRUE(room->Find("left/shade") && room->Find("left/bulb/moth"));
    EXPECT_EQ(room->Find("right")->GetComponent<Lamp>()->bulb, left->bulb);
}

TEST_F(Templates, ASilentReferenceTakesTheOnlyComponentOfItsTypeBesideIt) {
    struct Case {
        std::string attributes, beside;
        std::string boundTo, fault;
    };
    // One plug beside the socket is taken, an explicit reference wins over it, and none or several
    // are faults because there is no single choice.
    const Case cases[] = {
        {"", "<Plug/>", "own", ""},
        {"plug='#child'", "<Plug/>", "child", ""},
        {"", "", "", "plug: not bound"},
        {"", "<Plug/><Plug/>", "", "plug: not bound, and its object has 2 components of the type"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.attributes + each.beside);
        // The child always has a plug of its own, which shows in the cases without one beside the
        // socket that children are not searched.
        const auto socket = Build("<Object name='own'><Socket " + each.attributes + "/>" + each.beside +
                                  "<Object id='child'><Plug/></Object></Object>")
                                ->GetComponent<Socket>();
        if (!each.fault.empty()) ExpectError(each.fault);
        EXPECT_EQ(socket->plug ? socket->plug->Owner()->Name() : "", each.boundTo);
        EXPECT_FALSE(socket->spare);
    }
    const auto wired =
        Build("<Object><Plug/><Socket><wires><item length='2'/></wires></Socket></Object>")->GetComponent<Socket>();
    // References inside list items follow the same rule, measured from the object that holds the
    // component.
    EXPECT_EQ(wired->wires.at(0).end, wired->plug);
}

TEST_F(Templates, FaultsNameTheirFileLineAndField) {
    // The line breaks matter: each faulty element stands on the line that its message must name.
    Build("<Object>\n<Lamp/>\n<Lamp bulb='#nobody' colour='x'/>\n<Lump/>\n<Object scale='1 2'/></Object>");
    ExpectError("test/1.xml:2: bulb: not bound");
    ExpectError("test/1.xml:3: bulb: '#nobody' names no object");
    ExpectError("test/1.xml:3: unknown attribute 'colour'");
    ExpectError("test/1.xml:4: unknown element <Lump>");
    ExpectError("test/1.xml:5: scale: expected 3 numbers");

    Content::Provide("stages.json", "[\n{\"seconds\": 1},\n{\"mood\": \"Sad\",\n\"extra\": 1\n}]");
    // Both entries are kept although the second has a bad value and an unknown field.
    EXPECT_EQ(Asset<std::vector<Stage>>("stages")->size(), 2u);
    ExpectError("stages.json:3: mood: 'Sad' is no Mood");
    ExpectError("stages.json:4: unknown field 'extra'");
}

} // namespace
