/*
 * Writes an atlas with a figure of two parts, draws it through a canvas and compares the middles
 * of the quads with places worked out by hand. Places are relative to the figure's feet, with y
 * upwards, while the atlas counts from the top left. Values set through Keyed last until Rest puts
 * them back.
 */
#include "velmora/engine/motion/Figure.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/picture/AtlasFile.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/SceneDrawing.h"
#include "velmora/engine/picture/TexturePage.h"

#include <gtest/gtest.h>

namespace {

// A snowman on a canvas of 100 x 100: a body with a head above it, which turns about its neck.
class FigureTest : public testing::Test {
protected:
	FigureTest() {
		const auto sprite = [](const char* name, std::uint16_t left, std::uint16_t top, std::uint16_t width,
								std::uint16_t height) {
			AtlasRegion made;
			made.name = name;
			made.width = width;
			made.height = height;
			made.trimLeft = static_cast<std::int16_t>(left);
			made.trimTop = static_cast<std::int16_t>(top);
			made.fullWidth = made.fullHeight = 100;
			// The pivot is a share of the height from below: 100 - 0.1 * 100 = 90.
			made.pivotY = 0.1f; // its ground lies 90 below the top
			return made;
		};
		AtlasFigure figure{
			.name = "snowman", .width = 100, .height = 100, .ground = 90, .parts = {}, .eyes = {}, .mouths = {}};
		// The last two numbers are the joint on the canvas. The neck at 40 lies 50 above the
		// ground at 90.
		figure.parts = {{"torso", 1, 50, 90}, {"head", 2, 50, 40}};
		AtlasPage page;
		page.side = 256;
		page.pixels.resize(page.LevelOffset(1));
		AtlasFile::Save(folder.path() + "/snowman.atlas",
			{sprite("snowman", 0, 0, 100, 100), sprite("snowman.body", 20, 40, 60, 50),
				sprite("snowman.head", 40, 20, 20, 20)},
			{figure}, {page});
		Catalogue::Open({folder.path()});
		object.SetParent(&canvas);
		object.transform().SetWorldPosition({500, 500, 0});
		// Needs this->, because the local AtlasFigure hides the member of the same name.
		this->figure.SetSprite(Sprite::Find("snowman"));
	}

	// The middle of each quad, in the order of drawing.
	std::vector<Vector2> Draw() {
		scenes.Paint(painter);
		TexturePages::BringAll();
		scenes.Paint(painter);
		std::vector<Vector2> middles;
		for (std::size_t i = 0; i < painter.quadCount() * 4; i += 4) {
			const PaintVertex* quad = &painter.vertices()[i];
			middles.push_back({(quad[0].x + quad[2].x) / 2 - 500, (quad[0].y + quad[2].y) / 2 - 500});
		}
		return middles;
	}
	static void ExpectNear(Vector2 place, Vector2 wanted) {
		EXPECT_NEAR(place.x, wanted.x, 0.01f);
		EXPECT_NEAR(place.y, wanted.y, 0.01f);
	}

	TestFolder folder;
	Engine engine;
	Painter painter;
	SceneDrawing scenes;
	Object& canvas = Object::Make("Canvas");
	// The comma gives the canvas object its Canvas before the figure's object is made; the members
	// depend on this order of declaration.
	Object& object = (canvas.Add<Canvas>(), Object::Make("Figure"));
	Figure& figure = object.Add<Figure>();
};

TEST_F(FigureTest, PartsTurnAboutTheirJointsAndAllAboutTheFeet) {
	auto drawn = Draw();
	ASSERT_EQ(drawn.size(), 2u);
	// The body's middle is 40 + 50 / 2 = 65 from the top, so 25 above the ground; the head's is
	// 30, so 60 above it.
	ExpectNear(drawn[0], {0, 25});
	ExpectNear(drawn[1], {0, 60});

	*figure.Keyed("head", KeyedValue::Angle) = 90;
	// The head's middle is 10 above the neck. A quarter turn to the left lays it 10 to the left,
	// at the neck's height of 50.
	ExpectNear(Draw()[1], {-10, 50});
	*figure.Keyed("", KeyedValue::ScaleY) = 2;
	*figure.Keyed("", KeyedValue::X) = 7;
	drawn = Draw();
	ExpectNear(drawn[0], {7, 50});
	ExpectNear(drawn[1], {-3, 100});

	figure.Rest();
	ExpectNear(Draw()[1], {0, 60});
	EXPECT_EQ(figure.Keyed("tail", KeyedValue::Angle), nullptr);
}

TEST_F(FigureTest, FadesFromBehindSoThatNothingShowsThrough) {
	*figure.Keyed("", KeyedValue::Alpha) = 0.5f;
	Draw();
	// The top byte is alpha. At half, the body behind has gone wholly while the head, from vertex
	// 4 on, is still solid.
	EXPECT_EQ(painter.vertices()[0].color >> 24, 0u);
	EXPECT_EQ(painter.vertices()[4].color >> 24, 255u);
}

} // namespace
