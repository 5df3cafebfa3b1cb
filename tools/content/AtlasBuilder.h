#pragma once

#include <string>
#include <vector>

#include "Bitmap.h"
#include "velmora/engine/picture/AtlasFile.h"

namespace Content {

// Builds one texture atlas: collects sprites and figures, packs them into pages and writes the file. The output is
// deterministic and does not depend on the order in which they were added.
class AtlasBuilder {
public:
	// The caller sets the sprite's name, pivot and borders; size, position and trim offsets are computed here.
	// Transparent margins are trimmed, except those of nine-slice sprites.
	void Add(AtlasRegion sprite, const Bitmap& picture);
	void Add(AtlasFigure figure, const std::vector<std::string>& partSprites);
	void Save(const std::string& path);

	bool IsEmpty() const { return entries_.empty(); }

private:
	struct Entry {
		AtlasRegion sprite;
		Bitmap picture; // trimmed
	};
	struct Figure {
		AtlasFigure figure;
		std::vector<std::string> partSprites;
	};

	std::vector<int> Pack();
	std::vector<std::size_t> FillPage(const std::vector<std::size_t>& order, int side, std::size_t page);
	int AreaOf(const std::vector<std::size_t>& entries) const;
	std::vector<AtlasPage> Paint(const std::vector<int>& sides) const;

	std::vector<Entry> entries_;
	std::vector<Figure> figures_;
};

} // namespace Content
