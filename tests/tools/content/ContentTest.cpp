#include "content/Content.h"

#include "content/Stamps.h"
#include "kit/TestFolder.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/picture/AtlasFile.h"

#include <gtest/gtest.h>

#include <array>
#include <filesystem>

namespace {

using Colour = std::array<int, 4>;

constexpr Colour Red{255, 0, 0, 255};
constexpr Colour Green{0, 255, 0, 255};
constexpr Colour Blue{0, 0, 255, 255};
constexpr Colour Nothing{0, 0, 0, 0};

// A project folder with drawings, and what was built of them.
class ContentTest : public testing::Test {
protected:
	ContentTest() { Write("addresses.csv", "address,file,drawing\n"); }

	void Write(const std::string& file, const std::string& content) {
		Content::WriteFile(project.path() + "/content/" + file, content);
	}
	void Build() { Content::Build(project.path(), built()); }
	std::string built() const { return project.path() + "/built"; }

	// What the build has to say against it.
	std::string Faults() {
		try {
			Build();
		} catch (const Exception& fault) {
			return fault.message();
		}
		return {};
	}

	// The colour at a place of a whole picture, where its empty edges count too.
	Colour ColourAt(const std::string& atlas, const std::string& name, int x, int y) {
		const AtlasFile file = AtlasFile::Open(built() + "/pictures/" + atlas + ".atlas");
		const AtlasRegion* sprite = file.FindSprite(name);
		if (!sprite) return {-1, -1, -1, -1};
		x -= sprite->trimLeft;
		y -= sprite->trimTop;
		if (x < 0 || y < 0 || x >= sprite->width || y >= sprite->height) return Nothing;
		const AtlasPage page = file.ReadPage(sprite->page);
		const std::uint8_t* pixel = page.Level(0) + ((sprite->top + y) * page.side + sprite->left + x) * 4;
		return {pixel[0], pixel[1], pixel[2], pixel[3]};
	}

	TestFolder project;
};

std::string Sheet(const std::string& content) {
	return "<svg xmlns=\"http://www.w3.org/2000/svg\">" + content + "</svg>";
}

// A square body with a tail to its left, both in layers, grown up and as a baby.
std::string Species(
	const std::string& name, const std::string& colour, const std::string& accent, const std::string& weights) {
	std::string text = "<style>.p-" + name + " .m { fill: " + colour + " } .p-" + name + " .a { fill: " + accent +
		" }</style>";
	for (const std::string& id : {name, name + ".baby"}) {
		text += "<g id=\"" + id +
			"\" data-canvas=\"0 0 256 256\" data-ground=\"236\" data-torso=\"128 180 1\" data-weights=\"" + weights +
			"\">";
		for (const auto& [slot, rect] :
			{std::pair{"tail", "x=\"-90\" y=\"-10\" width=\"60\" height=\"20\" class=\"a\""},
				std::pair{"body", "x=\"-30\" y=\"-40\" width=\"60\" height=\"96\" class=\"m\""}}) {
			text += "<g class=\"" + std::string(slot) + " p-" + name +
				"\" font-size=\"6.4\" transform=\"translate(128 180)\"><rect " + rect + "/></g>";
		}
		text += "</g>";
	}
	return Sheet(text);
}

} // namespace

