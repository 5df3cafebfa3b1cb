#pragma once

#include "engine/motion/Clip.h"
#include "engine/picture/Graphic.h"
#include "engine/picture/ProjectedPlane.h"
#include "engine/picture/Sprite.h"

// How the eyes of a figure are drawn: as in its picture, or by the pictures in `faces`.
ENUM_OF(std::uint8_t, Eyes, Open, Blink, Happy, Hurt, Crossed);

// A critter, enemy or boss made of parts that clips move: each turns and stretches about its own joint, and all of them
// about the point between the feet, which stands at the object's place. All its layers lie at one depth. Any other
// picture is a figure of one part.
//
// In the interface it fits into its object's rectangle; in the world it is as large as it was drawn.
class Figure : public Graphic {
public:
	const Sprite& sprite() const { return sprite_; }
	void SetSprite(Sprite sprite);

	// Whether it looks grim all the time, as enemies do.
	bool frowns() const { return frowns_; }
	void SetFrowns(bool frowns) { frowns_ = frowns; }

	// The width of what is drawn, and how high it reaches above the ground, in units of the picture.
	Vector2 drawnSize() const;
	// Back to the pose in which it was drawn.
	void Rest();
	// Where a value of its pose is kept, for whoever moves it: of one part, or with an empty name of the whole figure.
	// Null when there is no such thing. The place is good until the version changes.
	float* Keyed(std::string_view part, KeyedValue value);
	unsigned version() const { return version_; }

	void List(Members& m) override;
	void OnCreated() override;
	void Draw(Painter& painter) override;

private:
	// How far something departs from rest, in units of the drawing and degrees.
	struct Departure {
		float x = 0;
		float y = 0;
		float angle = 0;
		float scaleX = 1;
		float scaleY = 1;

		float* Find(KeyedValue value);
		ProjectedPlane Applied(const ProjectedPlane& plane, Vector2 joint) const;
	};
	struct Part {
		std::string name;
		Sprite sprite;
		Vector2 joint; // from the figure's pivot
		bool isEyes = false; // they move with the part below them
		Departure pose;
	};
	struct Eye {
		Vector2 place;
		float radius;
	};

	void TakeParts();
	ProjectedPlane OwnPlane(const Painter& painter) const;
	void DrawParts(
		Painter& painter, const ProjectedPlane& plane, const Color& tint, std::uint8_t kind, std::uint8_t flatness);
	void DrawEyes(Painter& painter, const ProjectedPlane& head, const Sprite& sprite, float height, const Color& tint,
		std::uint8_t kind, std::uint8_t flatness) const;
	void DrawMouth(Painter& painter, const ProjectedPlane& head, const Color& tint) const;
	float PartAlpha(const Part& part) const;
	void DrawRim(Painter& painter, const ProjectedPlane& plane);
	Eyes PresentEyes() const;

	Sprite sprite_;
	Sprite shadow; // on the ground below it
	std::vector<Sprite> faces; // eyes in the order of the enumeration, without the open ones, as for a radius of 10
	Sprite brow;
	Sprite mouth; // wide open, as for a radius of 10, its pivot on the line of the closed one
	Color rimTint = Color::White;
	bool blinks = true;
	bool frowns_ = false;

	Rect canvas; // around the pivot
	std::vector<Part> parts;
	std::vector<Eye> eyes;
	std::vector<Eye> mouths; // none where it has a beak
	unsigned version_ = 0;

	Departure pose;
	float poseAlpha = 1;
	float flash = 0; // how white it is
	float rim = 0; // how wide
	float poseEyes = 0;
	float brows = 0;
	float mouthOpening = 0;
	float blinkPhase = 0;
};
