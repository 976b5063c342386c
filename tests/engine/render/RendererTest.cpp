/*
 * Renders small scenes with GL and checks single pixels, draw calls and triangle counts. A test
 * builds its scene from XML or sets a screen painter, then captures a frame, and Renderer::Stats
 * tells about the frame captured last. With ten pixels to the unit and the origin at pixel (50,
 * 50), a world position x lies at pixel 50 + 10x, and y counts upwards. Most scenes use glow="1"
 * so that expected colours can be exact.
 */
#include "support/EngineTest.h"

#include "engine/assets/Content.h"
#include "engine/render/Atlas.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/model/SurfaceCoat.h"
#include "engine/render/world/SkyImage.h"

namespace engine {
namespace {

constexpr Pixel kRed{255, 0, 0, 255};
constexpr Pixel kGreen{0, 255, 0, 255};
constexpr Pixel kBlue{0, 0, 255, 255};
constexpr Pixel kBlack{0, 0, 0, 255};
constexpr Pixel kWhite{255, 255, 255, 255};

/// A screen of 100 by 100 pixels, ten to the unit, that looks along +z at the origin.
class RendererTest : public support::EngineTest {
protected:
    // No picture is saved: naming a folder is what asks for GL.
    RendererTest() : EngineTest({.width = 100, .height = 100, .shotsFolder = "unused"}) { AddCamera(); }
    // The painter is held by the Renderer, not by the test, and some painters refer to a test's
    // local variables. Clearing it keeps them from being called after those are gone.
    ~RendererTest() override { Renderer::SetScreenPainter({}); }

