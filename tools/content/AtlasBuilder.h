#pragma once

#include <string>
#include <vector>

#include "Bitmap.h"
#include "engine/picture/AtlasFile.h"

namespace Content {

// Collects pictures and figures, packs them into pages and writes the atlas. The same pictures always give the same
// file, in whatever order they come.
class AtlasBuilder {
public:
	// The sprite brings its name and what else is known of it; size, place and cut edges are found here. Nine-slice
	// pictures keep their empty edges.
	void Add(AtlasRegion sprite, const Bitmap& picture);
	void Add(AtlasFigure figure, const std::vector<std::string>& partSprites);
	void Save(const std::string& path);

	bool IsEmpty() const { return entries_.empty(); }

private:
	struct Entry {
		AtlasRegion sprite;
		Bitmap picture; // without empty edges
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
