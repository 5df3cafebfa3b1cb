/*
 * Groups drawings into atlases, compares the sum of each atlas's sources with the stamps, and
 * rebuilds the stale ones in parallel. Drawings outside the critter folder are planned first,
 * because one atlas can gather them from several files, while species files lead directly to
 * single and pair atlases. The jobs are only collected at first and refer to the plans and the
 * species cache, so both must stay alive until RunJobs returns.
 */
#include "Pictures.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <set>

#include "AtlasBuilder.h"
#include "Drawing.h"
#include "Figure.h"
#include "Jobs.h"
#include "Merge.h"
#include "Stamps.h"
#include "velmora/base/Exception.h"

namespace Content {

namespace {

using Jobs = std::vector<std::function<void()>>;

const std::string CritterFolder = "critters";

// Critters are shown larger on their own than in a fight.
constexpr double CritterScale = 1.25;

std::string Stem(const std::string& path) { return std::filesystem::path(path).stem().string(); }

// Drawings with a torso frame are handled in layers by Figure; the others are rendered as one
// picture by AddDrawing.
bool IsFigure(const pugi::xml_node& drawing) { return !drawing.attribute("data-torso").empty(); }

void AddDrawing(const DrawingFile& file, const pugi::xml_node& drawing, AtlasBuilder& atlas) {
	const Canvas canvas = CanvasOf(drawing);
	const double scale = ScaleOf(drawing);
	const auto pixels = [scale](double units) { return static_cast<int>(std::lround(units * scale)); };
	AtlasRegion sprite;
	sprite.name = drawing.attribute("id").value();
	sprite.pixelsPerUnit = static_cast<float>(scale);
	// Left, top, right and bottom, in drawing units. With any other count of numbers the borders
	// keep their defaults.
	if (const std::vector<double> slice = Numbers(drawing.attribute("data-slice").value()); slice.size() == 4) {
		sprite.borderLeft = static_cast<std::uint16_t>(pixels(slice[0]));
		sprite.borderTop = static_cast<std::uint16_t>(pixels(slice[1]));
		sprite.borderRight = static_cast<std::uint16_t>(pixels(slice[2]));
		sprite.borderBottom = static_cast<std::uint16_t>(pixels(slice[3]));
	}
	// The pivot becomes a fraction of the canvas, with y counted from the bottom: on a canvas of
	// 200 by 100 that starts at 0, 0, the pivot 50, 25 gives 0.25 and 0.75.
	if (const std::vector<double> pivot = Numbers(drawing.attribute("data-pivot").value()); pivot.size() == 2) {
		sprite.pivotX = static_cast<float>((pivot[0] - canvas.left) / canvas.width);
		sprite.pivotY = static_cast<float>(1 - (pivot[1] - canvas.top) / canvas.height);
	}
	const Bitmap picture = Render(file.Document(drawing, canvas), pixels(canvas.width), pixels(canvas.height));
	if (std::string_view(drawing.attribute("data-touch").value()) == "opaque") sprite.opaque = OpaqueSquares(picture);
	atlas.Add(std::move(sprite), picture);
}

// The files with an atlas's drawings, and all files that it depends on.
struct AtlasPlan {
	std::set<std::string> files;
	std::set<std::string> sources;
};

// Without a stated atlas, the name of the file's own folder counts: "ui/shop/coin.svg" goes into
// "shop". Planning and building both call this, so they agree on where a drawing belongs.
std::string AtlasFor(const std::string& source, const pugi::xml_node& drawing) {
	const std::string stated = AtlasOf(drawing);
	return stated.empty() ? std::filesystem::path(source).parent_path().filename().string() : stated;
}

std::map<std::string, AtlasPlan> PlanAtlases(const std::vector<std::string>& sources) {
	std::map<std::string, AtlasPlan> plans;
	for (const std::string& source : sources) {
		const DrawingFile file(source);
		for (const pugi::xml_node& drawing : file.Drawings()) {
			AtlasPlan& plan = plans[AtlasFor(source, drawing)];
			plan.files.insert(source);
			plan.sources.insert(source);
			// Shown files count only towards the sum: a change in them rebuilds the atlas, but
			// BuildAtlas does not take drawings from them.
			plan.sources.insert(file.shownFiles().begin(), file.shownFiles().end());
		}
	}
	return plans;
}

void BuildAtlas(const std::string& name, const std::set<std::string>& files, const std::string& path) {
	AtlasBuilder atlas;
	for (const std::string& source : files) {
		const DrawingFile file(source);
		for (const pugi::xml_node& drawing : file.Drawings()) {
			// A file is listed in the plan of each atlas that it feeds, so drawings meant for
			// another one are passed over here.
			if (AtlasFor(source, drawing) != name) continue;
			if (IsFigure(drawing))
				Figure(drawing, file.Surroundings()).AddTo(atlas, 1);
			else
				AddDrawing(file, drawing, atlas);
		}
	}
	atlas.Save(path);
}

// The parsed SVG file of one species, with its adult and its baby figure.
struct Species {
	explicit Species(const std::string& source) : file(source) {
		const std::vector<pugi::xml_node> drawings = file.Drawings();
		if (drawings.size() != 2 || !IsFigure(drawings[0]) || !IsFigure(drawings[1]))
			throw FormatException(source + ": a species needs two drawings in layers, grown up and as a baby");
		adult = std::make_unique<Figure>(drawings[0], file.Surroundings());
		baby = std::make_unique<Figure>(drawings[1], file.Surroundings());
		weights = drawings[0].attribute("data-weights").value();
	}

