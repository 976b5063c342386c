/*
 * Builds models from XML text and checks the geometry that comes out, then checks a camera's
 * conversions between screen and world. The markup goes through Build or a Prefab, and the
 * finished mesh is read back from the object's MeshRenderer. Content::Provide registers files
 * under a path before anything refers to them. Shapes are judged by volume, bounds and triangle
 * count instead of by their vertex lists.
 */
#include "support/EngineTest.h"

#include "engine/assets/Content.h"
#include "engine/render/Camera.h"
#include "engine/render/model/Mesh.h"
#include "engine/render/model/MeshRenderer.h"

namespace engine {
namespace {

class ModelTest : public support::EngineTest {
protected:
    std::shared_ptr<const Mesh> MeshOf(const std::string& shapes) {
        return Build("<Model>" + shapes + "</Model>")->GetComponent<MeshRenderer>()->mesh.shared;
    }
};

/// Right only for a closed surface whose faces all look outward, wherever it stands.
float Volume(const Mesh& mesh) {
    // The shift keeps the origin off the planes that the shapes' faces lie in. A face through the
    // origin adds nothing to the sum, so without the shift it could be missing unnoticed.
    const auto corner = [&](size_t i) { return mesh.Vertices()[mesh.Indices()[i]].position + Vec3(1, 2, 3); };
    float volume = 0;
    // Each triangle spans a tetrahedron with the origin, whose signed volume is a sixth of the
    // triple product. Parts outside the solid cancel, and a face wound the wrong way subtracts.
    for (size_t i = 0; i < mesh.Indices().size(); i += 3)
        volume += glm::dot(corner(i), glm::cross(corner(i + 1), corner(i + 2))) / 6;
    return volume;
}

// Four sides on a radius of 1 make a square of area 2, so the cylinder of height 2 holds 4 and the
// cone of height 3 holds 2. In the last case three boxes in a ring, repeated twice and mirrored,
// make 12 unit cubes; the negative scale would turn their faces inwards if the winding did not
// follow it.
TEST_F(ModelTest, EveryShapeIsClosedAndFacesOutward) {
    const std::pair<std::string, float> cases[] = {
        {R"(<Box size="1 2 3"/>)", 6},
        {R"(<Box size="2" bevel=".1"/>)", 7.8853f},
        {R"(<Box size="2 3 2" taper="0"/>)", 4},
        {R"(<Cylinder radius="1" height="2" sides="4"/>)", 4},
        {R"(<Cone radius="1" height="3" sides="4"/>)", 2},
        {R"(<Lathe profile="1 2; 1 0" sides="4"/>)", 4},
        {R"(<Lathe profile="1 0; 2 0; 2 1; 1 1; 1 0" sides="4"/>)", 6},
        {R"(<Sphere radius="1" sides="96"/>)", 4.18f},
        {R"(<Dome radius="1" sides="96"/>)", 2.09f},
        {R"(<Torus radius="1" thickness="1" sides="96"/>)", 3.73f},
        {R"(<Rod from="0 2 0" to="0 0 0" radius="1" sides="4"/>)", 4},
        {R"(<Extrude outline="0 0; 0 2; 1 2; 1 1; 2 1; 2 0" depth="2"/>)", 6},
        {R"(<Extrude outline="0 0; 1 0; 2 0; 2 1; 1 1; 1 2; 0 2" depth="2" plane="zy"/>)", 6},
        {R"(<Group mirror="x" scale="1 -1 1"><Box at="2 0 0" ring="3" repeat="2" step="2 0 0"/></Group>)", 12},
    };
    for (const auto& [shapes, volume] : cases)
        EXPECT_NEAR(Volume(*MeshOf(shapes)), volume, 0.01f) << shapes;
}

TEST_F(ModelTest, ShapesStandAmongChildObjectsAndCopiesShareOneMesh) {
    Content::Provide("models/test/Post.xml", R"(<Model><Box size="1 4 1"/></Model>)");
    Content::Provide("templates/test/Gate.xml", R"(<Model><Include mesh="test/Post" at="3 0 0" mirror="x"/>
        <Model name="Flag"><Box size="9"/></Model></Model>)");
    const Ref<MeshRenderer> gate = Prefab("test/Gate").Instantiate<MeshRenderer>();

    // The post is 1 wide at x = 3, and its mirror image reaches to -3.5. Had the flag's box of 9
    // been merged into this mesh, the minimum would be -4.5.
    EXPECT_EQ(gate->mesh.shared->Min(), Vec3(-3.5f, -2, -0.5f));
    EXPECT_TRUE(gate->Owner()->Find("Flag")->GetComponent<MeshRenderer>()->mesh);
    EXPECT_EQ(gate->mesh.shared, Prefab("test/Gate").Instantiate<MeshRenderer>()->mesh.shared);
}

TEST_F(ModelTest, AFaultyShapeIsReportedAtItsLineAndTheRestIsBuilt) {
    Content::Provide("models/test/Loop.xml", R"(<Model><Include mesh="test/Loop"/></Model>)");
    const auto mesh = MeshOf("<Box/>\n<Sphere sides='2'/>\n<Group><Cube/></Group>\n<Include mesh='test/Loop'/>\n"
                             "<Group colour='#fff'/>");

    // Twelve triangles are one box, so the faulty shapes added nothing.
    EXPECT_EQ(mesh->TriangleCount(), 12);
    ExpectError(":2: sides");
    ExpectError(":3: <Cube>");
    ExpectError("includes itself");
    ExpectError(":5: ");
}

using CameraTest = support::EngineTest;

TEST_F(CameraTest, ConvertsBetweenTheScreenAndALeftHandedWorld) {
    Build(R"(<Object position="0 10 0" rotation="90 90 0"><Camera orthographicSize="4.8"/></Object>)");
    const Ref<Camera> camera = Camera::Main();

    // Looking down with +x at the top of the screen puts +z on the left; a unit is 100 pixels.
    EXPECT_LT(Distance(camera->WorldToScreenPoint({2, 1, 1}), Vec3(170, 680, 9)), 0.01f);
    EXPECT_LT(Distance(camera->ScreenToWorldPoint({170, 680, 9}), Vec3(2, 1, 1)), 0.001f);
    // The ray starts at the camera's height and runs straight down, so going that far along it
    // ends on the ground at y = 0.
    const Ray ray = camera->ScreenPointToRay({170, 680});
    EXPECT_LT(Distance(ray.PointAt(ray.origin.y), Vec3(2, 0, 1)), 0.001f);

    camera->Owner()->Destroy();
    Step();
    EXPECT_FALSE(Camera::Main());
}

} // namespace
} // namespace engine
