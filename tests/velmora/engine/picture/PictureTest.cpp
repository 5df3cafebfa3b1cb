/*
 * Draws frames into a small window, reads the pixels back and compares single points as color
 * text. The fixture holds a window, a renderer, an engine and one canvas; a test adds objects,
 * calls Draw and asks At what can be seen. Pictures come in through TexturePages: a page is asked
 * for while drawing and can show only once it has been brought in. The tests at the end drive that
 * exchange by hand, without drawing. Screen and TexturePages hold state common to all tests, which
 * is why some of them clean up after themselves.
 */
#include "kit/RecordingLog.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Window.h"
#include "velmora/engine/picture/AtlasFile.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/DepthGroup.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/Mask.h"
#include "velmora/engine/picture/Renderer.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/picture/WorldSprite.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

namespace {

constexpr Color red{1, 0, 0, 1};
constexpr Color green{0, 1, 0, 1};
constexpr Color blue{0, 0, 1, 1};

Picture Plain(int width, int height, std::array<std::uint8_t, 4> color) {
	Picture picture{width, height, {}};
	for (int i = 0; i < width * height; ++i) picture.pixels.insert(picture.pixels.end(), color.begin(), color.end());
	return picture;
}

// Draws real frames, off-screen, and looks at single points of them. Points are units of the screen.
class PictureTest : public testing::Test {
protected:
	PictureTest() {
		Catalogue::Open({"content/text"});
		canvas = &Object::Make("Canvas");
		canvas->Add<Canvas>();
	}

	// The object joins its parent first and is then placed by world position, so a test can give
	// screen points whatever the parent's own place or turn.
	template<class T = Image>
	T& Add(Object& parent, Vector2 at, Vector2 size, const Color& tint = {}) {
		Object& object = Object::Make("Thing", &parent);
		auto& rectangle = object.Add<Rectangle>();
		rectangle.SetSize(size);
		object.transform().SetWorldPosition(at);
		auto& graphic = object.Add<T>();
		graphic.SetTint(tint);
		return graphic;
	}
	Mask& AddMask(Object& parent, Vector2 at, Vector2 size, float angle) {
		Object& object = Object::Make("Mask", &parent);
		object.Add<Rectangle>().SetSize(size);
		object.transform().SetWorldPosition(at);
		object.transform().SetAngles({0, 0, angle});
		return object.Add<Mask>();
	}

	void Draw() {
		renderer.DrawScenes();
		// A frame may ask for pages that are not there yet, and the next frame for further ones.
		// The limit ends the loop where some page finds no room.
		for (int attempt = 0; TexturePages::isBusy() && attempt < 20; ++attempt) {
			TexturePages::BringAll();
			renderer.DrawScenes();
		}
		picture = window.ReadPixels();
	}
	// #RRGGBB; "-" where nothing was drawn.
	std::string At(Vector2 point) const {
		// 270 pixels show 1080 units, so a pixel covers 4 units, and rows count from the top:
		// {540, 1500} is column 135, row 105, at byte (105 * 270 + 135) * 4.
		const Vector2 pixel = Screen::ToPixels(point);
		const std::size_t index = static_cast<std::size_t>(pixel.y) * picture.width + static_cast<std::size_t>(pixel.x);
		const auto* parts = &picture.pixels[index * 4];
		const std::string color = Color{parts[0] / 255.0f, parts[1] / 255.0f, parts[2] / 255.0f, 1}.ToText();
		// The empty background has this color, so something drawn in exactly the same one would
		// also read as "-".
		return color == "#1B1238" ? "-" : color;
	}

