/*
 * Turns addresses into atlases, sprites and figures, opening each atlas file once and sharing the
 * result. FindDrawing splits an address into atlas and drawing, Find opens or recalls the atlas,
 * and SpriteAt makes the sprite at its first request. Pixels are not read here: each page carries
 * a function that reads them later. One lock guards both the map and the sprite lists.
 */
#include "velmora/engine/picture/AtlasCache.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/picture/SpriteSource.h"

#include <mutex>
#include <unordered_map>

namespace velmora {

namespace {

// Atlases ship with the game, so the cache holds for every run.
struct Opened {
	std::mutex lock;
	std::unordered_map<std::string, std::unique_ptr<AtlasCache::Atlas>> atlases; // by path
};

// Never deleted, so it stays usable for code that still runs while the program exits.
Opened& TheOpened() {
	static auto* opened = new Opened;
	return *opened;
}

// The page size of one critter, adult and baby together.
constexpr int FigurePageSide = 512;

std::unique_ptr<AtlasCache::Atlas> Open(const std::string& path) {
	auto atlas = std::make_unique<AtlasCache::Atlas>();
	const auto file = std::make_shared<const AtlasFile>(AtlasFile::Open(path));
	atlas->file = file;
	atlas->sprites.resize(file->sprites().size());
	for (int number = 0; number < file->pageCount(); ++number) {
		auto page = std::make_shared<TexturePage>();
		page->side = file->PageSide(number);
		// The captured pointer keeps the file's index alive for as long as the page may be
		// unpacked.
		page->unpack = [file, number] { return file->ReadPage(number); };
		if (!file->figures().empty() && page->side == FigurePageSide) page->half = TexturePages::HalfOf(*page);
		atlas->pages.push_back(std::move(page));
	}
	return atlas;
}

} // namespace

const AtlasCache::Atlas* AtlasCache::Find(std::string_view address) {
	const std::string path = Catalogue::FileOf(address, ".atlas");
	if (path.empty()) return nullptr;
	const std::lock_guard guard(TheOpened().lock);
	auto& atlas = TheOpened().atlases[path];
	if (!atlas) {
		// An empty atlas goes in first. If opening fails it stays there with no file, so later
		// calls return null without trying again.
		atlas = std::make_unique<Atlas>();
		Log::Guard("Opening pictures", [&] { atlas = Open(path); });
	}
	return atlas->file ? atlas.get() : nullptr;
}

std::shared_ptr<SpriteSource> AtlasCache::SpriteAt(const Atlas& atlas, std::size_t number, std::string_view address) {
	const std::lock_guard guard(TheOpened().lock);
	auto& source = atlas.sprites.at(number);
	// The first request fixes the address; later ones get the same sprite whatever address they
	// give.
	if (!source) {
		source = std::make_shared<SpriteSource>();
		source->picture = atlas.file->sprites()[number];
		source->address = address.empty() ? source->picture.name : std::string(address);
		source->page = atlas.pages.at(source->picture.page);
	}
	return source;
}

// The atlas that an address leads to, and the drawing in it.
static const AtlasCache::Atlas* FindDrawing(std::string_view address, std::string& drawing) {
	drawing = Catalogue::DrawingOf(address);
	std::string_view file = address;
	// Without a drawing from the catalogue, "animals/fox" gives the drawing "fox" in "animals",
	// and "fox" gives "fox" in "fox".
	if (drawing.empty()) {
		const auto slash = address.rfind('/');
		drawing = slash == std::string_view::npos ? address : address.substr(slash + 1);
		file = slash == std::string_view::npos ? address.substr(0, address.find('.')) : address.substr(0, slash);
	}
	return AtlasCache::Find(file);
}

std::shared_ptr<SpriteSource> AtlasCache::FindSprite(std::string_view address) {
	std::string drawing;
	const Atlas* atlas = FindDrawing(address, drawing);
	const AtlasRegion* picture = atlas ? atlas->file->FindSprite(drawing) : nullptr;
	if (!picture) return nullptr;
	// FindSprite points into the sprites() array, so the distance from its start is the sprite's
	// number.
	return SpriteAt(*atlas, static_cast<std::size_t>(picture - atlas->file->sprites().data()), address);
}

const AtlasFigure* AtlasCache::FindFigure(std::string_view address, const Atlas*& atlas) {
	std::string drawing;
	// Set even when the drawing turns out to be no figure.
	atlas = FindDrawing(address, drawing);
	return atlas ? atlas->file->FindFigure(drawing) : nullptr;
}

} // namespace velmora
