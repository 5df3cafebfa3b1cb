/*
 * Times a whole engine frame of a busy battle, and its painting alone, and counts allocations per
 * frame. The atlas and the clips are made up on the spot, so no game art is needed. BattleScreen
 * loads them, builds the scene and runs it for 120 frames, with painting hooked into the end of
 * each engine step. Battle then repeats Step, whereas Paint draws the scene as those frames left
 * it.
 */
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/AtlasFile.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/Png.h"
#include "velmora/engine/picture/SceneDrawing.h"
#include "velmora/engine/picture/TexturePage.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Row.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <filesystem>
#include <new>
#include <unistd.h>

// Counts what the measured thread allocates.
static thread_local std::size_t allocations = 0;

// Replaces the allocation of the whole program. The standard array forms end up here too, so they
// are counted as well. The counter belongs to the thread, so what workers allocate is left out.
void* operator new(std::size_t size) {
	++allocations;
	if (void* memory = std::malloc(size)) return memory;
	throw std::bad_alloc();
}
// Reports failure by returning null, as callers of this form expect, where the one above throws.
void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
	++allocations;
	return std::malloc(size);
}
// Memory from both forms above comes from malloc, so it has to go back through free.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

// The atlas and the clips both count up to this, so that each animated part, from part0 to part9,
// has its layer.
constexpr int LayersOfFighter = 10;

// A figure of ten layers, each with a joint of its own.
std::string MakeFighterAtlas() {
	// Returns the folder it wrote. The caller has to remove it.
	const std::string folder = std::filesystem::temp_directory_path() / ("battle-bench-" + std::to_string(getpid()));
	std::filesystem::create_directories(folder);
	std::vector<AtlasRegion> sprites;
	AtlasFigure figure{
		.name = "fighter", .width = 256, .height = 256, .ground = 236, .parts = {}, .eyes = {}, .mouths = {}};
	// Makes eleven sprites: the whole figure at 0 and its ten layers after it. For example, i = 3
	// is "fighter.part2", trimmed by 48 on two sides, and its part refers to sprite 3 with a joint
	// at x = 60.
	for (int i = 0; i <= LayersOfFighter; ++i) {
		AtlasRegion sprite;
		sprite.name = i == 0 ? "fighter" : "fighter.part" + std::to_string(i - 1);
		sprite.width = sprite.height = 64;
		sprite.fullWidth = sprite.fullHeight = 256;
		// The last layer begins at 160 and ends at 224, so all of them lie within the full size of
		// 256.
		sprite.trimLeft = sprite.trimTop = static_cast<std::int16_t>(i * 16);
		// Puts the pivot on the figure's ground line, counted from the other edge: 1 - 236 / 256 =
		// 0.078, or 20 of 256 pixels.
		sprite.pivotY = 1 - 236.0f / 256;
		sprites.push_back(sprite);
		if (i > 0) {
			figure.parts.push_back(
				{"part" + std::to_string(i - 1), static_cast<std::uint16_t>(i), static_cast<float>(i * 20), 100});
		}
	}
	AtlasPage page;
	page.side = 256;
	// Filled with 255 up to where level 1 would begin, so the page has only its first level.
	page.pixels.assign(page.LevelOffset(1), 255);
	AtlasFile::Save(folder + "/fighter.atlas", sprites, {figure}, {page});
	return folder;
}

// Each track holds pairs of time and value and ends on the value it began with, so the loop has no
// jump: y goes from 0 to -3 at 0.8 and is back at 0 at 1.6.
std::shared_ptr<const ClipBook> MakeClips() {
	std::string text =
		R"(<Clips> <Clip name="Idle" seconds="1.6" loops="true"> <Figure scaleX="0 1, 0.8 1.02, 1.6 1" scaleY="0 1, 0.8 0.97, 1.6 1"/>)";
	for (int i = 0; i < LayersOfFighter; ++i) {
		text += "<Figure part=\"part" + std::to_string(i) + "\" y=\"0 0, 0.8 -3, 1.6 0\" angle=\"0 0, 0.8 7, 1.6 0\"/>";
	}
	return ClipBook::Read(text + "</Clip> </Clips>", "battle");
}

// As much as a full battle shows, and all of it moves: ten fighters of ten layers, 100 particles, 30 images, and 40
// outlined labels of which ten get a new text in every frame. Frames end with the sorted vertices; there is no graphics
// device.
class BattleScreen {
public:
	BattleScreen() {
		// The atlas must be on disk before the catalogue opens its folder, and the catalogue must
		// be open before AddFighter looks up the sprite.
		const std::string folder = MakeFighterAtlas();
		Catalogue::Open({"content/text", folder});
		sprite = Sprite::Of({64, 64, std::vector<std::uint8_t>(64 * 64 * 4, 255)});
		// From here on each engine step paints as well. The callback holds this screen's address,
		// so the screen must stay where it is.
		engine.loop.Insert(Phase::EndOfFrame, Placement::First(), "Draw", [this] { drawing.Paint(painter); });
		Object& eye = Object::Make("Eye");
		eye.transform().SetPosition({0, 7.2f, -5});
		eye.transform().SetAngles({30, 0, 0});
		eye.Add<Camera>();
		const auto clips = MakeClips();
		for (int i = 0; i < 10; ++i)
			AddFighter(clips, {static_cast<float>(i % 5) - 2, 0, 8 + static_cast<float>(i % 3)});
		AddParticles();
		Object& canvas = Object::Make("Canvas");
		canvas.Add<Canvas>();
		for (int i = 0; i < 30; ++i) AddMoving(canvas, i).Add<Image>().SetSprite(sprite);
		for (int i = 0; i < 40; ++i) AddLabel(canvas, i);
		// These 120 frames are two seconds, longer than one round of the 1.6 second clip, so
		// timing starts with the scene in full motion.
		for (int i = 0; i < 120; ++i) {
			Step();
			TexturePages::BringAll();
		}
		// Only now, because the frames above may still read pictures from the atlas.
		std::filesystem::remove_all(folder);
	}

