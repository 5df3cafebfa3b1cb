/*
 * Holds the table of content kinds and most of the functions that show them. Callers look a kind
 * up by its name and call its function through a pointer, so all of these share one signature, and
 * those that build world content ignore the canvas. Place is the helper that puts a sized
 * rectangle on the canvas for sprites and texts. A name without a sprite ends in an
 * ArgumentException.
 */
#include "preview/Kinds.h"

#include "preview/Figures.h"
#include "preview/PopupPage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/json/Json.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/SceneryStrip.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

namespace {

Object& Place(Object& canvas, const char* name, Vector2 position, Vector2 size) {
	Object& object = Object::Make(name, &canvas);
	auto& rectangle = object.Add<Rectangle>();
	rectangle.SetSize(size);
	rectangle.SetAnchoredPosition(position);
	return object;
}

void ShowTemplate(const std::string& name, Object& canvas) {
	const auto content = Templates::Get(name);
	// Interface templates have a Rectangle and need the canvas as their parent. Anything else is
	// world content and gets no parent.
	const bool isScene = !content->root().Find<Rectangle>();
	content->Instantiate(isScene ? nullptr : &canvas);
}

void ShowSprite(const std::string& name, Object& canvas) {
	const Sprite sprite = Sprite::Find(name);
	if (!sprite) throw ArgumentException("There is no sprite " + name);
	// The smaller ratio keeps the proportions and fits the drawing into 1000 by 1700. Small
	// drawings grow: one of 100 by 100 gets min(10, 17) = 10 and is shown at 1000 by 1000.
	const float scale = std::min<float>(1000 / sprite.width(), 1700 / sprite.height());
	Place(canvas, "Sprite", {}, Vector2{sprite.width(), sprite.height()} * scale).Add<Image>().SetSprite(sprite);
}

// With a few fighters in front, to judge their contrast with the scenery.
void ShowScenery(const std::string& land, Object&) {
	Templates::Get(land)->Instantiate();
	const auto fighter = Templates::Get("FighterFigure");
	const struct {
		const char* critter;
		Vector3 place;
	} fighters[] = {{"fox", {-0.62f, 0, 7.9f}}, {"owl", {-1.5f, 0, 9.9f}}, {"goat", {0.62f, 0, 7.9f}},
		{"octopus", {1.5f, 0, 9.9f}}};
	for (const auto& each : fighters) {
		Object& object = fighter->InstantiateAt(each.place);
		// The same tilt as the preview's camera, so that the flat figures face it squarely.
		object.transform().SetAngles({30, 0, 0});
		// A negative x scale mirrors the fighters on the right, so the two sides look in opposite
		// directions.
		object.transform().SetScale({each.place.x > 0 ? -0.92f : 0.92f, 0.92f, 1});
		object.FindInChildren<Figure>()->SetSprite(Sprite::Find(each.critter));
	}
}

// Shows a localization key in both languages, or any other text in each font size.
void ShowText(const std::string& text, Object& canvas) {
	// Each added line moves this down by 240, which also records whether anything was added.
	float y = 600;
	auto add = [&](const std::string& line, const char* font, float size) {
		auto& label = Place(canvas, "Text", {0, y}, {1000, 200}).Add<Label>();
		label.SetFont(font);
		label.SetSize(size);
		label.SetText(line);
		y -= 240;
	};
	for (const char* language : {"en", "pt-BR"}) {
		const JsonValue texts = JsonValue::Parse(Catalogue::Read(language, ".json"));
		// A language without the key adds no line, so a key known in one language shows one text.
		if (const JsonValue* found = texts.Find(text)) add(found->AsText(), "text", 44);
	}
	// Below 600 means that the text was a key in at least one language. Otherwise it is shown as
	// it stands in the four sizes.
	if (y < 600) return;
	add(text, "title", 96);
	add(text, "text", 72);
	add(text, "text", 38);
	add(text, "text", 24);
}

}  // namespace

const std::vector<Kind>& Kinds() {
	// Built on the first call and kept until the program ends, so callers may hold pointers to its
	// elements, as the command line does.
	static const std::vector<Kind> kinds{
		{"template", "an object template with the sample values that stand in it", &ShowTemplate},
		{"sprite", "a drawing by its address", &ShowSprite},
		{"figure", "a critter or boss in each of its clips, or at moments of one: fox, fox:Attack", &ShowFigure},
		{"scenery", "a land behind the fighters", &ShowScenery},
		{"text", "a text by its key in every language, or any text in every size", &ShowText},
		{"popup", "an HTML file as the native popup view draws it", &ShowPopupPage},
	};
	return kinds;
}
