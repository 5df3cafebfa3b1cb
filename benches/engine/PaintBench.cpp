/*
 * Times how a battle-sized scene is painted, in three variants: everything still, objects moving,
 * and objects moving while ten labels change. BattleScreen builds the scene once and keeps raw
 * pointers to what changes. Run changes the scene if asked and then paints it, without stepping
 * the engine, so the cost of components' updates stays out of the result.
 */
#include "engine/Assets.h"
#include "engine/Engine.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Canvas.h"
#include "engine/picture/DepthGroup.h"
#include "engine/picture/Image.h"
#include "engine/Png.h"
#include "engine/picture/PicturePage.h"
#include "engine/picture/SceneDrawing.h"
#include "engine/picture/WorldSprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Rectangle.h"

#include <benchmark/benchmark.h>

namespace {

// As much as a full battle shows: ten fighters of ten layers, 100 particles, 30 images and 40 outlined labels. Only its
// painting is measured: from the tree to sorted vertices, without a graphics device.
class BattleScreen {
public:
	BattleScreen() {
		Catalogue::Open({"content/text"});
		Picture pixels{64, 64, std::vector<std::uint8_t>(64 * 64 * 4, 255)};
		// One opaque white picture of 64 by 64 pixels serves all layers, particles and images.
		sprite = Sprite::Of(pixels);

		Object& eye = Object::Make("Eye");
		eye.place().SetPosition({0, 7.2f, -5});
		eye.place().SetAngles({30, 0, 0});
		eye.Add<Camera>();
		// The fighters stand in five columns and three depths: i = 7 gives x = 2 - 2 = 0 and z = 8
		// + 1 = 9.
		for (int i = 0; i < 10; ++i) AddFighter({static_cast<float>(i % 5) - 2, 0, 8 + static_cast<float>(i % 3)});
		// Particles are plain layers without a parent here, with depths from 8 to 9.98 in steps of
		// 0.02.
		for (int i = 0; i < 100; ++i) AddLayer(nullptr, {static_cast<float>(i % 10) / 5, 1, 8 + static_cast<float>(i) / 50});

		Object& canvas = Object::Make("Canvas");
		canvas.Add<Canvas>();
		for (int i = 0; i < 30; ++i) AddRectangle(canvas, i).Add<Image>().SetSprite(sprite);
		for (int i = 0; i < 40; ++i) {
			auto& label = AddRectangle(canvas, i).Add<Label>();
			label.SetOutline(0.1f, Color::Of(0x2E2250));
			label.SetText("1,234");
			labels.push_back(&label);
		}
	}

	// Shifts each object by -0.005 to about 0.0048 along x: frame 15 gives (0.25 - 0.5) * 0.01 =
	// -0.0025, and frame 30 gives no shift. The steps nearly cancel out over 60 frames, so the
	// scene stays in view however long the benchmark runs.
	void Move(int frame) {
		const float step = static_cast<float>(frame % 60) / 60;
		for (Object* object : moving) object->place().SetPosition(object->place().position() + Vector3(step - 0.5f, 0, 0) * 0.01f);
	}
	void Count(int frame) {
		char text[16];
		for (int i = 0; i < 10; ++i) {
			// The number grows by 7 a frame, so a label never keeps its text: frame 3 writes 21 to
			// 30. The largest is 8999 + 9 = 9008, which fits the buffer easily.
			std::snprintf(text, sizeof text, "%d", frame * 7 % 9000 + i);
			labels[static_cast<std::size_t>(i)]->SetText(text);
		}
	}

	// Declared first, so that the engine exists before the constructor makes objects and outlives
	// the other members.
	Engine engine;
	Painter painter;
	SceneDrawing drawing;

private:
	Object& AddLayer(Object* parent, const Vector3& at) {
		Object& layer = Object::Make("Layer", parent);
		layer.place().SetPosition(at);
		layer.Add<WorldSprite>().SetSprite(sprite);
		moving.push_back(&layer);
		return layer;
	}
	void AddFighter(const Vector3& at) {
		Object& fighter = Object::Make("Fighter");
		fighter.place().SetPosition(at);
		fighter.place().SetAngles({30, 0, 0});
		fighter.Add<DepthGroup>();
		for (int i = 0; i < 10; ++i) AddLayer(&fighter, {0, 0.1f * static_cast<float>(i), 0});
		// The fighter is listed besides its ten layers, so Move changes the parent as well as its
		// children.
		moving.push_back(&fighter);
	}
	Object& AddRectangle(Object& canvas, int i) {
		Object& object = Object::Make("Thing", &canvas);
		object.Add<Rectangle>().SetSize({200, 60});
		object.place().SetPosition({static_cast<float>(i * 10), static_cast<float>(i * 20)});
		moving.push_back(&object);
		return object;
	}

	Sprite sprite;
	std::vector<Object*> moving;
	std::vector<Label*> labels;
};

void Run(benchmark::State& state, bool moves, bool counts) {
	BattleScreen screen;
	int frame = 0;
	const auto step = [&] {
		++frame;
		if (moves) screen.Move(frame);
		if (counts) screen.Count(frame);
		screen.drawing.Paint(screen.painter);
	};
	// These frames are not timed. They keep the first paints, and the picture pages fetched after
	// each, out of the result.
	for (int i = 0; i < 3; ++i) {
		step();
		PicturePages::BringAll();
	}
	for (auto _ : state) step();
	// Taken from the last paint. Times compare well only between runs with similar counts.
	state.counters["quads"] = static_cast<double>(screen.painter.quadCount());
}

void PaintBattle(benchmark::State& state) { Run(state, true, true); }
void PaintStill(benchmark::State& state) { Run(state, false, false); }
// Set against paint/still this shows the price of movement, and paint/battle adds that of ten new
// texts.
void PaintMoving(benchmark::State& state) { Run(state, true, false); }

BENCHMARK(PaintBattle)->Name("paint/battle")->Unit(benchmark::kMicrosecond);
BENCHMARK(PaintMoving)->Name("paint/moving")->Unit(benchmark::kMicrosecond);
BENCHMARK(PaintStill)->Name("paint/still")->Unit(benchmark::kMicrosecond);

} // namespace