	void Step() {
		++frame;
		char text[16];
		// Writes to labels 0 to 9, the ones whose parents have a Row. After the 120 frames of the
		// constructor, the first timed step is frame 121 and writes 847 to 856.
		for (int i = 0; i < 10; ++i) {
			std::snprintf(text, sizeof text, "%d", frame * 7 % 9000 + i);
			labels[static_cast<std::size_t>(i)]->SetText(text);
		}
		engine.Step(1.0 / 60);
	}

	Engine engine;
	Painter painter;
	SceneDrawing drawing;

private:
	// The goal is reckoned from where the object stands at this moment, so its position has to be
	// set before the call.
	static void Sway(Object& object, const Vector3& way) {
		MoveTo(object, object.transform().position() + way, 0.7).SetLoops(-1, true);
	}
	void AddFighter(const std::shared_ptr<const ClipBook>& clips, const Vector3& at) {
		Object& fighter = Object::Make("Fighter");
		fighter.transform().SetPosition(at);
		fighter.transform().SetAngles({30, 0, 0});
		fighter.Add<Figure>().SetSprite(Sprite::Find("fighter"));
		auto& animator = fighter.Add<Animator>();
		animator.SetClips(clips);
		// The second argument depends on the column, from 0 at x = -2 to 0.8 at x = 2, so that
		// neighbours do not move in step.
		animator.Play("Idle", static_cast<double>(at.x + 2) / 5);
		Sway(fighter, {0.2f, 0, 0});
	}
	void AddParticles() {
		// Five systems with an emission of 20 each, 100 in sum. Particles grow from 0.3 to full
		// size early on, then shrink to nothing while they fade.
		for (int i = 0; i < 5; ++i) {
			Object& effect = Object::Make("Sparks");
			effect.transform().SetPosition({static_cast<float>(i - 2), 1, 9});
			auto& sparks = effect.Add<ParticleSystem>();
			sparks.sprites = {sprite};
			sparks.loops = true;
			sparks.emission.keys = {{0, 20}};
			sparks.speed = {50, 100};
			sparks.spin = {-90, 90};
			sparks.sizeOverLife.keys = {{0, 0.3f}, {0.3f, 1}, {1, 0}};
			sparks.tintOverLife.keys = {{0, Color::White}, {1, Color::Clear}};
		}
	}
	Object& AddMoving(Object& parent, int i) {
		Object& object = Object::Make("Thing", &parent);
		object.Add<Rectangle>().SetSize({200, 60});
		object.transform().SetPosition({static_cast<float>(i * 10), static_cast<float>(i * 20)});
		Sway(object, {0, 40, 0});
		return object;
	}
	// Those that get new texts stand in rows, which are laid out anew.
	void AddLabel(Object& canvas, int i) {
		// The row object sways and the text is its child, so each label moves through its parent.
		Object& row = AddMoving(canvas, i);
		if (i < 10) row.Add<Row>();
		Object& text = Object::Make("Text", &row);
		text.Add<Rectangle>().SetSize({200, 60});
		auto& label = text.Add<Label>();
		label.SetOutline(0.1f, Color::Of(0x2E2250));
		label.SetText("1,234");
		// Labels are added in the order of i, which is why Step finds those in rows at the first
		// ten places.
		labels.push_back(&label);
	}

	Sprite sprite;
	std::vector<Label*> labels;
	int frame = 0;
};

void Battle(benchmark::State& state) {
	BattleScreen screen;
	// Read after the screen is built, so that its many allocations are not counted.
	const std::size_t before = allocations;
	for (auto _ : state) screen.Step();
	// Divided by the iterations: 5,000 allocations in 1,000 frames are shown as 5.
	state.counters["allocations"] = benchmark::Counter(
		static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
	state.counters["quads"] = static_cast<double>(screen.painter.quadCount());
}
BENCHMARK(Battle)->Name("frame/battle")->Unit(benchmark::kMicrosecond);

// The part of it that makes vertices of what stands there.
void Paint(benchmark::State& state) {
	BattleScreen screen;
	// The engine is not stepped here, so neither animation nor layout nor new texts add to the
	// time.
	for (auto _ : state) screen.drawing.Paint(screen.painter);
}
BENCHMARK(Paint)->Name("frame/paint")->Unit(benchmark::kMicrosecond);

} // namespace
