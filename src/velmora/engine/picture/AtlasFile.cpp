/*
 * Writes and reads the atlas format: a header, a packed index, then the packed pages one after
 * another. Save packs the pages first, because the index records their places, while Open reads
 * only header and index and leaves pixels to ReadPage. The same List functions drive IndexWriter
 * and IndexReader, so both directions agree on the order of members. Lookups by name are binary
 * searches and rely on tables saved in sorted order. Only the first level of a page is stored;
 * ReadPage rebuilds the others.
 */
#include "velmora/engine/picture/AtlasFile.h"

#include "velmora/base/Exception.h"

#include <zstd.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <memory>
#include <type_traits>
#include <utility>

namespace velmora {

namespace {

constexpr std::uint32_t Mark = 0x534c5441; // "ATLS"
constexpr std::uint32_t FormatVersion = 2;

// Pages are written once and read at every start, and this level compresses well without slowing decompression.
constexpr int PackingLevel = 9;

// Copied to and from the file as raw bytes, so the order and types of the members are part of the
// format: four numbers of 4 bytes, 16 in all.
struct Header {
	std::uint32_t mark = Mark;
	std::uint32_t version = FormatVersion;
	std::uint32_t indexSize = 0;
	std::uint32_t packedIndexSize = 0;
};

// Appends values without names, types or padding. IndexReader must therefore ask for exactly the
// same types in the same order.
class IndexWriter {
public:
	std::string bytes;

	template<class T>
		requires std::is_arithmetic_v<T>
	void Value(const T& value) {
		bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));
	}
	void Value(const std::string& text) {
		// The length takes two bytes, so a text may have at most 65535. "fox" takes 5 bytes: 2 for
		// the length and 3 for the letters.
		Value(static_cast<std::uint16_t>(text.size()));
		bytes.append(text);
	}
	void Value(const std::vector<std::uint8_t>& data) {
		Value(static_cast<std::uint32_t>(data.size()));
		bytes.append(reinterpret_cast<const char*>(data.data()), data.size());
	}
	template<class... T>
	void Values(const T&... values) {
		(Value(values), ...);
	}
	template<class T>
	void Rows(const std::vector<T>& rows) {
		Value(static_cast<std::uint32_t>(rows.size()));
		// The List functions stand further down; the compiler finds them through the argument
		// types when Rows is instantiated.
		for (const T& row : rows) List(*this, row);
	}
};

// Walks over bytes that it does not own, so the string must outlive the reader. Every read goes
// through Take, which checks the bounds.
class IndexReader {
public:
	explicit IndexReader(const std::string& bytes) : next_(bytes.data()), end_(bytes.data() + bytes.size()) {}

	template<class T>
		requires std::is_arithmetic_v<T>
	void Value(T& value) {
		// Values lie unaligned in the index, so they are copied out instead of being read through
		// a cast pointer.
		std::memcpy(&value, Take(sizeof(T)), sizeof(T));
	}
	void Value(std::string& text) {
		std::uint16_t size = 0;
		Value(size);
		text.assign(Take(size), size);
	}
	void Value(std::vector<std::uint8_t>& data) {
		std::uint32_t size = 0;
		Value(size);
		const char* bytes = Take(size);
		data.assign(bytes, bytes + size);
	}
	template<class... T>
	void Values(T&... values) {
		(Value(values), ...);
	}
	template<class T>
	void Rows(std::vector<T>& rows) {
		std::uint32_t count = 0;
		Value(count);
		// Every row takes more than one byte, so a count above the bytes left must be wrong.
		// Checking it here keeps a damaged count from allocating a huge vector.
		if (count > static_cast<std::size_t>(end_ - next_))
			throw FormatException("An atlas's index names more rows than it holds.");
		rows.resize(count);
		for (T& row : rows) List(*this, row);
	}

private:
	const char* Take(std::size_t size) {
		// Compares with what is left instead of adding to next_ first, as a pointer beyond the end
		// of the buffer must not even be formed.
		if (size > static_cast<std::size_t>(end_ - next_)) throw FormatException("An atlas's index ends too early.");
		return std::exchange(next_, next_ + size);
	}

	const char* next_;
	const char* end_;
};

// Each record lists its members once, for writing and for reading.
template<class Index, class Sprite>
	requires std::is_same_v<std::remove_const_t<Sprite>, AtlasRegion>
void List(Index& index, Sprite& sprite) {
	// This order is the file format. A change here needs a new FormatVersion, or older files would
	// be read with shifted members.
	index.Values(sprite.name, sprite.page, sprite.left, sprite.top, sprite.width, sprite.height, sprite.trimLeft,
		sprite.trimTop, sprite.fullWidth, sprite.fullHeight, sprite.borderLeft, sprite.borderTop, sprite.borderRight,
		sprite.borderBottom, sprite.pivotX, sprite.pivotY, sprite.pixelsPerUnit, sprite.opaque);
}

template<class Index, class Part>
	requires std::is_same_v<std::remove_const_t<Part>, AtlasPart>
void List(Index& index, Part& part) {
	index.Values(part.name, part.sprite, part.jointX, part.jointY);
}

