/*
 * Checks what a draw list makes of quads, sprites, glyphs and clips by looking at its batches,
 * indices and vertices, without drawing. It also covers the measuring of SVG sprites and the
 * encoding of bitmaps, where small pictures with known colours reveal a flipped or shifted image.
 */
#include "support/EngineTest.h"

#include "engine/assets/Content.h"
#include "engine/render/DrawList.h"
#include "engine/render/Texture.h"

namespace engine {
namespace {

using DrawListTest = support::EngineTest;

// Takes the smallest and largest corner of all vertices. Only meaningful for a list that has some,
// since otherwise the start values remain.
Rect BoundsOf(const DrawList& list) {
    Vec2 low(1e9f);
    Vec2 high(-1e9f);
    for (const DrawList::Vertex& vertex : list.Vertices()) {
        low = glm::min(low, Vec2(vertex.position));
        high = glm::max(high, Vec2(vertex.position));
    }
    return Rect::FromCorners(glm::round(low), glm::round(high));
}

TEST_F(DrawListTest, ArtGlyphsAndClipsShareADrawCallAndATextureTakesItsOwn) {
    DrawList list;
    list.AddQuad({}, {0, 0, 10, 10}, Color::White());
    list.PushClip({0, 0, 5, 5});
    list.AddSliced(Sprite("fx/bar"), {0, 0, 100, 20}, Color::White());
    list.AddGlyph(Sprite::FromBitmap(Bitmap(8, 8)), {0, 0, 8, 8}, {});
    list.PopClip();
    // Clips cut the geometry itself, so they do not split the batch as a change of texture does.
    EXPECT_EQ(list.Batches().size(), 1u);

    list.AddQuad(Sprite::FromTexture(Texture::Create(2, 2)), {0, 0, 10, 10}, Color::White());
    EXPECT_EQ(list.Batches().size(), 2u);
}

TEST_F(DrawListTest, NestedClipsCutInTheSpaceTheyWerePushedIn) {
    // Maps x to 100 - 2x and y to 2y, so the first clip covers x 60 to 100 and y 0 to 40.
    const Mat4 mirroredAndMoved{{-2, 0, 0, 0}, {0, 2, 0, 0}, {0, 0, 1, 0}, {100, 0, 0, 1}};
    DrawList list;
    list.SetTransform(mirroredAndMoved);
    list.PushClip({0, 0, 20, 20});
    list.SetTransform(Mat4(1));
    list.PushClip({0, 10, 80, 500});
    list.AddQuad({}, {200, 200, 10, 10}, Color::White());
    // A quad wholly outside the clip adds no triangles.
    EXPECT_TRUE(list.Indices().empty());

    list.AddQuad({}, {0, 0, 128, 128}, Color::White());
    // The second clip, pushed without a transform, spans x 0 to 80 and y from 10. What both share
    // is x 60 to 80 and y 10 to 40.
    EXPECT_EQ(BoundsOf(list), (Rect{60, 10, 20, 30}));
}

TEST_F(DrawListTest, ASpriteIsMeasuredFromItsSvgAndAMissingOneIsAContentFault) {
    Content::Provide("art/test/slab.svg", R"(<svg width="120" height="80" data-slice="1 2 3 4"/>)");
    EXPECT_EQ(Sprite("test/slab").Size(), Vec2(120, 80));
    EXPECT_EQ(Sprite("test/slab").Borders().bottom, 4);

    Build(R"(<Object><SpriteRenderer sprite="test/none"/><SpriteRenderer sprite="model:test/none"/></Object>)");
    ExpectError("\"test/none\"");
    ExpectError("\"model:test/none\"");
}

TEST(Bitmap, SurvivesEncodingTheRightWayUpAndRefusesOtherBytes) {
    Bitmap picture(16, 32, {0, 0, 255, 255});
    // The offset cuts off part of the red square, which covers rows 0 to 15 across the full width.
    // Row 16 stays blue, so a picture turned upside down would swap the two pixels checked below.
    picture.Paste(Bitmap(20, 20, {255, 0, 0, 255}), -2, -4);

    const Bitmap png = Bitmap::Decode(picture.EncodePng()).value();
    EXPECT_EQ(png.At(15, 15), (Pixel{255, 0, 0, 255}));
    EXPECT_EQ(png.At(15, 16), (Pixel{0, 0, 255, 255}));
    // JPEG loses detail, hence a lower bound in place of an exact colour.
    EXPECT_GT(Bitmap::Decode(picture.EncodeJpeg()).value().At(4, 4).r, 240);
    EXPECT_FALSE(Bitmap::Decode("not a picture"));
    // The first 40 bytes begin like a PNG but break off, which must count as a failure too.
    EXPECT_FALSE(Bitmap::Decode(picture.EncodePng().substr(0, 40)));
}

} // namespace
} // namespace engine