	DrawingFile file;
	std::unique_ptr<Figure> adult;
	std::unique_ptr<Figure> baby;
	// Points into the parsed document instead of holding a copy, so it is valid only as long as
	// that document. Taken from the adult and used for the baby too.
	const char* weights;
};

// Parses each species once, when the first atlas needs it. Thread-safe.
class SpeciesCache {
public:
	// The lock is held while parsing, so a second job that wants the same species waits instead of
	// parsing it again. The reference stays valid after the lock is released, because entries are
	// neither removed nor replaced. If parsing throws, the entry stays empty and the next call
	// tries again.
	const Species& Get(const std::string& source) {
		const std::scoped_lock lock(lock_);
		std::unique_ptr<Species>& species = species_[source];
		if (!species) species = std::make_unique<Species>(source);
		return *species;
	}

private:
	std::mutex lock_;
	std::map<std::string, std::unique_ptr<Species>> species_;
};

void BuildSpecies(const Species& species, const std::string& path) {
	AtlasBuilder atlas;
	species.adult->AddTo(atlas, CritterScale);
	species.baby->AddTo(atlas, CritterScale);
	atlas.Save(path);
}

void BuildMerge(const std::string& name, const Species& first, const Species& second, const std::string& path) {
	AtlasBuilder atlas;
	Merge(*first.adult, *second.adult, first.weights, second.weights).Compose(name).AddTo(atlas, CritterScale);
	Merge(*first.baby, *second.baby, first.weights, second.weights).Compose(name + ".baby").AddTo(atlas, CritterScale);
	atlas.Save(path);
}

} // namespace

// The returned list also holds the atlases that were already current, not just those built in this
// run.
std::vector<std::string> BuildPictures(const std::string& sourceFolder, Stamps& stamps) {
	std::vector<std::string> species = FilesBelow(sourceFolder + "/" + CritterFolder, ".svg");
	std::vector<std::string> others = FilesBelow(sourceFolder, ".svg");
	// The binary search relies on the sorted result of FilesBelow and on both lists spelling a
	// path in the same way.
	std::erase_if(
		others, [&species](const std::string& source) { return std::ranges::binary_search(species, source); });

	Jobs jobs;
	std::vector<std::string> outputs;
	const auto add = [&](const std::string& atlas, const std::vector<std::string>& sources,
						 std::function<void(const std::string&)> build) {
		const std::string output = "pictures/" + atlas + ".atlas";
		outputs.push_back(output);
		const std::uint64_t sum = stamps.Sum(sources);
		if (stamps.IsCurrent(output, sum)) return;
		// The job runs after this call has ended, so it holds its own copies of output, sum and
		// build; only stamps is a reference.
		jobs.push_back([&stamps, output, sum, build = std::move(build)] {
			const std::string path = stamps.folder() + "/" + output;
			std::filesystem::create_directories(std::filesystem::path(path).parent_path());
			// The existing atlas may be a hard link to a cache entry, so it is replaced by a
			// rename and not overwritten. Set comes last, because it links the finished file into
			// the cache.
			build(path + ".new");
			std::filesystem::rename(path + ".new", path);
			stamps.Set(output, sum);
		});
	};

	// The large atlases go first, so that none of them is left running alone at the end.
	const std::map<std::string, AtlasPlan> plans = PlanAtlases(others);
	for (const auto& [name, plan] : plans) {
		add(name, {plan.sources.begin(), plan.sources.end()},
			[&name, &plan](const std::string& path) { BuildAtlas(name, plan.files, path); });
	}
	SpeciesCache shelf;
	for (std::size_t i = 0; i < species.size(); ++i) {
		const std::string& first = species[i];
		add(CritterFolder + "/" + Stem(first), {first},
			[&shelf, first](const std::string& path) { BuildSpecies(shelf.Get(first), path); });
		// Starting at i + 1 gives each pair once and no species with itself: three species make
		// three atlases of their own and three for pairs.
		for (std::size_t j = i + 1; j < species.size(); ++j) {
			const std::string& second = species[j];
			const std::string name = Stem(first) + "_" + Stem(second);
			add(CritterFolder + "/" + name, {first, second}, [&shelf, name, first, second](const std::string& path) {
				BuildMerge(name, shelf.Get(first), shelf.Get(second), path);
			});
		}
	}
	// Throws if a job failed, but only after the others have run; the atlases they finished are
	// already stamped.
	RunJobs(jobs);
	return outputs;
}

} // namespace Content