template<class Index, class Eye>
	requires std::is_same_v<std::remove_const_t<Eye>, AtlasEye>
void List(Index& index, Eye& eye) {
	index.Values(eye.x, eye.y, eye.radius);
}

template<class Index, class Figure>
	requires std::is_same_v<std::remove_const_t<Figure>, AtlasFigure>
void List(Index& index, Figure& figure) {
	index.Values(figure.name, figure.width, figure.height, figure.ground);
	index.Rows(figure.parts);
	index.Rows(figure.eyes);
	index.Rows(figure.mouths);
}

// Meant for StoredPage, which is private to AtlasFile and cannot be named here, so it is
// recognised by its offset member.
template<class Index, class Page>
	requires requires(Page page) { page.offset; }
void List(Index& index, Page& page) {
	index.Values(page.side, page.offset, page.size);
}

std::string Pack(const void* data, std::size_t size) {
	// The context is reused: allocating and clearing the tables of a new one takes longer than packing a small page.
	thread_local const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> context(ZSTD_createCCtx(), ZSTD_freeCCtx);
	// Sized for the worst case, as data that does not compress can grow a little; cut to the true
	// size afterwards.
	std::string packed(ZSTD_compressBound(size), '\0');
	const std::size_t packedSize = ZSTD_compressCCtx(
		context.get(), packed.data(), packed.size(), data, size, PackingLevel);
	if (ZSTD_isError(packedSize))
		throw InvalidOperationException(std::string("Packing a picture failed: ") + ZSTD_getErrorName(packedSize));
	packed.resize(packedSize);
	return packed;
}

void Unpack(const std::string& packed, void* target, std::size_t size, const std::string& path) {
	const std::size_t unpacked = ZSTD_decompress(target, size, packed.data(), packed.size());
	// A result shorter than expected is refused too, since the rest of the target would silently
	// stay zero.
	if (ZSTD_isError(unpacked) || unpacked != size) throw FormatException("The atlas \"" + path + "\" is damaged.");
}

std::string ReadBytes(std::ifstream& file, std::size_t size, const std::string& path) {
	std::string bytes(size, '\0');
	if (!file.read(bytes.data(), static_cast<std::streamsize>(size)))
		throw FormatException("The atlas \"" + path + "\" ends too early.");
	return bytes;
}

template<class T>
const T* FindByName(const std::vector<T>& sorted, std::string_view name) {
	// Gives the first name not less than the one sought, so equality must still be checked: among
	// "ant" and "fox", a search for "bee" stops at "fox" and returns null.
	const auto found = std::ranges::lower_bound(sorted, name, {}, &T::name);
	return found != sorted.end() && found->name == name ? &*found : nullptr;
}

} // namespace

// Adds up the bytes of the levels before this one. With side 256, level 1 starts at 262144 and
// level 2 at 262144 + 65536 = 327680. Passing LevelCount gives the size of the whole page, 348160.
std::size_t AtlasPage::LevelOffset(int level) const {
	std::size_t offset = 0;
	for (int earlier = 0; earlier < level; ++earlier)
		offset += static_cast<std::size_t>(LevelSide(earlier)) * static_cast<std::size_t>(LevelSide(earlier)) * 4;
	return offset;
}

// A 2 x 2 box filter. Mipmaps are generated at load time, because stored they would make the file half as large again.
void AtlasPage::FillSmallerLevels(int left, int top, int width, int height) {
	int right = left + width;
	int bottom = top + height;
	for (int level = 1; level < LevelCount; ++level) {
		// The near edges round down and the far ones up, so that each smaller pixel touched by the
		// area is recomputed. Columns 5 to 10 (left 5, right 11) become left 2, right 6 on level
		// 1, which covers columns 4 to 11 of the first.
		left /= 2;
		top /= 2;
		right = (right + 1) / 2;
		bottom = (bottom + 1) / 2;
		const std::size_t side = static_cast<std::size_t>(LevelSide(level));
		// The level above is twice as wide, with 4 bytes a pixel. Each level is made from the one
		// before it, so they must be filled in ascending order.
		const std::size_t sourceRow = side * 2 * 4;
		for (int y = top; y < bottom; ++y) {
			const std::uint8_t* source = Level(level - 1) + static_cast<std::size_t>(y) * 2 * sourceRow;
			std::uint8_t* target = Level(level) +
				(static_cast<std::size_t>(y) * side + static_cast<std::size_t>(left)) * 4;
			for (int x = left; x < right; ++x, target += 4) {
				const std::uint8_t* upper = source + static_cast<std::size_t>(x) * 8;
				const std::uint8_t* lower = upper + sourceRow;
				// Averages each channel over four pixels; the added 2 rounds to nearest: 1, 2, 2
				// and 2 sum to 7, and (7 + 2) / 4 gives 2. Averaging is right at transparent edges
				// because the colours are premultiplied.
				for (int part = 0; part < 4; ++part)
					target[part] = static_cast<std::uint8_t>(
						(upper[part] + upper[part + 4] + lower[part] + lower[part + 4] + 2) / 4);
			}
		}
	}
}

