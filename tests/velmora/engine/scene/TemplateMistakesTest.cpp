/*
 * Feeds small faulty templates to the reader and checks that each mistake is refused with its
 * file, line and cause, and that similar but valid input is accepted. Read wraps the given XML in
 * an object Top, after registering the components and opening the built content in which addresses
 * are looked up. The component Fields offers several kinds of field that can go wrong.
 */
#include "velmora/base/Exception.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/math/Box.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/scene/TemplateRef.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/sound/SoundRef.h"

#include <gmock/gmock.h>

namespace {

struct Fields : Component {
	Ref<Object> part;
	TemplateRef cell;
	SoundRef sound;
	Box reach;

	void List(Members& m) override { m.Optional("part", part)("cell", cell)("sound", sound)("reach", reach); }
};

std::shared_ptr<const Template> Read(const std::string& inside) {
	RegisterEngineComponents();
	ComponentTypes::Add<Fields>("Fields");
	Catalogue::Open({"build/content"});
	const auto base = Template::Read(
		R"(<Object><Object name="Frame"><Object name="Title"/></Object></Object>)", "", {});
	return Template::Read(
		"<Object name='Top'>\n" + inside + "</Object>", "Test.xml", [&](const auto&) { return base; });
}

} // namespace

TEST(TemplateMistakes, AreNamedWithFileAndLine) {
	const std::pair<const char*, const char*> cases[] = {
		{"<Image sprite='nothing'/>", "Image.sprite must be the address of a picture, not \"nothing\""},
		{"<Image tint='inc'/>", "Image.tint must be a colour"},
		{"<Fields/>", "Top.Fields.cell is not set"},
		{"<Fields cell='Nothing'/>", "Fields.cell must be the address of a template"},
		{"<Fields cell='CardFace' sound='nothing'/>", "Fields.sound must be the address of a sound"},
		{"<Fields cell='CardFace' part='Title'/><Object name='A' template='B'/><Object name='C' template='B'/>",
			"Fields.part names Title, which fits Top/A/Frame/Title and Top/C/Frame/Title"},
		{"<Object template='B'><Object name='Frame' template='B'/></Object>", "Frame is inherited, so it cannot"},
		{"<Object template='B'><Object name='Title'/></Object>", "Title is inherited as /Frame/Title"},
	};
	for (const auto& [xml, message] : cases) {
		EXPECT_THAT([&] { Read(xml); },
			testing::ThrowsMessage<FormatException>(testing::HasSubstr(std::string("Test.xml:2: ") + message)));
	}
}

TEST(TemplateMistakes, ADirectChildANamedColourAndABoxAreNone) {
	// Title exists twice, in the inherited Frame and directly under Top. The direct child wins, so
	// this is not the ambiguity that two equally deep matches cause in the test above.
	const auto read = Read("<Fields cell='CardFace' part='Title'><reach size='1 2 3'/></Fields><Image tint='ink/50'/>"
						   "<Object template='B'/><Object name='Title'/>");
	EXPECT_EQ(read->root().Find<Fields>()->part->path(), "Top/Title");
	EXPECT_EQ(read->root().Find<Fields>()->reach.size.z, 3);
	EXPECT_EQ(read->root().Find<Image>()->tint(), Color::Of(0x2E2250, 0.5f));
}