	// The order matters: the renderer is built on the window, and destruction runs the other way
	// round, with the engine going before both.
	Window window{"Test", 270, 480};
	Renderer renderer{window};
	Engine engine;
	Object* canvas;
	Picture picture;
};

TEST(ScreenTest, FollowsTheWindowsShape) {
	// The width is 1080 units, so 540 by 1200 pixels at 2 units each give a height of 2400. 500 by
	// 1500 would give 3240 and is held at 2520, which fills 1166.67 pixels and leaves 333.33 for
	// two bars. 2160 by 1920 keeps the height of 1920 and shows 540 more units on each side.
	const struct {
		int width, height;
		float screenHeight, left, bar;
	} cases[] = {
		{1080, 1920, 1920, 0, 0}, {540, 1200, 2400, 0, 0}, {500, 1500, 2520, 0, 333.33f / 2}, // pixels above and below
		{2160, 1920, 1920, -540, 0}, // a column in the middle
	};
	for (const auto& each : cases) {
		Screen::Fit(each.width, each.height);
		EXPECT_FLOAT_EQ(Screen::height(), each.screenHeight);
		EXPECT_NEAR(Screen::visible().left, each.left, 0.1f);
		EXPECT_NEAR(Screen::ToPixels({0, Screen::height()}).y, each.bar, 0.5f);
		const Vector2 there = Screen::FromPixels(Screen::ToPixels({100, 1700}));
		EXPECT_NEAR(there.x, 100, 0.1f);
		EXPECT_NEAR(there.y, 1700, 0.1f);
	}
	// The fit outlives this test, so the usual shape is put back for whatever runs next.
	Screen::Fit(1080, 1920);
}

TEST_F(PictureTest, TheWorldShowsTheSameWidthInEveryWindow) {
	Object& eye = Object::Make("Eye");
	eye.transform().SetPosition({0, 7.2f, -5});
	eye.transform().SetAngles({30, 0, 0});
	const auto& camera = eye.Add<Camera>();
	for (const int height : {1920, 2400}) {
		Screen::Fit(1080, height);
		const float shift = static_cast<float>(height - 1920) / 2;
		// The point is about 15.72 deep and 0.765 above the middle of the view, where one unit of
		// the world takes 228 on the screen: 960 + 174 = 1134, and 2 to the side gives 540 - 456 =
		// 84 or 540 + 456 = 996. Extra height is split evenly, so 2400 raises the point by 240 and
		// leaves x alone.
		EXPECT_NEAR(camera.ToScreen({0, 0, 9}).y, 1134 + shift, 1);
		EXPECT_NEAR(camera.ToScreen({-2, 0, 9}).x, 84, 1);
		EXPECT_NEAR(camera.ToScreen({2, 0, 9}).x, 996, 1);
		EXPECT_EQ(camera.ToScreen({2, 0, 9}).z, 0);
	}
	// This is -sin(30°): a positive angle about x looks down.
	EXPECT_NEAR(camera.forward().y, -0.5f, 1e-4f);
}

TEST(WorldPictureTest, WhatStandsOverAFighterDoesSoInEveryWindow) {
	// Widths 200 and 150 are so narrow that bars appear, and 480 leaves room at the sides.
	// Converting a point must agree with the drawing in all of them.
	for (const auto& [width, height] : {std::pair{270, 480}, {200, 480}, {480, 480}, {150, 480}}) {
		Window window("Test", width, height);
		Renderer renderer(window);
		Engine engine;
		Object& eye = Object::Make("Eye");
		eye.transform().SetPosition({0, 7.2f, -5});
		eye.transform().SetAngles({30, 0, 0});
		auto& camera = eye.Add<Camera>();
		Object& fighter = Object::Make("Fighter");
		fighter.transform().SetPosition({-1.9f, 0, 9});
		fighter.Add<WorldSprite>().SetSprite(Sprite::Of(Plain(64, 64, {255, 255, 255, 255})));
		renderer.DrawScenes();
		TexturePages::BringAll();
		renderer.DrawScenes();
		const Picture picture = window.ReadPixels();
		const Vector2 there = Screen::ToPixels(camera.ToScreen(fighter.transform().position()).flat());
		// One byte is enough: red is 255 in the white sprite and 0x1B in the background.
		EXPECT_EQ(
			picture.pixels[(static_cast<std::size_t>(there.y) * picture.width + static_cast<std::size_t>(there.x)) * 4],
			255)
			<< width;
	}
}

TEST_F(PictureTest, TheWorldIsDrawnFromFarToNearAndBehindTheInterface) {
	Object& eye = Object::Make("Eye");
	eye.transform().SetPosition({0, 0, -10});
	eye.Add<Camera>();
	const Sprite white = Sprite::Of(Plain(256, 256, {255, 255, 255, 255}));
	const auto stand = [&](Object* parent, float z, const Color& tint) -> WorldSprite& {
		Object& object = Object::Make("Sprite", parent);
		object.transform().SetPosition({0, 0, z});
		auto& sprite = object.Add<WorldSprite>();
		sprite.SetSprite(white);
		sprite.SetTint(tint);
		return sprite;
	};
	stand(nullptr, 0, red);
	stand(nullptr, 1, green); // farther away, later in the tree
	Draw();
	EXPECT_EQ(At({540, 960}), "#FF0000");

	// A fighter's layers stay together, though one lies deeper than what stands behind it.
	Object& fighter = Object::Make("Fighter");
	fighter.Add<DepthGroup>();
	fighter.transform().SetPosition({0, 0, -0.5f});
	stand(&fighter, 0, green);
	// Its depth is -0.5 + 0.8 = 0.3, behind the red sprite at 0. It still shows, because the group
	// is sorted by the fighter's own -0.5 and its layers are drawn in the order of the tree.
	stand(&fighter, 0.8f, blue);
	Draw();
	EXPECT_EQ(At({540, 960}), "#0000FF");

	Add(*canvas, {540, 960}, {10, 10}, green);
	Draw();
	EXPECT_EQ(At({540, 960}), "#00FF00");
	EXPECT_EQ(At({560, 960}), "#0000FF");
	EXPECT_EQ(renderer.drawCalls(), 1);

	eye.Find<Camera>()->SetEnabled(false);
	Draw();
	EXPECT_EQ(At({560, 960}), "-");
	// With its camera disabled the world is not drawn, but Main must still give a camera that
	// converts points.
	EXPECT_NEAR(Camera::Main()->ToScreen({0, 0, 0}).x, 540, 0.01f);
}

TEST_F(PictureTest, CanvasesLieAboveEachOtherByTheirOrder) {
	Object& upper = Object::Make("Upper");
	upper.Add<Canvas>().SetOrder(5);
	Add(upper, {540, 960}, {100, 100}, red);
	Object& lower = Object::Make("Lower");
	lower.Add<Canvas>().SetOrder(-3);
	Add(lower, {540, 960}, {300, 300}, blue);
	Add(*canvas, {540, 960}, {200, 200}, green);

	// A tooltip deep in the tree, outside of the mask around it.
	auto& mask = AddMask(lower, {100, 100}, {10, 10}, 0);
	Object& tooltip = Object::Make("Tooltip", &mask.object());
	tooltip.Add<Rectangle>();
	auto& own = tooltip.Add<Canvas>();
	own.SetOrder(9);
	Add(tooltip, {540, 960}, {20, 20}, {1, 1, 0, 1});
	Draw();
	EXPECT_EQ(At({540, 960}), "#FF0000") << "cut, and without an order of its own";
	// Until now the order 9 had no effect and the mask cut the tooltip. With an order of its own
	// it leaves the mask and lies above the other canvases.
	own.SetHasOwnOrder(true);
	Draw();
	EXPECT_EQ(At({540, 960}), "#FFFF00");
	EXPECT_EQ(At({580, 960}), "#FF0000");
	EXPECT_EQ(At({630, 960}), "#00FF00");
	EXPECT_EQ(At({680, 960}), "#0000FF");
}

TEST_F(PictureTest, NestedAndTurnedMasksCutExactly) {
	auto& outer = AddMask(*canvas, {540, 960}, {400, 100}, 0);
	auto& inner = AddMask(outer.object(), {540, 960}, {400, 100}, 45);
	Add(inner.object(), {540, 960}, {800, 800}, red);
	for (const float mirrored : {1.0f, -1.0f}) {
		outer.object().transform().SetScale({mirrored, 1, 1});
		Draw();
		EXPECT_EQ(At({540, 960}), "#FF0000");
		// Offset (90, 40) is 40 from the upright mask's middle line and 35 from the turned one's,
		// both within 50. (-90, 40) is 92 from the turned one's, and (60, 60) lies on that line
		// but 60 above the upright one's. Mirroring the outer mask flips the inner one's tilt, so
		// the points change sides.
		EXPECT_EQ(At({540 + mirrored * 90, 1000}), "#FF0000");
		EXPECT_EQ(At({540 - mirrored * 90, 1000}), "-") << "cut by the turned one";
		EXPECT_EQ(At({540 + mirrored * 60, 1020}), "-") << "cut by the upright one";
	}
	// A mask shrunk to nothing has no area left and must hide its content, not let it through.
	outer.object().transform().SetScale(0);
	Draw();
	EXPECT_EQ(At({540, 960}), "-");
}

TEST_F(PictureTest, FilledImagesShowTheirPart) {
	auto& image = Add(*canvas, {540, 960}, {200, 200}, red);
	// Points at the right, top, left and bottom.
	const struct {
		Fill fill;
		bool fromEnd;
		float amount;
		const char* shown;
	} cases[] = {
		{Fill::Horizontal, false, 0.4f, "left"},
		{Fill::Horizontal, true, 0.4f, "right"},
		{Fill::Vertical, false, 0.4f, "bottom"},
		{Fill::Vertical, true, 0.4f, "top"},
		{Fill::Clockwise, false, 0.3f, "right"},
		{Fill::Clockwise, false, 0.6f, "right bottom"},
		{Fill::Counterclockwise, false, 0.8f, "left bottom right"},
		{Fill::Clockwise, false, 2, "right top left bottom"},
		{Fill::Clockwise, false, -1, ""},
	};
	for (const auto& each : cases) {
		// Round fillings start at the top: 0.3 clockwise ends at 108 degrees, just past the right
		// point at 93. Amounts beyond 0 to 1 count as the nearer end, so 2 is full and -1 is
		// empty.
		image.SetFill(each.fill, each.fromEnd);
		image.SetFillAmount(each.amount);
		Draw();
		const std::string_view shown = each.shown;
		const auto expect = [&](const char* name, Vector2 point) {
			EXPECT_EQ(At(point), shown.contains(name) ? "#FF0000" : "-")
				<< static_cast<int>(each.fill) << " " << each.amount << " " << name;
		};
		expect("right", {630, 955});
		expect("left", {450, 955});
		// Where a round filling ends.
		expect("top", {each.fill == Fill::Clockwise ? 530.0f : 550.0f, 1050});
		expect("bottom", {540, 870});
	}
}

TEST_F(PictureTest, LooksChangeThePictureAndKeepTheTint) {
	const Sprite orange = Sprite::Of(Plain(64, 64, {255, 100, 0, 255}));
	Add(*canvas, {540, 960}, {300, 300}, Color::Of(0x000040));
	auto& image = Add(*canvas, {540, 960}, {64, 64}, Color::Of(0xFFFFFF));
	image.SetSprite(orange);
	const auto look = [&](Look look, std::uint32_t tint) {
		image.SetLook(look);
		image.SetTint(Color::Of(tint));
		Draw();
		return At({540, 960});
	};
	EXPECT_EQ(look(Look::Normal, 0xFFFFFF), "#FF6400");
	EXPECT_EQ(look(Look::Normal, 0x80FFFF), "#806400");
	// Grey is 0.299 * 255 + 0.587 * 100 = 135, or 0x87. The tint is multiplied in afterwards, so a
	// blue one keeps only the blue part.
	EXPECT_EQ(look(Look::Greyscale, 0xFFFFFF), "#878787");
	EXPECT_EQ(look(Look::Greyscale, 0x0000FF), "#000087");
	EXPECT_EQ(look(Look::Silhouette, 0x4C4470), "#4C4470");
	// Glow adds the picture to what lies behind it, which brings in the 0x40 of blue.
	EXPECT_EQ(look(Look::Glow, 0xFFFFFF), "#FF6440");
	// Each channel runs from the ink to white: blue is 0 and gives the ink's 0x50, red is 255 and
	// gives 0xFF.
	EXPECT_EQ(look(Look::Inked, 0xFFFFFF), "#FF7950") << "from ink to white";

	image.SetLook(Look::Normal);
	for (const float location : {0.0f, 0.5f, 1.0f}) {
		image.SetShineLocation(location);
		Draw();
		// The two images take one quad each, so any other count means that the shine is drawn. At
		// both ends of its way it must cost nothing.
		EXPECT_EQ(renderer.quadCount() == 2, location != 0.5f) << location;
	}
	Sprite copy = orange;
	// Releasing a copy takes the picture from the image too, which then draws nothing instead of a
	// plain tinted rectangle.
	copy.Release();
	EXPECT_FALSE(image.sprite());
	Draw();
	EXPECT_EQ(At({540, 960}), "#000040");
}

TEST_F(PictureTest, APictureReachesItsVeryEdge) {
	Add(*canvas, {540, 960}, {400, 400}).SetSprite(Sprite::Of(Plain(1, 1, {255, 0, 0, 255})));
	Draw();
	// These points fall into the outermost pixels, such as the one from 340 to 344. Sampling
	// beyond the border would mix in other colors.
	for (const float x : {342.0f, 738.0f})
		for (const float y : {762.0f, 1158.0f}) EXPECT_EQ(At({x, y}), "#FF0000") << x << ", " << y;
}

TEST_F(PictureTest, ALargePictureKeepsItsResolution) {
	constexpr int width = 1100;
	constexpr float zoom = 40;
	Picture stripes = Plain(width, 1, {255, 0, 0, 255});
	for (int column = 0; column < width; column += 2) stripes.pixels[column * 4 + 2] = 255;
	auto& image = Add(*canvas, {540, 960}, {width * zoom, 100});
	image.SetSprite(Sprite::Of(std::move(stripes)));
	for (const int column : {0, 503, 504, 505, 1007, 1008, 1099}) {
		// Brings the middle of the column to 540. The columns tried include both sides of 504 and
		// 1008, so a seam there would show.
		image.object().transform().SetWorldPosition({540 + (width / 2 - column - 0.5f) * zoom, 960});
		Draw();
		// Comparing text works because both have the same length: an even column's "#FF00FF" sorts
		// above the limit, an odd one's "#FF0000" below.
		EXPECT_EQ(At({540, 960}) > "#FF0080", column % 2 == 0) << column;
	}
}

TEST_F(PictureTest, ManyLargePicturesShowAtOnceWhenTheyAreDrawnSmall) {
	constexpr int count = 40;
	for (int i = 0; i < count; ++i) {
		// Steps of 6 give each picture its own color and end at 39 * 6 = 234, still within a byte.
		const auto level = static_cast<std::uint8_t>(i * 6);
		Add(*canvas, {50.0f + static_cast<float>(i) * 25, 960}, {20, 20})
			.SetSprite(Sprite::Of(Plain(600, 20, {255, level, 0, 255})));
	}
	Draw();
	for (int i = 0; i < count; ++i) {
		const Color expected{1, static_cast<float>(i * 6) / 255, 0, 1};
		EXPECT_EQ(At({50.0f + static_cast<float>(i) * 25, 960}), expected.ToText()) << i;
	}
}

TEST_F(PictureTest, PicturesThatFindNoRoomAreReportedAndFollowLater) {
	const RecordingLog log;
	const Sprite red = Sprite::Of(Plain(504, 1, {255, 0, 0, 255}));
	Object& crowd = Object::Make("Crowd", canvas);
	for (int i = 0; i < 4 * TexturePages::LayerCount; ++i)
		Add(crowd, {540, 1500}, {20, 20}).SetSprite(Sprite::Of(Plain(504, 1, {0, 0, 0, 255})));
	Add(*canvas, {540, 960}, {20, 20}).SetSprite(red);
	// The crowd was added first and takes the room, so the red picture is left out. Three frames
	// must bring one warning, not three.
	for (int frame = 0; frame < 3; ++frame) renderer.DrawScenesCompletely();
	EXPECT_EQ(log.Count(LogKind::Warning, "exceed the texture memory"), 1);
	crowd.Destroy();
	Draw();
	EXPECT_EQ(At({540, 960}), "#FF0000");
}

TEST_F(PictureTest, GroupsFadeAllBelowThem) {
	Object& object = Object::Make("Group", canvas);
	object.Add<Rectangle>();
	auto& group = object.Add<Group>();
	Add(object, {540, 960}, {100, 100}, {1, 1, 1, 0.5f});
	group.SetAlpha(1.3f);
	EXPECT_EQ(group.alpha(), 1);
	group.SetAlpha(0.5f);
	// 0.5 * 0.5 leaves 0.25 of white over the background: for red 0.75 * 27 + 0.25 * 255 = 84, or
	// 0x54.
	Draw();
	EXPECT_EQ(At({540, 960}), "#544D6A") << "a quarter of white";
	group.SetAlpha(-0.1f);
	Draw();
	EXPECT_EQ(renderer.quadCount(), 0u);
}

TEST_F(PictureTest, LettersHaveSharpEdgesAndOutlines) {
	// The stroke of a capital I is the only thing in the middle of the line.
	auto& label = Add<Label>(*canvas, {540, 960}, {600, 600}, red);
	label.SetText("I");
	label.SetSize(600);
	label.SetOutline(0.1f, blue);
	Draw();
	const auto edge = [&](const std::string& color) {
		float x = 540;
		while (At({x, 960}) == color) ++x;
		return x;
	};
	const float letter = edge("#FF0000");
	// 5 units are more than a pixel, so this point lies surely beyond the letter's last one.
	const float outline = edge("#FF0000") + 5;
	EXPECT_GT(letter, 550);
	EXPECT_EQ(At({outline, 960}), "#0000FF");
	// The outline is 0.1 of the size 600, or 60 units: 54 is still inside, 72 is not.
	EXPECT_EQ(At({letter + 54, 960}), "#0000FF");
	EXPECT_EQ(At({letter + 72, 960}), "-");

	// Seen through, the face does not show the outline behind it.
	label.SetAlpha(0.5f);
	Draw();
	// Half red over the background gives (255 + 27) / 2 = 141, or 0x8D, and 56 / 2 = 0x1C for
	// blue. An outline showing through would raise the blue.
	EXPECT_EQ(At({540, 960}), "#8D091C");

	label.SetAlpha(1);
	label.SetHasGradient(true);
	label.SetGradient({green, green, blue, blue});
	label.SetVisibleCharacters(1);
	Draw();
	// Multiplied by the red tint, green and blue would both turn black and match, so the gradient
	// has to take the tint's place.
	EXPECT_NE(At({540, 1100}), At({540, 800}));
	label.SetVisibleCharacters(0);
	Draw();
	EXPECT_EQ(renderer.quadCount(), 0u);
}

TEST(TexturePagesTest, WhatIsDrawnSmallTakesTheHalfPageAndKeepsItWhileItGrows) {
	const auto make = [](int side) {
		auto page = std::make_shared<TexturePage>();
		page->side = side;
		page->unpack = [] { return AtlasPage(); };
		return page;
	};
	const auto page = make(512);
	page->half = make(256);
	// The first request returns nothing and only asks for a page; at this scale that is the half
	// one, so the full page stays absent.
	EXPECT_FALSE(TexturePages::UseAtScale(page, 0.4f));
	TexturePages::BringAll();
	EXPECT_EQ(page->state, TexturePage::State::Absent);
	// The half page serves while the full one is on its way, so nothing vanishes as the picture
	// grows.
	EXPECT_EQ(TexturePages::UseAtScale(page, 1), page->half.get());
	TexturePages::BringAll();
	EXPECT_EQ(TexturePages::UseAtScale(page, 1), page.get());
	TexturePages::Drop(*page);
	TexturePages::Drop(*page->half);
}

TEST(TexturePagesTest, ScrollingPastManyPagesDecodesEachOnceAtMost) {
	constexpr int OnScreen = 4;
	std::vector<std::atomic<int>> decoded(100);
	std::vector<std::shared_ptr<TexturePage>> pages;
	for (std::atomic<int>& count : decoded) {
		pages.push_back(std::make_shared<TexturePage>());
		pages.back()->side = TexturePages::LayerSide;
		// Counts, then returns an empty page. The counter is atomic because pages are unpacked by
		// the worker pool.
		pages.back()->unpack = [&count] { return ++count, AtlasPage(); };
	}
	// A fling: all are seen for one frame, and the last ones stay.
	for (const auto& page : pages) TexturePages::Use(page);
	const auto staying = std::span(pages).last(OnScreen);
	for (int frame = 0; frame < 10; ++frame) {
		WorkerPool::WaitUntilIdle(20);
		TexturePages::BringNext();
		for (const auto& page : staying) TexturePages::Use(page);
	}
	for (const auto& page : staying) EXPECT_TRUE(TexturePages::Use(page)) << "they do not queue behind the others";
	// A page seen only in passing was never decoded, since newer requests went first.
	EXPECT_EQ(decoded[50], 0);
	EXPECT_EQ(decoded.back(), 1);

	for (const auto& page : pages) TexturePages::Drop(*page);
}

TEST(TexturePagesTest, TheLongestUnseenPageMakesRoom) {
	std::vector<std::shared_ptr<TexturePage>> pages;
	const auto add = [&] {
		auto page = std::make_shared<TexturePage>();
		page->side = TexturePages::LayerSide;
		page->unpack = [] { return AtlasPage(); };
		pages.push_back(page);
		EXPECT_FALSE(TexturePages::Use(page));
		TexturePages::BringAll();
	};
	while (pages.size() < TexturePages::LayerCount + 2) add();
	// Each page fills a layer, and there are two more pages than layers, so the earliest had to
	// give way. It can be asked for again like a new one.
	EXPECT_TRUE(TexturePages::Use(pages.back()));
	EXPECT_EQ(pages[0]->state, TexturePage::State::Absent);
	EXPECT_FALSE(TexturePages::Use(pages[0]));
	TexturePages::BringAll();
	EXPECT_TRUE(TexturePages::Use(pages[0]));
	// The pages are shared state, so each is dropped before the test lets go of it.
	for (const auto& page : pages) TexturePages::Drop(*page);
}

} // namespace