TEST_F(ContentTest, PicturesKeepTheirPlacesAndBorders) {
	Write("things/a.svg", Sheet(R"(
		<g id="dot" data-canvas="10 10 64 64"><rect x="50" y="30" width="8" height="8" fill="#f00"/></g>
		<g id="frame" data-canvas="0 0 32 32" data-scale="2" data-slice="4 5 6 7" data-touch="opaque">
			<rect x="8" y="8" width="8" height="8" fill="#0f0"/></g>)"));
	Write("things/b.svg", Sheet(R"(<g id="both" data-canvas="0 0 64 64"><use href="a.svg#dot"/></g>)"));
	Build();

	EXPECT_EQ(ColourAt("things", "dot", 40, 20), Red);
	EXPECT_EQ(ColourAt("things", "dot", 39, 20), Nothing);
	EXPECT_EQ(ColourAt("things", "both", 50, 30), Red);
	EXPECT_EQ(ColourAt("things", "frame", 16, 31), Green);
	const AtlasFile atlas = AtlasFile::Open(built() + "/pictures/things.atlas");
	const AtlasRegion& frame = *atlas.FindSprite("frame");
	EXPECT_EQ(frame.width, 64) << "a picture that stretches keeps its empty edges";
	EXPECT_EQ(frame.borderBottom, 14);
	EXPECT_TRUE(frame.IsOpaque(17, 17));
	EXPECT_FALSE(frame.IsOpaque(40, 17));
}

TEST_F(ContentTest, MergesTakeEachPartFromWhomItMattersTo) {
	Write("critters/ant.svg", Species("ant", "#f00", "#ff0", "body:1 tail:3"));
	Write("critters/bee.svg", Species("bee", "#00f", "#0f0", "body:2 tail:1"));
	Build();

	// The bee gives the body, the ant its colour and its tail. The whole picture has 1.25 pixels for each unit, and
	// stands in the middle of its canvas, 30 units to the right of the parents.
	EXPECT_EQ(ColourAt("critters/ant_bee", "ant_bee", 158 * 5 / 4, 200 * 5 / 4), Red);
	EXPECT_EQ(ColourAt("critters/ant_bee", "ant_bee", 90 * 5 / 4, 180 * 5 / 4), (Colour{255, 255, 0, 255}));
	EXPECT_EQ(ColourAt("critters/bee", "bee.baby", 128 * 5 / 4, 200 * 5 / 4), Blue);
	const AtlasFile atlas = AtlasFile::Open(built() + "/pictures/critters/ant_bee.atlas");
	const AtlasFigure& figure = *atlas.FindFigure("ant_bee");
	EXPECT_NEAR(figure.FindPart("tail")->jointX, 128 + 30 - 46, 1);
	EXPECT_EQ(atlas.sprites()[figure.FindPart("tail")->sprite].name, "ant_bee.tail");
}

TEST_F(ContentTest, OnlyWhatChangedIsBuiltAgain) {
	const auto timeOf = [this](const char* atlas) {
		return std::filesystem::last_write_time(built() + "/pictures/" + atlas + ".atlas");
	};
	const std::string square = R"(<g id="NAME" data-canvas="0 0 8 8"><rect width="8" height="8" fill="#f00"/></g>)";
	for (const char* name : {"a", "b", "c"})
		Write(std::string(name) + "/x.svg", Sheet(std::string(square).replace(7, 4, name)));
	Build();
	const auto firstA = timeOf("a");
	const auto firstB = timeOf("b");

	Write("b/x.svg", Sheet(std::string(square).replace(7, 4, "fresh")));
	std::filesystem::remove(project.path() + "/content/c/x.svg");
	Build();
	EXPECT_EQ(timeOf("a"), firstA);
	EXPECT_NE(timeOf("b"), firstB);
	EXPECT_FALSE(std::filesystem::exists(built() + "/pictures/c.atlas"));
	EXPECT_EQ(ColourAt("b", "fresh", 4, 4), Red);
}

TEST_F(ContentTest, EveryFaultIsNamed) {
	Write("a/en.json", R"({"hello": "Hello", "bye": "Bye"})");
	Write("a/pt-BR.json", R"({"hello": "Olá"})");
	Write("b/en.json", R"({"hello": "Hi"})");
	Write("b/screen.xml", "<screen>\n<button></screen>");
	Write("b/panel.xml", "<panel sprite=\"look/frame\"/>");
	Write("b/data.json", "{\"a\": }");
	Write("addresses.csv", "address,file,drawing\nsword,,icon-sword\n");
	const std::string faults = Faults();
	for (const char* part : {"\"bye\" has no text in pt-BR", "b/en.json: \"hello\" stands in", "screen.xml: line 2",
			 "data.json", "\"sword,,icon-sword\" leads nowhere", "no picture \"look/frame\""})
		EXPECT_NE(faults.find(part), std::string::npos) << part << " is missing in\n" << faults;
}

TEST_F(ContentTest, AnUnreadableFileIsNamedWithoutAllThatFollowsFromIt) {
	Write("a/en.json", "{\n\"hello\" \"Hello\"}");
	Write("a/pt-BR.json", R"({"hello": "Olá"})");
	Write("look/frames.svg", Sheet("\n\n<g <g/>"));
	Write("a/panel.xml", "<panel sprite=\"look/frame\"/>");
	const std::string faults = Faults();
	for (const char* cause : {"en.json: line 2", "frames.svg: line 3"}) EXPECT_TRUE(faults.contains(cause)) << faults;
	for (const char* effect : {"has no text", "no picture"}) EXPECT_FALSE(faults.contains(effect)) << faults;
}