    // Stands at z = -9, so of two things in line the one with the smaller z is in front. The
    // background is black, which is what the tests expect wherever nothing is drawn.
    Ref<Camera> AddCamera() {
        return Build(R"(<Object position="0 0 -9"><Camera backgroundColor="#000"/></Object>)")->GetComponent<Camera>();
    }
    // Captures a new frame on each call, so a change made between two calls shows without a Step.
    // Compare several pixels of one Bitmap where the cost of a capture matters.
    static Pixel At(int x, int y) { return Renderer::CaptureFrame().At(x, y); }
};

TEST_F(RendererTest, CopiesOfAMeshAreOneCallAndEachKeepsItsOwnLook) {
    Content::Provide("models/test/Cube.xml",
                     R"(<Model><Box size="2" color="accent" glow="1" finish="Plain"/></Model>)");
    // The first cube takes its accent from the parent, the second stands behind it with an accent
    // of its own, and the third flashes blue. The fourth is out of view and the fifth, which would
    // fill the centre, is inactive.
    Build(R"(<Model accent="#f00">
        <Model mesh="test/Cube" position="3 3 0"/>
        <Model mesh="test/Cube" position="3 3 4" accent="#0f0"/>
        <Model mesh="test/Cube" position="-3 3 0" flash="1" flashColor="#00f"/>
        <Model mesh="test/Cube" position="50 0 0"/>
        <Model mesh="test/Cube" active="false"/>
    </Model>)");

    EXPECT_EQ(At(80, 80), kRed);
    EXPECT_EQ(At(20, 80), kBlue);
    EXPECT_EQ(At(50, 50), kBlack);
    EXPECT_EQ(Renderer::Stats().drawCalls, 1);
    // Three cubes of 12 triangles: the hidden one behind is still counted, the one out of view and
    // the inactive one are not.
    EXPECT_EQ(Renderer::Stats().triangles, 36);
}

TEST_F(RendererTest, ManyDistinctMeshesAreMergedAndLookTheSame) {
    Build(R"(<Model rotation="20 30 0" scale="6 3 5" accent="#f84" color="#cfc"><Box color="accent"/></Model>)");
    // Taken before the spheres are added, as the picture to compare with.
    const Bitmap alone = Renderer::CaptureFrame();
    for (int i = 0; i < 120; ++i)
        Build("<Model><Sphere/></Model>");
    const Bitmap crowded = Renderer::CaptureFrame();

    // With 121 models in the scene, fewer than 50 calls are possible only if several models go
    // into one.
    EXPECT_LT(Renderer::Stats().drawCalls, 50);
    // Samples the diagonal across the box. The tolerance leaves room for rounding but not for a
    // wrong tint, turn or light.
    for (int place = 20; place < 80; place += 5) {
        EXPECT_NEAR(crowded.At(place, place).r, alone.At(place, place).r, 3);
        EXPECT_NEAR(crowded.At(place, place).g, alone.At(place, place).g, 3);
    }
}

TEST_F(RendererTest, AShadowFallsOnlyOnTheGroundAndNeverTwice) {
    // This later camera is the one whose picture is captured. It looks straight down, so x runs to
    // the right and z upwards on the screen, and its blue background tells bare space from ground.
    Build(R"(<Object position="0 20 0" rotation="90 0 0"><Camera backgroundColor="#00f"/></Object>)");
    Build(R"(<Model><Box at="0 -.5 0" size="6 1 10" glow="1" finish="Ground"/></Model>)");
    const std::string pillar = R"(<Model><Box at="0 3 0" size="2 6 2"/></Model>)";
    Build(pillar);
    // The ground covers columns 20 to 80 and the pillar columns 40 to 60, so this pixel is ground
    // just to the right of the pillar.
    const Pixel shaded = At(70, 58);

    EXPECT_LT(shaded.r, 220);
    EXPECT_EQ(At(30, 58), kWhite);
    // Column 88 lies beyond the edge of the ground, where a shadow has nothing to fall on.
    EXPECT_EQ(At(88, 65), kBlue);
    // A second pillar in the same place casts the same shadow again, which must not darken the
    // ground further.
    Build(pillar);
    EXPECT_EQ(At(70, 58), shaded);
}

TEST_F(RendererTest, ShadowsFallTheWayThatTheLightGoes) {
    Build(R"(<Object position="0 20 0" rotation="90 0 0"><Camera/></Object>)");
    Build(R"(<Model><Box at="0 -.5 0" size="10 1 10" glow="1" finish="Ground"/></Model>)");
    Build(R"(<Model><Box at="0 1.5 0" size="2 3 2"/></Model>)");
    // At 45 degrees the pillar of height 3 throws a shadow 3 long, from x = -1 to -4, and pixel 25
    // is x = -2.5. At 0 degrees the light runs level with the ground, where a length reckoned from
    // the slope would have no limit.
    for (const float height : {45.0f, 0.0f}) {
        // A turn of 270 degrees points the light towards -x, so the left side is shaded and the
        // right side stays white.
        Camera::Main()->lightRotation = Euler(height, 270, 0);
        EXPECT_LT(At(25, 50).r, 220);
        EXPECT_EQ(At(75, 50), kWhite);
    }
}

TEST_F(RendererTest, ACoatRunsOnThroughTheWorldOrTurnsWithItsModel) {
    Build(R"(<Object position="0 20 0" rotation="90 0 0"><Camera/></Object>)");
    const auto slab = Build(R"(<Model rotation="0 180 0"><Box size="10 1 10" glow="1" finish="Plain"/></Model>)");
    // Only the left half is filled, so a layer masked with it colours one half of each repeat and
    // leaves the other as it was.
    Bitmap leftHalf(64, 64);
    leftHalf.Paste(Bitmap(32, 64, kWhite), 0, 0);
    const Sprite mask = Sprite::FromBitmap(leftHalf);
    // The number is repeats per unit: 0.1 spreads the mask over ten units, the width of the slab,
    // and 0.2 over five. Blue lies over red, and the layer with an empty sprite shows no green at
    // all.
    const std::array<SurfaceCoat::Layer, 3> layers{
        {{mask, kRed.ToColor(), 0.1f}, {Sprite(), kGreen.ToColor()}, {mask, kBlue.ToColor(), 0.2f}}};
    const auto stripes = [&](SurfaceCoat::Space space) {
        slab->GetComponent<MeshRenderer>()->coat = std::make_shared<SurfaceCoat>(space, layers);
        return std::array{At(12, 50), At(37, 50), At(62, 50), At(87, 50)};
    };

    EXPECT_EQ(stripes(SurfaceCoat::Space::World), (std::array{kRed, kBlue, kWhite, kBlue}));
    // The slab is turned by 180 degrees, so a coat that turns with it shows the world's stripes in
    // reverse order.
    EXPECT_EQ(stripes(SurfaceCoat::Space::Model), (std::array{kBlue, kWhite, kBlue, kRed}));
}

TEST_F(RendererTest, TheSkyPictureHangsFromTheTopBehindEverythingAtAnyZoom) {
    // The picture is twice as wide as high. Fitted to the screen's width of 100 it is 50 high, and
    // its lower edge lies at row 50, between the samples at 53 and 47.
    Build("<Object><SkyImage/></Object>")->GetComponent<SkyImage>()->SetSprite(Sprite::FromBitmap(Bitmap(8, 4, kBlue)));
    // Far away at z = 150, yet it must still cover the sky.
    Build(R"(<Model position="0 0 150"><Box size="1 99 1" color="#f00" glow="1" finish="Plain"/></Model>)");
    // Zooming changes the size of the red box but must leave the sky where it is.
    for (const float size : {5.0f, 12.0f}) {
        Camera::Main()->orthographicSize = size;
        EXPECT_EQ((std::array{At(2, 98), At(98, 53), At(98, 47), At(50, 90)}),
                  (std::array{kBlue, kBlue, kBlack, kRed}));
    }
}

TEST_F(RendererTest, ABarThatWouldCoverAnotherIsLeftOutUnlessItIsLarger) {
    Build(R"(<Object position="0 0 1"><BarRenderer size="4 2" fillColor="#f00"/></Object>)");
    // Nearer to the camera and of the same size as the red bar, so drawing it would hide most of
    // that one; it is left out.
    Build(R"(<Object position=".5 0 0"><BarRenderer size="4 2" fillColor="#0f0"/></Object>)");
    EXPECT_EQ(At(50, 50), kRed);

    // This one is wider than the bars behind it, and so it is drawn over them.
    Build(R"(<Object position="0 0 -1"><BarRenderer size="6 2" fillColor="#00f"/></Object>)");
    EXPECT_EQ(At(50, 50), kBlue);
}

TEST_F(RendererTest, AModelIsFilledFromBelowFadedAndSeenWhenMirrored) {
    // A negative scale reverses the winding of the faces, which must not make them vanish. The box
    // reaches from y = -4 to 4, so a fill of one half ends at row 50.
    const auto model = Build(R"(<Model scale="-1 1 1" fill=".5"><Box size="8" glow="1" bands="#0f0"/></Model>)")
                           ->GetComponent<MeshRenderer>();
    EXPECT_EQ(At(50, 45), kGreen);
    EXPECT_EQ(At(50, 55), kBlack);

    model->color.a = 0.5f;
    // Half of 255 over a black background gives about 128.
    EXPECT_NEAR(At(50, 45).g, 128, 2);
}

TEST_F(RendererTest, TheStencilKeepsASpriteInsideWhatWroteIt) {
    // The box covers columns 30 to 70 and the sprite starts at column 50, so only columns 50 to 70
    // may show red.
    Build(R"(<Object>
        <Model stencil="Write"><Box size="4" glow="1"/></Model>
        <Object position="4 0 -5"><SpriteRenderer size="8" color="#f00" stencil="Inside"/></Object>
    </Object>)");

    EXPECT_EQ(At(40, 50), kWhite);
    EXPECT_EQ(At(60, 50), kRed);
    EXPECT_EQ(At(80, 50), kBlack);
}

TEST_F(RendererTest, MasksNestAndLeaveNothingBehind) {
    Renderer::SetScreenPainter([](DrawList& list) {
        // What is drawn between BeginMask and EndMask shapes the mask instead of showing. The mask
        // then holds until its PopMask, so each call here needs one.
        const auto mask = [&](const Rect& rect) {
            list.BeginMask();
            list.AddQuad({}, rect, Color::White());
            list.EndMask();
        };
        mask({0, 0, 50, 100});
        // Set inside the first mask, so what follows is limited to the part they share, the lower
        // left quarter.
        mask({0, 0, 100, 50});
        list.AddQuad({}, {0, 0, 100, 100}, kRed.ToColor());
        list.PopMask();
        list.PopMask();
        // If the two masks above were not fully undone, this quarter, which lies outside both,
        // would stay black.
        mask({50, 50, 50, 50});
        list.AddQuad({}, {0, 0, 100, 100}, kGreen.ToColor());
        list.PopMask();
    });

    EXPECT_EQ(At(25, 25), kRed);
    EXPECT_EQ(At(75, 75), kGreen);
    EXPECT_EQ(At(25, 75), kBlack);
    EXPECT_EQ(At(75, 25), kBlack);
}

TEST_F(RendererTest, TexturesPortraitsAndCameraTargetsShowInTheInterfaceAlsoAfterARestart) {
    const auto written = Texture::Create(1, 1, kRed);
    const auto target = Texture::CreateRenderTarget(8, 8);
    Content::Provide("templates/test/Ball.xml", R"(<Model position="7 7 7"><Sphere color="#00f" glow="1"/></Model>)");
    // Captures by value, so the painter shares ownership of both textures and can be set again
    // after the restart.
    const auto paint = [=](DrawList& list) {
        list.AddQuad(Sprite::FromTexture(written), {0, 0, 50, 50}, Color::White());
        list.AddQuad(Sprite::FromTexture(target), {50, 0, 50, 50}, Color::White());
        list.AddQuad(Sprite("fx/dot"), {0, 50, 50, 50}, Color::White());
        // The condition lets the same painter run when the template is not there.
        if (Prefab("test/Ball").Exists()) list.AddQuad(Sprite("model:test/Ball"), {50, 50, 50, 50}, Color::White());
    };
    Renderer::SetScreenPainter(paint);
    const Ref<Camera> second = AddCamera();
    second->targetTexture = target;
    second->backgroundColor = kGreen.ToColor();

    EXPECT_EQ(At(25, 25), kRed);
    EXPECT_EQ(At(75, 25), kGreen);
    // The ball stands at 7 7 7 in its template and still appears in the middle of its portrait.
    EXPECT_EQ(At(75, 75), kBlue);
    // The sphere does not reach the corner of its portrait, and the black of the main camera shows
    // through there.
    EXPECT_EQ(At(98, 98), kBlack);
    written->SetPixel(0, 0, kBlue.ToColor());
    EXPECT_EQ(At(25, 25), kBlue);

    Restart();
    Renderer::SetScreenPainter(paint);
    // The colour set by SetPixel comes back after the restart, not the one that the texture was
    // created with.
    EXPECT_EQ(At(25, 25), kBlue);
    EXPECT_EQ(At(25, 75), kWhite);
}

TEST_F(RendererTest, PicturesShareADrawCallInWhicheverLayerTheyLie) {
    // Each fills a layer of the atlas, which has 14.
    const auto colorOf = [](int index) { return Pixel{static_cast<uint8_t>(10 * index), 0, 255, 255}; };
    std::vector<Sprite> pictures;
    for (int i = 0; i < 20; ++i)
        pictures.push_back(Sprite::FromBitmap(Bitmap(1000, 1000, colorOf(i))));
    const auto drawCallsFor = [&](int first, int end) {
        // The range is captured by value because the painter is called again after this function
        // has returned.
        Renderer::SetScreenPainter([&, first, end](DrawList& list) {
            for (int i = first; i < end; ++i)
                list.AddQuad(pictures[i], {5.0f * i, 0, 5, 100}, Color::White());
        });
        Step();
        const Bitmap frame = Renderer::CaptureFrame();
        for (int i = first; i < end; ++i)
            EXPECT_EQ(frame.At(5 * i + 2, 50), colorOf(i)) << i;
        return Renderer::Stats().drawCalls;
    };

    // Twelve pictures fit. The next range keeps four of them and brings eight new ones, which
    // makes 20 in all, so layers that are no longer drawn have to be given up.
    EXPECT_EQ(drawCallsFor(0, 12), 1);
    EXPECT_EQ(drawCallsFor(8, 20), 1);
    EXPECT_EQ(drawCallsFor(0, 12), 1);
    // What finds no room is drawn all the same, and finds it in the next scene.
    EXPECT_GT(drawCallsFor(0, 20), 1);
    Atlas::Shared().BeginScene();
    EXPECT_EQ(drawCallsFor(8, 20), 1);
}

TEST_F(RendererTest, ALoweredResolutionKeepsTheScreensCoordinates) {
    Renderer::SetScreenPainter([](DrawList& list) { list.AddQuad({}, {80, 80, 20, 20}, Color::White()); });
    Renderer::SetRenderResolution(50, 50);

    EXPECT_EQ(Renderer::CaptureFrame().Width(), 50);
    // Pixel 45 of 50 is 90 on the screen of 100, inside the square from 80 to 100.
    EXPECT_EQ(At(45, 45), kWhite);
    // A camera's own capture leaves out what the screen painter draws.
    EXPECT_EQ(Camera::Main()->Capture(50, 50).At(45, 45), kBlack);
}

TEST_F(RendererTest, RowsThatAreCapturedApartMakeUpTheWholePicture) {
    const Ref<Camera> camera = Camera::Main();
    camera->horizonColor = Color::White();
    Build("<Object><SkyImage/></Object>")->GetComponent<SkyImage>()->SetSprite(Sprite::FromBitmap(Bitmap(8, 2, kBlue)));
    Build(R"(<Model rotation="20 30 0"><Box size="5 5 5" color="#f84"/></Model>)");
    const Bitmap whole = camera->Capture(100, 100);
    for (const int strip : {0, 1, 2, 3}) {
        // The rows are given as fractions of the height from the bottom: strip 1 is 0.25 to 0.5,
        // rows 25 to 49 of the whole.
        const Bitmap rows = camera->CaptureRows(100, 100, Vec2(strip, strip + 1) / 4.0f);
        ASSERT_EQ(rows.Height(), 25);
        for (int y = 0; y < 25; y += 3) {
            // Column 50 crosses the box and column 3 only the background, where a sky placed by
            // the strip's height instead of the picture's would differ.
            EXPECT_NEAR(rows.At(50, y).r, whole.At(50, 25 * strip + y).r, 1);
            EXPECT_NEAR(rows.At(3, y).g, whole.At(3, 25 * strip + y).g, 1);
        }
    }
}

} // namespace
} // namespace engine
