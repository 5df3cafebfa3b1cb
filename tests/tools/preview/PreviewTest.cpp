#include "preview/Preview.h"

#include "kit/AppFixture.h"
#include "kit/RecordingLog.h"
#include "preview/Kinds.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/picture/Png.h"

namespace {

class PreviewLong : public AppFixture {
protected:
	Picture Draw(const Kind& kind, const std::string& name) {
		App app = MakePreview(kind, name);
		app.data = folder.path();
		app.picture = Files::Join(folder.path(), "preview.png");
		app.frames = 4;
		app.Run();
		return Png::Read(app.picture);
	}

	RecordingLog log;
};

} // namespace

TEST_F(PreviewLong, EveryKindDrawsSomething) {
	const std::string page = Files::Join(folder.path(), "page.html");
	Files::WriteAllText(page, "<body><p style='width:80%;height:20%;color:red'>Only {{offer-price-1}}</p></body>");
	const std::map<std::string, std::string> samples{{"template", "ButtonGallery"}, {"sprite", "icon-coin"},
		{"figure", "fox:Attack"}, {"scenery", "clover_meadow"}, {"text", "title_victory"}, {"popup", page}};
	const Picture blank = Draw({"nothing", "", [](const std::string&, Object&) {}}, "");
	for (const Kind& kind : Kinds())
		EXPECT_FALSE(Draw(kind, samples.at(kind.name)).pixels == blank.pixels) << kind.name;
	EXPECT_FALSE(log.Has(LogKind::Error) || log.Has(LogKind::Exception));
}