bool AtlasRegion::IsOpaque(int x, int y) const {
	if (x < 0 || y < 0 || x >= fullWidth || y >= fullHeight) return false;
	// Rounds up twice, to whole cells and then to whole bytes: a width of 100 gives 25 cells and 4
	// bytes a row. The point 50, 9 is then column 12 of row 2, which is bit 4 of byte 2 * 4 + 1 =
	// 9.
	const std::size_t rowBytes = ((fullWidth + 3u) / 4u + 7u) / 8u;
	const std::size_t column = static_cast<std::size_t>(x) / 4;
	const std::size_t at = static_cast<std::size_t>(y) / 4 * rowBytes + column / 8;
	// An empty mask makes every point count as not opaque.
	return at < opaque.size() && (opaque[at] >> (column % 8) & 1) != 0;
}

const AtlasPart* AtlasFigure::FindPart(std::string_view partName) const {
	// A plain search, because parts are kept in drawing order and not by name.
	const auto found = std::ranges::find(parts, partName, &AtlasPart::name);
	return found == parts.end() ? nullptr : &*found;
}

AtlasFile AtlasFile::Open(std::string path) {
	std::ifstream file(path, std::ios::binary);
	if (!file) throw FileNotFoundException("There is no atlas \"" + path + "\".");
	Header header;
	const std::string start = ReadBytes(file, sizeof(Header), path);
	std::memcpy(&header, start.data(), sizeof(Header));
	constexpr std::uint32_t largestIndex = 64 << 20;
	// Both sizes are checked before they are used to allocate memory; the limit is 64 MiB.
	if (header.mark != Mark || header.version != FormatVersion || header.indexSize > largestIndex ||
		header.packedIndexSize > largestIndex)
		throw FormatException("The file \"" + path + "\" is no atlas of this version.");

	std::string index(header.indexSize, '\0');
	Unpack(ReadBytes(file, header.packedIndexSize, path), index.data(), index.size(), path);
	AtlasFile atlas;
	atlas.path_ = std::move(path);
	IndexReader reader(index);
	reader.Rows(atlas.sprites_);
	reader.Rows(atlas.figures_);
	reader.Rows(atlas.pages_);
	// Stored offsets count from the first page. With a packed index of 1000 bytes, a page stored
	// at 0 begins at byte 1016 of the file.
	for (StoredPage& page : atlas.pages_) page.offset += sizeof(Header) + header.packedIndexSize;
	return atlas;
}

void AtlasFile::Save(const std::string& path, const std::vector<AtlasRegion>& sprites,
	const std::vector<AtlasFigure>& figures, const std::vector<AtlasPage>& pages) {
	std::vector<StoredPage> storedPages;
	std::string pixels;
	for (const AtlasPage& page : pages) {
		// LevelOffset(1) is the size of the first level, so any smaller levels in the page are
		// left out.
		const std::string packed = Pack(page.pixels.data(), page.LevelOffset(1));
		// The offset is taken before the page is appended. It cannot count from the start of the
		// file, because the packed size of the index, which holds this very number, is not known
		// yet.
		storedPages.push_back({page.side, pixels.size(), static_cast<std::uint32_t>(packed.size())});
		pixels += packed;
	}

	IndexWriter index;
	index.Rows(sprites);
	index.Rows(figures);
	index.Rows(storedPages);
	const std::string packedIndex = Pack(index.bytes.data(), index.bytes.size());
	Header header;
	header.indexSize = static_cast<std::uint32_t>(index.bytes.size());
	header.packedIndexSize = static_cast<std::uint32_t>(packedIndex.size());

	std::ofstream file(path, std::ios::binary | std::ios::trunc);
	file.write(reinterpret_cast<const char*>(&header), sizeof(Header));
	file << packedIndex << pixels;
	// Flushed explicitly, because a failure while the stream is being destroyed would go
	// unnoticed.
	if (!file.flush()) throw InvalidOperationException("The atlas \"" + path + "\" cannot be written.");
}

const AtlasRegion* AtlasFile::FindSprite(std::string_view name) const { return FindByName(sprites_, name); }

const AtlasFigure* AtlasFile::FindFigure(std::string_view name) const { return FindByName(figures_, name); }

AtlasPage AtlasFile::ReadPage(int page) const {
	const StoredPage& stored = pages_.at(static_cast<std::size_t>(page));
	// Each call opens its own stream, so threads reading pages at once do not move each other's
	// position.
	std::ifstream file(path_, std::ios::binary);
	file.seekg(static_cast<std::streamoff>(stored.offset));
	const std::string packed = ReadBytes(file, stored.size, path_);

	AtlasPage result;
	result.side = stored.side;
	// Room for all levels is made at once; unpacking fills the first, and the rest are computed
	// from it.
	result.pixels.resize(result.LevelOffset(AtlasPage::LevelCount));
	Unpack(packed, result.pixels.data(), result.LevelOffset(1), path_);
	result.FillSmallerLevels();
	return result;
}

} // namespace velmora
