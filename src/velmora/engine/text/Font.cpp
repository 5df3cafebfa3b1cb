/*
 * Looks up fonts by name and finds for each character the face that draws it. The list is read
 * from the catalogue on demand, and a font's file is opened only when its face is first needed. A
 * lookup tries the font itself, then the whole list in order, and is cached for low code points.
 */
#include "velmora/engine/text/Font.h"

#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/text/Characters.h"
#include "velmora/engine/text/FontFace.h"
#include "velmora/engine/text/GlyphAtlas.h"

#include <algorithm>
#include <charconv>

namespace velmora {

namespace {

// Expects bare digits without a prefix; text that does not start with a hexadecimal digit gives 0.
std::uint32_t Hexadecimal(std::string_view text) {
	std::uint32_t number = 0;
	std::from_chars(text.data(), text.data() + text.size(), number, 16);
	return number;
}

// Fonts ship with the game and hold for every run of it.
std::vector<std::unique_ptr<Font>>& AllFonts() {
	static auto* fonts = new std::vector<std::unique_ptr<Font>>;
	// An empty list is read again at the next call, so asking before the catalogue has the table
	// does no lasting harm.
	if (!fonts->empty() || !Catalogue::Has("fonts", ".csv")) return *fonts;
	for (const CsvRow& cells : ParseCsv(Catalogue::Read("fonts", ".csv"))) {
		if (cells.size() == 3 && cells[0] != "name")
			fonts->push_back(std::make_unique<Font>(cells[0], cells[1], cells[2]));
	}
	return *fonts;
}

} // namespace

Font::Font(std::string name, std::string file, std::string_view ranges) : name(std::move(name)), file(std::move(file)) {
	for (const std::string& range : Split(ranges, " ")) {
		const auto ends = Split(range, "-");
		// "20-17F" becomes 0x20 to 0x17F, both included. An entry without a dash is skipped, so a
		// single character is written as "41-41".
		if (ends.size() == 2) this->ranges.push_back({Hexadecimal(ends[0]), Hexadecimal(ends[1])});
	}
}

Font::~Font() = default;

Font* Font::Named(std::string_view name) {
	auto& fonts = AllFonts();
	for (const auto& font : fonts)
		if (font->name == name) return font.get();
	Log::Warning("There is no font " + std::string(name) +
		(fonts.empty() ? ", nor any other, so its texts stay invisible: the content needs a fonts.csv" : ""));
	return fonts.empty() ? nullptr : fonts.front().get();
}

const FontFace* Font::face() {
	if (!isOpened) Log::Guard("Opening a font", [this] { face_ = std::make_unique<FontFace>(Path()); });
	// Set even if opening failed, so that an unreadable file is not tried again for every
	// character.
	isOpened = true;
	return face_.get();
}

// The content build copies fonts under their own file names. Without it, the system's file does.
std::string Font::Path() const {
	// Without a slash, rfind gives npos, and adding 1 wraps to 0, which keeps the whole name.
	const std::string own = file.substr(file.rfind('/') + 1);
	const auto dot = own.rfind('.');
	const std::string built = Catalogue::FileOf(own.substr(0, dot), own.substr(dot));
	return built.empty() ? file : built;
}

bool Font::Serves(char32_t character) {
	const auto holds = [character](Range range) { return character >= range.first && character <= range.last; };
	// The ranges come first, so a file is not opened for characters it is not meant to serve.
	return std::ranges::any_of(ranges, holds) && face() && face_->Has(character);
}

const FontFace* Font::For(char32_t character) {
	if (character >= latin.size()) return Find(character);
	// The separate flag is needed because null is also a valid result, namely that no font has the
	// character.
	if (!latinKnown[character]) latin[character] = Find(character);
	latinKnown[character] = true;
	return latin[character];
}

const FontFace* Font::Find(char32_t character) {
	if (Serves(character)) return face();
	for (const auto& other : AllFonts())
		if (other->Serves(character)) return other->face();
	return nullptr;
}

void Font::Prepare(std::string_view letters) {
	if (!face()) return;
	std::vector<FontFace::ShapedGlyph> glyphs;
	ForEachCharacter(letters, [&](char32_t character) {
		// Characters that fall back to another face are left out, as their glyph numbers would
		// mean nothing in this one. Shape appends, so the glyphs add up over the calls.
		if (For(character) == face()) face()->Shape(&character, 1, 0, false, glyphs);
	});
	GlyphAtlas::Prepare(*face(), glyphs);
}

} // namespace velmora
