/*
 * Opens a font file with two libraries: FreeType tells which characters it has and draws glyphs,
 * HarfBuzz chooses and places them. Shape yields glyph numbers, which Draw takes, and measures in
 * ems, independent of the pixel size. Both are const, yet they reuse the face's one buffer and one
 * glyph slot, so calls of the same method on one face must not overlap.
 */
#include "velmora/engine/text/FontFace.h"

#include "velmora/base/Exception.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H
#include <hb-ot.h>

namespace velmora {

namespace {

FT_Library Library() {
	// Made at the first call and kept. If that throws, the next call tries again.
	static const FT_Library library = [] {
		FT_Library made = nullptr;
		if (FT_Init_FreeType(&made)) throw InvalidOperationException("The letters cannot be drawn");
		return made;
	}();
	return library;
}

} // namespace

struct FontFace::Parts {
	FT_Face face = nullptr;
	hb_font_t* font = nullptr;
	hb_buffer_t* buffer = nullptr;
	float unit = 1; // one font unit, in ems
};

FontFace::FontFace(const std::string& path) : parts(std::make_unique<Parts>()) {
	// A failure here skips the destructor, but no handle has been made yet that would need it.
	if (FT_New_Face(Library(), path.c_str(), 0, &parts->face))
		throw FormatException("The file " + path + " is no font");
	hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
	hb_face_t* face = hb_face_create(blob, 0);
	parts->font = hb_font_create(face);
	parts->buffer = hb_buffer_create();
	// At 1000 units per em an advance of 600 becomes 0.6 em.
	parts->unit = 1 / static_cast<float>(hb_face_get_upem(face));
	// The font holds its own reference to the face, and the face to the blob, so only the local
	// references end here.
	hb_face_destroy(face);
	hb_blob_destroy(blob);
	const auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(parts->face, FT_SFNT_OS2));
	// The table has a capital height only from its version 2 on; otherwise the member keeps its
	// initial value.
	if (table && table->version >= 2 && table->sCapHeight > 0)
		capitalHeight_ = static_cast<float>(table->sCapHeight) * parts->unit;
}

FontFace::~FontFace() {
	hb_buffer_destroy(parts->buffer);
	hb_font_destroy(parts->font);
	FT_Done_Face(parts->face);
}

// Index 0 is the glyph for missing characters.
bool FontFace::Has(char32_t character) const { return FT_Get_Char_Index(parts->face, character) != 0; }

void FontFace::Shape(const char32_t* text, std::size_t length, std::uint32_t first, bool kerning,
	std::vector<ShapedGlyph>& glyphs) const {
	hb_buffer_t* buffer = parts->buffer;
	hb_buffer_clear_contents(buffer);
	// No ligatures and no contextual joining: texts that need it arrive in presentation forms. Every character keeps
	// its own glyph, or a typewriter effect would count wrongly.
	hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
	hb_buffer_set_script(buffer, HB_SCRIPT_LATIN);
	// The cluster is the character's place in the longer text: with first = 10, the third
	// character gets 12.
	for (std::size_t i = 0; i < length; ++i) hb_buffer_add(buffer, text[i], first + static_cast<std::uint32_t>(i));
	hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
	const hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u}, {HB_TAG('c', 'l', 'i', 'g'), 0, 0, ~0u},
		{HB_TAG('k', 'e', 'r', 'n'), kerning, 0, ~0u}};
	hb_shape(parts->font, buffer, features, std::size(features));
	unsigned count = 0;
	const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
	const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
	for (unsigned i = 0; i < count; ++i) {
		// After shaping, codepoint holds a glyph number and no longer a character.
		glyphs.push_back(
			{infos[i].codepoint, infos[i].cluster, static_cast<float>(positions[i].x_advance) * parts->unit,
				static_cast<float>(positions[i].x_offset) * parts->unit,
				static_cast<float>(positions[i].y_offset) * parts->unit});
	}
}

FontFace::Coverage FontFace::Draw(std::uint32_t glyph, int size) const {
	// A width of 0 means the same as the height.
	FT_Set_Pixel_Sizes(parts->face, 0, static_cast<FT_UInt>(size));
	Coverage coverage;
	// A glyph that cannot be loaded gives an empty bitmap. Without hinting the outline keeps its
	// true shape, and bitmaps embedded in the font are passed over.
	if (FT_Load_Glyph(parts->face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP | FT_LOAD_RENDER)) return coverage;
	const FT_GlyphSlot slot = parts->face->glyph;
	const FT_Bitmap& bitmap = slot->bitmap;
	coverage.left = slot->bitmap_left;
	coverage.top = slot->bitmap_top;
	coverage.width = static_cast<int>(bitmap.width);
	coverage.height = static_cast<int>(bitmap.rows);
	for (int row = 0; row < coverage.height; ++row) {
		// The pitch, the distance between rows in bytes, can exceed the width, so rows are copied
		// singly and end up without gaps.
		const std::uint8_t* from = bitmap.buffer + row * bitmap.pitch;
		coverage.pixels.insert(coverage.pixels.end(), from, from + coverage.width);
	}
	return coverage;
}

} // namespace velmora
