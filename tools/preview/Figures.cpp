/*
 * Lays out one character as a grid of titled, frozen poses on a canvas with a tinted ground.
 * ShowFigure splits the name, chooses between all clips and the moments of one, and calls ShowPose
 * for each cell. The running number it passes decides the cell's place.
 */
#include "preview/Figures.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"

namespace {

constexpr int Columns = 4;
constexpr int Moments = 12;
constexpr float Cell = 250;
constexpr float Feet = 0.08f; // the height of the ground line, as a fraction of the cell

void ShowPose(const Sprite& sprite, const std::string& clip, double share, int number, Object& canvas) {
	Object& figure = Templates::Get("FighterFigure")->Instantiate(&canvas);
	auto& rectangle = figure.Add<Rectangle>();
	rectangle.SetSize({Cell, Cell});
	rectangle.SetPivot({0.5f, Feet});
	const auto column = static_cast<float>(number % Columns);
	const auto row = static_cast<float>(number / Columns);
	// The columns are centred on the canvas: with four of them, x runs from -375 to 375 in steps
	// of 250. Number 5 is column 1 of row 1, at x -125 and y 260. The 90 units added to each row
	// leave room for the title.
	rectangle.SetAnchoredPosition({(column - (Columns - 1) / 2.0f) * Cell, 600 - row * (Cell + 90)});
	figure.Find<Figure>()->SetSprite(sprite);
	auto* animator = figure.Find<Animator>();
	// A rate of 0 holds the figure at the moment where Play starts it.
	animator->SetRate(0);
	animator->Play(clip, share);

	Object& title = Object::Make("Title", &figure);
	title.Add<Rectangle>().SetSize({Cell, 50});
	title.transform().SetPosition({0, -50});
	auto& label = title.Add<Label>();
	label.SetSize(26);
	// The percentage is cut, not rounded: 5/11 shows as 45%.
	label.SetText(clip + " " + std::to_string(static_cast<int>(share * 100)) + "%");
}

} // namespace

void ShowFigure(const std::string& name, Object& canvas) {
	const auto colon = name.find(':');
	// Without a colon the position is npos, and the whole name is the sprite.
	const Sprite sprite = Sprite::Find(name.substr(0, colon));
	if (!sprite) throw ArgumentException("There is no figure " + name.substr(0, colon));
	Object& ground = Object::Make("Ground", &canvas);
	ground.Add<Rectangle>().Stretch();
	ground.Add<Image>().SetTint(Color::Of(0x8FB98A));
	if (colon == std::string::npos) {
		int number = 0;
		for (const Clip& clip : ClipBook::Get("Fighter")->clips) ShowPose(sprite, clip.name, 0.5, number++, canvas);
		return;
	}
	for (int i = 0; i < Moments; ++i) {
		// Dividing by one less than the number of moments includes both ends of the clip: the
		// first share is 0 and the twelfth is 1.
		ShowPose(sprite, name.substr(colon + 1), static_cast<double>(i) / (Moments - 1), i, canvas);
	}
}
