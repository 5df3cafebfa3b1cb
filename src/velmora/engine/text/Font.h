#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

class FontFace;

// One of the game's fonts, from fonts.csv: a name, its file, and the character ranges that it serves. Other characters
// fall back to the first font of the list that serves them.
class Font {
public:
	// The font with this name, or the first one of the list. Null when the game has no fonts.
	static Font* Named(std::string_view name);

	// The face that renders a character, after fallback; null when no font has it.
	const FontFace* For(char32_t character);
	// Its own face, or null when its file is unreadable.
	const FontFace* face();

	// Rasterizes the glyphs of these characters into the glyph atlas ahead of time, on a worker.
	void Prepare(std::string_view letters);

	Font(std::string name, std::string file, std::string_view ranges);
	~Font();

private:
	struct Range {
		std::uint32_t first;
		std::uint32_t last;
	};

	bool Serves(char32_t character);
	const FontFace* Find(char32_t character);
	std::string Path() const;

	std::string name;
	std::string file;
	std::vector<Range> ranges;
	std::unique_ptr<FontFace> face_;
	bool isOpened = false;

	// Caches the lookups for Latin characters, which make up most texts.
	std::array<const FontFace*, 0x180> latin{};
	std::array<bool, 0x180> latinKnown{};
};

} // namespace velmora
